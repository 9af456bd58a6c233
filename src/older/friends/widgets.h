// A button of plain colour, a checkbox and a list of rows, which only the friends panel needs.
#pragma once

#include "core/namedButton.h"
#include "ui/button.h"
#include "ui/scrollView.h"

namespace older {

/// Black words in the font of speech.
Ref<Text> newPlainText(Engine& engine, const std::string& text, double size);

struct ShapeButtonOptions {
    std::string name; ///< for scripts
    std::string label;
    double labelSize;
    Size size;
    Colour fill, pressedFill;
    double cornerRadius = 0;
};

class ShapeButton {
public:
    ShapeButton(Engine& engine, const ShapeButtonOptions& options, std::function<void()> onRelease = {});

    PushButton button;
    const View& view = button.view;

private:
    const NamedButton name;
};

class Checkbox {
public:
    /// `onRelease` gets the new state.
    Checkbox(Engine& engine, const std::string& name, std::function<void(bool isOn)> onRelease);

    bool isOn() const { return tick->isVisible; }
    /// Calls nobody.
    void setState(bool shallBeOn) { tick->isVisible = shallBeOn; }

    PushButton button;
    const View& view = button.view;

private:
    const Ref<Group> tick;
    const NamedButton name;
};

/// Rows of one height that scroll in a window, with a black line under each.
class TableView {
public:
    struct Row {
        Ref<Group> view; ///< Its origin is its top left corner.
        Ref<Rectangle> back;
    };

    TableView(Engine& engine, Size size, double rowHeight);

    Row insertRow();
    /// Brings the row as near to the top as the list can scroll. Rows count from 0.
    void scrollToRow(int index, double ms);

    ScrollView scrollView;
    const View& view = scrollView.view; ///< placed by its centre

private:
    const Size size;
    const double rowHeight;
};

} // namespace older

/*
 * Reads an SVG document and paints one cell of it, or the whole page, at a given moment with
 * librsvg and cairo. The constructor lists the cells and notes whether anything moves, `fill`
 * rewrites a cell in the document, and `draw` has the page posed before it renders. The posed
 * picture is kept and serves further draws until another moment is asked for or a cell is filled.
 */
#include "baker/drawing.h"

#include "baker/svg.h"

#include <cmath>
#include <fstream>
#include <librsvg/rsvg.h>
#include <stdexcept>

using namespace svg;

namespace {

using Picture = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;

Picture pictureOf(const std::string& text, const std::string& stylesheet = "") {
    GError* error = nullptr;
    Picture picture(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error),
                    g_object_unref);
    // A failed load leaves no picture but an error. Skipping the stylesheet then keeps `error`
    // from being passed on while it is set.
    if (picture && !stylesheet.empty())
        rsvg_handle_set_stylesheet(picture.get(), reinterpret_cast<const guint8*>(stylesheet.data()), stylesheet.size(),
                                   &error);
    if (error) throw std::runtime_error(error->message);
    return picture;
}

/// Draws the element of this id or, without one, the whole page. The page fills the viewport.
void render(const Picture& picture, const std::string& id, const RsvgRectangle& viewport, Bitmap& bitmap) {
    // Cairo paints straight into the bitmap, whose pixels already have the layout of ARGB32. The
    // bitmap must therefore outlive the surface.
    cairo_surface_t* surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bitmap.pixels.data()), CAIRO_FORMAT_ARGB32,
                                            bitmap.width, bitmap.height, 4 * bitmap.width);
    cairo_t* painter = cairo_create(surface);
    GError* error = nullptr;
    // This call leaves an element at its place on the page, so the viewport is that of the page,
    // not of the cell.
    rsvg_handle_render_layer(picture.get(), painter, id.empty() ? nullptr : ("#" + id).c_str(), &viewport, &error);
    cairo_destroy(painter);
    cairo_surface_destroy(surface);
    if (error) throw std::runtime_error('"' + id + "\": " + error->message);
}

} // namespace

struct Drawing::Page {
    Document document;
    std::string stylesheet;
    bool isMoving = false;
    // Moments run from 0 to 1, so -1 matches none and forces a new picture.
    double shown = -1; ///< the moment that `picture` shows
    Picture picture{nullptr, g_object_unref};

    void show(double moment) {
        // A still drawing looks the same at any moment, so one picture serves them all.
        if (!isMoving) moment = 0;
        if (moment == shown) return;
        // The pose goes into a copy, so that the next moment starts from the drawing as it was
        // read or filled.
        const Document posed(xmlCopyDoc(document.get(), 1));
        if (isMoving) pose(xmlDocGetRootElement(posed.get()), [moment](const xmlNode*) { return moment; });
        picture = pictureOf(textOf(posed), stylesheet);
        shown = moment;
    }
};

Drawing::Drawing(const std::filesystem::path& source, const std::filesystem::path& stylesheet)
    : file(source.filename()), page(std::make_unique<Page>()) {
    page->document = svg::read(source);
    if (!stylesheet.empty()) {
        std::ifstream in(stylesheet);
        if (!in) throw std::runtime_error(stylesheet.string() + " cannot be read");
        page->stylesheet.assign(std::istreambuf_iterator<char>(in), {});
    }
    xmlNode* root = xmlDocGetRootElement(page->document.get());
    page->isMoving = moves(root);
    // atof takes the leading number: "12px" gives 12, and a missing attribute 0.
    const auto number = [&](xmlNode* node, const char* name) { return std::atof(attribute(node, name, "0").c_str()); };
    all[""] = {.width = number(root, "width"), .height = number(root, "height")};
    // Only direct children of the page count as cells; an <svg> further down is part of a cell's
    // drawing.
    for (xmlNode* node = root->children; node; node = node->next) {
        const std::string name = attribute(node, "id");
        if (!is(node, "svg") || name.empty()) continue;
        std::vector<double> view = numbers(attribute(node, "viewBox"));
        // Without a viewBox the origin is the cell's corner. "-50 -50 100 100" puts it at 50, 50.
        view.resize(4);
        const Cell cell{.x = number(node, "x"),
                        .y = number(node, "y"),
                        .width = number(node, "width"),
                        .height = number(node, "height"),
                        .originX = -view[0],
                        .originY = -view[1]};
        if (cell.width <= 0 || cell.height <= 0) throw std::runtime_error(file + ": \"" + name + "\" has no size");
        if (!all.emplace(name, cell).second) throw std::runtime_error(file + ": \"" + name + "\" stands there twice");
    }
}

Drawing::~Drawing() = default;

void Drawing::fill(const std::string& name, const std::vector<Part>& parts) {
    const auto named = [this](const std::string& id) {
        xmlNode* node = find(xmlDocGetRootElement(page->document.get()), id);
        if (!node) throw std::runtime_error(file + " has no \"" + id + "\"");
        return node;
    };
    xmlNode* cell = named(name);
    // Emptied before the parts are looked up, so a part that stood inside this cell is no longer
    // found.
    xmlNodeSetContent(cell, nullptr);
    for (const auto& [id, matrix, alpha] : parts) {
        // Called for its exception: SVG would silently draw nothing for a <use> without a target.
        named(id);
        addUse(cell, id, matrix, alpha);
    }
    // The same moment now looks different, so the kept picture must not be used again.
    page->shown = -1;
}

Bitmap Drawing::draw(const std::string& name, double pixelsPerUnit, int multiple, double moment) {
    const auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error(file + " has no \"" + name + "\"");
    const Cell& cell = found->second;
    // 33 units at 1 pixel with a multiple of 4 give ceil(8.25 - 0.01) * 4 = 36. The 0.01 keeps a
    // rounding error such as 8.0000001 from adding a whole step.
    const auto side = [&](double units) { return int(std::ceil(units * pixelsPerUnit / multiple - 0.01)) * multiple; };
    Bitmap bitmap{side(cell.width), side(cell.height)};
    // Must come before the size is asked for, since there is no picture until the first call.
    page->show(moment);

    double width = 0, height = 0;
    rsvg_handle_get_intrinsic_size_in_pixels(page->picture.get(), &width, &height);
    // Shifts the page so that the cell lies in the middle of the bitmap. A cell 20 wide at x 100,
    // in 24 pixels at 1 per unit, gives (24 - 20) / 2 - 100 = -98.
    const RsvgRectangle viewport{(bitmap.width - cell.width * pixelsPerUnit) / 2 - cell.x * pixelsPerUnit,
                                 (bitmap.height - cell.height * pixelsPerUnit) / 2 - cell.y * pixelsPerUnit,
                                 width * pixelsPerUnit, height * pixelsPerUnit};
    render(page->picture, name, viewport, bitmap);
    return bitmap;
}

Bitmap drawPage(const std::string& text, int width, int height) {
    Bitmap bitmap{width, height};
    render(pictureOf(text), "", {0, 0, double(width), double(height)}, bitmap);
    return bitmap;
}

// A film on the screen. No library at hand decodes one, so a blank of the same length stands in for it and
// tells the same.
#pragma once

#include "engine/engine.h"

struct FilmNotice {
    enum { playing, ended, failed } phase; ///< "playing" in every frame
    double seconds = 0, total = 0;
    std::string message{};
};

class Film final : public Picture {
public:
    Film(Engine& engine, Size size, double seconds)
        : filmWidth(size.width), filmHeight(size.height), total(seconds), files(engine.files), frames(engine.bus) {}
    Size size() const override { return {filmWidth, filmHeight}; }

    /// Of a missing file it tells in the next frame, and plays nothing.
    void load(std::string_view path);
    void play();
    void pause();
    void seek(double seconds) { present = std::clamp(seconds, 0.0, total); }

    double filmWidth, filmHeight;
    std::function<void(const FilmNotice&)> onFilm{};

protected:
    void draw(Painter&) const override {}

private:
    void step(double seconds);

    const double total;
    double present = 0;
    const Files& files;
    std::string fault;
    Listeners frames;
};

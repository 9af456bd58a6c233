// A film on the screen. It runs on the game's clock, and only a host decodes it: without one it reads the length and
// the size, and sends the same notices. It takes no touches.
#pragma once

#include "engine/engine.h"

class FilmPictures;
class Surface;

struct FilmNotice {
    enum { playing, ended, failed } phase; ///< `playing` comes in every frame, the others once
    double seconds = 0, total = 0;
    std::string message{}; ///< of a failure
};

class Film final : public Picture {
public:
    /// Without a size it is as large as its file says, one unit for a pixel.
    explicit Film(Engine& engine, std::optional<Size> size = {});
    ~Film() override;
    Size size() const override { return {filmWidth, filmHeight}; }

    /// Shows the first picture and stands still. A missing or unplayable file gives a notice in the next frame.
    void load(const std::string& path);
    void play();
    void pause();
    /// After the end, `seek(0)` and `play` repeat the film without a gap.
    void seek(double seconds);
    void removeSelf() override;

    double filmWidth, filmHeight;
    double volume = 1; ///< of its sound, 0 to 1
    std::function<void(const FilmNotice&)> onFilm{};

protected:
    void draw(Painter& painter) const override;

private:
    void fail(const std::string& message);
    void step(Moment frame);
    void notify(const FilmNotice& notice);

    Engine& engine;
    const bool hasOwnSize;
    Listeners frames, failure;
    std::string bytes;
    Moment present = 0, total = 0;
    Ref<const SoundFile> soundFile; ///< null in a silent film
    Ref<SoundTrack> soundTrack;     ///< while it plays

    // Drawing makes these.
    mutable std::unique_ptr<FilmPictures> pictures;
    mutable Ref<Surface> surface;
};

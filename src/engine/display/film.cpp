#include "display/film.h"

#include "base/log.h"
#include "render/filmPictures.h"
#include "render/painter.h"

namespace {

double secondsOf(Moment moment) { return double(moment) / momentsPerMs / 1000; }

} // namespace

Film::Film(Engine& engine, std::optional<Size> size)
    : filmWidth(size ? size->width : 0),
      filmHeight(size ? size->height : 0),
      engine(engine),
      hasOwnSize(size.has_value()),
      frames(engine.bus),
      failure(engine.bus) {
    hitTestable = false;
}

Film::~Film() = default;

void Film::load(const std::string& path) {
    pause();
    failure.removeAll();
    pictures = nullptr;
    soundFile = nullptr;
    present = total = 0;
    if (!engine.files.exists(path)) return fail("there is no film " + path);
    bytes = engine.files.read(path).value_or("");
    const std::optional<FilmFacts> facts = readFilmFacts(bytes);
    if (!facts) return fail(path + " is no film that can be played");

    total = momentOf(facts->seconds * 1000);
    if (facts->hasSound) soundFile = engine.sound.load(path, true);
    if (hasOwnSize) return;
    filmWidth = facts->size.width;
    filmHeight = facts->size.height;
}

void Film::fail(const std::string& message) {
    logLine(message);
    failure.listen<Frame>([this, message](const Frame&) {
        const FilmNotice notice{.phase = FilmNotice::failed, .message = message};
        failure.removeAll();
        notify(notice);
    });
}

void Film::play() {
    frames.removeAll();
    if (present >= total || isRemoved()) return;
    frames.listen<Frame>([this](const Frame& frame) { step(momentOf(frame.dt * frameTime)); });
}

void Film::pause() {
    frames.removeAll();
    soundTrack = nullptr;
}

void Film::seek(double seconds) {
    present = std::min(momentOf(seconds * 1000), total);
    soundTrack = nullptr;
}

void Film::removeSelf() {
    pause();
    failure.removeAll();
    Picture::removeSelf();
}

/// The sound starts here and not in `play`: the clock leaves out the time that a new scene takes to build and draw,
/// and a sound that ran meanwhile would stay ahead.
void Film::step(Moment frame) {
    present = std::min(present + frame, total);
    const bool hasEnded = present == total;
    if (hasEnded) pause();
    else if (soundFile && !soundTrack) soundTrack = engine.sound.playTrack(soundFile, secondsOf(present));
    if (soundTrack) soundTrack->volume = volume;
    notify({hasEnded ? FilmNotice::ended : FilmNotice::playing, secondsOf(present), secondsOf(total)});
}

void Film::notify(const FilmNotice& notice) {
    const auto listener = onFilm; // The listener may destroy the film.
    if (listener) listener(notice);
}

void Film::draw(Painter& painter) const {
    if (total == 0) return;
    if (!pictures) pictures = std::make_unique<FilmPictures>(bytes);
    const bool isNew = pictures->moveTo(secondsOf(present));
    if (pictures->pixels.width == 0) return;
    painter.draw({.box = bounds(),
                  .surface = &painter.surface(surface, pictures->pixels, isNew),
                  .fill = {fill, fill, fill, fill},
                  .exposure = exposure});
}

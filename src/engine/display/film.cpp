#include "display/film.h"

#include "base/log.h"

void Film::load(std::string_view path) {
    frames.removeAll();
    present = 0;
    fault = files.exists(path) ? "" : "there is no film " + std::string(path);
    if (fault.empty()) return;
    logLine(fault);
    frames.listen<Frame>([this](const Frame&) {
        frames.removeAll();
        if (const auto tell = onFilm) tell({.phase = FilmNotice::failed, .message = fault});
    });
}

void Film::pause() {
    if (fault.empty()) frames.removeAll();
}

void Film::play() {
    pause();
    if (present >= total || !fault.empty()) return;
    frames.listen<Frame>([this](const Frame& frame) { step(frame.dt / 60); });
}

void Film::step(double seconds) {
    if (isRemoved()) return pause();
    seek(present + seconds);
    if (present >= total) pause();
    const auto tell = onFilm; // which may end the film
    if (tell) tell({present < total ? FilmNotice::playing : FilmNotice::ended, present, total});
}

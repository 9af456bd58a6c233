#include "engine/film.h"

void Film::play() {
    pause();
    if (present >= total) return;
    frames.listen<Frame>([this](const Frame& frame) { step(frame.dt / 60); });
}

void Film::step(double seconds) {
    if (isRemoved()) return pause();
    seek(present + seconds);
    if (present >= total) pause();
    const auto tell = onFilm; // which may end the film
    if (tell) tell({present < total ? FilmNotice::playing : FilmNotice::ended, present, total});
}

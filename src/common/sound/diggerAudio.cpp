#include "sound/diggerAudio.h"

const DiggerAudio& diggerAudio(std::string_view outfit) {
    static constexpr DiggerAudio heavy;
    static constexpr DiggerAudio light = [] {
        DiggerAudio audio;
        for (Cue* cue : {&audio.moveA, &audio.moveB, &audio.fallA, &audio.land, &audio.dash, &audio.dig, &audio.push,
                         &audio.thrown})
            cue->volume = 60;
        audio.slide.volume = 80;
        return audio;
    }();
    return outfit == "alpinist" || outfit == "ninja" ? heavy : light;
}

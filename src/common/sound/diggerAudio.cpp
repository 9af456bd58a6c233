/*
 * Builds one full set of cues for each outfit at compile time and finds it by the outfit's id. Two
 * base sets, one with the default volumes and one with quieter movements, go through small
 * functions that take a copy, change a few cues and return it. The functions can therefore be
 * nested, and the bases stay as they were.
 */
#include "sound/diggerAudio.h"

#include <algorithm>

namespace {

constexpr DiggerAudio heavy;
constexpr DiggerAudio light = [] {
    DiggerAudio audio;
    // Cues missing from this list keep their defaults, such as fallB at 50 and the voices at 100.
    for (Cue* cue :
         {&audio.moveA, &audio.moveB, &audio.fallA, &audio.land, &audio.dash, &audio.dig, &audio.push, &audio.thrown})
        cue->volume = 60;
    audio.slide.volume = 80;
    return audio;
}();

constexpr DiggerAudio withSteps(DiggerAudio audio, std::string_view files) {
    // Only the files change, so the base still decides the volume: heels sound at 60 for the
    // tuxedo and at 100 for groovy.
    audio.moveA.files = audio.moveB.files = files;
    return audio;
}

constexpr DiggerAudio withRadio(DiggerAudio audio) {
    // Keep five items, as in the default cue, because each of these recordings has its own text
    // effect.
    audio.voxHappy.files = "audio/sfx/gameplay/digger/PlyrVoxHappyRadio_{1,2,3,4,5}";
    audio.voxJibb.files = "audio/sfx/gameplay/digger/PlyrVoxJibbRadio_{1,2,3,4}";
    audio.voxExert.files = "audio/sfx/gameplay/digger/PlyrVoxExertRadio_{1,2,3}";
    return audio;
}

constexpr DiggerAudio withPoof(DiggerAudio audio) {
    audio.dashPoof.files = "audio/sfx/gameplay/EnemyPoof";
    return audio;
}

/// What he says is still shown as a text.
constexpr DiggerAudio withoutVoice(DiggerAudio audio) {
    // The files stay, so variants() still counts the recordings and one can be chosen without
    // being heard.
    audio.voxHappy.volume = audio.voxJibb.volume = audio.voxExert.volume = 0;
    return audio;
}

constexpr std::string_view armour = "audio/sfx/gameplay/digger/PlyrMoveArmour_{1,2,3}";
constexpr std::string_view slippers = "audio/sfx/gameplay/digger/PlyrMoveSlippers_{1,2,3}";
constexpr std::string_view heels = "audio/sfx/gameplay/digger/PlyrMoveHeels_{1,2,3}";

struct OutfitAudio {
    std::string_view outfit;
    DiggerAudio audio;
};

constexpr OutfitAudio rows[] = {
    {"explorer", light},
    {"tuxedo", withSteps(light, heels)},
    {"pajama", withSteps(light, slippers)},
    {"lumberjack", heavy},
    {"astronaut", withRadio(light)},
    {"quarterback", heavy},
    {"alpinist", heavy},
    {"panda", withSteps(heavy, slippers)},
    {"ninja", withPoof(heavy)},
    {"mime", withoutVoice(withSteps(light, slippers))},
    {"knight", withSteps(heavy, armour)},
    {"groovy", withSteps(heavy, heels)},
    {"viking", heavy},
    {"pirate", withSteps(light, heels)},
};

} // namespace

const DiggerAudio& diggerAudio(std::string_view outfit) {
    const auto found = std::ranges::find(rows, outfit, &OutfitAudio::outfit);
    // An unknown id gets the base set itself, which equals the explorer's row but is a different
    // object.
    return found == std::end(rows) ? light : found->audio;
}

/*
 * Turns one dog's list in the level's tutorial file into the steps to show and a command for the
 * digger. loadLesson picks the steps that suit the control style and has readStep check each one;
 * a step that fails is logged and dropped, so a faulty file shortens a lesson instead of stopping
 * it.
 */
#include "play/lesson.h"

#include "base/log.h"
#include "core/loaderService.h"
#include "sprites/tutorialSheets.h"

namespace {

// A speaker is known by his outlined portrait: "Dog" needs a frame named "Dog_stroke".
bool isSpeaker(const std::string& actor) {
    const auto& frames = sprites::tutorialPortraitsFrames;
    return std::ranges::find(frames, actor + "_stroke", &sprites::Frames::name) != std::end(frames);
}

/// What lies further off would be out of sight.
double readOffset(const Value& offset, const std::string& name) {
    // An offset of 1500 becomes 1000 and is logged; -1000 passes unchanged.
    constexpr double furthest = 1000; // units
    const double told = offset.as<double>(), taken = std::clamp(told, -furthest, furthest);
    if (taken != told) logLine(name + " has an offset that leads out of sight");
    return taken;
}

std::optional<LessonStep> readStep(const Value& step, int number, const std::string& name) {
    const std::string actor = step["actor"].as<std::string>(), video = step["video"].as<std::string>();
    if (step["type"] == "video" && !video.empty()) {
        return LessonStep{.number = number, .film = "video/" + video + ".mp4"};
    }
    // A video without a name also ends here, and is refused because its type isn't "normal".
    if (step["type"] != "normal" || !isSpeaker(actor)) return {};
    return LessonStep{.number = number,
                      .actor = actor,
                      .offset =
                          step["offset"].get<double>() ? std::optional(readOffset(step["offset"], name)) : std::nullopt,
                      .bOffset = readOffset(step["bOffset"], name)};
}

} // namespace

Lesson loadLesson(const Files& files, const CurrentPosition& place, int dog, const std::string& controls) {
    const std::string name =
        "tutorial " + std::to_string(dog) + " of " + std::to_string(place.area) + "-" + place.level;
    const Value steps = loadTutorial(files, place)[dog];
    const int count = int(steps.list().size());
    Lesson lesson;
    for (int number = 1; number <= count; ++number) {
        // A step that names no controls takes the current style and so is always wanted.
        const auto wanted = steps[number]["controls"].as<std::string>(controls);
        if (wanted != "oneHanded" && wanted != "touch") logLine(name + ": there are no controls \"" + wanted + '"');
        if (wanted != controls) continue;
        // The step keeps its number from the file, even if earlier ones were left out, because its
        // text is looked up by that number.
        if (const auto step = readStep(steps[number], number, name)) lesson.steps.push_back(*step);
        else logLine(name + ": step " + std::to_string(number) + " has an unknown type or speaker");
    }
    if (count == 0) logLine(name + " has no steps");
    // The command comes from the last step in the file, even if that step itself isn't shown.
    if (steps[count]["actionType"] == "player") lesson.command = steps[count]["action"].as<std::string>();
    return lesson;
}

#include "play/lesson.h"

#include "base/log.h"
#include "core/loaderService.h"
#include "sprites/tutorialSheets.h"

namespace {

bool isSpeaker(const std::string& actor) {
    const auto& frames = sprites::tutorialPortraitsFrames;
    return std::ranges::find(frames, actor + "_stroke", &sprites::Frames::name) != std::end(frames);
}

std::optional<LessonStep> readStep(const Value& step, int number) {
    const std::string actor = step["actor"].as<std::string>(), video = step["video"].as<std::string>();
    if (step["type"] == "video" && !video.empty()) {
        return LessonStep{.number = number, .film = "video/" + video + ".mp4"};
    }
    if (step["type"] != "normal" || !isSpeaker(actor)) return {};
    const double* offset = step["offset"].get<double>();
    return LessonStep{.number = number,
                      .actor = actor,
                      .offset = offset ? std::optional(*offset) : std::nullopt,
                      .bOffset = step["bOffset"].as<double>()};
}

} // namespace

Lesson loadLesson(const Files& files, const CurrentPosition& place, int dog) {
    const std::string name =
        "tutorial " + std::to_string(dog) + " of " + std::to_string(place.area) + "-" + place.level;
    const Value steps = loadTutorial(files, place)[dog];
    const int count = int(steps.list().size());
    Lesson lesson;
    for (int number = 1; number <= count; ++number) {
        if (const auto step = readStep(steps[number], number)) lesson.steps.push_back(*step);
        else logLine(name + ": step " + std::to_string(number) + " has an unknown type or speaker");
    }
    if (count == 0) logLine(name + " has no steps");
    if (steps[count]["actionType"] == "player") lesson.command = steps[count]["action"].as<std::string>();
    return lesson;
}

// The dog who gives the lessons, and the portraits of all who speak in them.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// Three numbered runs of one rig. The held value of "dogRun_" leaves its numbering alone: the run
// sequence below still counts 12 frames.
inline constexpr Frames tutorialDogFrames[] = {
    {.name = "dogBark_", .count = 14, .rig = "dog", .animation = "bark"},
    {.name = "dogRun_", .count = 12, .held = 2, .rig = "dog", .animation = "run"},
    {.name = "dogSit_", .count = 18, .rig = "dog", .animation = "sit"},
};

// "bark" stands first, so a sprite made without a sequence name shows the start of the bark. It is
// also the one entry without a loopCount; "run" and "sit" set it to 0.
inline constexpr Animation tutorialDogAnimations[] = {
    {.name = "bark", .from = "dogBark_01", .count = 14, .time = 600},
    {.name = "run", .from = "dogRun_01", .count = 12, .time = 500, .loopCount = 0},
    {.name = "sit", .from = "dogSit_01", .count = 14, .time = 600, .loopCount = 0},
};

// get finds the picture by path alone. The sheetName plays no part in loading.
inline constexpr Definition tutorialDog{
    .sheetName = "dogTutorialSheet",
    .path = "objects/tutorial/tutorialDog",
    .frames = tutorialDogFrames,
    .animations = tutorialDogAnimations,
};

/// A speaker has two frames: the portrait, and its outline with "_stroke" after the name.
inline constexpr Frames tutorialPortraitsFrames[] = {
    {.name = "Digger_alert"},
    {.name = "Digger_alert_stroke"},
    {.name = "Digger_happy"},
    {.name = "Digger_happy_stroke"},
    {.name = "Digger_neutral"},
    {.name = "Digger_neutral_stroke"},
    {.name = "Digger_sad"},
    {.name = "Digger_sad_stroke"},
    {.name = "Digger_thinking"},
    {.name = "Digger_thinking_stroke"},
    {.name = "Dog"},
    {.name = "Dog_stroke"},
    {.name = "Mole"},
    {.name = "Mole_stroke"},
    {.name = "Bat_awake"},
    {.name = "Bat_awake_stroke"},
    {.name = "Bat_sleeping"},
    {.name = "Bat_sleeping_stroke"},
    {.name = "bubblePoint", .cut = Cut::wholeCell},
    {.name = "Toad"},
    {.name = "Toad_ball"},
    {.name = "Toad_ball_stroke"},
    {.name = "Toad_stroke"},
};

// Fetch an outline by its name, not by the index after the portrait: "Toad_stroke" comes after
// both "Toad_ball" frames, so the neighbour of "Toad" is another portrait. "bubblePoint" is no
// speaker and has no outline.
inline constexpr Definition tutorialPortraits{
    .sheetName = "tutorialPortraitsSheets",
    .path = "objects/tutorial/tutorialPortraits",
    .frames = tutorialPortraitsFrames,
};

} // namespace sprites

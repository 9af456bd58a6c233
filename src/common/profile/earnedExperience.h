// Experience comes of the player's records. He gets it in the save that records a win, and the top bar shows it
// when the map has shown the win.
#pragma once

class Game;
class ProfileManager;

/// For level 2 of area 1, with which the player learns of ranks. They are enough for the second.
constexpr int rankLessonXp = 350;

/// What all records together are worth, a win that waits for the map included. The same records are worth the same
/// in whatever order they were made.
int earnedExperience(Game& game, const ProfileManager& profile);

/// What the top bar doesn't show yet.
int hiddenExperience(Game& game);
void hideExperience(Game& game, int ammount);
/// The bar climbs by so much, if that much is hidden.
void showExperience(Game& game, int ammount);

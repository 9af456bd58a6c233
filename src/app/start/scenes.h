// Every scene and overlay of the game by its name.
#pragma once

#include <string_view>

class Game;
class Pages;

void addScenes(Game& game);

/// Opens one scene, without parameters.
using SceneOpener = void (*)(Pages& pages);
/// Null if no scene has this name.
SceneOpener findScene(std::string_view name);

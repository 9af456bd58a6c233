// Every scene and overlay of the game by its name.
#pragma once

class Game;

void addScenes(Game& game);

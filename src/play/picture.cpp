/*
 * Draws the grid as text: every cell starts as a dot, and occupants with a letter then overwrite
 * it.
 */
#include "play/picture.h"

#include "digger/digger.h"
#include "play/scene.h"

std::vector<std::string> pictureOf(const Scene& scene) {
    std::vector<std::string> rows(std::size_t(scene.grid->height), std::string(std::size_t(scene.grid->width), '.'));
    for (int y = 1; y <= scene.grid->height; ++y) {
        for (int x = 1; x <= scene.grid->width; ++x) {
            // Grid positions count from 1, so cell (3, 2) is rows[1][2].
            char& letter = rows[std::size_t(y - 1)][std::size_t(x - 1)];
            for (const Occupant* occupant : scene.grid->getGrid(x, y)) {
                const char own = occupant->letter();
                // An occupant listed in several cells shows only at its own position.
                if (own && occupant->posX == x && occupant->posY == y) letter = own;
            }
        }
    }
    if (scene.digger->inGrid) rows[std::size_t(scene.digger->posY - 1)][std::size_t(scene.digger->posX - 1)] = 'D';
    return rows;
}

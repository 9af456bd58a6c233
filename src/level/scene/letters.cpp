/*
 * Draws the level as rows of dots over which each occupant in the grid writes its letter, the
 * digger last.
 */
#include "scene/letters.h"

#include "digger/digger.h"
#include "scene/scene.h"

std::vector<std::string> lettersOf(const Scene& scene) {
    std::vector<std::string> rows(std::size_t(scene.grid->height), std::string(std::size_t(scene.grid->width), '.'));
    const auto draw = [&](const Occupant& occupant, char letter) {
        if (!letter || !occupant.inGrid || !scene.grid->isInside(occupant.cell())) return;
        // Cells count from 1: posX 3, posY 1 becomes rows[0][2].
        rows[std::size_t(occupant.posY - 1)][std::size_t(occupant.posX - 1)] = letter;
    };
    for (const auto& occupant : scene.occupants) draw(*occupant, occupant->letter());
    draw(*scene.digger, 'D');
    return rows;
}

// Any run can be taken back to any of its moments, and played on as if the rest had never been.
#include "beasts/beast.h"
#include "scene/gameManager.h"
#include "script/hands.h"
#include "play.h"
#include "world/grid.h"

#include <ranges>

namespace {

constexpr int rows = 9;
// Repeated letters weigh the draw: of nine, three are D, two each are L and R, and one each l and
// r.
constexpr std::string_view presses = "LLRRDDDlr";

/// For a long run by hand: SEEDS=5000 ./test RandomPlay
int seeds(int usual) {
    // Read anew at each call. Unset leaves the usual count, and text that is no number counts as
    // 0.
    const char* wanted = std::getenv("SEEDS");
    return wanted ? std::atoi(wanted) : usual;
}

/// Draws from the whole alphabet by the weights of its rows, so a new kind joins by itself.
std::string randomLevel(Random& random, const std::string& mode, bool mayBeRestless = false) {
    // Each letter goes in as often as its weight says, so a plain pick is a weighted one: weight 3
    // gives three chances, weight 0 none.
    std::string letters;
    for (const Letter& row : alphabet()) {
        if (mayBeRestless || !row.isRestless) letters.append(std::size_t(row.weight), row.letter);
    }
    std::string drawing = "...D...\n";
    // Counts from 1 so that the remainder is 0 at the last cell of a row: the newline follows
    // cells 7, 14 and so on up to 63.
    for (int i = 1; i <= rows * levelWidth; ++i) {
        drawing += random.pick(letters);
        if (i % levelWidth == 0) drawing += '\n';
    }
    return drawing + "mode " + mode + (mode == "dig" ? "\ndigs 1 6\ndigs 4 5" : "");
}

/// All that must come back. Coins and diamonds stay taken.
std::string lookAt(const Play& play) {
    std::ostringstream moment;
    for (std::string row : play.rows()) {
        // Only lower-case letters stay in the picture. Capitals are listed with their cells
        // further down, and whatever else stands there becomes a dot, so that a coin taken for
        // good makes no difference.
        std::ranges::replace_if(row, [](char letter) { return !std::islower(letter); }, '.');
        moment << row << '\n';
    }
    for (const auto& one : play.scene.occupants) { // two things may share a cell
        const char letter = one->letter();
        if (one->inGrid && std::isupper(letter) && letter != 'J') moment << letter << one->posX << ',' << one->posY << ' ';
    }
    const Score score = play.scene.gameManager->getScore();
    moment << "\ndigger " << play.scene.digger->posX << ',' << play.scene.digger->posY << " alive " << play.scene.digger->isAlive << " gold " << score.goldChunks;
    // A bucket reads as its count and then one flag for each entry, as in " 2:0110". Two moments
    // with equal counts but different pieces taken therefore still differ.
    for (const Bucket* bucket : {&score.gold, &score.chest, &score.key, &score.dig}) {
        moment << ' ' << bucket->collected << ':';
        for (const bool isTaken : bucket->collectedList) moment << isTaken;
    }
    return moment.str();
}

// Gives up after 3000 frames or at the digger's death, and doesn't tell which it was. The limit
// keeps a level that never rests from holding up the run.
void awaitRest(Play& play) {
    for (int frame = 0; frame < 3000 && play.scene.digger->isAlive && !play.scene.isAtRest(); ++frame) play.wait(1);
}

/// Answers whether he took it.
bool give(Play& play, char press) {
    // The single char has no closing zero, so its length is handed over with the pointer.
    Hands hands(play.scene, {&press, 1});
    // Asked before any time passes: a refused press leaves the scene as it is, and the caller
    // records no move for it.
    if (!play.scene.digger->actionOf(buttonOf(press))) return false;
    // The hands are updated once before each frame until they are done. The wait for rest that
    // follows lets the caller compare settled scenes only.
    for (hands.update(); !hands.isDone() && play.scene.digger->isAlive; hands.update()) play.wait(1);
    awaitRest(play);
    return true;
}

} // namespace

// Each seed makes one level and plays up to five rounds of at most 14 moves. A round is undone
// from a random move on, checked at every step back, and then partly played again with the same
// presses, which have to give the same results.
TEST(RandomPlay, everyUndoLeadsToTheMomentBefore) {
    const std::string modes[] = {"normal", "artifact", "dig"};
    for (int seed = 1; seed <= seeds(200); ++seed) {
        Random random(seed);
        const bool isRestless = seed % 4 == 0; // then play goes on differently after each resume
        // Seed 1 plays artifact, 2 dig, 3 normal, and 4 artifact again, this time with restless
        // kinds.
        const std::string level = randomLevel(random, modes[seed % 3], isRestless);
        SCOPED_TRACE(level);
        Play play(level);
        RewindManager& history = *play.scene.rewindManager;
        // Taken before the first wait, while nothing has fallen yet, because the restart at the
        // end has to lead back to this and not to the settled level.
        const std::string fresh = lookAt(play);
        awaitRest(play);

        struct Move {
            int keyframe;
            std::string before;
            char press;
            std::string after;
        };
        std::vector<Move> moves;
        // The look is taken before the keyframe is sent, and the newest index then belongs to that
        // look. A refused press has sent its keyframe too but leaves no move, so the keyframes of
        // two recorded moves need not be neighbours.
        const auto move = [&](char press) {
            const std::string before = lookAt(play);
            play.game.bus.send(CreateNewKeyframe{});
            const int keyframe = history.count() - 1;
            if (give(play, press)) moves.push_back({keyframe, before, press, lookAt(play)});
        };
        for (int round = 0; round < 5; ++round) {
            for (int i = 0; i < 14 && play.scene.digger->isAlive; ++i) move(random.pick(presses));
            if (moves.empty()) break;

            // Back step by step, a step forward again, and on with the same presses.
            const std::size_t first = std::size_t(random.whole(0, double(moves.size() - 1)));
            // A copy, since the record is cut at the same place before these moves are played
            // again. With 14 moves and first at 9 it holds moves 9 to 13.
            const std::vector<Move> undone(moves.begin() + std::ptrdiff_t(first), moves.end());
            history.openUndo();
            int shown = history.count() - 1;
            // Walks one keyframe at a time and waits out each rewind, with 120 ms to spare, before
            // the next. From 7 to 4 it shows 6, 5 and 4. The variable shown has to keep step with
            // the history, as it alone decides the direction.
            const auto show = [&](int keyframe) {
                for (; shown != keyframe; shown += keyframe < shown ? -1 : 1) {
                    play.wait(history.rewindToKeyframe(keyframe < shown ? -1 : 1).duration + 120);
                }
            };
            for (const Move& taken : undone | std::views::reverse) {
                show(taken.keyframe);
                ASSERT_EQ(lookAt(play), taken.before);
            }
            // Forward to the last undone move and back to the first, so that both directions are
            // used before play resumes.
            show(undone.back().keyframe);
            ASSERT_EQ(lookAt(play), undone.back().before);
            show(undone.front().keyframe);
            history.resumeUndo();
            // Drops the undone moves, because those played again are appended by move() with
            // keyframes of their own.
            moves.resize(first);
            if (isRestless) {
                awaitRest(play);
                continue;
            }
            // The scene was at rest at that moment, so 1500 ms of play after the resume may change
            // nothing.
            ASSERT_EQ(lookAt(play.wait(1500)), undone.front().before);
            // Plays only a random first part of the undone moves again, so the next round goes on
            // from a different point.
            for (const Move& taken : undone | std::views::take(random.whole(0, double(undone.size())))) {
                move(taken.press);
                ASSERT_EQ(lookAt(play), taken.after) << taken.before << "\nthen " << taken.press;
            }
        }
        ASSERT_EQ(lookAt(play.restart()), fresh);
    }
}

// Undo and restart in the midst of things, also of those that never rest.
TEST(RandomPlay, hastyUndoLeavesNobodyStuckOrInTwoPlaces) {
    for (int seed = 1; seed <= seeds(60); ++seed) {
        Random random(seed);
        const std::string level = randomLevel(random, seed % 4 ? "time" : "collapse", true);
        SCOPED_TRACE(level);
        Play play(level);
        Scene& scene = play.scene;
        for (int i = 0; i < 60; ++i) {
            scene.digger->press(Button(random.whole(0, 2)));
            play.wait(random.whole(1, 700));
            if (random.fraction() < 0.03) play.restart();
            // While he lives, about one turn in five goes on to the undo. Once he is dead every
            // turn does, since a press can't help him any more.
            if (random.fraction() > 0.2 && scene.digger->isAlive) continue;
            const int moves = random.whole(1, 3);
            play.undo(moves, random.whole(1, 500));
            for (const auto& one : scene.occupants) {
                // Whoever has left the grid has no cell to be looked up in.
                if (!scene.grid->isInside(one->cell())) continue;
                // The flag counts as 1 or 0: who is in the grid stands in its own cell exactly
                // once, and who isn't doesn't stand there at all.
                ASSERT_EQ(std::ranges::count(scene.grid->getGrid(one->cell()), one.get()), one->inGrid);
            }
        }
        // Everyone has 600 frames to be seen idle at least once. The flag stays set after that, so
        // a mole that paces on passes, while one that hangs in a busy state all the time fails.
        std::vector<bool> hasRested(scene.occupants.size());
        for (int frame = 0; frame < 600; ++frame, play.wait(1)) {
            for (std::size_t i = 0; i < hasRested.size(); ++i) {
                const Occupant& one = *scene.occupants[i];
                // A bat dives at a dead digger for ever, and never gets past a frog.
                const auto* beast = dynamic_cast<const Beast*>(&one);
                const bool mayGoOn = beast && beast->isAlive && one.letter() == 'B';
                // A dead digger need not come to rest either.
                if (!one.isBusy() || mayGoOn || (&one == scene.digger && !play.isAlive())) hasRested[i] = true;
            }
        }
        for (std::size_t i = 0; i < hasRested.size(); ++i) {
            const Occupant& one = *scene.occupants[i];
            ASSERT_TRUE(hasRested[i]) << one.letter() << " from " << one.startX << ',' << one.startY << " is stuck, seed " << seed;
        }
    }
}

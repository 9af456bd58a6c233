// The show of normal, collapse and scroll levels: the chests, then the gold chunks.
#include "sprites/hudSheets.h"
#include "victory/chestShow.h"

namespace {

constexpr double rowHeight = 146;
constexpr double chunkTime = 21; // ms
constexpr int chunksInLine = 15, chunksOfTile = 3;
constexpr double tileX = -152, counterRoom = 98, firstChunkX = -76, chunkStep = 18.8;

// Lays out the lower row and its entrances in the constructor, then plays in two parts: the
// chests, and from afterChests the gold. While gold is counted, one timer drops chunks and another
// raises the tile counter. finalizeRewards and finalizeGold set the end state of each part
// outright, whatever has been shown so far.
class NormalShow final : public ChestShow {
public:
    explicit NormalShow(const ShowSetup& setup) : ChestShow(setup, Chests::above, rowHeight) {
        Group& row = *lower.view;
        const Ref<Image> goldTile = putInto(row, kit.assets.newImage("DirtGold_2_01", 0.8), {tileX, -20});
        // The size is fitted to the text with the full count, such as "12/12", the longest it will
        // show, so the counter keeps its size while it runs.
        tilesDug = &kit.addText(row, "", {tileX, 44},
                                {.fontSize = kit.sizeToFit(tilesText(win.loot.gold.total), 42, counterRoom)});
        showTiles(0);
        addChunks(row);
        // The mark exists only when there are no chunks, and countGold relies on that when it
        // plays the mark in its empty branch.
        if (chunks.empty()) noGoldMark = kit.addMark(row, false, {50, 0});

        lootRow.enter();
        kit.entrances.wait(longStep + shortStep);
        kit.entrances.pop(goldTile, WithWoosh::yes);
        kit.entrances.wait(shortStep);
        kit.entrances.pop(tilesDug->view, WithWoosh::yes);
        kit.entrances.wait(2 * longStep);
        enterSumAndStars(SumEntrance::inTurn);
    }

private:
    struct Chunk {
        Ref<Image> picture;
        Ref<Sprite> spark;
    };

    /// The lines are spaced for all the gold of the level, so that what was missed leaves a gap.
    void addChunks(Group& row) {
        // Three places for each tile of the level, but never fewer than the chunks to be shown. 10
        // tiles make 30 places and so 2 lines; 31 places would round up to 3.
        const int places = std::max(win.loot.goldChunks, chunksOfTile * win.loot.gold.total);
        const int lines = (places + chunksInLine - 1) / chunksInLine;
        // Lines are 34 apart until there are too many: 5 lines get 104 / 5 = 20.8. The max avoids
        // a division by zero in a level without gold.
        const double lineStep = std::min(34.0, 104.0 / std::max(lines, 1));
        const SpriteData sparks = kit.sheet(sprites::sparkFx);
        const Ref<Group> heap = addGroupTo(row), sparkLayer = addGroupTo(row);
        Random& looks = kit.game.looks;
        for (int i = 0; i < win.loot.goldChunks; ++i) {
            const int line = i / chunksInLine, column = i % chunksInLine;
            // Lines are centred on y = 0, so two of them lie at -17 and 17. Odd columns are lifted
            // by 8 and even ones lowered by 8.
            const Point place{firstChunkX + column * chunkStep,
                              (line - (lines - 1) / 2.0) * lineStep + (column % 2 ? -8 : 8)};
            const std::string frame = "goldChunkbig_0" + std::to_string(looks.whole(1, 4));
            const Chunk chunk{putInto(*heap, kit.assets.newImage(frame), place, tinyScale),
                              putInto(*sparkLayer, sparks.newSprite("spark"), place, 0.55)};
            chunk.spark->rotation = looks.whole(-180, 180);
            chunk.picture->isVisible = chunk.spark->isVisible = false;
            chunks.push_back(chunk);
        }
    }

    std::string tilesText(int count) const { return std::to_string(count) + "/" + std::to_string(win.loot.gold.total); }
    void showTiles(int count) { tilesDug->setText(tilesText(count)); }

    void beginCountScoreAnimation() override { countChests(500); }
    void rewardChest(int index) override { stars.fillAndRing(index); }

    void finalizeRewards(bool) override {
        setScoreCount(score.chests);
        // Holds the stars won by chests beyond the third. With chests 0, 1 and 3 of four taken,
        // the stars are 3, two of them have their own place, and 1 is left for the place of chest
        // 2. The count drops only at missed chests, since || skips it for the others.
        int missing = score.result.stars;
        for (int i = 0; i < chestCount; ++i) missing -= win.hasChest(i);
        // A chest beyond the third has no star of its own, and takes that of a missed one.
        for (int i = 0; i < chestCount; ++i) {
            if (win.hasChest(i) || missing-- > 0) stars.showFull(i);
        }
    }

    void afterChests() override { countGold(); }

    void countGold() {
        // The function passed here sets the same end state that the timers below reach by
        // themselves.
        enterPhase(ScorePhase::gold, [this] {
            showTiles(win.loot.gold.collected);
            finalizeGold();
        });
        countTiles();
        if (chunks.empty()) {
            kit.play(victoryAudioData::chestMissed);
            playFromStart(*noGoldMark);
            kit.count.newTimer(500, [this] { finalizeGold(); });
            return;
        }
        // One chunk falls per tick, so the index stays inside the list; the last function runs
        // after the final chunk.
        kit.count.newTimer(
            chunkTime, int(chunks.size()), [this] { dropChunk(chunks[goldChunkIndex++]); }, [this] { finalizeGold(); });
    }

    /// This takes about as long as the chunks do.
    void countTiles() {
        const int tiles = win.loot.gold.collected;
        if (tiles == 0) return;
        // 30 chunks and 10 tiles give 630 / 9 = 70 ms a tile. The max covers a single tile, which
        // would otherwise divide by zero.
        const double goldTileTime = win.loot.goldChunks * chunkTime / std::max(tiles - 1, 1);
        kit.count.newTimer(goldTileTime, tiles, [this] { showTiles(++goldTileIndex); });
    }

    void dropChunk(const Chunk& chunk) {
        kit.ringCoin();
        chunk.picture->isVisible = true;
        kit.count.newTransition(chunk.picture, {.time = 200, .xScale = 1, .yScale = 1, .transition = outQuad});
        playFromStart(*chunk.spark);
        // The reference stays good because chunks is filled only in the constructor and does not
        // grow afterwards.
        kit.count.newTimer(420, [&chunk] { chunk.spark->isVisible = false; });
        // Counting up from score.chests, one perGold for each chunk ends at score.result.gold, so
        // the total set in finalizeGold causes no jump.
        setScoreCount(scoreCount + pointValues::perGold);
    }

    void finalizeGold() {
        for (const Chunk& chunk : chunks) {
            // Chunks that have not dropped yet are still hidden and tiny; this shows them at full
            // size in their own place.
            Rest{chunk.picture->y, 1, 1}.applyTo(*chunk.picture);
            chunk.spark->isVisible = false;
        }
        if (noGoldMark) showLastFrame(*noGoldMark);
        setScoreCount(score.result.gold);
        if (score.result.isPerfect) stars.awardCrown();
        showRankTitle();
    }

    DropShadowText* tilesDug = nullptr;
    std::vector<Chunk> chunks;
    Ref<Sprite> noGoldMark;
    int goldTileIndex = 0, goldChunkIndex = 0;
};

} // namespace

std::unique_ptr<VictoryShow> newNormalShow(const ShowSetup& setup) { return std::make_unique<NormalShow>(setup); }

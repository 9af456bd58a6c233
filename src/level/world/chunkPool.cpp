/*
 * Keeps a ring of sprites with physics bodies and uses them over and over for debris. The
 * constructor makes all the pieces and leaves them switched off. spawnChunks takes them in turn,
 * dresses each from its preset, gives it a push and sets a timer that ends its flight, by a fade
 * or, for gold, by a glint. Pieces in flight get a new depth when updateViewPlacement finds them
 * in another cell. An unseen scene makes no pieces, so spawnChunks must return early there, and
 * the loops over the pieces find nothing to do.
 */
#include "world/chunkPool.h"

#include "base/log.h"
#include "core/game.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/presets.h"
#include "sprites/tileSheets.h"
#include "world/bodies.h"

namespace {

constexpr const sprites::Definition* tileSheets[] = {&sprites::tiles1, &sprites::tiles2, &sprites::tiles3,
                                                     &sprites::tiles4};
constexpr std::size_t poolSize = 40;
constexpr double lifeTimes[] = {3240, 4050, 3150, 3000, 3400, 4150, 3625, 3100, 3915, 3650,
                                3360, 3950, 4325, 3715, 3600, 4100, 3250, 3800, 3050, 4000};
constexpr double usualSize = 0.6, firstSize = 1.5, firstSizeOfGold = 0.75; // times the size of its drawing
constexpr double growTime = 100;                                           // ms
constexpr double fadeTime = 200;
constexpr double goldRest = 500; // until gold is collected

} // namespace

// One piece, which rests after removeSelf until spawnChunk wakes it. The constructor ends with
// removeSelf, so a new piece starts from the same state as a used one.
struct ChunkPool::Chunk {
    Chunk(Scene& scene, Ref<Sprite> sprite)
        : scene(scene),
          graphic(std::move(sprite)),
          body(scene.game.physics.addBody(*graphic, bodies::debris)),
          timers(scene.game.tnt) {
        removeSelf();
    }
    ~Chunk() { graphic->removeSelf(); }

    // The timers go first: a fade or a collect left over from the last flight would otherwise cut
    // the next one short. Speed, spin and damping are cleared because the body is kept for the
    // next use.
    void removeSelf() {
        timers.cancelAll();
        body.setVelocity({});
        body.setAngularVelocity(0);
        body.setDamping(0, 0);
        body.setActive(false);
        graphic->isVisible = false;
    }

    void fadeSelf() {
        // This leaves scale and alpha near zero, and spawnChunk has to set both again.
        timers.newTransition(graphic, {.time = fadeTime, .xScale = 0.01, .yScale = 0.01, .alpha = 0});
        // The 5 ms of slack let the transition reach its end before removeSelf cancels everything.
        timers.newTimer(fadeTime + 5, [this] { removeSelf(); });
    }

    // Remembers the order, so that updateViewPlacement inserts the sprite again only when the
    // order changes.
    void placeAt(int newOrder) { scene.viewManager->insertObject(graphic, ViewLayer::gameSpace, sortOrder = newOrder); }

    /// Gold leaves a glint.
    void collect() {
        scene.fxManager->spawnFX({.preset = "gold",
                                  .x = graphic->x,
                                  .y = graphic->y,
                                  .rotation = sprites::Keys{graphic->rotation, -graphic->rotation}});
        removeSelf();
    }

    Scene& scene;
    const Ref<Sprite> graphic;
    Body& body;
    Timers timers;
    int sortOrder = 0;
};

ChunkPool::ChunkPool(Scene& scene) : scene(scene) {
    if (scene.setup.isUnseen) return;
    const SpriteData earth = scene.game.spriteLoader->get(sprites::tiles1);
    tileScale = earth.tileScale;
    for (const sprites::Definition* sheet : tileSheets) {
        for (const sprites::Animation& animation : sheet->animations) {
            // Both vectors grow in step. takeSheetOf uses the index of a sequence to find its
            // sheet.
            sequences.push_back({.name = animation.name});
            sheetOfSequence.push_back(sheet);
        }
    }
    for (std::size_t i = 0; i < poolSize; ++i)
        chunks.push_back(std::make_unique<Chunk>(scene, scene.game.newSprite(earth.sheet, sequences)));
}

ChunkPool::~ChunkPool() = default;

void ChunkPool::spawnChunks(const SpawnChunks& params) {
    if (scene.setup.isUnseen) return;
    for (int i = 0; i < params.number; ++i) spawnChunk(params);
}

void ChunkPool::restartChunks() {
    // nextChunk stays where it is, since a piece is reset anyway when its turn comes.
    for (const auto& chunk : chunks) chunk->removeSelf();
}

void ChunkPool::updateViewPlacement() {
    for (const auto& chunk : chunks) {
        if (!chunk->graphic->isVisible) continue;
        const int sortOrder = scene.grid->orderAt(chunk->graphic->x, chunk->graphic->y);
        if (sortOrder != chunk->sortOrder) chunk->placeAt(sortOrder);
    }
}

/// A sheet is taken only when a piece of it flies, so a level holds no sheet of tiles that it doesn't have.
void ChunkPool::takeSheetOf(std::string_view name) {
    const auto sequence = std::ranges::find(sequences, name, &Sequence::name);
    // A sheet that is already set means that this sequence was filled in by an earlier call.
    if (sequence == sequences.end() || sequence->sheet) return;
    const SpriteData data = scene.game.spriteLoader->get(*sheetOfSequence[std::size_t(sequence - sequences.begin())]);
    *sequence = *std::ranges::find(data.animations, name, &Sequence::name);
    sequence->sheet = data.sheet;
}

void ChunkPool::spawnChunk(const SpawnChunks& params) {
    const sprites::ChunkPreset* preset = sprites::findChunk(params.chunkType);
    // An unknown type is logged before the ring moves on, so it uses up no piece.
    if (!preset) return complaints.logOnce("there is no debris " + std::string(params.chunkType));
    Random& looks = scene.game.looks;
    Chunk& chunk = *chunks[nextChunk];
    // After piece 39 comes piece 0 again. If that one still flies, removeSelf ends its flight
    // here.
    nextChunk = (nextChunk + 1) % poolSize;
    chunk.removeSelf();

    Sprite& piece = *chunk.graphic;
    std::string sequence(preset->sequence);
    // With numberRandom at 3, one of the names ending in 1, 2 or 3 is drawn; with 0 the name is
    // used as it is.
    if (preset->numberRandom) sequence += std::to_string(looks.whole(1, preset->numberRandom));
    takeSheetOf(sequence);
    piece.setSequence(sequence);
    piece.colType = preset->name;
    const Tint tint = params.tint.value_or(Tint{}).orWhite();
    piece.fill = params.tint ? rgb(tint.red, tint.green, tint.blue) : preset->tint;
    // With tileScale and scalar at 1 this gives 0.6 to 0.96.
    const double size = looks.whole(100, 160) * 0.01 * usualSize * tileScale * preset->scalar;
    // Lifetimes are taken from the table in turn, so pieces that start together don't vanish
    // together.
    const double lifeTime = preset->lifeTime ? preset->lifeTime : lifeTimes[nextLife];
    nextLife = (nextLife + 1) % std::size(lifeTimes);

    piece.x = params.x + (preset->noOffset ? 0 : looks.whole(-20, 40));
    piece.y = params.y + (preset->noOffset ? 0 : looks.whole(-20, 40));
    piece.rotation = 0;
    piece.alpha = 1;
    piece.isVisible = true;
    chunk.placeAt(scene.grid->orderAt(params.x, params.y));

    const bool isGold = preset->name == "gold";
    // The push points away from the source: an offset of -10 sends the piece left, 15 sends it
    // right. Without an offset it goes right and down.
    double pushX = piece.x < params.x ? -preset->force : preset->force;
    double pushY = piece.y < params.y ? -preset->force : preset->force;
    chunk.body.setSensor(!preset->col);
    chunk.body.setGravityScale(preset->gravity);
    chunk.body.setActive(true);
    if (isGold) {
        // Gold always goes up, with a half or a third of the sideways push, and damping slows it.
        pushX /= looks.whole(2, 3);
        pushY = -preset->force;
        chunk.body.setDamping(3, 5);
    }
    // The impulse acts near the source and not at the middle of the piece, so it can also set it
    // spinning.
    chunk.body.applyImpulse({pushX, pushY}, Point{params.x, params.y + preset->forceOffsetY});

    // An ordinary piece begins large and usually shrinks to its size: at scale 1 from 1.5 to 0.96
    // or less.
    piece.xScale = piece.yScale = (isGold ? firstSizeOfGold : firstSize) * tileScale;
    chunk.timers.newTransition(chunk.graphic, {.time = growTime, .xScale = size, .yScale = size});
    // Gold ignores lifeTime and is collected after 500 to 750 ms. The captured reference holds
    // because each piece lives on the heap and owns this timer.
    if (isGold) chunk.timers.newTimer(goldRest + looks.whole(0, 250), [&chunk] { chunk.collect(); });
    else chunk.timers.newTimer(lifeTime, [&chunk] { chunk.fadeSelf(); });
}

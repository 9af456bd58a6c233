/*
 * Plays short effects from two fixed pools, one of sprites and one of texts. A spawn takes the
 * first idle effect, copies the preset into it with the caller's changes, and sets a timer after
 * which one or two tweens run; the end of the last tween gives the effect back. Once a frame,
 * effects with a parent are moved along with it, and effects that have come to another cell are
 * sorted anew. If a pool is used up, the request is dropped without a word.
 */
#include "scene/fxManager.h"

#include "base/log.h"
#include "core/game.h"
#include "core/kv_fonts.h"
#include "display/preload.h"
#include "profile/profileManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/effectSheets.h"
#include "world/mover.h"

namespace {

// Of each pool, so sprites can't use up the places of the texts.
constexpr int poolSize = 50;

/// The outline keeps light letters readable before the sky and in the glow of a chest.
TextStyle wordStyle() {
    constexpr Colour ink = rgb(42, 23, 18);
    return {.font = std::string(kv_fonts::polaroid), .size = 50, .emboss = TextStyle::Emboss{ink, ink}};
}

/// The preset's own words serve where a level is played without a language.
std::string wordsOf(const sprites::FxPreset& preset, const ProfileManager& profile) {
    const Value* translated = profile.findTexts({"fx", std::string(preset.name)});
    return translated ? translated->as<std::string>() : std::string(preset.text);
}

// The list is indexed by the value of the enumerator, so it must keep the order of
// `sprites::FxLayer`.
ViewLayer layerOf(sprites::FxLayer layer) {
    constexpr ViewLayer layers[] = {ViewLayer::gameSpaceBack, ViewLayer::gameSpaceOver, ViewLayer::fx,
                                    ViewLayer::feedback};
    return layers[std::size_t(layer)];
}

} // namespace

struct FxManager::Effect {
    // Ends in the idle state, hidden and free to be taken.
    Effect(Timeline& timeline, Ref<Picture> graphic) : graphic(std::move(graphic)), timers(timeline) { stop(); }
    ~Effect() { graphic->removeSelf(); }

    // Cancelling comes with the release, since a delay or tween left over from this use would
    // otherwise act on the effect after it has been taken again.
    void stop() {
        timers.cancelAll();
        isActive = graphic->isVisible = false;
    }

    /// Runs the first tween of the preset, and then the second if it has one.
    void move(bool isFirst) {
        // The first tween goes to `end`, the second to `last`, or to 0 where a key has none.
        const auto next = [isFirst](const sprites::Keys& keys) { return isFirst ? keys.end : keys.last.value_or(0); };
        // Offsets add to the place where the graphic is now. Spawned at x 100 with a start of 5
        // and an end of 10, it begins at 105 and goes to 115; a `last` of -4 then takes it to 111.
        // With a parent there is no target, because `update` sets the place and a tween would
        // fight it.
        const auto shifted = [&](double place, const sprites::Keys& keys) {
            return parent ? std::nullopt : std::optional(place + next(keys));
        };
        // The alpha key alone decides whether there is a second tween. An effect with a parent has
        // just the first.
        const bool hasSecond = isFirst && preset.alpha.last && !parent;
        // Rotation adds up like the offsets, while scale and alpha are final values.
        timers.newTransition(graphic, {.time = isFirst ? preset.lifeTime : preset.lifeTime2,
                                       .x = shifted(graphic->x, preset.offsetX),
                                       .y = shifted(graphic->y, preset.offsetY),
                                       .xScale = next(preset.scaleX),
                                       .yScale = next(preset.scaleY),
                                       .rotation = graphic->rotation + next(preset.rotation),
                                       .alpha = next(preset.alpha),
                                       .transition = parent    ? linear
                                                     : isFirst ? preset.transition
                                                               : preset.transition2,
                                       .cycle = loops,
                                       .onEnd = [this, hasSecond] { hasSecond ? move(false) : stop(); }});
    }

    // Effects in `sprites` hold a Sprite and those in `texts` a Text; the casts in the spawn
    // methods rely on it.
    const Ref<Picture> graphic;
    Timers timers;
    sprites::FxPreset preset{}; ///< with what the caller wants otherwise
    bool isActive = false;
    int loops = 1, sortOrder = 0;
    const Mover* parent = nullptr;
};

FxManager::FxManager(Scene& scene) : scene(scene), art(scene.game.spriteLoader->get(sprites::gameFX)) {
    // An unknown preset is still reported then, as the name is looked up before the pool.
    if (scene.setup.isUnseen) return; // With empty pools nothing is spawned.
    scene.viewManager->insertObject(std::make_shared<Preload>(art.sheet->texture), ViewLayer::background);
    for (int i = 0; i < poolSize; ++i) {
        sprites.push_back(std::make_unique<Effect>(scene.game.tnt, art.newSprite()));
        texts.push_back(std::make_unique<Effect>(scene.game.tnt, scene.game.newText("", wordStyle())));
    }
}

FxManager::~FxManager() = default;

void FxManager::spawnFX(const SpawnFx& params) {
    const sprites::FxPreset* preset = sprites::findFx(params.preset);
    if (!preset) return reportUnknown(params.preset);
    Effect* effect = findFree(sprites);
    if (!effect) return;
    auto& sprite = static_cast<Sprite&>(*effect->graphic);
    sprite.setSequence(params.fxType.empty() ? preset->fxType : params.fxType);
    const Tint tint = params.tint.value_or(Tint{}).orWhite();
    sprite.fill = rgb(tint.red, tint.green, tint.blue);
    start(*effect, *preset, params);
    // The sprite stays hidden until the delay is over, when its frames and its tween start
    // together.
    effect->timers.newTimer(params.delay, [&sprite] {
        sprite.isVisible = true;
        sprite.play();
    });
}

void FxManager::spawnTextFx(const SpawnFx& params) {
    const sprites::FxPreset* preset = sprites::findTextFx(params.preset);
    if (!preset) return reportUnknown(params.preset);
    Effect* effect = findFree(texts);
    if (!effect) return;
    auto& text = static_cast<Text&>(*effect->graphic);
    text.setText(params.text.empty() ? wordsOf(*preset, *scene.game.profileManager) : std::string(params.text));
    text.anchorX = params.anchorX.value_or(preset->anchorX);
    const Tint tint = params.tint.value_or(Tint{}).orWhite();
    text.fill = params.tint ? rgb(tint.red, tint.green, tint.blue) : preset->tint;
    // Words show at once, at their start values, and only their movement waits for the delay.
    text.isVisible = true;
    start(*effect, *preset, params);
}

void FxManager::restartFX() {
    for (const auto* pool : {&sprites, &texts})
        for (const auto& effect : *pool) effect->stop();
}

// The start offset is kept as a fixed distance from the parent. The parent is held as a plain
// pointer, so it must outlive the effect or the effect must be stopped first.
void FxManager::update() {
    for (const auto* pool : {&sprites, &texts}) {
        for (const auto& effect : *pool) {
            if (!effect->isActive || !effect->parent) continue;
            effect->graphic->x = effect->parent->graphic->x + effect->preset.offsetX.start;
            effect->graphic->y = effect->parent->getAdjustedPosition().y + effect->preset.offsetY.start;
        }
    }
}

void FxManager::updateViewPlacement() {
    for (const auto* pool : {&sprites, &texts}) {
        for (const auto& effect : *pool) {
            if (!effect->isActive) continue;
            const int sortOrder = scene.grid->orderAt(effect->graphic->x, effect->graphic->y);
            // Inserting again is left out while the order is the same.
            if (sortOrder != effect->sortOrder) place(*effect, sortOrder);
        }
    }
}

void FxManager::place(Effect& effect, int sortOrder) {
    effect.sortOrder = sortOrder;
    scene.viewManager->insertObject(effect.graphic, layerOf(effect.preset.layer), sortOrder);
}

FxManager::Effect* FxManager::findFree(std::vector<std::unique_ptr<Effect>>& pool) {
    const auto found = std::ranges::find_if(pool, [](const auto& effect) { return !effect->isActive; });
    return found == pool.end() ? nullptr : found->get();
}

// Takes the effect out of the pool at once, delay included. It comes back through `stop`, after
// the last tween or on a restart.
void FxManager::start(Effect& effect, const sprites::FxPreset& preset, const SpawnFx& params) {
    effect.isActive = true;
    effect.loops = params.loops;
    effect.parent = params.parent;
    // A copy, so that the changes below don't reach the shared preset.
    effect.preset = preset;
    effect.preset.lifeTime = params.lifeTime.value_or(preset.lifeTime);
    effect.preset.layer = params.layer.value_or(preset.layer);
    // What is spawned under an overlay must play, and the other layers stand still there.
    if (scene.viewManager->areAnimationsPaused()) effect.preset.layer = sprites::FxLayer::feedback;
    // A key is replaced as a whole. An alpha given without `last` therefore also removes the
    // preset's second tween.
    const auto choose = [](sprites::Keys& keys, const std::optional<sprites::Keys>& wanted) {
        if (wanted) keys = *wanted;
    };
    choose(effect.preset.scaleX, params.scaleX);
    choose(effect.preset.scaleY, params.scaleY);
    choose(effect.preset.offsetX, params.offsetX);
    choose(effect.preset.offsetY, params.offsetY);
    choose(effect.preset.rotation, params.rotation);
    choose(effect.preset.alpha, params.alpha);

    DisplayObject& graphic = *effect.graphic;
    graphic.x = params.x + effect.preset.offsetX.start;
    graphic.y = params.y + effect.preset.offsetY.start;
    graphic.xScale = effect.preset.scaleX.start;
    graphic.yScale = effect.preset.scaleY.start;
    graphic.rotation = effect.preset.rotation.start;
    graphic.alpha = effect.preset.alpha.start;
    // The depth is that of the requested point, without the offset; `updateViewPlacement` later
    // goes by the graphic itself.
    place(effect, scene.grid->orderAt(params.x, params.y));
    // The reference stays good because the pool holds its effects by pointer.
    effect.timers.newTimer(params.delay, [&effect] { effect.move(true); });
}

void FxManager::reportUnknown(std::string_view preset) {
    complaints.logOnce("there is no effect " + std::string(preset));
}

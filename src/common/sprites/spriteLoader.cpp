/*
 * Turns a sheet definition into things to show. get picks the file for the resolution, fetches the
 * sheet from the engine's textures and pairs it with a Table of sequences, which is built at the
 * first request for that definition and then kept as long as the loader. From the two, SpriteData
 * makes sprites and images, dividing by scale to turn frame pixels into screen units.
 */
#include "sprites/spriteLoader.h"

#include "engine/engine.h"
#include "sprites/tileSheets.h"

#include <numeric>

/// The sequences of a definition, with frames counted as in its baked table.
struct SpriteLoader::Table {
    Table(const sprites::Definition& definition, const Sheet& sheet) {
        const std::size_t count = definition.animations.size();
        // Needed before the first twin: its name is a view into this vector, and growth would move
        // short strings away from under it.
        names.reserve(count);
        frames.reserve(2 * count);
        for (const sprites::Animation& animation : definition.animations) add(animation, sheet);
        if (!definition.hasReverse) return;
        for (std::size_t i = 0; i < count; ++i) {
            // A copy, since the push_back below may move the sequences.
            Sequence twin = sequences[i];
            names.push_back(std::string(twin.name) + "_reverse");
            frames.emplace_back(frames[i].rbegin(), frames[i].rend());
            twin.name = names.back();
            twin.frames = frames.back();
            sequences.push_back(twin);
        }
    }

    void add(const sprites::Animation& animation, const Sheet& sheet) {
        std::vector<int> shown(animation.frames.begin(), animation.frames.end());
        if (shown.empty()) {
            // Without a list of its own, an animation is a run: a count of 3 from index 7 gives 7,
            // 8, 9.
            shown.resize(std::size_t(animation.count));
            std::iota(shown.begin(), shown.end(), sheet.getFrameIndex(animation.from));
        }
        frames.push_back(std::move(shown));
        sequences.push_back({.name = animation.name,
                             .frames = frames.back(),
                             .time = animation.time,
                             .loopCount = animation.loopCount,
                             .isBouncing = animation.isBouncing});
    }

    std::vector<Sequence> sequences;
    std::vector<std::vector<int>> frames;
    std::vector<std::string> names; ///< of the twins
};

// The smaller scale decides: 0.5 and 0.7 give 2, while 0.67 on both axes gives 1.
SpriteLoader::SpriteLoader(Engine& engine)
    : imageScale(std::min(engine.screen.contentScaleX, engine.screen.contentScaleY) < 0.67 ? 2 : 1), engine(engine) {}

// Defined here because the unique_ptrs need the complete Table to delete it.
SpriteLoader::~SpriteLoader() = default;

SpriteData SpriteLoader::get(const sprites::Definition& definition) {
    using enum sprites::Resolutions;
    const bool isSecond = definition.resolutions == both && imageScale == 2;
    const char* mark = isSecond ? "@2" : definition.resolutions == unmarked ? "" : "@1";
    const Ref<const Sheet> sheet =
        engine.textures.getSheet("assets/images/" + std::string(definition.path) + mark + ".png",
                                 definition.isNearest ? Magnify::nearest : Magnify::linear);

    std::unique_ptr<Table>& table = tables[&definition];
    if (!table) table = std::make_unique<Table>(definition, *sheet);
    SpriteData data{engine, sheet, table->sequences, isSecond ? definition.secondScale : 1};
    // The scale moves over to the tiles: 1 / 0.667 from the definition comes back as a tileScale
    // of 0.667.
    if (definition.isTiles && isSecond) {
        data.tileScale = 1 / data.scale;
        data.goldScale = sprites::goldScale;
        data.scale = 1;
    }
    return data;
}

Ref<Sprite> SpriteData::newSprite(std::string_view sequence) const {
    const Ref<Sprite> sprite = engine.newSprite(sheet, animations);
    if (!sequence.empty()) sprite->setSequence(sequence);
    sprite->xScale = sprite->yScale = 1 / scale;
    return sprite;
}

Ref<Image> SpriteData::newImage(std::string_view name, double factor) const {
    const int position = sheet->getFrameIndex(name);
    const SheetFrame* frame = sheet->frame(position);
    // 100 pixels with factor 1.5 and scale 2 give 75 units. Without a frame the size is a default
    // one.
    const Size size = frame ? Size{frame->width * factor / scale, frame->height * factor / scale} : Size{};
    return std::make_shared<Image>(sheet, position, size);
}

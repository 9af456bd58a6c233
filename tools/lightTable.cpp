// The light table shows art as the game draws it:
//
//     lighttable RESOURCES PICTURE SHEET                 all frames of a sheet, such as world/1/tiles
//     lighttable RESOURCES PICTURE SHEET SEQUENCE...     sequences, a strip of frames each
//     lighttable RESOURCES PICTURE SKELETON ANIMATION... animations at even steps, such as player Dig_Right
//     lighttable RESOURCES PICTURE player/Viking ...     the same in another skin
//
// Without animations a skeleton shows each one that it has.

#include "display/skeleton.h"
#include "engine/engine.h"
#include "render/canvas.h"
#include "sprites/outfits.h"
#include "sprites/sheets.h"
#include "sprites/spriteLoader.h"

#include <iostream>

namespace {

constexpr double rowWidth = 1400, gap = 12, pixelsPerUnit = 1.5;
constexpr int steps = 12; ///< of an animation

/// Lays things side by side, in rows.
class Table {
public:
    // The box gives the edges of the thing around its own origin, so subtracting left and top puts
    // the corner of the box at x, y. A box from -50 to 50 added at x = 12 sets the origin at 62,
    // and the next thing starts at 124.
    void add(const Ref<DisplayObject>& thing, Box box) {
        // Without x > gap, a thing wider than a row would leave an empty row before it.
        if (x > gap && x + box.width() > rowWidth) newRow();
        thing->x = x - box.left;
        thing->y = y - box.top;
        things->insert(thing);
        x += box.width() + gap;
        high = std::max(high, box.height());
    }
    void newRow() {
        y += high + gap;
        x = gap;
        high = 0;
    }
    void save(const std::string& path) {
        // Closing the last row first makes y the full height, lower margin included.
        newRow();
        const auto sheet = std::make_shared<Group>();
        const auto paper = std::make_shared<Rectangle>(rowWidth, y);
        paper->fill = rgb(107, 66, 112);
        paper->x = rowWidth / 2;
        paper->y = y / 2;
        sheet->insert(paper);
        sheet->insert(things);
        Canvas()
            .shot(*sheet, {.a = pixelsPerUnit, .d = pixelsPerUnit}, int(rowWidth * pixelsPerUnit),
                  int(y * pixelsPerUnit))
            .save(path);
    }

private:
    const Ref<Group> things = std::make_shared<Group>();
    double x = gap, y = gap, high = 0;
};

Box boxOf(const Sprite& sprite) {
    const double width = sprite.width() * sprite.xScale / 2, height = sprite.height() * sprite.yScale / 2;
    return {-width, -height, width, height};
}

void showSheet(Table& table, const SpriteData& art, const sprites::Definition& sheet) {
    const double scale = sheet.isTiles ? art.tileScale : 1 / art.scale;
    for (int frame = 1; frame <= art.sheet->count(); ++frame) {
        const SheetFrame* place = art.sheet->frame(frame);
        // A trimmed frame gets the room of its untrimmed picture, while the image keeps its
        // trimmed size. At a scale of 0.5, a frame of 40 by 30 cut from 100 by 100 shows as 20 by
        // 15 in a box of 50 by 50.
        const double width = (place->hasSourceSize() ? place->sourceWidth : place->width) * scale;
        const double height = (place->hasSourceSize() ? place->sourceHeight : place->height) * scale;
        table.add(std::make_shared<Image>(art.sheet, frame, Size{place->width * scale, place->height * scale}),
                  {-width / 2, -height / 2, width / 2, height / 2});
    }
}

void showSequence(Table& table, const SpriteData& art, const sprites::Definition& sheet, std::string_view name) {
    const int frames = [&] {
        // This sprite is never shown: it only tells whether the sequence exists and how many
        // frames it has.
        const Ref<Sprite> sprite = art.newSprite();
        if (!sprite->setSequence(name)) throw std::runtime_error("no sequence " + std::string(name));
        return sprite->numFrames();
    }();
    for (int frame = 1; frame <= frames; ++frame) {
        // Each frame needs a sprite of its own, as the table keeps them all until it is saved. The
        // scale is set before boxOf, which reads it.
        const Ref<Sprite> sprite = art.newSprite(name);
        sprite->setFrame(frame);
        if (sheet.isTiles) sprite->xScale = sprite->yScale = art.tileScale;
        table.add(sprite, boxOf(*sprite));
    }
    table.newRow();
}

/// The sheet that holds the first picture of the skin.
SpriteData artOf(SpriteLoader& loader, const SkeletonData::Skin& skin) {
    // A named skin has a sheet of its own. For the default one the sheets are tried in their
    // order, and the first that has even a single part of the skin is taken.
    if (skin.name != "default") return loader.get(sprites::outfit(skin.name));
    for (const sprites::Definition* sheet : sprites::sheets)
        for (const SkeletonData::Attachment& part : skin.attachments)
            if (SpriteData art = loader.get(*sheet); art.sheet->hasFrame(part.name)) return art;
    throw std::runtime_error("no sheet has the parts of this skeleton");
}

void showSkeleton(Table& table, SpriteLoader& loader, const std::string& json, const std::string& skinName,
                  std::vector<std::string> animations) {
    const auto data = std::make_shared<const SkeletonData>(readSkeleton(json));
    const SkeletonData::Skin* skin = skinName.empty() ? &data->skins.at(0) : data->skin(skinName);
    if (!skin) throw std::runtime_error("no skin " + skinName);
    const SpriteData art = artOf(loader, *skin);
    if (animations.empty())
        for (const SkeletonData::Animation& animation : data->animations) animations.push_back(animation.name);

    // A figure 700 units high is the digger, who plays at a quarter of it.
    const double scale = data->animation("Dig_Down") ? 0.25 : 1;
    for (const std::string& name : animations) {
        const SkeletonData::Animation* animation = data->animation(name);
        if (!animation) throw std::runtime_error("no animation " + name);
        for (int step = 0; step < steps; ++step) {
            // The figures stay in the table after this function returns, so the function that
            // makes their parts holds its own copy of art, not a reference.
            const auto figure = std::make_shared<Skeleton>(data, [art](const std::string& part) {
                const SheetFrame* frame = art.sheet->frame(art.getFrameIndex(part));
                return Skeleton::PartImage{art.newImage(part), frame && frame->hasSourceSize()};
            });
            figure->setSkin(skin->name);
            figure->setAnimation(name);
            // The steps run from 0 to 11, so step / 11 goes from the start to the end, and the
            // factor keeps the last one just short of it: 1.9998 s of 2 s. The duration comes
            // first, which keeps the division from being one of whole numbers.
            figure->setTime(animation->duration * step / (steps - 1) * 0.9999);
            figure->xScale = figure->yScale = scale;
            // One box for every pose keeps the figures at even distances. It is 116 wide, 128 with
            // the gap, so ten fit in a row and the last two of the twelve wrap onto the next.
            table.add(figure, {-58, -110, 58, 50});
        }
        table.newRow();
    }
}

void show(const std::vector<std::string>& wanted) {
    Engine engine({.resources = wanted.at(0)});
    SpriteLoader loader(engine);
    Table table;
    const std::string& name = wanted.at(2);
    const std::vector<std::string> more(wanted.begin() + 3, wanted.end());
    // The sheets are asked first, so a sheet wins over a skeleton of the same name.
    const auto sheet = std::ranges::find(sprites::sheets, name, &sprites::Definition::path);
    if (sheet != std::end(sprites::sheets)) {
        const SpriteData art = loader.get(**sheet);
        if (more.empty()) showSheet(table, art, **sheet);
        for (const std::string& sequence : more) showSequence(table, art, **sheet, sequence);
    } else {
        // What follows the slash is a skin, unless the skeleton lies in a subfolder of that name.
        const bool isWholePath = engine.files.exists("data/spine/" + name + "/skeleton.json");
        const std::string folder = isWholePath ? name : name.substr(0, name.find('/'));
        const auto json = engine.files.read("data/spine/" + folder + "/skeleton.json");
        if (!json) throw std::runtime_error("neither a sheet nor a skeleton: " + name);
        // For player/Viking the folder is "player", six letters, and the skin starts at 7, after
        // the slash. Without a slash both names are equally long, and the empty skin name stands
        // for the first skin.
        showSkeleton(table, loader, *json, folder.size() < name.size() ? name.substr(folder.size() + 1) : "", more);
    }
    table.save(wanted.at(1));
}

} // namespace

int main(int count, char** arguments) {
    // The program's own name counts too, so three words must follow it; show relies on that when
    // it takes the rest from the fourth on.
    if (count < 4) {
        std::cerr << "lighttable RESOURCES PICTURE SHEET|SKELETON[/SKIN] [SEQUENCE|ANIMATION]...\n";
        return 2;
    }
    try {
        show({arguments + 1, arguments + count});
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}

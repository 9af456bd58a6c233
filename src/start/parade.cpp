/*
 * Fills one screen with samples of what the engine can draw: gradients, patterns, blend modes,
 * masks, skeleton figures and texts. The constructor builds them from the back to the front. Much
 * of the motion is left to endless transitions that start right there, while move computes the
 * pattern, the circling lights and the waving flag at each Frame event, once didShow has set
 * isMoving. A touch that reaches the sky drops a coin, which physics moves and a timer removes.
 */
#include "start/parade.h"

#include "sound/audioManager.h"
#include "sound/itemAudio.h"
#include "sound/worldAudio.h"
#include "sprites/spriteLoader.h"

#include <cmath>
#include <numbers>

namespace {

constexpr int seedCount = 1500, numeralCount = 36;
constexpr double centreX = 320, centreY = 440, flowerRadius = 240;
constexpr Colour ink = rgb(42, 23, 18), gold = rgb(255, 201, 40);
constexpr std::string_view titleFont = "Kickflip INT", smallFont = "Chinacat", handFont = "Comic Book";

// Turns count clockwise from the top, with y growing downwards: radius 100 and 0.25 turns give
// (100, 0).
Point onCircle(double radius, double turns) {
    const double angle = turns * 2 * std::numbers::pi;
    return {radius * std::sin(angle), -radius * std::cos(angle)};
}

} // namespace

Parade::Parade(Game& game) : game(game), timers(game.timeline), listeners(game.bus), screen(game.screen.visible) {
    addGround();
    addFlower();
    addMixtures();
    addDiggers();
    addTexts();
    // move uses ground, lights and flag, which the calls above create.
    listeners.listen<Frame>([this](const Frame&) { move(); });
}

void Parade::didShow() {
    isMoving = true;
    game.audioManager->playSound({.cue = worldAudio(1).final, .channel = channels::music, .loops = -1});
}

// Ends the music and also coin sounds that are still playing.
void Parade::willHide() { game.audioManager->stopChannel(channels::all); }

// The position is relative to `group`. The object comes back with its own type, so callers can go
// on setting it up.
template <class T> Ref<T> Parade::add(Group& group, const Ref<T>& object, double x, double y) {
    object->x = x;
    object->y = y;
    group.insert(object);
    return object;
}

void Parade::addGround() {
    const double y = (screen.top + screen.bottom) / 2;
    const auto sky = add(*view, std::make_shared<Rectangle>(screen.width(), screen.height()), centreX, y);
    sky->gradient = Gradient{rgb(87, 53, 96), rgb(44, 29, 66)};
    sky->onTouch = [this](const Touch& touch) { return dropCoin(touch); };
    ground = add(*view, std::make_shared<Rectangle>(screen.width(), screen.height()), centreX, y);
    // The scale is a fraction of the rectangle: on a screen 640 wide it is 90 / 640, about 0.14,
    // which makes a tile 90 units wide.
    ground->pattern = Pattern{.texture = game.textures.get("images/FE/temp/gameGrid.png"),
                              .scaleX = 90 / screen.width(),
                              .scaleY = 90 / screen.height()};
    ground->alpha = 0.15;
    // The ground covers the sky, which has the touch listener, so it must let touches through.
    ground->hitTestable = false;
}

/// Small things of eight sheets, one over the other, as the seeds of a sunflower.
void Parade::addFlower() {
    SpriteLoader& sprites = *game.spriteLoader;
    const SpriteData coin = sprites.get(sprites::goldSpin), diamond = sprites.get(sprites::diamondSpin);
    const auto picture = [&](const sprites::Definition& sheet, std::string_view frame, double width) {
        // Each factory keeps its own copy of the sheet data. The frame name is only a view, so it
        // has to outlive the factory, as a literal does.
        return [data = sprites.get(sheet), frame, width]() -> Ref<DisplayObject> {
            const auto image = data.newImage(frame);
            // Both sides shrink by the same factor: a picture of 60 by 30 with a width of 12
            // becomes 12 by 6.
            const double factor = width / image->imageWidth;
            image->imageWidth *= factor;
            image->imageHeight *= factor;
            return image;
        };
    };
    const auto spin = [](const SpriteData& data, double scale) {
        return [=]() -> Ref<DisplayObject> {
            const auto sprite = data.newSprite();
            sprite->xScale = sprite->yScale = scale;
            sprite->play();
            return sprite;
        };
    };
    const std::function<Ref<DisplayObject>()> kinds[] = {
        spin(coin, 0.3 / coin.scale),
        picture(sprites::tiles1, "chunksDirt_01", 12),
        picture(sprites::gameIcons, "puckStar_16", 13),
        picture(sprites::chests, "chestGold_idle", 14),
        spin(diamond, 0.25 / diamond.scale),
        picture(sprites::tiles2, "Dynamite_01", 13),
        picture(sprites::time, "clock_01", 14),
        picture(sprites::artifacts, "artifact_dinoHead", 15),
    };
    add(*view, flower, centreX, centreY);
    for (int i = 0; i < seedCount; ++i) {
        // The square root gives each seed the same area: seed 749 lies at about 170 of 240, with
        // half of the seeds inside. Dividing by the golden ratio turns each seed about 0.618 of a
        // circle further, so they don't line up in spokes.
        const Point place = onCircle(flowerRadius * std::sqrt((i + 0.5) / seedCount), i / std::numbers::phi);
        const auto seed = add(*flower, kinds[i % std::size(kinds)](), place.x, place.y);
        // These are the chests, number 3 in kinds; the 8 has to match the length of that list. The
        // delay grows by 1 ms per seed, so the pulse runs from the middle outwards.
        if (i % 8 == 3)
            timers.newTransition(seed, {.time = 900,
                                        .delay = double(i),
                                        .xScale = 1.6,
                                        .yScale = 1.6,
                                        .transition = inOutSine,
                                        .cycle = forever,
                                        .backAndForth = true});
    }
    // The seeds are placed around the group's origin, so the whole flower turns about its middle,
    // once a minute.
    timers.newTransition(flower, {.time = 60000, .rotation = 360, .delta = true, .cycle = forever});
}

/// Lights in every blend mode, beams behind a mask, a turned window and a flag.
void Parade::addMixtures() {
    for (const Blend blend : {Blend::normal, Blend::multiply, Blend::screen, Blend::add}) {
        const auto light = add(*view, std::make_shared<Circle>(55), centreX, centreY);
        light->fill = rgb(240, 120, 70);
        light->alpha = 0.8;
        light->blend = blend;
        light->hitTestable = false;
        lights.push_back(light);
    }

    const auto beams = std::make_shared<MaskedGroup>(game.textures.get("images/trail.png"));
    add(*view, beams, centreX, 75);
    beams->maskScaleX = 5;
    beams->maskScaleY = 2.5;
    // The two bars mirror each other in place, tilt and path, so they cross in the middle and come
    // back.
    for (const double side : {-1, 1}) {
        const auto bar = add(*beams, std::make_shared<Rectangle>(240, 300), 200 * side, 0);
        bar->fill = gold;
        bar->rotation = 30 * side;
        timers.newTransition(
            bar, {.time = 3000, .x = -200 * side, .transition = inOutSine, .cycle = forever, .backAndForth = true});
    }

    const auto window = add(*view, std::make_shared<Window>(90, 90), 70, 180);
    window->rotation = -12;
    const SpriteData tiles = game.spriteLoader->get(sprites::tiles1);
    const auto strip = add(*window, std::make_shared<Group>(), 0, 0);
    for (int i = 0; i < 6; ++i) {
        const auto tile = add(*strip, tiles.newSprite(i % 2 ? "vine" : "dirt_2"), 0, 90 * i);
        tile->xScale = tile->yScale = tiles.tileScale;
    }
    // The strip moves up by four tiles, and the pictures repeat every two. At the end tile 4
    // stands where tile 0 began, both "dirt_2", so the jump back doesn't show.
    timers.newTransition(strip, {.time = 4000, .y = -360, .cycle = forever});

    flag = add(*view, game.spriteLoader->get(sprites::artifacts).newImage("artifact_paintingMona", 0.5), 570, 180);
}

void Parade::addDiggers() {
    constexpr std::string_view animations[] = {"Idle",      "Move_Right", "Dig_Down",  "Push_Right",   "Dash_Right",
                                               "Dig_Right", "Fall",       "Move_Left", "Bounce_Right", "Slide_Left"};
    constexpr std::string_view skins[] = {"Explorer", "Ninja", "Viking"};
    for (std::size_t i = 0; i < std::size(animations); ++i) {
        const std::string_view skin = skins[i % std::size(skins)];
        const auto digger =
            std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/player/skeleton.json",
                                                            .spriteData = sprites::outfit(skin),
                                                            .skin = skin,
                                                            .animationName = animations[i]});
        digger->xScale = digger->yScale = 0.25;
        // Two rows of five: figure 7, for example, stands at x = 70 + 125 * 2 = 320 in the lower
        // row.
        add(*view, digger, 70 + 125.0 * double(i % 5), i < 5 ? 890 : 1020);
    }
}

void Parade::addTexts() {
    const auto write = [&](std::string text, double x, double y, const TextStyle& style) {
        return add(*view, game.newText(std::move(text), style), x, y);
    };
    write("KOVALT", centreX, 70, {.font = std::string(titleFont), .size = 84, .emboss = TextStyle::Emboss{ink, ink}});
    write("one of everything", centreX, 136, {.font = std::string(handFont), .size = 24, .fill = gold});
    write("Tap for a coin. Toque e ganhe uma moeda. É de graça, não há pegadinha!", centreX, 755,
          {.font = std::string(smallFont), .size = 20, .width = 400});
    for (int i = 0; i <= numeralCount; ++i) {
        const Point place = onCircle(flowerRadius + 24, double(i) / numeralCount);
        // 0 would fall on the same spot as 36, at the top. Number 9, a quarter turn on, stands at
        // (584, 440).
        if (i == 0) continue;
        write(std::to_string(i), centreX + place.x, centreY + place.y, {.font = std::string(smallFont), .size = 18});
    }
}

void Parade::move() {
    if (!isMoving) return;
    // Everything below follows from the time alone and adds nothing up, so the length of a frame
    // doesn't change the paths.
    const double seconds = game.time() / 1000;
    ground->pattern->offsetY = seconds / 10;
    for (std::size_t i = 0; i < lights.size(); ++i) {
        // A round takes 12 seconds, and the four lights keep a quarter turn apart. After 3 seconds
        // the first is at (470, 440).
        const Point place = onCircle(150, seconds / 12 + double(i) / double(lights.size()));
        lights[i]->x = centreX + place.x;
        lights[i]->y = centreY + place.y;
    }
    // Both swing between -10 and 10, a quarter of a period apart. The left corners only go up and
    // down, while the right ones also move sideways against each other.
    const double wave = 10 * std::sin(seconds * 3), other = 10 * std::cos(seconds * 3);
    flag->corners = {
        .topLeft = {0, wave}, .bottomLeft = {0, wave}, .bottomRight = {wave, other}, .topRight = {-wave, other}};
}

bool Parade::dropCoin(const Touch& touch) {
    if (touch.phase != Phase::began) return true;
    const auto coin = add(*view, game.spriteLoader->get(sprites::goldSpin).newSprite(), touch.x, touch.y);
    coin->play();
    Body& body = game.physics.addBody(*coin, {.bounce = 0.6, .radius = 20});
    // A fraction of 0.75 gives 100 sideways; the negative y throws the coin upwards first.
    body.setVelocity({game.looks.fraction() * 400 - 200, -400});
    game.audioManager->playSound({.cue = coin_audioData::goldCount});
    // The callback holds a reference, so the coin still exists when its three seconds are over.
    timers.newTimer(3000, [coin] { coin->removeSelf(); });
    return true;
}

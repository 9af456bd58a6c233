#include "engine/engine.h"

ScreenSize ScreenSize::ofPixels(int width, int height) {
    ScreenSize size;
    size.contentHeight = std::max(1024.0, std::ceil(size.contentWidth * height / width));
    size.contentScaleX = size.contentScaleY = size.contentHeight / height;
    constexpr double widest = 780; // units; the art is only a little wider than an upright tablet
    const double seen = std::min(width * size.contentHeight / height, widest);
    const double left = (size.contentWidth - seen) / 2;
    size.visible = {left, 0, left + seen, size.contentHeight};
    return size;
}

Engine::Engine(const EngineSetup& setup)
    : screen(ScreenSize::ofPixels(setup.screenWidth, setup.screenHeight)),
      files(setup.resources),
      boxes(setup.boxes),
      touches(inbox, *stage.root, bus),
      keys(inbox),
      textures(files, screen.contentScaleX),
      fonts(files),
      skeletons(files),
      sound(files),
      alerts(*this),
      pages(*this) {
    if (setup.prepare) setup.prepare(*this);
}

Engine::~Engine() = default;

bool Engine::step(double ms) {
    const Moment frame = momentOf(ms);
    now += frame;
    calendar.time += ms / 1000;
    bool hasBuilt = false;
    const auto then = [&] { hasBuilt = pages.step() || hasBuilt; };
    sound.step(now);
    inbox.deliver(), then();
    timeline.step(now), then();
    tnt.step(now), then();
    playback.step(frame), then();
    bus.send(Frame{ms / frameTime}), then();
    physics.step(ms), then();
    playback.show();
    return hasBuilt;
}

void Engine::seed(double n) {
    random.seed(n);
    looks.seed(n + 1);
}

void Engine::hear(const System& event) {
    if (event.type == "applicationSuspend") touches.cancelAll();
    bus.send(event);
}

Ref<Image> Engine::newImage(std::string_view path, std::optional<Size> size) {
    const auto texture = textures.get(path);
    return std::make_shared<Image>(texture, size.value_or(texture ? texture->size : Size()));
}

Ref<Sprite> Engine::newSprite(Ref<const Sheet> sheet, std::span<const Sequence> sequences) {
    return std::make_shared<Sprite>(playback, std::move(sheet), sequences);
}

Ref<Text> Engine::newText(std::string text, TextStyle style) {
    return std::make_shared<Text>(fonts, std::move(text), std::move(style));
}

#include "display/sheet.h"

#include "display/textures.h"

int Sheet::getFrameIndex(std::string_view name) const {
    const auto found = frameIndex.find(name);
    if (found != frameIndex.end()) return found->second;
    reportMissing("frame", name);
    return 0;
}

void Sheet::reportMissing(std::string_view what, std::string_view name) const {
    if (frames.empty()) return; // The missing or damaged frame table has been logged already.
    const std::string sheet = texture ? texture->path : "the sheet";
    complaints.logOnce(sheet + " has no " + std::string(what) + " \"" + std::string(name) + '"');
}

void Playback::show() {
    std::erase(playing, nullptr);
    moving = playing.size();
}

void Playback::step(Moment frame) {
    for (std::size_t i = 0; i < moving; ++i) {
        if (playing[i]) playing[i]->step(frame);
    }
}

Sprite::Sprite(Playback& playback, Ref<const Sheet> sheet, std::span<const Sequence> sequences)
    : playback(playback), sheet(std::move(sheet)), sequences(sequences) {
    if (!sequences.empty()) setSequence(sequences.front().name);
}

Sprite::~Sprite() { stop(); }

Size Sprite::size() const {
    const auto& shown = current && current->sheet ? current->sheet : sheet;
    const SheetFrame* frame = shown ? shown->frame(position) : nullptr;
    if (!frame) return {};
    if (frame->hasSourceSize()) return {double(frame->sourceWidth), double(frame->sourceHeight)};
    return {double(frame->width), double(frame->height)};
}

bool Sprite::setSequence(std::string_view name) {
    const auto found = std::ranges::find(sequences, name, &Sequence::name);
    if (found == sequences.end()) {
        if (sheet) sheet->reportMissing("sequence", name);
        return false;
    }
    stop();
    current = &*found;
    setFrame(1);
    return true;
}

bool Sprite::hasSequence(std::string_view name) const {
    return std::ranges::find(sequences, name, &Sequence::name) != sequences.end();
}

void Sprite::play() {
    if (playing || !current || isOver() || isRemoved()) return;
    playing = true;
    playback.playing.push_back(this);
    tell(SpritePhase::began);
}

void Sprite::pause() { stop(); }

void Sprite::stop() {
    if (!playing) return;
    playing = false;
    *std::ranges::find(playback.playing, this) = nullptr;
}

int Sprite::numFrames() const {
    if (!current) return 0;
    return current->frames.empty() ? current->count : int(current->frames.size());
}

/// One that bounces shows each end once.
Moment Sprite::stepsInPass() const {
    const int count = numFrames();
    return current->isBouncing ? std::max(1, 2 * count - 2) : std::max(1, count);
}

bool Sprite::isOver() const { return current->loopCount != forever && pictures >= current->loopCount * stepsInPass(); }

int Sprite::frame() const {
    if (!current) return 0;
    const Moment pass = stepsInPass();
    const int place = int((isOver() ? pictures - 1 : pictures) % pass);
    return (place < numFrames() ? place : int(pass) - place) + 1;
}

void Sprite::setFrame(int frame) {
    if (!current || numFrames() < 1) return;
    const Moment count = numFrames(), place = std::clamp<Moment>(frame, 1, count) - 1;
    elapsed = (place * momentOf(current->time) + count - 1) / count;
    show(place);
}

void Sprite::show(Moment newPictures) {
    pictures = newPictures;
    const int place = frame() - 1;
    position = current->frames.empty() ? current->start + place : current->frames[std::size_t(place)];
}

void Sprite::step(Moment frame) {
    if (isRemoved()) return stop();
    if (standsStill()) return;
    elapsed += timeScale == 1 ? frame : std::llround(double(frame) * timeScale);
    const Moment due = elapsed * numFrames() / std::max<Moment>(1, momentOf(current->time));
    if (due <= pictures) return;
    const Moment pass = stepsInPass(), passesBefore = pictures / pass;
    show(due);
    if (isOver()) {
        show(current->loopCount * pass);
        stop();
        tell(SpritePhase::ended);
    } else {
        tell(due / pass == passesBefore ? SpritePhase::next : SpritePhase::loop);
    }
}

/// A listener may choose another sequence, or end the sprite.
void Sprite::tell(SpritePhase phase) {
    if (!onSprite) return;
    const Ref<DisplayObject> self = shared_from_this();
    const auto call = onSprite;
    call(phase);
}

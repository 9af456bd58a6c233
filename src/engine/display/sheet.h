// Sheets cut from one image, and sprites that play their named sequences.
#pragma once

#include "base/log.h"
#include "display/picture.h"
#include "display/timeline.h"

#include <functional>
#include <map>
#include <span>
#include <string>
#include <vector>

/// Where a frame lies in the sheet's image, in pixels of the frame table. A trimmed frame tells its place in
/// the untrimmed cell.
struct SheetFrame {
    int x = 0, y = 0, width = 0, height = 0;
    int sourceX = 0, sourceY = 0, sourceWidth = 0, sourceHeight = 0;
    bool hasSourceSize() const { return sourceWidth > 0; }
};

/// Frames count from 1, as in the table they came from.
class Sheet {
public:
    Sheet(Ref<const Texture> texture, std::vector<SheetFrame> frames,
          std::map<std::string, int, std::less<>> frameIndex, Size contentSize)
        : texture(std::move(texture)),
          contentSize(contentSize),
          frames(std::move(frames)),
          frameIndex(std::move(frameIndex)) {}

    /// Null outside the table.
    const SheetFrame* frame(int position) const {
        return position >= 1 && position <= count() ? &frames[std::size_t(position - 1)] : nullptr;
    }
    int count() const { return int(frames.size()); }
    bool hasFrame(std::string_view name) const { return frameIndex.contains(name); }
    /// A name that the sheet lacks is logged once and gives 0.
    int getFrameIndex(std::string_view name) const;
    /// Logs once that the sheet has no frame or sequence (`what`) of this name.
    void reportMissing(std::string_view what, std::string_view name) const;
    /// Where a frame lies in the image, in fractions of it.
    Box partOf(const SheetFrame& frame) const {
        const auto [width, height] = contentSize;
        return {frame.x / width, frame.y / height, (frame.x + frame.width) / width, (frame.y + frame.height) / height};
    }

    const Ref<const Texture> texture;
    const Size contentSize; ///< of the image that the table describes, which may hold more pixels

private:
    std::vector<SheetFrame> frames;
    std::map<std::string, int, std::less<>> frameIndex;
    Complaints complaints;
};

/// A row of a sprite definition. `frames` wins over `start` and `count`.
struct Sequence {
    std::string_view name;
    int start = 1;
    int count = 1;
    std::span<const int> frames{};
    double time = 0;   ///< ms for one run through the frames
    int loopCount = 0; ///< 0 goes on for ever
    bool isBouncing = false;
    Ref<const Sheet> sheet{}; ///< unless it is the sprite's own
};

enum class SpritePhase { began, next, loop, ended };

/// The sprites that are playing. What stands still costs nothing.
class Playback {
public:
    void step(Moment frame);
    /// Call it at the end of a frame. A sprite advances only after it has been drawn once, so its first frame is never
    /// skipped.
    void show();

private:
    friend class Sprite;
    std::vector<class Sprite*> playing; ///< null where one has stopped
    std::size_t moving = 0;
};

class Sprite final : public Picture {
public:
    /// Starts on its first sequence, paused. The sequences are not copied and must outlive the sprite.
    Sprite(Playback& playback, Ref<const Sheet> sheet, std::span<const Sequence> sequences);
    ~Sprite() override;

    /// Of the untrimmed cell of the present frame, in sheet pixels.
    Size size() const override;

    /// Goes to the first frame and stops. An unknown name is logged, changes nothing and returns false.
    bool setSequence(std::string_view name);
    bool hasSequence(std::string_view name) const;
    /// Goes on from the present frame; after the last pass it does nothing until a frame or sequence is set.
    void play();
    void pause();
    void setFrame(int frame); ///< counted in the sequence; goes on playing or standing
    int frame() const;        ///< counted in the sequence
    int numFrames() const;
    std::string_view sequence() const { return current ? current->name : std::string_view(); }
    bool isPlaying() const { return playing; }

    double timeScale = 1;                        ///< 0 or more
    std::function<void(SpritePhase)> onSprite{}; ///< began, at every new frame, at every new pass, and ended

protected:
    void draw(Painter&) const override;

private:
    friend class Playback;
    void step(Moment frame);
    void stop();
    void show(Moment newPictures);
    void tell(SpritePhase phase);
    Moment stepsInPass() const;
    bool isOver() const;

    Playback& playback;
    const Ref<const Sheet> sheet; ///< unless the sequence has its own
    const std::span<const Sequence> sequences;
    const Sequence* current = nullptr;
    Moment elapsed = 0;  ///< since the sequence began, at its own speed
    Moment pictures = 0; ///< how many frames it has advanced since then
    int position = 0;    ///< of the frame in its sheet
    bool playing = false;
};

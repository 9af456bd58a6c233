// Figures of many pictures on bones. The data is read once and shared; `pose` tells where every picture
// stands at a moment, without a game or a screen.
//
//     { "bones": [{"name": "root"}, {"name": "head", "parent": "root", "y": 140}],
//       "slots": [{"name": "face", "bone": "head", "attachment": "calm"}],
//       "skins": {"Viking": {"face": {"calm": {"name": "Viking/head", "width": 90, "height": 80}}}},
//       "animations": {"Nod": {
//           "bones": {"head": {"rotation": [[0, 0], [120, -15, [0, 2]], [300, 0]]}},
//           "slots": {"face": {"attachment": [[0, "calm"], [120, "joy"]], "alpha": [[0, 1]]}}}} }
//
// Parents come first, and the lowest slot. Bones and attachments have x, y, rotation, scaleX and scaleY. Here
// y runs up and angles counter-clockwise; what `pose` gives is ready for the screen.
//
// A key is a time in ms, a value and the curve to the next key: "stepped", or the speeds at its start and
// end, as multiples of the straight line's. It adds to the rest place and rotation of its bone, and
// multiplies the rest scale. An animation lasts until its last key, or for its "duration".
#pragma once

#include "base/files.h"
#include "base/log.h"
#include "display/picture.h"

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct BonePlace {
    double x = 0, y = 0;
    double rotation = 0;
    double scaleX = 1, scaleY = 1;
};

struct SkeletonData {
    struct Bone {
        std::string name;
        int parent; ///< -1 for the root
        BonePlace rest;
    };
    struct Slot {
        std::string name;
        int bone;
        int look; ///< that it starts with, or -1
    };
    /// What a slot can show, by name. Each skin has its own picture for it.
    struct Look {
        int slot;
        std::string name;
    };
    struct Attachment {
        std::string name; ///< of the picture; empty where the skin lacks it
        BonePlace place;
        double width, height;
    };
    struct Skin {
        std::string name;
        std::vector<Attachment> attachments; ///< one for each look
    };

    struct Key {
        double time;
        double value;
        double startSpeed = 1, endSpeed = 1;
        bool isStepped = false;
    };
    enum class Channel { x, y, rotation, scaleX, scaleY, look, alpha };
    struct Track {
        Channel channel;
        int target; ///< a bone or slot
        std::vector<Key> keys;
    };
    struct Animation {
        std::string name;
        double duration = 0;
        std::vector<Track> tracks;
    };

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Look> looks;
    std::vector<Skin> skins;
    std::vector<Animation> animations;

    const Skin* skin(std::string_view name) const;
    const Animation* animation(std::string_view name) const;
};

/// Reads the text of a skeleton file, with all lengths times `scale`. Throws std::runtime_error, which tells
/// the fault.
SkeletonData readSkeleton(std::string_view json, double scale = 1);

/// One picture of a pose. The transform takes it from its own units, y down from its centre, to those of the
/// figure.
struct PlacedAttachment {
    int look;
    const SkeletonData::Attachment* attachment;
    Transform transform;
    double alpha;
};

/// The pictures of an animation at a time, lowest first. Without an animation of that name the figure stands
/// at rest; without a skin of that name it wears the first one.
std::vector<PlacedAttachment> pose(const SkeletonData& data, std::string_view animation, double time,
                                   std::string_view skin = {});
std::vector<PlacedAttachment> pose(SkeletonData&&, std::string_view, double, std::string_view = {}) = delete;

/// The skeleton files of a game, each read once.
class Skeletons {
public:
    explicit Skeletons(const Files& files) : files(files) {}

    /// A missing or damaged file logs a line and gives an empty skeleton. The scale of the first reading
    /// holds.
    Ref<const SkeletonData> get(std::string_view path, double scale = 1) const;

private:
    const Files& files;
};

/// The animation that plays on one track.
struct AnimationTrack {
    const SkeletonData::Animation* animation = nullptr;
    double time = 0;
    bool loop = true;
};

/// Works out poses without allocating, once it has done the first.
class Poser {
public:
    /// Later tracks win where they move the same.
    const std::vector<PlacedAttachment>& pose(const SkeletonData& data, const SkeletonData::Skin& skin,
                                              std::span<const AnimationTrack> tracks);

private:
    std::vector<BonePlace> bones;
    std::vector<Transform> transforms;
    std::vector<int> looks;
    std::vector<double> alphas;
    std::vector<PlacedAttachment> placed;
};

/// A figure on the screen. Its own place, rotation and scale are those of the figure's root; a negative scale
/// flips it. It is posed when somebody looks at it or measures it, not before.
class Skeleton : public Group {
public:
    struct PartImage {
        Ref<Image> image;
        bool hasSourceSize = false; ///< keeps its size; others are stretched to the attachment
    };
    /// Gives the image for the name of an attachment.
    using MakeImage = std::function<PartImage(const std::string& name)>;

    /// In the skin of this name, or else the first.
    Skeleton(Ref<const SkeletonData> data, MakeImage makeImage, std::string_view skin = {});

    std::string_view firstSkin() const { return nameOf(data->skins.empty() ? nullptr : &data->skins[0]); }
    std::string_view firstAnimation() const {
        return nameOf(data->animations.empty() ? nullptr : &data->animations[0]);
    }

    /// An unknown name changes nothing and returns false.
    bool setSkin(std::string_view name);
    /// Starts the animation from time 0, in place of what played on the track. An unknown name is logged, changes
    /// nothing and returns false.
    bool setAnimation(std::string_view name, bool loop = true, int track = 0);
    bool hasAnimation(std::string_view name) const { return data->animation(name); }

    void step(double ms);
    double timeScale = 1; ///< 0 stands still, a negative one plays backwards

    /// Of the first track; empty where nothing plays.
    std::string_view animation() const { return nameOf(tracks.empty() ? nullptr : tracks[0].animation); }
    bool isLooping() const { return !tracks.empty() && tracks[0].loop; }

    /// Of a track, in ms; 0 where nothing plays.
    double time(int track = 0) const;
    void setTime(double time, int track = 0);
    double endTime(int track = 0) const;

    Box bounds() const override;
    void removeSelf() override;

protected:
    void draw(Painter&) const override;

private:
    static std::string_view nameOf(const auto* thing) { return thing ? std::string_view(thing->name) : ""; }
    void settle() const;

    const Ref<const SkeletonData> data;
    MakeImage makeImage;
    const SkeletonData::Skin* skin = nullptr;
    std::vector<AnimationTrack> tracks;
    std::vector<PartImage> images; ///< one for each look
    mutable Poser poser;
    mutable bool isSettled = false;

protected:
    Complaints complaints;
};

/*
 * Turns skeleton JSON into shared data, poses it for given animation times, and shows the pose as
 * child images. Reader resolves names to indices once, so posing works with numbers alone. A look
 * is one attachment name in one slot, and its number indexes data.looks, each skin's attachments
 * and a Skeleton's images alike. Poser mixes the tracks into bone places, chains them into
 * transforms and lists what each slot shows. Skeleton only marks itself unsettled when something
 * changes; bounds() and draw() then pose it through settle().
 */
#include "engine/skeleton.h"

#include "engine/log.h"

#include <nlohmann/json.hpp>

#include <cmath>
#include <numbers>
#include <stdexcept>

using Json = nlohmann::ordered_json;
using Channel = SkeletonData::Channel;

namespace {

constexpr double radians = std::numbers::pi / 180;

// Throws when the name is unknown, so a broken reference ends the reading; `kind` serves only the
// message.
template <class List> int indexOf(const List& list, std::string_view name, const char* kind) {
    const auto found = std::ranges::find(list, name, &List::value_type::name);
    if (found == list.end())
        throw std::runtime_error("no " + std::string(kind) + " \"" + std::string(name) + '"');
    return int(found - list.begin());
}

// Gives null for an unknown name. The pointer leads into the list itself and holds only until that
// list grows or goes.
template <class List> auto find(const List& list, std::string_view name) {
    const auto found = std::ranges::find(list, name, &List::value_type::name);
    return found == list.end() ? nullptr : &*found;
}

/// From its own units to those of its parent, with y up.
Transform transformOf(const BonePlace& place) {
    // (a, b) is where the x axis ends up and (c, d) the y axis. A turn of 90 degrees with scaleX 2
    // makes (a, b) about (0, 2).
    const double cos = std::cos(place.rotation * radians), sin = std::sin(place.rotation * radians);
    return {
        place.scaleX * cos, place.scaleX * sin, -place.scaleY * sin, place.scaleY * cos, place.x, place.y};
}

/// With y down on both sides.
Transform turnedOver(const Transform& t) { return {t.a, -t.b, -t.c, t.d, t.left, -t.top}; }

// Fills the data in one pass. Bones come before slots, and slots before skins and animations,
// because each part looks up names in those read earlier.
class Reader {
public:
    Reader(SkeletonData& data, double scale) : data(data), scale(scale) {}

    void read(const Json& file) {
        for (const Json& bone : file.at("bones")) {
            const std::string parent = bone.value("parent", "");
            // The first bone is the root, with parent -1. A later one must name a bone already
            // read, or indexOf throws. So parents stand before their children, which Poser::pose
            // relies on.
            data.bones.push_back({.name = bone.at("name"),
                                  .parent = data.bones.empty() ? -1 : indexOf(data.bones, parent, "bone"),
                                  .rest = placement(bone)});
        }
        for (const Json& slot : file.at("slots")) {
            const int bone = indexOf(data.bones, slot.at("bone").get<std::string>(), "bone");
            const std::string look = slot.value("attachment", "");
            data.slots.push_back({.name = slot.at("name"), .bone = bone, .look = -1});
            // The slot's own index is part of the look's identity, hence the push first and the
            // look afterwards.
            if (!look.empty()) data.slots.back().look = lookOf(int(data.slots.size()) - 1, look);
        }
        if (file.contains("skins")) readSkins(file["skins"]);
        if (file.contains("animations")) {
            for (const auto& [name, animation] : file["animations"].items()) readAnimation(name, animation);
        }
        // Looks are still being added while slots, skins and animations are read. Only now is
        // their number final, and each skin is filled up with nameless attachments so that any
        // look can index it.
        for (SkeletonData::Skin& skin : data.skins) skin.attachments.resize(data.looks.size());
    }

private:
    BonePlace placement(const Json& from) const {
        // Only lengths take the scale; the rotation stays in degrees and the scale factors stay
        // bare.
        return {.x = from.value("x", 0.0) * scale,
                .y = from.value("y", 0.0) * scale,
                .rotation = from.value("rotation", 0.0),
                .scaleX = from.value("scaleX", 1.0),
                .scaleY = from.value("scaleY", 1.0)};
    }

    // Finds or adds the pair of slot and name. The same name in two slots makes two looks, while
    // two skins that fill the same slot and name share one number.
    int lookOf(int slot, const std::string& name) {
        for (std::size_t i = 0; i < data.looks.size(); ++i) {
            if (data.looks[i].slot == slot && data.looks[i].name == name) return int(i);
        }
        data.looks.push_back({slot, name});
        return int(data.looks.size()) - 1;
    }

    void readSkins(const Json& skins) {
        for (const auto& [name, slots] : skins.items()) {
            SkeletonData::Skin& skin = data.skins.emplace_back(SkeletonData::Skin{name, {}});
            for (const auto& [slotName, attachments] : slots.items()) {
                const int slot = indexOf(data.slots, slotName, "slot");
                for (const auto& [look, attachment] : attachments.items()) {
                    const int index = lookOf(slot, look);
                    // Looks found through slots or earlier skins may have taken lower numbers, so
                    // this can leave gaps. A gap has an empty name and shows nothing.
                    if (int(skin.attachments.size()) <= index) skin.attachments.resize(index + 1);
                    skin.attachments[index] = {.name = attachment.at("name"),
                                               .place = placement(attachment),
                                               .width = attachment.at("width").get<double>() * scale,
                                               .height = attachment.at("height").get<double>() * scale};
                }
            }
        }
    }

    void readAnimation(const std::string& name, const Json& animation) {
        SkeletonData::Animation& result =
            data.animations.emplace_back(SkeletonData::Animation{name, animation.value("duration", 0.0), {}});
        const auto readTracks = [&](const char* kind, const auto& targets,
                                    std::initializer_list<std::pair<const char*, Channel>> channels) {
            if (!animation.contains(kind)) return;
            for (const auto& [targetName, tracks] : animation[kind].items()) {
                const int target = indexOf(targets, targetName, kind);
                for (const auto& [channelName, channel] : channels) {
                    // A track without keys is never stored: valueAt and the duration below need at
                    // least one.
                    if (!tracks.contains(channelName) || tracks[channelName].empty()) continue;
                    SkeletonData::Track& track =
                        result.tracks.emplace_back(SkeletonData::Track{channel, target, {}});
                    // Keys keep the order of the file, which must be by rising time, since valueAt
                    // searches them by halves.
                    for (const Json& key : tracks[channelName])
                        track.keys.push_back(readKey(key, channel, target));
                    // A duration in the file can be lengthened but not shortened: 500 with a last
                    // key at 800 becomes 800.
                    result.duration = std::max(result.duration, track.keys.back().time);
                }
            }
        };
        readTracks("bones", data.bones,
                   {{"x", Channel::x},
                    {"y", Channel::y},
                    {"rotation", Channel::rotation},
                    {"scaleX", Channel::scaleX},
                    {"scaleY", Channel::scaleY}});
        readTracks("slots", data.slots, {{"attachment", Channel::look}, {"alpha", Channel::alpha}});
    }

    // A key is an array of time, value and, optionally, its easing: a string there makes it
    // stepped, a pair gives the start and end speeds. Without a third entry the key keeps its
    // default speeds.
    SkeletonData::Key readKey(const Json& from, Channel channel, int target) {
        SkeletonData::Key key{.time = from.at(0), .value = 0};
        if (channel == Channel::look) {
            // Null hides the slot and becomes -1. Other names become look numbers, which must not
            // be blended, hence the step.
            const std::string look = from.at(1).is_null() ? "" : from[1].get<std::string>();
            key.value = look.empty() ? -1 : lookOf(target, look);
            key.isStepped = true;
            return key;
        }
        key.value = from.at(1).get<double>() * (channel == Channel::x || channel == Channel::y ? scale : 1);
        if (from.size() < 3) return key;
        key.isStepped = from[2].is_string();
        if (!key.isStepped) {
            key.startSpeed = from[2].at(0);
            key.endSpeed = from[2].at(1);
        }
        return key;
    }

    SkeletonData& data;
    const double scale;
};

// Tells where a channel's value goes, and whether it multiplies the rest value or is added to it.
struct Field {
    double BonePlace::*value;
    bool isScale;
};

Field fieldOf(Channel channel) {
    // Indexed by the channel's number, so the rows must keep the order of the enum. Look and alpha
    // have no row; pose() handles them before it asks here.
    constexpr Field fields[] = {{&BonePlace::x, false},
                                {&BonePlace::y, false},
                                {&BonePlace::rotation, false},
                                {&BonePlace::scaleX, true},
                                {&BonePlace::scaleY, true}};
    return fields[int(channel)];
}

/// The way from one key (0) to the next (1), which leaves and arrives at their speeds.
double progressBetween(const SkeletonData::Key& from, const SkeletonData::Key& to, double time) {
    if (from.isStepped) return 0;
    // Never divides by zero: valueAt picks `to` as the first key later than `time`, and `from` is
    // not later than it.
    const double t = (time - from.time) / (to.time - from.time);
    // A cubic through 0 and 1 with the given slopes at its ends, both taken from the key it
    // leaves. Speeds 1 and 1 reduce it to t; speeds 0 and 0 give 3t² - 2t³, so a quarter of the
    // time covers about 0.156 of the way.
    return ((from.startSpeed + from.endSpeed - 2) * t + 3 - 2 * from.startSpeed - from.endSpeed) * t * t +
           from.startSpeed * t;
}

// Holds the first value before the first key and the last one after the last. Of several keys at
// the same time, the last counts from that moment on. A stepped key yields its exact value, so
// look numbers survive the trip through double.
double valueAt(const SkeletonData::Track& track, double time) {
    const auto next = std::ranges::upper_bound(track.keys, time, {}, &SkeletonData::Key::time);
    if (next == track.keys.begin()) return next->value;
    const SkeletonData::Key& from = next[-1];
    return next == track.keys.end() ? from.value
                                    : std::lerp(from.value, next->value, progressBetween(from, *next, time));
}

/// Places the image by turn, scale and, where a squashed bone holds a turned one, by pushing its top and
/// bottom apart.
void place(Image& image, const Transform& t) {
    image.x = t.left;
    image.y = t.top;
    image.xScale = std::hypot(t.a, t.b);
    image.rotation = std::atan2(t.b, t.a) / radians;
    // The determinant over the x scale is the y axis's extent at right angles to the x axis; it is
    // negative for a mirrored part.
    image.yScale = (t.a * t.d - t.b * t.c) / image.xScale;
    // What remains of the y axis runs along the x axis. It is divided by the x scale twice because
    // the corners are moved before scaling. With a = 1, b = 0, c = 0.5, d = 1 and a height of 40,
    // the slant is 10. The image must therefore have its height already.
    const double slant = (t.a * t.c + t.b * t.d) / (image.xScale * image.xScale) * image.imageHeight / 2;
    image.corners = {{-slant, 0}, {slant, 0}, {slant, 0}, {-slant, 0}};
}

} // namespace

const SkeletonData::Skin* SkeletonData::skin(std::string_view name) const { return find(skins, name); }
const SkeletonData::Animation* SkeletonData::animation(std::string_view name) const {
    return find(animations, name);
}

// Json's own exceptions become runtime_error, the type that indexOf throws and Skeletons::get
// catches.
SkeletonData readSkeleton(std::string_view json, double scale) try {
    SkeletonData data;
    Reader(data, scale).read(Json::parse(json));
    return data;
} catch (const Json::exception& fault) {
    throw std::runtime_error(fault.what());
}

// The result lies in the poser's own buffer, which is reused: it holds until the next call. The
// skin must come from the same data, as look numbers index its attachments.
const std::vector<PlacedAttachment>& Poser::pose(const SkeletonData& data, const SkeletonData::Skin& skin,
                                                 std::span<const AnimationTrack> tracks) {
    bones.resize(data.bones.size());
    transforms.resize(data.bones.size());
    looks.resize(data.slots.size());
    alphas.assign(data.slots.size(), 1);
    std::ranges::transform(data.bones, bones.begin(), &SkeletonData::Bone::rest);
    std::ranges::transform(data.slots, looks.begin(), &SkeletonData::Slot::look);

    // Each value is set from the rest pose, not from the previous track's result. Where two tracks
    // move the same field the later one wins; fields it leaves alone keep the earlier one's value.
    for (const AnimationTrack& playing : tracks) {
        if (!playing.animation) continue;
        for (const SkeletonData::Track& track : playing.animation->tracks) {
            const double value = valueAt(track, playing.time);
            if (track.channel == Channel::look) {
                looks[track.target] = int(value);
            } else if (track.channel == Channel::alpha) {
                alphas[track.target] = value;
            } else {
                const auto [field, isScale] = fieldOf(track.channel);
                const double rest = data.bones[track.target].rest.*field;
                // A rest rotation of 30 with a key of 10 gives 40; a rest scale of 2 with a key of
                // 1.5 gives 3.
                bones[track.target].*field = isScale ? rest * value : rest + value;
            }
        }
    }

    // One pass is enough, since a parent's transform is ready before its children need it.
    for (std::size_t i = 0; i < bones.size(); ++i) {
        const int parent = data.bones[i].parent;
        const Transform own = transformOf(bones[i]);
        transforms[i] = parent < 0 ? own : transforms[parent] * own;
    }

    placed.clear();
    for (std::size_t i = 0; i < data.slots.size(); ++i) {
        // A slot is left out when it shows no look, or when this skin has no attachment for that
        // look.
        if (looks[i] < 0) continue;
        const SkeletonData::Attachment& attachment = skin.attachments[looks[i]];
        if (attachment.name.empty()) continue;
        const Transform transform = transforms[data.slots[i].bone] * transformOf(attachment.place);
        // Bones are reckoned with y up and images with y down, so the flip comes last: a turn of
        // 30 degrees arrives as -30.
        placed.push_back({looks[i], &attachment, turnedOver(transform), alphas[i]});
    }
    return placed;
}

std::vector<PlacedAttachment> pose(const SkeletonData& data, std::string_view animation, double time,
                                   std::string_view skinName) {
    // The fallback below needs a first skin. An unknown animation is no error: its null track is
    // skipped and the rest pose remains.
    if (data.skins.empty()) return {};
    const SkeletonData::Skin* skin = data.skin(skinName);
    const AnimationTrack track{.animation = data.animation(animation), .time = time};
    return Poser().pose(data, skin ? *skin : data.skins.front(), {&track, 1});
}

Ref<const SkeletonData> Skeletons::get(std::string_view path, double scale) const {
    const std::string name(path);
    return files.once<SkeletonData>(name, [&]() -> SkeletonData {
        const auto text = files.read(path);
        if (!text) return {};
        // A file that cannot be read as a skeleton logs one line and yields empty data, just as a
        // missing file yields empty data.
        try {
            return readSkeleton(*text, scale);
        } catch (const std::runtime_error& fault) {
            logLine(name + ": " + fault.what());
            return {};
        }
    });
}

Skeleton::Skeleton(Ref<const SkeletonData> data, MakeImage makeImage, std::string_view skin)
    : data(std::move(data)), makeImage(std::move(makeImage)) {
    if (!setSkin(skin)) setSkin(firstSkin());
}

// Makes an image for every look the skin fills, shown or not, so that a pose only switches and
// moves them. An unknown name, or a removed skeleton, changes nothing and returns false.
bool Skeleton::setSkin(std::string_view name) {
    const SkeletonData::Skin* const newSkin = data->skin(name);
    if (!newSkin || isRemoved()) return false;
    skin = newSkin;
    isSettled = false;
    removeChildren();
    images.assign(data->looks.size(), {});
    // Goes by slot first, because looks are numbered as they were found while the children must
    // follow the order of the slots.
    for (std::size_t slot = 0; slot < data->slots.size(); ++slot) {
        for (std::size_t look = 0; look < images.size(); ++look) {
            const SkeletonData::Attachment& attachment = skin->attachments[look];
            if (data->looks[look].slot != int(slot) || attachment.name.empty()) continue;
            PartImage& part = images[look] = makeImage(attachment.name);
            if (!part.hasSourceSize) {
                part.image->imageWidth = attachment.width;
                part.image->imageHeight = attachment.height;
            }
            insert(part.image);
        }
    }
    return true;
}

// Replaces whatever the track was playing, its time included. Lower tracks that were never set
// stay empty and are skipped. The track number must not be negative.
bool Skeleton::setAnimation(std::string_view name, bool loop, int track) {
    const SkeletonData::Animation* const animation = data->animation(name);
    if (!animation) return false;
    if (int(tracks.size()) <= track) tracks.resize(track + 1);
    tracks[track] = {.animation = animation, .loop = loop};
    isSettled = false;
    return true;
}

void Skeleton::step(double ms) {
    if (ms * timeScale == 0) return;
    isSettled = false;
    for (AnimationTrack& track : tracks) {
        if (!track.animation) continue;
        const double end = track.animation->duration;
        track.time += ms * timeScale;
        if (track.time >= 0 && track.time <= end) continue;
        // Looping wraps both ways: with an end of 1000, 1250 becomes 250 and -200 becomes 800. An
        // animation of no length is clamped to 0 instead of dividing by it.
        track.time = track.loop && end > 0 ? track.time - std::floor(track.time / end) * end
                                           : std::clamp(track.time, 0.0, end);
    }
}

double Skeleton::time(int track) const { return track < int(tracks.size()) ? tracks[track].time : 0; }

// Takes the time as it is; the next step() that moves time wraps or clamps it.
void Skeleton::setTime(double time, int track) {
    if (track >= int(tracks.size())) return;
    tracks[track].time = time;
    isSettled = false;
}

double Skeleton::endTime(int track) const {
    return track < int(tracks.size()) && tracks[track].animation ? tracks[track].animation->duration : 0;
}

Box Skeleton::bounds() const {
    // Places and visibility are only right once the pose has been applied.
    settle();
    Box all;
    forEachChild([&](const DisplayObject& part) {
        if (!part.isVisible) return;
        const Box box = part.transform()(part.bounds());
        // The first box is taken as it is; joining it to the empty one would pull in the origin.
        all = all.isEmpty() ? box
                            : Box{std::min(all.left, box.left), std::min(all.top, box.top),
                                  std::max(all.right, box.right), std::max(all.bottom, box.bottom)};
    });
    return all;
}

void Skeleton::removeSelf() {
    // Lets go of everything before the base call, after which this object may no longer exist.
    // Without a skin, settle() does nothing from here on.
    images.clear();
    makeImage = nullptr;
    skin = nullptr;
    Group::removeSelf(); // its parent's hold may have been the last
}

void Skeleton::draw(Painter& painter) const {
    settle();
    Group::draw(painter);
}

// Hides all images, then shows those in the pose. Each placed look has an image, because pose()
// and setSkin() skip the same nameless attachments of the same skin.
void Skeleton::settle() const {
    if (isSettled || !skin) return;
    isSettled = true;
    for (const PartImage& part : images) {
        if (part.image) part.image->isVisible = false;
    }
    for (const PlacedAttachment& placed : poser.pose(*data, *skin, tracks)) {
        Image& image = *images[placed.look].image;
        image.isVisible = true;
        image.alpha = placed.alpha;
        place(image, placed.transform);
    }
}

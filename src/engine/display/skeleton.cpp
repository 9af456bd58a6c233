/*
 * Turns skeleton data and track times into placed pictures, and brings a figure's images in line
 * with them. Poser starts from the rest pose, lays the track values over it, carries transforms
 * from parent to child and lists the slots that show something. Skeleton makes its images when a
 * skin is set. A change of skin, animation or time only clears isSettled, and the next draw or
 * bounds call then poses the images once.
 */
#include "display/skeleton.h"

#include "base/log.h"

#include <cmath>
#include <numbers>
#include <stdexcept>

using Channel = SkeletonData::Channel;

namespace {

constexpr double radians = std::numbers::pi / 180;

template <class List> auto find(const List& list, std::string_view name) {
    const auto found = std::ranges::find(list, name, &List::value_type::name);
    return found == list.end() ? nullptr : &*found;
}

/// From its own units to those of its parent, with y up.
Transform transformOf(const BonePlace& place) {
    const double cos = std::cos(place.rotation * radians), sin = std::sin(place.rotation * radians);
    // At rotation 90 and scale 1 this gives 0, 1, -1, 0: the bone's x axis points along its
    // parent's y axis, which is counter-clockwise while y runs up.
    return {place.scaleX * cos, place.scaleX * sin, -place.scaleY * sin, place.scaleY * cos, place.x, place.y};
}

/// Converts a transform from y up to y down.
Transform turnedOver(const Transform& t) { return {t.a, -t.b, -t.c, t.d, t.left, -t.top}; }

struct Field {
    double BonePlace::* value;
    bool isScale;
};

Field fieldOf(Channel channel) {
    // The order must match the first five values of Channel, which serve as the index. Look and
    // alpha would run past the end, so Poser::pose handles them before it calls this.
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
    const double t = (time - from.time) / (to.time - from.time);
    // A cubic from 0 to 1 whose slopes at the ends are the two speeds; speeds 1 and 1 reduce it to
    // t. With speeds 0 and 2 at t = 0.5 it gives 0.25, so a way from -15 to 0 stands at -11.25.
    return ((from.startSpeed + from.endSpeed - 2) * t + 3 - 2 * from.startSpeed - from.endSpeed) * t * t +
           from.startSpeed * t;
}

double valueAt(const SkeletonData::Track& track, double time) {
    const auto next = std::ranges::upper_bound(track.keys, time, {}, &SkeletonData::Key::time);
    // A time before the first key takes that key's value, and one after the last key holds the
    // last. This needs at least one key, which readTracks ensures by dropping empty lists.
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
    // The determinant carries any mirroring into the sign of yScale, because hypot is never
    // negative. A scaleX of -1 thus comes out as rotation 180 with yScale -1, which looks the
    // same.
    image.yScale = (t.a * t.d - t.b * t.c) / image.xScale;
    // The dot product of the two axes is 0 when they stand at right angles, and then nothing is
    // pushed. With axes (1, 0) and (0.5, 1) and a height of 80, the corners move by 20.
    const double slant = (t.a * t.c + t.b * t.d) / (image.xScale * image.xScale) * image.imageHeight / 2;
    image.corners = {{-slant, 0}, {slant, 0}, {slant, 0}, {-slant, 0}};
}

} // namespace

const SkeletonData::Skin* SkeletonData::skin(std::string_view name) const { return find(skins, name); }
const SkeletonData::Animation* SkeletonData::animation(std::string_view name) const { return find(animations, name); }

const std::vector<PlacedAttachment>& Poser::pose(const SkeletonData& data, const SkeletonData::Skin& skin,
                                                 std::span<const AnimationTrack> tracks) {
    // The buffers are kept between calls, so resize may leave values of the last pose in them. The
    // copies from the rest pose below must overwrite them all before tracks are applied.
    bones.resize(data.bones.size());
    transforms.resize(data.bones.size());
    looks.resize(data.slots.size());
    alphas.assign(data.slots.size(), 1);
    std::ranges::transform(data.bones, bones.begin(), &SkeletonData::Bone::rest);
    std::ranges::transform(data.slots, looks.begin(), &SkeletonData::Slot::look);

    for (const AnimationTrack& playing : tracks) {
        if (!playing.animation) continue;
        for (const SkeletonData::Track& track : playing.animation->tracks) {
            const double value = valueAt(track, playing.time);
            if (track.channel == Channel::look) {
                // Look keys are read as stepped, so the value is a whole index and never a blend
                // of two.
                looks[track.target] = int(value);
            } else if (track.channel == Channel::alpha) {
                alphas[track.target] = value;
            } else {
                const auto [field, isScale] = fieldOf(track.channel);
                // The value counts from the rest pose, not from what an earlier track has set,
                // which is how later tracks win. With a rest rotation of 10, tracks giving 20 and
                // then 5 end at 15, not 35.
                const double rest = data.bones[track.target].rest.*field;
                bones[track.target].*field = isScale ? rest * value : rest + value;
            }
        }
    }

    for (std::size_t i = 0; i < bones.size(); ++i) {
        const int parent = data.bones[i].parent;
        const Transform own = transformOf(bones[i]);
        // The parent's transform is ready, because the reader accepts only bones already read as
        // parents.
        transforms[i] = parent < 0 ? own : transforms[parent] * own;
    }

    placed.clear();
    for (std::size_t i = 0; i < data.slots.size(); ++i) {
        if (looks[i] < 0) continue;
        const SkeletonData::Attachment& attachment = skin.attachments[looks[i]];
        if (attachment.name.empty()) continue;
        const Transform transform = transforms[data.slots[i].bone] * transformOf(attachment.place);
        placed.push_back({looks[i], &attachment, turnedOver(transform), alphas[i]});
    }
    return placed;
}

std::vector<PlacedAttachment> pose(const SkeletonData& data, std::string_view animation, double time,
                                   std::string_view skinName) {
    if (data.skins.empty()) return {};
    const SkeletonData::Skin* skin = data.skin(skinName);
    const AnimationTrack track{.animation = data.animation(animation), .time = time};
    // The poser is a temporary, so its list is copied into the returned value before it goes. The
    // attachment pointers still lead into data, which must outlive the result.
    return Poser().pose(data, skin ? *skin : data.skins.front(), {&track, 1});
}

Ref<const SkeletonData> Skeletons::get(std::string_view path, double scale) const {
    const std::string name(path);
    return files.once<SkeletonData>(name, [&]() -> SkeletonData {
        const auto text = files.read(path);
        if (!text) return {};
        try {
            return readSkeleton(*text, scale);
        } catch (const std::runtime_error& fault) {
            logLine(name + ": " + fault.what());
            // An empty skeleton has no skins, so a Skeleton made from it keeps a null skin and
            // settle does nothing.
            return {};
        }
    });
}

Skeleton::Skeleton(Ref<const SkeletonData> data, MakeImage makeImage, std::string_view skin)
    : data(std::move(data)), makeImage(std::move(makeImage)) {
    if (!setSkin(skin)) setSkin(firstSkin());
}

bool Skeleton::setSkin(std::string_view name) {
    const SkeletonData::Skin* const newSkin = data->skin(name);
    // removeSelf empties makeImage, and calling an empty std::function would throw.
    if (!newSkin || isRemoved()) return false;
    skin = newSkin;
    isSettled = false;
    removeChildren();
    images.assign(data->looks.size(), {});
    // Going slot by slot inserts the images from the lowest slot up. Look indices won't do for
    // this: they follow first mention in the file, so a lower slot's second picture can have a
    // higher index than an upper slot's first.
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

bool Skeleton::setAnimation(std::string_view name, bool loop, int track) {
    const SkeletonData::Animation* const animation = data->animation(name);
    if (!animation) {
        // A skeleton without bones comes from a missing or damaged file, which has been logged already.
        if (!data->bones.empty()) complaints.logOnce("the skeleton has no animation \"" + std::string(name) + '"');
        return false;
    }
    // Tracks skipped over get no animation and are passed by when posing and stepping.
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
        // With an end of 300, a looping time of 310 becomes 10 and -20 becomes 280. A time exactly
        // at the end is left alone above, and a duration of 0 is clamped, which avoids dividing by
        // it.
        track.time =
            track.loop && end > 0 ? track.time - std::floor(track.time / end) * end : std::clamp(track.time, 0.0, end);
    }
}

double Skeleton::time(int track) const { return track < int(tracks.size()) ? tracks[track].time : 0; }

void Skeleton::setTime(double time, int track) {
    if (track >= int(tracks.size())) return;
    tracks[track].time = time;
    isSettled = false;
}

double Skeleton::endTime(int track) const {
    return track < int(tracks.size()) && tracks[track].animation ? tracks[track].animation->duration : 0;
}

Box Skeleton::bounds() const {
    settle();
    Box all;
    forEachChild([&](const DisplayObject& part) {
        if (!part.isVisible) return;
        const Box box = part.transform()(part.bounds());
        // An empty box is replaced, not joined, so that its own coordinates cannot widen the
        // result.
        all = all.isEmpty() ? box
                            : Box{std::min(all.left, box.left), std::min(all.top, box.top),
                                  std::max(all.right, box.right), std::max(all.bottom, box.bottom)};
    });
    return all;
}

void Skeleton::removeSelf() {
    images.clear();
    makeImage = nullptr;
    // Without a skin settle returns early, so a later bounds call cannot index the emptied images.
    skin = nullptr;
    Group::removeSelf(); // The parent's reference may have been the last one.
}

void Skeleton::draw(Painter& painter) const {
    settle();
    Group::draw(painter);
}

void Skeleton::settle() const {
    if (isSettled || !skin) return;
    isSettled = true;
    // The pose lists only what is shown, so everything is hidden first; otherwise a slot that
    // changed its look would show both.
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

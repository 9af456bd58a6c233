/*
 * Reads the JSON text of a skeleton into flat lists whose entries refer to one another by index.
 * Bones come first, then slots, skins and animations, since the later parts look up names that the
 * earlier ones have added. Looks have no list in the file: lookOf numbers each pair of slot and
 * name when it first meets it, so their number is final only after the last animation. Broken
 * JSON, a missing required field, an unknown name or keys out of order end the reading with
 * std::runtime_error.
 */
#include "base/json.h"
#include "display/skeleton.h"

#include <stdexcept>

using Channel = SkeletonData::Channel;

namespace {

[[noreturn]] void fail(std::string_view what, std::string_view name) {
    throw std::runtime_error("no " + std::string(what) + " \"" + std::string(name) + '"');
}

int indexOf(const auto& list, std::string_view name, std::string_view kind) {
    for (std::size_t i = 0; i < list.size(); ++i)
        if (list[i].name == name) return int(i);
    fail(kind, name);
}

/// Throws when the field is missing or of another kind.
template <class Kind> const Kind& need(const Value& from, std::string_view field) {
    const Kind* held = from[field].get<Kind>();
    if (!held) fail("field", field);
    return *held;
}

template <class Kind> const Kind& orEmpty(const Value& value) {
    // The static object keeps the returned reference valid while callers loop over it. A missing
    // section, or one of another kind, therefore reads as empty.
    static const Kind empty;
    const Kind* held = value.get<Kind>();
    return held ? *held : empty;
}

class Reader {
public:
    Reader(SkeletonData& data, double scale) : data(data), scale(scale) {}

    void read(const Value& file) {
        for (const Value& bone : need<Value::List>(file, "bones")) {
            // The first bone is the root and its parent field is not looked at. Every other bone
            // must name one read before it, so parents stand before their children, as Poser::pose
            // needs.
            const bool isRoot = data.bones.empty();
            const int parent = isRoot ? -1 : indexOf(data.bones, need<std::string>(bone, "parent"), "bone");
            data.bones.push_back({need<std::string>(bone, "name"), parent, placeOf(bone)});
        }
        for (const Value& slot : need<Value::List>(file, "slots")) {
            const int bone = indexOf(data.bones, need<std::string>(slot, "bone"), "bone");
            data.slots.push_back({need<std::string>(slot, "name"), bone, -1});
            data.slots.back().look = lookOf(int(data.slots.size()) - 1, slot["attachment"]);
        }
        for (const auto& [name, slots] : orEmpty<Value::Record>(file["skins"])) readSkin(name, slots);
        for (const auto& [name, animation] : orEmpty<Value::Record>(file["animations"])) readAnimation(name, animation);
        // This must wait for the animations, which may name looks that no skin has. If a skin was
        // read with three looks and an animation adds a fourth, its list grows to four, the last
        // without a name. Poser::pose and setSkin index the list by look and rely on its full
        // length.
        for (SkeletonData::Skin& skin : data.skins) skin.attachments.resize(data.looks.size());
    }

private:
    BonePlace placeOf(const Value& from) const {
        return {.x = from["x"].as(0.0) * scale,
                .y = from["y"].as(0.0) * scale,
                .rotation = from["rotation"].as(0.0),
                .scaleX = from["scaleX"].as(1.0),
                .scaleY = from["scaleY"].as(1.0)};
    }

    int lookOf(int slot, const Value& value) {
        const std::string& name = orEmpty<std::string>(value);
        // A missing or empty name gives -1, which hides the slot, both at the start and from an
        // attachment key on.
        return name.empty() ? -1 : lookOf(slot, name);
    }

    int lookOf(int slot, const std::string& name) {
        // The slot is part of the match, so the same name in two slots makes two looks.
        for (std::size_t i = 0; i < data.looks.size(); ++i)
            if (data.looks[i].slot == slot && data.looks[i].name == name) return int(i);
        data.looks.push_back({slot, name});
        return int(data.looks.size()) - 1;
    }

    void readSkin(const std::string& skinName, const Value& slots) {
        SkeletonData::Skin& skin = data.skins.emplace_back(SkeletonData::Skin{skinName, {}});
        for (const auto& [slotName, attachments] : orEmpty<Value::Record>(slots)) {
            const int slot = indexOf(data.slots, slotName, "slot");
            for (const auto& [look, attachment] : orEmpty<Value::Record>(attachments)) {
                const auto index = std::size_t(lookOf(slot, look));
                // Looks can come in any order, so the list grows to fit the index; gaps stay
                // nameless and count as pictures that the skin lacks.
                if (skin.attachments.size() <= index) skin.attachments.resize(index + 1);
                skin.attachments[index] = {.name = need<std::string>(attachment, "name"),
                                           .place = placeOf(attachment),
                                           .width = need<double>(attachment, "width") * scale,
                                           .height = need<double>(attachment, "height") * scale};
            }
        }
    }

    void readAnimation(const std::string& name, const Value& animation) {
        // The given duration is only a lower limit, which readTracks raises to the latest key: 200
        // with a last key at 300 becomes 300, while 500 stays.
        SkeletonData::Animation& result =
            data.animations.emplace_back(SkeletonData::Animation{name, animation["duration"].as(0.0), {}});
        for (const auto& [bone, tracks] : orEmpty<Value::Record>(animation["bones"]))
            readTracks(result, indexOf(data.bones, bone, "bone"), tracks,
                       {{"x", Channel::x},
                        {"y", Channel::y},
                        {"rotation", Channel::rotation},
                        {"scaleX", Channel::scaleX},
                        {"scaleY", Channel::scaleY}});
        for (const auto& [slot, tracks] : orEmpty<Value::Record>(animation["slots"]))
            readTracks(result, indexOf(data.slots, slot, "slot"), tracks,
                       {{"attachment", Channel::look}, {"alpha", Channel::alpha}});
    }

    void readTracks(SkeletonData::Animation& animation, int target, const Value& tracks,
                    std::initializer_list<std::pair<std::string_view, Channel>> channels) {
        for (const auto& [name, keys] : orEmpty<Value::Record>(tracks)) {
            const auto channel = std::ranges::find(channels, name, &std::pair<std::string_view, Channel>::first);
            if (channel == channels.end()) fail("channel", name);
            const auto& list = orEmpty<Value::List>(keys);
            // An empty list must not become a track, because valueAt reads a first key without
            // checking.
            if (list.empty()) continue;
            SkeletonData::Track& track =
                animation.tracks.emplace_back(SkeletonData::Track{channel->second, target, {}});
            track.keys.reserve(list.size());
            // Each key is added before the next is read, since readKey compares with the last one
            // in the track.
            for (const Value& key : list) track.keys.push_back(readKey(key, track));
            animation.duration = std::max(animation.duration, track.keys.back().time);
        }
    }

    SkeletonData::Key readKey(const Value& from, const SkeletonData::Track& track) {
        const auto& parts = orEmpty<Value::List>(from);
        const double last = track.keys.empty() ? -1 : track.keys.back().time;
        // Times must rise strictly, or progressBetween could divide by zero. A time that is no
        // number reads as -1 and fails even as the first key; the negated comparison also turns
        // away NaN.
        if (parts.size() < 2 || !(parts[0].as(-1.0) > last)) throw std::runtime_error("keys out of order");
        SkeletonData::Key key{.time = parts[0].as(0.0), .value = 0};
        if (track.channel == Channel::look) {
            key.value = lookOf(track.target, parts[1]);
            // Blending would pass through unrelated indices: halfway from look 0 to look 2 lies
            // look 1.
            key.isStepped = true;
            return key;
        }
        // Only x and y are lengths; at a scale of 0.5 an offset of 140 becomes 70, while angles,
        // factors and alpha stay as they are.
        const bool isLength = track.channel == Channel::x || track.channel == Channel::y;
        key.value = parts[1].as(0.0) * (isLength ? scale : 1);
        if (parts.size() < 3) return key;
        // Exactly two speeds make a curve, and any other third part makes the key stepped. Without
        // a third part both speeds stay 1, a straight line.
        if (const auto* speeds = parts[2].get<Value::List>(); speeds && speeds->size() == 2) {
            key.startSpeed = (*speeds)[0].as(1.0);
            key.endSpeed = (*speeds)[1].as(1.0);
        } else {
            key.isStepped = true;
        }
        return key;
    }

    SkeletonData& data;
    const double scale;
};

} // namespace

SkeletonData readSkeleton(std::string_view json, double scale) {
    std::string fault;
    const std::optional<Value> file = decode(json, fault);
    // Faults in the JSON leave by the same exception type as faults in the content, so
    // Skeletons::get needs only one handler.
    if (!file) throw std::runtime_error(fault);
    SkeletonData data;
    Reader(data, scale).read(*file);
    return data;
}

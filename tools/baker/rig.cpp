/*
 * Turns a rig with its shorthands into the JSON of a skeleton: bones, slots, a skin for each
 * outfit, and animations. An animation passes through a Motion: `apply` sorts what its keys say
 * into curves and looks, `mirror` swaps sides if asked, and `write` adds the stance, converts
 * units and drops what changes nothing. Until `write`, values are in the rig's units and relative
 * to rest. `readFigure` takes the same way with one makeshift outfit and reads the result back.
 */
#include "baker/rig.h"

#include <nlohmann/json.hpp>

#include <cmath>
#include <numbers>
#include <sstream>

using Json = nlohmann::ordered_json;

namespace {

/// To three places, and whole numbers as such.
Json number(double value) {
    const double rounded = std::round(value * 1000) / 1000;
    // 2.0004 is written as 2 and 0.1234 as 0.123. The way through long also turns -0.0 into 0.
    return rounded == std::round(rounded) ? Json(long(rounded)) : Json(rounded);
}

// A single text becomes a list of one. Anything else must be a list of texts, or the conversion
// throws.
std::vector<std::string> texts(const Json& oneOrMore) {
    if (oneOrMore.is_string()) return {oneOrMore};
    return oneOrMore;
}

/// What a slot shows under one name.
struct Look {
    // An entry is a part's name, a list of names, or an object that also places the part. The
    // short forms keep the neutral values below.
    explicit Look(const Json& entry) {
        if (!entry.is_object()) {
            parts = texts(entry);
            return;
        }
        parts = texts(entry.at("part"));
        x = entry.value("x", 0.0), y = entry.value("y", 0.0), turn = entry.value("turn", 0.0);
        scaleX = entry.value("scaleX", 1.0), scaleY = entry.value("scaleY", 1.0);
    }
    std::vector<std::string> parts; ///< an outfit shows the first that it has
    double x = 0, y = 0, turn = 0, scaleX = 1, scaleY = 1;
};

// Motion

struct Key {
    // `isHit` marks a moment at which the movement arrives and leaves at speed instead of easing,
    // see `curve`.
    double at, value;
    bool isHit = false;
};

using Curves = std::map<std::string, std::vector<Key>>;                           ///< by channel
using Looks = std::map<std::string, std::vector<std::pair<double, std::string>>>; ///< by slot

// The keys of a curve are sorted by time, with no two at the same moment. Looks are only appended,
// so they must come in the order of time.
struct Motion {
    double duration = 0;
    std::map<std::string, double> base; ///< what the stance adds, or multiplies
    Curves curves;
    Looks looks;
};

class Rig {
public:
    Rig(const Json& file, std::vector<RigOutfit> outfits) : file(file), outfits(std::move(outfits)) {}

    Json skeleton() const {
        Json result;
        // Bones and slots are written in the order of the rig, which ordered_json preserves.
        for (const auto& [name, bone] : file.at("bones").items()) {
            Json entry{{"name", name}};
            for (const char* field : {"parent", "x", "y"})
                if (bone.contains(field)) entry[field] = bone[field];
            // Only lengths that the rig gives are converted. With a scale of 2, a y of 10 becomes
            // -20, as the skeleton's y points the other way.
            for (const char* length : {"x", "y"})
                if (entry.contains(length)) entry[length] = restOf(name + "." + length) * unitOf(name + "." + length);
            if (bone.contains("scale")) entry["scaleX"] = entry["scaleY"] = bone["scale"];
            result["bones"].push_back(entry);
        }
        for (const auto& [name, slot] : file.at("slots").items()) {
            Json entry{{"name", name}, {"bone", slot.at("bone")}};
            // A slot that is empty at rest gets no attachment.
            if (const std::string look = restingLook(name); !look.empty()) entry["attachment"] = look;
            result["slots"].push_back(entry);
        }
        for (const RigOutfit& outfit : outfits) result["skins"][outfit.name] = skin(outfit);
        for (const auto& [name, animation] : file.at("animations").items()) {
            try {
                result["animations"][name] = write(motion(animation));
            } catch (const std::exception& fault) {
                // Puts the animation's name in front, since the messages from below do not know
                // it.
                throw std::runtime_error(name + ": " + fault.what());
            }
        }
        return result;
    }

private:
    // Pictures. A mirrored figure shows others in some places, under the same name with a mark.

    Look lookOf(const std::string& slot, const std::string& name) const {
        const Json& shows = file.at("slots").at(slot).at("shows");
        // Needed before the lookup: operator[] on a constant object must not be given a missing
        // key.
        if (!shows.contains(name)) throw std::runtime_error(slot + " has no \"" + name + '"');
        return Look(shows[name]);
    }

    bool isHanded(const std::string& part) const {
        return std::ranges::find(file.at("handed"), Json(part)) != file.at("handed").end();
    }

    // Adds the mark only where the look has an x, a turn or a handed part; otherwise one
    // attachment serves both sides. `skin` and `mirror` both ask here, so the names that
    // animations use are those the skins hold. An empty name means that nothing is shown and stays
    // empty.
    std::string mirrored(const std::string& slot, const std::string& name) const {
        if (name.empty()) return name;
        const Look look = lookOf(slot, name);
        const bool isSame = look.x == 0 && look.turn == 0 &&
                            std::ranges::none_of(look.parts, [&](const auto& part) { return isHanded(part); });
        return isSame ? name : name + '<';
    }

    Json skin(const RigOutfit& outfit) const {
        Json slots;
        for (const auto& [slot, entry] : file.at("slots").items()) {
            for (const auto& [name, shown] : entry.at("shows").items()) {
                const Look look(shown);
                const auto part = std::ranges::find_if(
                    look.parts, [&](const std::string& name) { return outfit.parts.contains(name); });
                // An outfit that has none of the parts leaves this look out of its skin.
                if (part == look.parts.end()) continue;
                slots[slot][name] = attachment(outfit, *part, look, false);
                if (const std::string other = mirrored(slot, name); other != name)
                    slots[slot][other] = attachment(outfit, *part, look, true);
            }
        }
        return slots;
    }

    // Finds the middle of the picture: its centre is scaled and turned by the look, moved by the
    // look's offset, then mirrored and converted. A centre of 10, 0 with a turn of 90 and an x of
    // 5 comes to 5, 10 in the rig. At scale 1 this is written as 5, -10, and mirrored as -5, -10.
    Json attachment(const RigOutfit& outfit, const std::string& name, const Look& look, bool isMirrored) const {
        const RigOutfit::Part& part = outfit.parts.at(name);
        const double side = isMirrored ? -1 : 1, angle = look.turn * std::numbers::pi / 180;
        const double x = part.centreX * look.scaleX, y = part.centreY * look.scaleY;
        const double scale = file.at("scale");
        Json result{{"name", outfit.name.empty() ? name : outfit.name + "/" + name},
                    {"x", number(side * (look.x + x * std::cos(angle) - y * std::sin(angle)) * scale)},
                    {"y", number(-(look.y + x * std::sin(angle) + y * std::cos(angle)) * scale)},
                    {"width", number(part.width * scale)},
                    {"height", number(part.height * scale)}};
        // Turning changes its sign with the y axis, and once more in the mirror: 30 becomes -30,
        // mirrored 30.
        if (look.turn != 0) result["rotation"] = -side * look.turn;
        // The mirror flips the picture itself only for handed parts. Others change their place and
        // turn but keep their picture.
        const double scaleX = isMirrored && isHanded(name) ? -look.scaleX : look.scaleX;
        if (scaleX != 1) result["scaleX"] = scaleX;
        if (look.scaleY != 1) result["scaleY"] = look.scaleY;
        return result;
    }

    // The first entry of `shows`, or an empty name for a slot marked empty. A slot without that
    // mark needs at least one entry.
    std::string restingLook(const std::string& slot) const {
        const Json& entry = file.at("slots").at(slot);
        return entry.value("empty", false) ? "" : entry.at("shows").begin().key();
    }

    // Animations

    Motion motion(const Json& animation) const {
        // Layers are applied in order: stance, opening, own keys, their repeats, then the keys
        // that a mirrored animation adds. Where two set a channel at the same moment, the later
        // layer wins.
        Motion motion;
        const bool isMirrored = animation.contains("mirror");
        // A mirrored animation borrows stance, opening, keys and repeats from the one it names,
        // which must have keys of its own.
        const Json& original =
            isMirrored ? file.at("animations").at(animation["mirror"].get<std::string>()) : animation;
        if (original.contains("stance")) {
            const Json& stance = file.at("stances").at(original["stance"].get<std::string>());
            // The stance is read into a motion apart, so that its values become the base and not
            // keys. With 10 from the stance, a key of 5 is written as 15.
            Motion held;
            apply(stance, 0, held);
            for (const auto& [channel, keys] : held.curves) motion.base[channel] = keys.front().value;
            motion.looks = held.looks;
        }
        const Json& keys = original.at("keys");
        if (original.contains("after"))
            for (const Json& key : file.at("openings").at(original["after"].get<std::string>()))
                apply(key, key.at("at"), motion);
        for (const Json& key : keys) apply(key, key.at("at"), motion);
        if (original.contains("repeat")) {
            // With `from` at 100 and the last key at 300 a pass takes 200, so a key at 200 returns
            // at 400, then at 600. The last key must be the latest.
            const double from = original["repeat"].at("from"), pass = keys.back().at("at").get<double>() - from;
            for (int i = 1; i <= original["repeat"].at("times"); ++i)
                for (const Json& key : keys)
                    if (key["at"] > from) apply(key, key["at"].get<double>() + i * pass, motion);
        }
        if (isMirrored && animation.contains("keys"))
            for (const Json& key : animation["keys"]) apply(key, key.at("at"), motion);
        // `write` goes through the curves alone, so a channel that only the stance sets needs a
        // neutral key, or it would be lost.
        for (const auto& [channel, value] : motion.base)
            if (!motion.curves.contains(channel)) motion.curves[channel] = {{0, isScale(channel) ? 1.0 : 0.0}};
        // Comes last, because it has to turn the base and the curves of all layers.
        if (isMirrored) mirror(motion);
        return motion;
    }

    /// Reads what a key, set or stance says of this moment.
    void apply(const Json& said, double at, Motion& motion) const {
        // A key at 100 with a hold of 50 is applied at 100 and again at 150. `hold` is erased
        // first, or this would call itself without end.
        if (said.contains("hold")) {
            Json again = said;
            again.erase("hold");
            apply(again, at, motion);
            return apply(again, at + said["hold"].get<double>(), motion);
        }
        // A key with nothing but `at` still lengthens the animation.
        motion.duration = std::max(motion.duration, at);
        const bool isHit = said.value("hit", false);
        for (const auto& [name, value] : said.items()) {
            if (name == "at" || name == "hit") continue;
            // The kind of a value and its name decide: a text under the name of a set, a look for
            // a slot, a control, or else a channel such as "wing.y". `hit` marks only the channels
            // this key sets itself, not those of a set it calls.
            if (value.is_string() && file["sets"].contains(name)) {
                apply(file["sets"][name].at(value.get<std::string>()), at, motion);
            } else if (value.is_string() || value.is_null()) {
                show(name, value.is_null() ? "" : value.get<std::string>(), at, motion);
            } else if (file["controls"].contains(name)) {
                // A control lists groups of channels, and the first value goes to the first group.
                // With ["-a.y b.y", "a.x"] the values [5, 2] set a.y to -5, b.y to 5 and a.x to 2.
                // With fewer values the remaining groups are left alone.
                const std::vector<std::string> channels = texts(file["controls"][name]);
                const std::vector<double> values = value.is_array() ? value : Json::array({value});
                if (values.size() > channels.size()) throw std::runtime_error("too many values for " + name);
                for (std::size_t i = 0; i < values.size(); ++i) {
                    std::istringstream all(channels[i]);
                    for (std::string channel; all >> channel;) {
                        const bool isNegative = channel.starts_with('-');
                        set(channel.substr(isNegative), {at, isNegative ? -values[i] : values[i], isHit}, motion);
                    }
                }
            } else {
                set(name, {at, value, isHit}, motion);
            }
        }
    }

    void show(const std::string& slot, const std::string& look, double at, Motion& motion) const {
        if (!file.at("slots").contains(slot)) throw std::runtime_error("there is no \"" + slot + '"');
        if (!look.empty()) lookOf(slot, look); // or say that there is none
        auto& looks = motion.looks[slot];
        // A slot that first changes later on gets its resting look at 0, so that the animation
        // says what is shown until then.
        if (looks.empty() && at > 0) looks.emplace_back(0, restingLook(slot));
        // What is said later about the same moment replaces the earlier look, such as that of the
        // stance.
        if (!looks.empty() && looks.back().first == at) looks.pop_back();
        // Showing again what is already there adds no key.
        if (looks.empty() || looks.back().second != look) looks.emplace_back(at, look);
    }

    void set(const std::string& channel, const Key& key, Motion& motion) const {
        // The name before the dot must be a bone or, as for alpha, a slot. This catches misspelt
        // names in the rig.
        const std::string owner = channel.substr(0, channel.find('.'));
        if (!file.at("bones").contains(owner) && !file.at("slots").contains(owner))
            throw std::runtime_error("there is no \"" + channel + '"');
        auto& keys = motion.curves[channel];
        // Keys may arrive out of order, for a hold sets a later moment at once. `curve` divides by
        // the time between neighbours, so a moment must not occur twice.
        const auto place = std::ranges::lower_bound(keys, key.at, {}, &Key::at);
        // The new value wins, but a hit at this moment stays one.
        if (place != keys.end() && place->at == key.at) *place = {key.at, key.value, key.isHit || place->isHit};
        else keys.insert(place, key);
    }

    void mirror(Motion& motion) const {
        for (auto& [slot, looks] : motion.looks)
            for (auto& [at, look] : looks) look = mirrored(slot, look);
        // Slots that the animation does not touch must change sides too. `write` drops those whose
        // mirrored look is the resting one.
        for (const auto& [slotName, slot] : file.at("slots").items())
            if (!motion.looks.contains(slotName))
                motion.looks[slotName] = {{0, mirrored(slotName, restingLook(slotName))}};
        for (const auto& [bone, rest] : file.at("bones").items()) {
            // A fixed bone keeps its side. On the others only x and turn change sign; y, scales
            // and alpha stay.
            if (rest.value("fixed", false)) continue;
            for (const char* field : {".x", ".turn"}) {
                const std::string channel = bone + field;
                const double restValue = restOf(channel);
                double& base = motion.base[channel];
                // Makes the sum of rest, base and key change its sign. Rest 3, base 2 and key 4
                // make 9; the new base -8 and key -4 make 3 - 8 - 4 = -9. A channel without a base
                // starts from 0, so a bone at rest changes sides as well.
                base = -base - 2 * restValue;
                if (!motion.curves.contains(channel)) motion.curves[channel] = {{0, 0}};
                for (Key& key : motion.curves[channel]) key.value = -key.value;
            }
        }
    }

    static std::string fieldOf(const std::string& channel) { return channel.substr(channel.find('.') + 1); }
    // Scales and alpha are multiplied and rest at 1; other fields are added and rest at 0. Callers
    // also use the answer as that number.
    static bool isScale(const std::string& channel) {
        const std::string field = fieldOf(channel);
        return field.starts_with("scale") || field == "alpha";
    }
    double restOf(const std::string& channel) const {
        return file.at("bones").at(channel.substr(0, channel.find('.'))).value(fieldOf(channel), 0.0);
    }
    /// What turns a value of the rig into one of the skeleton.
    double unitOf(const std::string& channel) const {
        const std::string field = fieldOf(channel);
        const double scale = file.at("scale");
        // y and turn change their sign because the two y axes point in opposite directions. Scales
        // and alpha pass unchanged.
        return field == "x" ? scale : field == "y" ? -scale : field == "turn" ? -1 : 1;
    }

    Json write(const Motion& motion) const {
        Json result{{"duration", motion.duration}};
        for (const auto& [channel, keys] : motion.curves) {
            const std::string owner = channel.substr(0, channel.find('.')), field = fieldOf(channel);
            const auto base = motion.base.find(channel);
            // Without a stance the start is the neutral value. At scale 2 a y of 5 on a base of 10
            // gives (5 + 10) * -2 = -30.
            const double unit = unitOf(channel), start = base == motion.base.end() ? isScale(channel) : base->second;
            std::vector<Key> values = keys;
            for (Key& key : values) key.value = (isScale(channel) ? key.value * start : key.value + start) * unit;
            // Half of the last place that `number` writes.
            const auto isSame = [&](const Key& key) { return std::abs(key.value - values.front().value) < 0.0005; };
            if (std::ranges::all_of(values, isSame)) {
                // A channel that stays at its neutral value is left out, and one that is constant
                // elsewhere needs a single key.
                if (std::abs(values.front().value - isScale(channel)) < 0.0005) continue;
                values.resize(1);
            }
            // Alpha belongs to a slot, the other fields to a bone.
            const char* kind = field == "alpha" ? "slots" : "bones";
            result[kind][owner][field == "turn" ? "rotation" : field] = curve(values, motion.duration);
        }
        for (const auto& [slot, looks] : motion.looks) {
            // One look that is the resting one says nothing new.
            if (looks.size() == 1 && looks[0].second == restingLook(slot)) continue;
            Json keys;
            // null stands for showing nothing.
            for (const auto& [at, look] : looks) keys.push_back({number(at), look.empty() ? Json() : Json(look)});
            result["slots"][slot]["attachment"] = keys;
        }
        return result;
    }

    /// Goes through the keys without a jolt, rests where the way turns, and stops or leaves at once where it
    /// hits.
    static Json curve(const std::vector<Key>& keys, double duration) {
        const int last = int(keys.size()) - 1;
        const auto slope = [&](int from) {
            return (keys[from + 1].value - keys[from].value) / (keys[from + 1].at - keys[from].at);
        };
        // The curve closes if it spans the whole duration and ends where it began. Its first and
        // last key then take their speed from both sides of the seam instead of resting. Two equal
        // keys alone have no movement to carry over.
        const bool isLoop = last > 1 && keys.front().at == 0 && keys.back().at == duration &&
                            std::abs(keys.front().value - keys.back().value) < 0.0005;
        const auto through = [&](int key) {
            if (!isLoop && (key == 0 || key == last)) return 0.0;
            // At the seam the segment before the first key is the last one, and the one after the
            // last key is the first.
            const double before = slope(key == 0 ? last - 1 : key - 1), after = slope(key == last ? 0 : key);
            // The harmonic mean stays near the gentler slope: 1 and 3 give 2 * 3 / 4 = 1.5. Where
            // the direction changes or one side is flat, the speed is 0.
            return before * after <= 0 ? 0 : 2 * before * after / (before + after);
        };
        Json result;
        for (int i = 0; i <= last; ++i) {
            Json key{number(keys[i].at), number(keys[i].value)};
            // A flat segment needs no speeds, and its slope could not be divided by.
            if (i < last && std::abs(slope(i)) > 1e-9) {
                // Speeds are relative to the segment's own slope, so 1 is even motion and 0 is
                // rest. Between slopes 1 and 3 the first segment ends at 1.5 and the second starts
                // at 0.5.
                const double startSpeed = keys[i].isHit ? 1.8 : through(i) / slope(i);
                const double endSpeed = keys[i + 1].isHit ? 1.8 : through(i + 1) / slope(i);
                // Nearly even motion at both ends is written as a plain key without speeds.
                if (std::abs(startSpeed - 1) > 0.02 || std::abs(endSpeed - 1) > 0.02)
                    key.push_back(
                        {number(std::round(startSpeed * 100) / 100), number(std::round(endSpeed * 100) / 100)});
            }
            result.push_back(key);
        }
        return result;
    }

    // Only a reference: the JSON must outlive this object.
    const Json& file;
    const std::vector<RigOutfit> outfits;
};

/// With what a rig may leave out.
Json readRig(std::string_view text) {
    // The rig's own entries replace these whole, without merging. Because of them the code above
    // may look up `sets` and `controls` without asking whether they are there.
    Json file{{"scale", 1}, {"handed", Json::array()}, {"controls", Json::object()}, {"sets", Json::object()}};
    file.update(Json::parse(text));
    return file;
}

} // namespace

std::string skeletonOfRig(std::string_view rig, std::vector<RigOutfit> outfits) {
    const Json file = readRig(rig);
    return Rig(file, std::move(outfits)).skeleton().dump();
}

SkeletonData readFigure(std::string_view rig) try {
    const Json file = readRig(rig);
    RigOutfit bare;
    for (const Json& slot : file.at("slots")) {
        // Gives each look a part without size, its first choice, so that the skin has an
        // attachment for it though no drawing is at hand.
        for (const Json& shown : slot.at("shows")) bare.parts[Look(shown).parts.at(0)] = {};
    }
    return readSkeleton(Rig(file, {bare}).skeleton().dump());
} catch (const Json::exception& fault) {
    // Callers get a std::runtime_error here too, and need not know the JSON library.
    throw std::runtime_error(fault.what());
}

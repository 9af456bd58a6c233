/*
 * Turns an animated SVG document into still pictures and a list of sounds. The constructor reads
 * the document once and, if it holds an element with the digger's id, adds the shapes and
 * stylesheet he is drawn with and reads his skeleton. Each call of draw works on a copy of its
 * own: it writes the motions' state at that second into the elements, places the digger's parts,
 * drops what draws nothing and has the text rendered. The shared document isn't changed after
 * construction, so draws can run side by side.
 */
#include "cartoon/cartoon.h"

#include "baker/rig.h"
#include "baker/sheetTask.h"

#include <cmath>
#include <nlohmann/json.hpp>

namespace fs = std::filesystem;
using svg::attribute;

namespace {

constexpr const char* diggerId = "digger";
const std::string partPrefix = "part-";

/// "1.5s" gives 1.5.
double secondsOf(const std::string& text) { return std::atof(text.c_str()); }

/// The seconds since the latest of its beginnings, or nothing before the first.
std::optional<double> sinceBegin(const xmlNode* node, double now) {
    std::optional<double> since;
    for (const std::string& text : svg::split(attribute(node, "begin", "0"))) {
        const double passed = now - secondsOf(text);
        // Keeps the smallest time that isn't negative, so the order of the list doesn't matter:
        // "4;1" at 5 s gives 1 and then 4, and 4 stays.
        if (passed >= 0 && passed <= since.value_or(passed)) since = passed;
    }
    return since;
}

// With a dur of 2 and a repeatCount of 3, 5 s since the beginning are 2.5 runs, which gives 0.5.
// From 6 s on the runs are used up: a frozen motion stays at 1, another has no effect.
std::optional<double> momentAt(const xmlNode* motion, double now) {
    const std::optional<double> since = sinceBegin(motion, now);
    if (!since) return {};
    const double duration = secondsOf(attribute(motion, "dur"));
    if (duration <= 0) return 0; // it never ends
    const double runs = *since / duration;
    const std::string count = attribute(motion, "repeatCount", "1");
    // The word has to be tested first, as std::stod throws on it.
    if (count == "indefinite" || runs < std::stod(count)) return std::fmod(runs, 1);
    return attribute(motion, "fill") == "freeze" ? std::optional(1.0) : std::nullopt;
}

/// Removes what draws nothing, which saves most of the time that a picture takes.
void prune(xmlNode* node) {
    for (xmlNode *child = node->children, *next; child; child = next) {
        // Taken now, since the child may be freed before the round ends.
        next = child->next;
        if (svg::isMotion(child) || attribute(child, "display") == "none") {
            xmlUnlinkNode(child);
            xmlFreeNode(child);
        } else if (!svg::is(child, "defs")) { // there an outfit's stylesheet may show what is hidden
            prune(child);
        }
    }
}

} // namespace

Cartoon::Cartoon(const fs::path& source, const fs::path& art)
    : document(svg::read(source)), root(xmlDocGetRootElement(document.get())) {
    length = secondsOf(attribute(root, "data-length"));
    width = std::atoi(attribute(root, "width").c_str());
    height = std::atoi(attribute(root, "height").c_str());
    // A missing attribute reads as 0 and so ends here too.
    if (length <= 0 || width <= 0 || height <= 0)
        throw std::runtime_error("it needs a width, a height and a data-length");
    if (svg::find(root, diggerId)) addDigger(art);
}

void Cartoon::addDigger(const fs::path& art) {
    // The films' own moves join those of the game. A part without measures has its origin at its joint.
    auto rig = nlohmann::ordered_json::parse(readFile(art / "player/rig.json"));
    // Where both have an animation of the same name, the film's replaces the game's.
    rig["animations"].update(nlohmann::ordered_json::parse(readFile(art / "films/digger.json")));
    rig["scale"] = 1;
    RigOutfit outfit;
    for (const auto& parts : {rig.at("common"), rig.at("outfits").at("Explorer")}) {
        for (const auto& part : parts) outfit.parts[part.get<std::string>()] = {};
    }
    digger = readSkeleton(skeletonOfRig(rig.dump(), {outfit}));

    addParts(art / "player/parts.svg");
    addParts(art / "player/Explorer.svg");
    // xmlNewTextChild escapes special characters, so the stylesheet may hold & or <.
    xmlNewTextChild(root, nullptr, BAD_CAST "style", BAD_CAST readFile(art / "player/Explorer.css").c_str());
}

// Takes over a drawing's styles and shapes. Each of its cells becomes a group that has the part's joint at 0,0.
void Cartoon::addParts(const fs::path& drawing) {
    const svg::Document parts = svg::read(drawing);
    xmlNode* const defs = xmlNewChild(root, nullptr, BAD_CAST "defs", nullptr);
    for (xmlNode* node = xmlDocGetRootElement(parts.get())->children; node; node = node->next) {
        if (node->type != XML_ELEMENT_NODE) continue;
        // The drawing is freed when this method ends, so the film gets a deep copy that belongs to
        // its own document.
        xmlNode* const copy = xmlAddChild(defs, xmlDocCopyNode(node, document.get(), 1));
        if (!svg::is(copy, "svg")) continue;
        xmlNodeSetName(copy, BAD_CAST "g");
        xmlSetProp(copy, BAD_CAST "id", BAD_CAST(partPrefix + attribute(node, "id")).c_str());
    }
}

void Cartoon::poseDigger(xmlNode* group, double seconds) const {
    const xmlNode* playing = nullptr;
    double since = seconds;
    for (const xmlNode* play = group->children; play; play = play->next) {
        const std::optional<double> passed = svg::is(play, "play") ? sinceBegin(play, seconds) : std::nullopt;
        // Of plays that began at the same moment, the last in the document wins.
        if (passed && *passed <= since) playing = play, since = *passed;
    }
    if (!playing) return;

    const std::string name = attribute(playing, "animation");
    const SkeletonData::Animation* animation = digger.animation(name);
    if (!animation) throw std::runtime_error("the digger has no animation \"" + name + '"');
    const double time = 1000 * since * std::stod(attribute(playing, "speed", "1"));
    const bool loops = attribute(playing, "loop") == "true";
    // Both times are in ms. At 1.5 s and speed 2 the time is 3000: an animation of 800 shows 600
    // if it loops, and otherwise stays at its end, 800.
    const double shown = loops ? std::fmod(time, animation->duration) : std::min(time, animation->duration);
    for (const auto& [look, attachment, place, alpha] : pose(digger, name, shown))
        svg::addUse(group, partPrefix + attachment->name, {place.a, place.b, place.c, place.d, place.left, place.top},
                    alpha);
}

Bitmap Cartoon::draw(double seconds) const {
    const svg::Document posed(xmlCopyDoc(document.get(), 1));
    xmlNode* const page = xmlDocGetRootElement(posed.get());
    svg::pose(page, [seconds](const xmlNode* motion) { return momentAt(motion, seconds); });
    if (xmlNode* group = svg::find(page, diggerId)) poseDigger(group, seconds);
    // Comes last, because posing still reads the motions that this removes, and may hide more
    // elements.
    prune(page);
    return drawPage(svg::textOf(posed), width, height);
}

std::vector<CartoonSound> Cartoon::sounds() const {
    std::vector<CartoonSound> sounds;
    for (const xmlNode* node = root->children; node; node = node->next) {
        if (!svg::is(node, "sound")) continue;
        const std::string duration = attribute(node, "dur");
        // Each beginning makes a sound of its own: "1;4" gives two that differ only in their
        // begin.
        for (const std::string& begin : svg::split(attribute(node, "begin", "0"))) {
            sounds.push_back({.file = attribute(node, "file"),
                              .begin = secondsOf(begin),
                              .volume = std::stod(attribute(node, "volume", "100")) / 100,
                              .length = duration.empty() ? std::nullopt : std::optional(secondsOf(duration)),
                              .fadeOut = secondsOf(attribute(node, "fadeOut"))});
        }
    }
    return sounds;
}

/*
 * Reads SVG through libxml2 and freezes its animations into plain attributes. `pose` walks the
 * tree and asks the caller for the moment of each animation element. `valueAt` then finds the keys
 * around that moment and `between` blends them, and the result is written to the element that
 * holds the animation. The remaining functions look up, add and print nodes of the same tree,
 * which is changed in place.
 */
#include "baker/svg.h"

#include <algorithm>
#include <cstdlib>
#include <libxml/parser.h>
#include <optional>
#include <sstream>
#include <stdexcept>

namespace svg {
namespace {

/// How far a curve from (0, 0) to (1, 1) with these two handles has risen at `x`.
double ease(const std::vector<double>& handles, double x) {
    // Without exactly four handles the motion is even.
    if (handles.size() != 4) return x;
    const auto along = [](double a, double b, double t) {
        return 3 * a * t * (1 - t) * (1 - t) + 3 * b * t * t * (1 - t) + t * t * t;
    };
    // The curve gives both x and height by a hidden parameter, so that is sought by halving, 30
    // times. This needs x to rise along the curve, as it does for handles between 0 and 1.
    double low = 0, high = 1;
    for (int step = 0; step < 30; ++step) {
        const double middle = (low + high) / 2;
        (along(handles[0], handles[2], middle) < x ? low : high) = middle;
    }
    return along(handles[1], handles[3], low);
}

/// Returns the number that begins at `text`, and moves on behind it.
std::optional<double> takeNumber(const char*& text) {
    char* rest = nullptr;
    const double number = std::strtod(text, &rest);
    // Refusing a leading space lets `between` copy it, so that numbers in the result stay apart.
    if (rest == text || *text == ' ') return {}; // It skips spaces.
    text = rest;
    return number;
}

/// Takes every number of `from` a part of the way to its fellow in `to`. What stands between them is kept.
std::string between(const std::string& from, const std::string& to, double part) {
    // A value with `#`, such as a colour in hex, is not blended. It stays until the next key.
    if (part == 0 || from.find('#') != from.npos) return from;
    std::string result;
    const char* a = from.data();
    const char* b = to.data();
    const char* const endA = a + from.size();
    const char* const endB = b + to.size();
    // From "M0 0" to "M10 4", half way gives "M5 2": the letter and the space come from `from`,
    // while those in `to` are skipped. Too few numbers in `to` is an error, surplus ones are
    // ignored.
    while (a < endA) {
        const auto start = takeNumber(a);
        if (!start) {
            result += *a++;
            continue;
        }
        std::optional<double> end;
        while (b < endB && !(end = takeNumber(b))) ++b;
        if (!end) throw std::runtime_error("\"" + to + "\" does not match \"" + from + "\"");
        std::ostringstream value;
        value << *start + (*end - *start) * part;
        result += value.str();
    }
    return result;
}

std::string valueAt(const xmlNode* animation, double moment) {
    std::string mode = attribute(animation, "calcMode", "linear");
    std::vector<std::string> values = split(attribute(animation, "values"));
    if (values.empty()) values = {attribute(animation, "from"), attribute(animation, "to")};
    std::vector<double> times;
    for (const std::string& time : split(attribute(animation, "keyTimes"))) times.push_back(std::stod(time));
    // A discrete value needs a span of its own, while blended ones lie at the ends of spans. Four
    // values start at 0, 0.25, 0.5 and 0.75 if discrete, else at 0, 1/3, 2/3 and 1.
    const int spans = int(values.size()) - (mode == "discrete" ? 0 : 1);
    if (times.empty())
        for (std::size_t key = 0; key < values.size(); ++key) times.push_back(double(key) / std::max(spans, 1));
    if (times.size() != values.size()) throw std::runtime_error("keyTimes and values differ in number");

    // The first key later than the moment. With ascending times the key before it is not later, so
    // the division below never meets two equal times.
    const std::size_t key = std::upper_bound(times.begin(), times.end(), moment) - times.begin();
    if (key == 0) return values.front();
    if (key == times.size() || mode == "discrete") return values[key - 1];
    // With times 0, 0.25 and 1, the moment 0.4 gives (0.4 - 0.25) / 0.75 = 0.2.
    double part = (moment - times[key - 1]) / (times[key] - times[key - 1]);
    if (mode == "spline") {
        const std::vector<std::string> splines = split(attribute(animation, "keySplines"));
        // There is one spline for each span, so the one before `key` counts. A span without one
        // runs evenly.
        if (key <= splines.size()) part = ease(numbers(splines[key - 1]), part);
    }
    return between(values[key - 1], values[key], part);
}

} // namespace

Document read(const std::filesystem::path& file) {
    // Huge lifts the parser's size limits, and no network access is allowed. Without a dictionary,
    // each string in the tree is allocated by itself.
    Document document(xmlReadFile(file.c_str(), nullptr, XML_PARSE_HUGE | XML_PARSE_NONET | XML_PARSE_NODICT));
    if (!document) throw std::runtime_error(file.string() + " cannot be read");
    return document;
}

std::string textOf(const Document& document) {
    xmlChar* bytes = nullptr;
    int length = 0;
    xmlDocDumpMemory(document.get(), &bytes, &length);
    std::string text(reinterpret_cast<char*>(bytes), std::size_t(length));
    xmlFree(bytes);
    return text;
}

// The fallback serves only an absent attribute; one that is there but empty gives an empty text.
// An attribute with a namespace prefix, such as `xlink:href`, is not found.
std::string attribute(const xmlNode* node, const char* name, std::string otherwise) {
    xmlChar* value = xmlGetNoNsProp(node, BAD_CAST name);
    if (!value) return otherwise;
    std::string text = reinterpret_cast<char*>(value);
    xmlFree(value);
    return text;
}

bool is(const xmlNode* node, std::string_view name) {
    return node->type == XML_ELEMENT_NODE && name == reinterpret_cast<const char*>(node->name);
}

std::vector<std::string> split(const std::string& list) {
    std::vector<std::string> parts;
    std::istringstream in(list);
    // A closing semicolon adds no empty part: "a;b;" gives two. Spaces around a part are kept.
    for (std::string part; std::getline(in, part, ';');) parts.push_back(part);
    return parts;
}

std::vector<double> numbers(std::string list) {
    std::ranges::replace(list, ',', ' ');
    std::istringstream in(list);
    std::vector<double> values;
    // Ends at the first thing that is not a number and keeps what came before.
    for (double value; in >> value;) values.push_back(value);
    return values;
}

// Searches depth first, so the first match in document order wins. The given node itself counts.
xmlNode* find(xmlNode* node, const std::string& id) {
    if (node->type == XML_ELEMENT_NODE && attribute(node, "id") == id) return node;
    for (xmlNode* child = node->children; child; child = child->next)
        if (xmlNode* found = find(child, id)) return found;
    return nullptr;
}

void addUse(xmlNode* parent, const std::string& id, const std::array<double, 6>& matrix, double alpha) {
    std::string transform = "matrix(";
    for (const double number : matrix) transform += ' ' + std::to_string(number);
    // Appended as the last child, so it is painted over its siblings. Without a namespace of its
    // own it takes that of the parent.
    xmlNode* use = xmlNewChild(parent, nullptr, BAD_CAST "use", nullptr);
    xmlSetProp(use, BAD_CAST "href", BAD_CAST('#' + id).c_str());
    xmlSetProp(use, BAD_CAST "transform", BAD_CAST(transform + ')').c_str());
    xmlSetProp(use, BAD_CAST "opacity", BAD_CAST std::to_string(alpha).c_str());
}

bool isMotion(const xmlNode* node) { return is(node, "animate") || is(node, "animateTransform") || is(node, "set"); }

bool moves(const xmlNode* node) {
    for (const xmlNode* child = node->children; child; child = child->next)
        if (isMotion(child) || moves(child)) return true;
    return false;
}

// The result overwrites the node's own transform, which is the base of the next call. Posing one
// tree twice therefore applies additive motions twice, so each moment needs an unposed tree.
void pose(xmlNode* node, const MomentOf& momentOf) {
    std::string transform = attribute(node, "transform").append(" ");
    bool turns = false;
    for (xmlNode* child = node->children; child; child = child->next) {
        if (child->type != XML_ELEMENT_NODE) continue;
        if (!isMotion(child)) {
            pose(child, momentOf);
        } else if (const std::optional<double> moment = momentOf(child)) {
            const std::string value = is(child, "set") ? attribute(child, "to") : valueAt(child, *moment);
            if (is(child, "animateTransform")) {
                // A motion that does not add up drops the node's own transform and the motions
                // before it. One that does is put behind: "translate(5 0)" with a rotation of 45
                // becomes "translate(5 0) rotate(45)".
                if (attribute(child, "additive") != "sum") transform.clear();
                transform += attribute(child, "type", "translate").append("(").append(value).append(") ");
                turns = true;
            } else {
                xmlSetProp(node, BAD_CAST attribute(child, "attributeName").c_str(), BAD_CAST value.c_str());
            }
        }
    }
    // Written once after all children, as several motions may build on each other. Without any,
    // the attribute stays untouched.
    if (turns) xmlSetProp(node, BAD_CAST "transform", BAD_CAST transform.c_str());
}

} // namespace svg

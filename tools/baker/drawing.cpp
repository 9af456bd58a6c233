#include "baker/drawing.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fstream>
#include <librsvg/rsvg.h>
#include <libxml/parser.h>
#include <libxml/tree.h>
#include <sstream>
#include <stdexcept>

namespace {

std::string attribute(xmlNode* node, const char* name, std::string otherwise = "") {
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
    for (std::string part; std::getline(in, part, ';');) parts.push_back(part);
    return parts;
}

std::vector<double> numbers(std::string list) {
    std::ranges::replace(list, ',', ' ');
    std::istringstream in(list);
    std::vector<double> values;
    for (double value; in >> value;) values.push_back(value);
    return values;
}

/// How far a curve from (0, 0) to (1, 1) with these two handles has risen at `x`.
double ease(const std::vector<double>& handles, double x) {
    if (handles.size() != 4) return x;
    const auto along = [](double a, double b, double t) {
        return 3 * a * t * (1 - t) * (1 - t) + 3 * b * t * t * (1 - t) + t * t * t;
    };
    double low = 0, high = 1;
    for (int step = 0; step < 30; ++step) {
        const double middle = (low + high) / 2;
        (along(handles[0], handles[2], middle) < x ? low : high) = middle;
    }
    return along(handles[1], handles[3], low);
}

/// Takes every number of `from` a part of the way to its fellow in `to`. What stands between them is kept.
std::string between(const std::string& from, const std::string& to, double part) {
    if (part == 0 || from.find('#') != from.npos) return from;
    std::string result;
    const char* a = from.data();
    const char* b = to.data();
    const char* const endA = a + from.size();
    const char* const endB = b + to.size();
    while (a < endA) {
        double start = 0, end = 0;
        const auto number = std::from_chars(a, endA, start);
        if (number.ec != std::errc()) {
            result += *a++;
            continue;
        }
        while (b < endB && std::from_chars(b, endB, end).ec != std::errc()) ++b;
        if (b == endB) throw std::runtime_error("\"" + to + "\" does not match \"" + from + "\"");
        b = std::from_chars(b, endB, end).ptr;
        a = number.ptr;
        std::ostringstream value;
        value << start + (end - start) * part;
        result += value.str();
    }
    return result;
}

std::string valueAt(xmlNode* animation, double moment) {
    std::string mode = attribute(animation, "calcMode", "linear");
    std::vector<std::string> values = split(attribute(animation, "values"));
    if (values.empty()) values = {attribute(animation, "from"), attribute(animation, "to")};
    std::vector<double> times;
    for (const std::string& time : split(attribute(animation, "keyTimes"))) times.push_back(std::stod(time));
    const int spans = int(values.size()) - (mode == "discrete" ? 0 : 1);
    if (times.empty())
        for (std::size_t key = 0; key < values.size(); ++key) times.push_back(double(key) / std::max(spans, 1));
    if (times.size() != values.size()) throw std::runtime_error("keyTimes and values differ in number");

    const std::size_t key = std::upper_bound(times.begin(), times.end(), moment) - times.begin();
    if (key == 0) return values.front();
    if (key == times.size() || mode == "discrete") return values[key - 1];
    double part = (moment - times[key - 1]) / (times[key] - times[key - 1]);
    if (mode == "spline") {
        const std::vector<std::string> splines = split(attribute(animation, "keySplines"));
        if (key <= splines.size()) part = ease(numbers(splines[key - 1]), part);
    }
    return between(values[key - 1], values[key], part);
}

/// Writes what the animations below this node say into the elements that they move.
void pose(xmlNode* node, double moment) {
    std::string transform = attribute(node, "transform").append(" ");
    bool turns = false;
    for (xmlNode* child = node->children; child; child = child->next) {
        if (is(child, "animateTransform")) {
            if (attribute(child, "additive") != "sum") transform.clear();
            transform += attribute(child, "type", "translate").append("(").append(valueAt(child, moment)).append(") ");
            turns = true;
        } else if (is(child, "animate")) {
            const std::string name = attribute(child, "attributeName");
            xmlSetProp(node, BAD_CAST name.c_str(), BAD_CAST valueAt(child, moment).c_str());
        } else if (child->type == XML_ELEMENT_NODE) {
            pose(child, moment);
        }
    }
    if (turns) xmlSetProp(node, BAD_CAST "transform", BAD_CAST transform.c_str());
}

bool moves(const xmlNode* node) {
    for (const xmlNode* child = node->children; child; child = child->next)
        if (is(child, "animate") || is(child, "animateTransform") || moves(child)) return true;
    return false;
}

xmlNode* find(xmlNode* node, const std::string& id) {
    if (node->type == XML_ELEMENT_NODE && attribute(node, "id") == id) return node;
    for (xmlNode* child = node->children; child; child = child->next)
        if (xmlNode* found = find(child, id)) return found;
    return nullptr;
}

} // namespace

struct Drawing::Page {
    std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)> document{nullptr, xmlFreeDoc};
    std::string stylesheet;
    bool isMoving = false;
    double shown = -1; ///< the moment that `picture` shows
    std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> picture{nullptr, g_object_unref};

    void show(double moment) {
        if (!isMoving) moment = 0;
        if (moment == shown) return;
        const std::unique_ptr<xmlDoc, decltype(&xmlFreeDoc)> posed(xmlCopyDoc(document.get(), 1), xmlFreeDoc);
        if (isMoving) pose(xmlDocGetRootElement(posed.get()), moment);
        xmlChar* text = nullptr;
        int length = 0;
        xmlDocDumpMemory(posed.get(), &text, &length);
        GError* error = nullptr;
        picture.reset(rsvg_handle_new_from_data(text, gsize(length), &error));
        xmlFree(text);
        if (picture && !stylesheet.empty())
            rsvg_handle_set_stylesheet(picture.get(), reinterpret_cast<const guint8*>(stylesheet.data()),
                                       stylesheet.size(), &error);
        if (error) throw std::runtime_error(error->message);
        shown = moment;
    }
};

Drawing::Drawing(const std::filesystem::path& svg, const std::filesystem::path& stylesheet)
    : file(svg.filename()), page(std::make_unique<Page>()) {
    page->document.reset(xmlReadFile(svg.c_str(), nullptr, XML_PARSE_HUGE | XML_PARSE_NONET));
    if (!page->document) throw std::runtime_error(svg.string() + " cannot be read");
    if (!stylesheet.empty()) {
        std::ifstream in(stylesheet);
        if (!in) throw std::runtime_error(stylesheet.string() + " cannot be read");
        page->stylesheet.assign(std::istreambuf_iterator<char>(in), {});
    }
    xmlNode* root = xmlDocGetRootElement(page->document.get());
    page->isMoving = moves(root);
    const auto number = [&](xmlNode* node, const char* name) { return std::atof(attribute(node, name, "0").c_str()); };
    all[""] = {.width = number(root, "width"), .height = number(root, "height")};
    for (xmlNode* node = root->children; node; node = node->next) {
        const std::string name = attribute(node, "id");
        if (!is(node, "svg") || name.empty()) continue;
        std::vector<double> view = numbers(attribute(node, "viewBox"));
        view.resize(4);
        const Cell cell{.x = number(node, "x"),
                        .y = number(node, "y"),
                        .width = number(node, "width"),
                        .height = number(node, "height"),
                        .originX = -view[0],
                        .originY = -view[1]};
        if (cell.width <= 0 || cell.height <= 0) throw std::runtime_error(file + ": \"" + name + "\" has no size");
        if (!all.emplace(name, cell).second) throw std::runtime_error(file + ": \"" + name + "\" stands there twice");
    }
}

Drawing::~Drawing() = default;

void Drawing::fill(const std::string& name, const std::vector<Part>& parts) {
    const auto named = [this](const std::string& id) {
        xmlNode* node = find(xmlDocGetRootElement(page->document.get()), id);
        if (!node) throw std::runtime_error(file + " has no \"" + id + "\"");
        return node;
    };
    xmlNode* cell = named(name);
    xmlNodeSetContent(cell, nullptr);
    for (const auto& [id, matrix, alpha] : parts) {
        named(id);
        std::string transform = "matrix(";
        for (const double number : matrix) transform += ' ' + std::to_string(number);
        xmlNode* use = xmlNewChild(cell, nullptr, BAD_CAST "use", nullptr);
        xmlSetProp(use, BAD_CAST "href", BAD_CAST('#' + id).c_str());
        xmlSetProp(use, BAD_CAST "transform", BAD_CAST(transform + ')').c_str());
        xmlSetProp(use, BAD_CAST "opacity", BAD_CAST std::to_string(alpha).c_str());
    }
    page->shown = -1;
}

Bitmap Drawing::draw(const std::string& name, double pixelsPerUnit, int multiple, double moment) {
    const auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error(file + " has no \"" + name + "\"");
    const Cell& cell = found->second;
    const auto side = [&](double units) { return int(std::ceil(units * pixelsPerUnit / multiple - 0.01)) * multiple; };
    Bitmap bitmap{side(cell.width), side(cell.height)};
    page->show(moment);

    double width = 0, height = 0;
    rsvg_handle_get_intrinsic_size_in_pixels(page->picture.get(), &width, &height);
    const RsvgRectangle viewport{(bitmap.width - cell.width * pixelsPerUnit) / 2 - cell.x * pixelsPerUnit,
                                 (bitmap.height - cell.height * pixelsPerUnit) / 2 - cell.y * pixelsPerUnit,
                                 width * pixelsPerUnit, height * pixelsPerUnit};
    cairo_surface_t* surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bitmap.pixels.data()), CAIRO_FORMAT_ARGB32,
                                            bitmap.width, bitmap.height, 4 * bitmap.width);
    cairo_t* painter = cairo_create(surface);
    GError* error = nullptr;
    rsvg_handle_render_layer(page->picture.get(), painter, name.empty() ? nullptr : ("#" + name).c_str(), &viewport,
                             &error);
    cairo_destroy(painter);
    cairo_surface_destroy(surface);
    if (error) throw std::runtime_error(file + ", \"" + name + "\": " + error->message);
    return bitmap;
}

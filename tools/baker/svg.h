// Reads SVG documents, and sets what moves in them to one moment. The library that draws them knows no motion.
#pragma once

#include <array>
#include <filesystem>
#include <functional>
#include <libxml/tree.h>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace svg {

struct FreeDocument {
    void operator()(xmlDoc* document) const { xmlFreeDoc(document); }
};
using Document = std::unique_ptr<xmlDoc, FreeDocument>;

/// Throws std::runtime_error.
Document read(const std::filesystem::path& file);
std::string textOf(const Document& document);

bool is(const xmlNode* node, std::string_view name);
std::string attribute(const xmlNode* node, const char* name, std::string otherwise = "");
/// Null if no element below the node has this id.
xmlNode* find(xmlNode* node, const std::string& id);

/// Of a list with semicolons, and of one with commas or spaces.
std::vector<std::string> split(const std::string& list);
std::vector<double> numbers(std::string list);

/// Adds an element that shows the one with this id.
void addUse(xmlNode* parent, const std::string& id, const std::array<double, 6>& matrix, double alpha);

bool isMotion(const xmlNode* node);
bool moves(const xmlNode* node);

/// Tells how far a motion has run, from 0 to 1, or nothing while it has no effect.
using MomentOf = std::function<std::optional<double>(const xmlNode* motion)>;
/// Writes what the motions below this node say into the elements that they move.
void pose(xmlNode* node, const MomentOf& momentOf);

} // namespace svg

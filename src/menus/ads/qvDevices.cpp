/*
 * Derives the platform flags and the tablet flag from the reported device facts, once, at
 * construction.
 */
#include "ads/qvDevices.h"

#include <cctype>
#include <cmath>

namespace {

constexpr double smallestTablet = 7; // inches of diagonal

std::string inSmallLetters(std::string text) {
    // The cast is needed because std::tolower is undefined for negative char values.
    for (char& letter : text) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    return text;
}

double diagonalOf(const DeviceFacts& facts) {
    // A missing measure counts as one inch. With both missing the diagonal is about 1.4, so the
    // device is not taken for a tablet.
    const auto orOne = [](double inches) { return inches > 0 ? inches : 1; };
    return std::hypot(orOne(facts.widthInInches), orOne(facts.heightInInches));
}

} // namespace

// The order of the members matters: the platform flags compare the lowered name, and tablet reads
// android and iPad. An Android screen of 4.5 by 6 inches has a diagonal of 7.5 and counts as a
// tablet.
QVDevices::QVDevices(const DeviceFacts& facts)
    : name(inSmallLetters(facts.platform)),
      android(name == "android"),
      ios(name == "iphone os"),
      tvOS(name == "tvos"),
      win(name == "win"),
      mac(name == "mac os x"),
      winphone(name == "winphone"),
      iPad(facts.model == "iPad" || facts.model == "iPad Simulator"),
      kindle(facts.model.starts_with("KF") || facts.model == "Kindle Fire"),
      tablet(android ? diagonalOf(facts) >= smallestTablet : iPad),
      simulator(facts.isSimulated) {}

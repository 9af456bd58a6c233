/*
 * Downloads portraits by user id into a folder and makes images from the files there. fetch()
 * fills the folder when an answer comes, and newImage() reads it afresh at each call. Nobody is
 * told of an arrival, so a caller has to ask again. Both check the id, and both check the bytes
 * before they use them.
 */
#include "friends/friendPictures.h"

#include "engine/engine.h"
#include "ports/webPort.h"
#include "render/pixels.h"

#include <fstream>

namespace older {

namespace {

constexpr std::string_view idMark = "{id}";

// Digits alone also keep slashes and dots out of the file name and the address.
bool isUserId(std::string_view id) { return !id.empty() && id.find_first_not_of("0123456789") == id.npos; }

std::string fileOf(const std::string& id) { return id + ".png"; }

/// The size is checked first, since a small file can claim a picture that fills the memory.
bool isPicture(std::string_view png) {
    constexpr double longestSide = 2048; // pixels
    const Size size = readPngSize(png);
    return size.width > 0 && std::max(size.width, size.height) <= longestSide && readPng(png);
}

void store(const std::filesystem::path& folder, const std::string& file, const std::string& png) {
    // The error isn't read, because a missing folder makes the write below fail, and that is
    // logged.
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    // The flush makes a failed write show in the stream while it is still being tested.
    if (!(std::ofstream(folder / file, std::ios::binary) << png << std::flush)) {
        logLine("cannot write the picture " + (folder / file).string());
    }
}

} // namespace

FriendPictures::FriendPictures(Engine& engine, const PictureSource& source)
    : engine(engine), address(source.address), caches(std::make_shared<std::filesystem::path>(source.caches)) {
    if (address.empty() || (address.starts_with("https://") && address.find(idMark) != address.npos)) return;
    logLine("the address of the friends' pictures must begin with https:// and hold " + std::string(idMark));
    address.clear();
}

void FriendPictures::fetch(const std::string& id) {
    if (address.empty() || !isUserId(id)) return;
    // The mark is replaced in a copy, so the address serves the next id too. The constructor has
    // made sure that the mark is there.
    const std::string url = std::string(address).replace(address.find(idMark), idMark.size(), id);
    // The callback holds no pointer to this object, only the weak one.
    engine.ports.web->get(url, [id, held = std::weak_ptr(caches)](bool isError, const std::string& body) {
        const auto folder = held.lock();
        if (folder && !isError && isPicture(body)) store(*folder, fileOf(id), body);
    });
}

Ref<Image> FriendPictures::newImage(const std::string& id, Size size) const {
    const Files files(*caches);
    if (!isUserId(id) || !files.exists(fileOf(id))) return nullptr;
    const std::string png = files.read(fileOf(id)).value_or("");
    if (!isPicture(png)) return nullptr;
    return std::make_shared<Image>(std::make_shared<Texture>(files, fileOf(id), readPngSize(png), Magnify::linear),
                                   size);
}

} // namespace older

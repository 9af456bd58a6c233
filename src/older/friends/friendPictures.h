// Fetches the friends' pictures into a caches folder, and shows them from there.
#pragma once

#include "display/picture.h"

#include <filesystem>

class Engine;

namespace older {

struct PictureSource {
    /// An https address in which "{id}" stands for the user's id. If it is empty, nothing is fetched.
    std::string address;
    std::filesystem::path caches; ///< is made when the first picture arrives
};

/// An id that isn't made of digits alone has no picture.
class FriendPictures {
public:
    /// An address that can't be used is logged, and counts as empty.
    FriendPictures(Engine& engine, const PictureSource& source);

    /// What arrives after this object has ended is dropped.
    void fetch(const std::string& id);
    /// Null while the folder holds no sound picture of this user.
    Ref<Image> newImage(const std::string& id, Size size) const;

private:
    Engine& engine;
    std::string address;
    const std::shared_ptr<const std::filesystem::path> caches; ///< Downloads hold it weakly.
};

} // namespace older

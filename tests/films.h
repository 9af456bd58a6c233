// Small films for tests, so that none waits for the real ones to be baked.
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <unistd.h>

/// Lasts 1 s and is 32 × 16 pixels. Its first half is red and silent, its second half blue with a tone.
inline void makeTinyFilm(const std::filesystem::path& file) {
    std::filesystem::create_directories(file.parent_path());
    const std::string command = "ffmpeg -loglevel error -y -filter_complex '"
                                "color=red:32x16:30:0.5[a];color=blue:32x16:30:0.5[b];[a][b]concat;"
                                "aevalsrc=0.5*sin(3000*t)*gte(t\\,0.5):d=1'"
                                " -c:v libx264 -pix_fmt yuv420p -movflags +faststart " + file.string();
    ASSERT_EQ(std::system(command.c_str()), 0);
}

/// The game's resources, with a tiny film in place of each real one.
struct TinyFilms {
    TinyFilms() {
        namespace fs = std::filesystem;
        const fs::path logo = folder / "video/LogoVerticalFull.mp4";
        makeTinyFilm(logo);
        for (const char* film : {"world1/area1/Intro.mp4", "splashCinematic.mp4", "splashCinematic_smaller.mp4", "dig.mp4", "push.mp4", "leap.mp4", "touch/dig.mp4", "touch/push.mp4", "touch/leap.mp4"}) {
            fs::create_directories((folder / "video" / film).parent_path());
            fs::copy(logo, folder / "video" / film);
        }
        for (const auto& entry : fs::directory_iterator(RESOURCES)) {
            const fs::path name = entry.path().filename();
            if (name != "video") fs::create_symlink(fs::absolute(entry), folder / name);
        }
    }
    ~TinyFilms() { std::filesystem::remove_all(folder); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("kovalt-tiny-films-" + std::to_string(getpid()));
};

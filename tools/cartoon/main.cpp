// cartoon ART SOUNDS FILM.svg out.mp4        renders a drawn film with its sound
// cartoon ART SOUNDS FILM.svg out.png 1 2.5  shows it at these seconds, side by side

#include "baker/sheetFile.h"
#include "cartoon/cartoon.h"
#include "shellWord.h"

#include <cmath>
#include <deque>
#include <future>
#include <iostream>
#include <sstream>

namespace fs = std::filesystem;

namespace {

// Sets both the rate told to ffmpeg and the second at which each picture is drawn, so the two
// agree.
constexpr int picturesPerSecond = 30;

/// Arguments that make ffmpeg read the sounds, from its second input on, and mix them into "[sound]".
std::string mixOf(const Cartoon& cartoon, const fs::path& folder) {
    std::ostringstream inputs, filters, tracks;
    int count = 0;
    for (const CartoonSound& sound : cartoon.sounds()) {
        // Options apply to the input that follows, so these stand before its -i: the recording
        // repeats without end and is cut at the length.
        if (sound.length) inputs << " -stream_loop -1 -t " << *sound.length;
        inputs << " -i " << shellWord(folder / (sound.file + ".ogg"));
        // Counting starts at 1 because input 0 is the stream of pictures.
        filters << '[' << ++count << "]aformat=channel_layouts=stereo,volume=" << sound.volume;
        // Timed from the sound's own start, so it has to come before the delay: 4 s with a fade of
        // 1 s begin to fade at 3.
        if (sound.length) filters << ",afade=out:st=" << *sound.length - sound.fadeOut << ":d=" << sound.fadeOut;
        filters << ",adelay=" << std::lround(1000 * sound.begin) << ":all=1[s" << count << "];";
        tracks << "[s" << count << ']';
    }
    if (count == 0) throw std::runtime_error("it has no sound");
    // Without normalize=0, amix would make each sound quieter the more there are. apad adds
    // silence without end, so the -t in saveFilm decides where the film stops.
    filters << tracks.str() << "amix=" << count << ":normalize=0,alimiter=limit=0.8:level=0,apad[sound]";
    return inputs.str() + " -filter_complex " + shellWord(filters.str());
}

void saveFilm(const Cartoon& cartoon, const fs::path& sounds, const fs::path& film) {
    std::ostringstream command;
    command << "ffmpeg -y -loglevel error -f rawvideo -pixel_format bgr0 -video_size " << cartoon.width << 'x'
            << cartoon.height << " -framerate " << picturesPerSecond << " -i -" << mixOf(cartoon, sounds)
            << " -map 0 -map '[sound]' -t " << cartoon.length
            << " -c:v libx264 -preset veryfast -crf 18 -pix_fmt yuv420p " << shellWord(film);
    std::unique_ptr<FILE, int (*)(FILE*)> ffmpeg(popen(command.str().c_str(), "w"), pclose);
    if (!ffmpeg) throw std::runtime_error("ffmpeg doesn't start");

    // The pictures are drawn on all cores, and handed over in their order.
    const int count = int(std::lround(cartoon.length * picturesPerSecond));
    std::deque<std::future<Bitmap>> coming;
    for (int next = 0; next < count || !coming.empty(); coming.pop_front()) {
        // At most one picture more than there are cores is held, which bounds the memory. Since <=
        // lets one in even if hardware_concurrency gives 0, front() has something to take.
        for (; next < count && coming.size() <= std::thread::hardware_concurrency(); ++next)
            coming.push_back(
                std::async(std::launch::async, &Cartoon::draw, &cartoon, double(next) / picturesPerSecond));
        const Bitmap picture = coming.front().get();
        std::fwrite(picture.pixels.data(), sizeof picture.pixels[0], picture.pixels.size(), ffmpeg.get());
    }
    // Released first so that the pipe is closed only once. pclose waits for ffmpeg to end and
    // gives its status.
    if (pclose(ffmpeg.release()) != 0) throw std::runtime_error("ffmpeg has failed");
}

void saveStrip(const Cartoon& cartoon, std::span<char*> seconds, const fs::path& file) {
    constexpr int mostColumns = 6;
    const int count = int(seconds.size()), columns = std::min(count, mostColumns);
    // Rounds the rows up: 8 moments take 6 columns and (8 + 5) / 6 = 2 rows. It needs at least one
    // moment, which main ensures.
    Bitmap strip{columns * cartoon.width, (count + columns - 1) / columns * cartoon.height};
    for (int i = 0; i < count; ++i) {
        const Bitmap picture = cartoon.draw(std::stod(seconds[std::size_t(i)]));
        for (int y = 0; y < picture.height; ++y)
            std::copy_n(picture.row(y), picture.width,
                        strip.row(i / columns * picture.height + y) + i % columns * picture.width);
    }
    writePng(file, strip);
}

} // namespace

int main(int count, char** words) try {
    if (count < 5) {
        std::cerr << "cartoon ART SOUNDS FILM.svg out.mp4|out.png [SECONDS...]\n";
        return 2;
    }
    const Cartoon cartoon(words[3], words[1]);
    // The number of words decides, not the ending of the file: without seconds it becomes a film.
    if (count == 5) saveFilm(cartoon, words[2], words[4]);
    else saveStrip(cartoon, {words + 5, words + count}, words[4]);
    return 0;
} catch (const std::exception& fault) {
    std::cerr << words[3] << ": " << fault.what() << '\n';
    return 1;
}

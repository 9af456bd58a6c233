/*
 * Checks what the renderer puts on the screen, pixel by pixel, and how much work it spends on
 * that. The fixture writes small pictures to a temporary folder, loads them as textures and hangs
 * them in one view, which a canvas in memory then draws. shot() returns the pixels of a drawing,
 * while show() paints a frame in place and tells whether it had to. After either, the canvas's
 * figures give the area painted, the draw calls and the memory held. Tests compare these with
 * limits, so a saving that spoils the picture and a picture that costs too much both fail.
 */
#include "display/shadedImage.h"
#include "display/sheet.h"
#include "engine/engine.h"
#include "render/canvas.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <source_location>
#include <unistd.h>

namespace {

constexpr int side = 200; // pixels, of pictures and screen
using Alpha = std::function<int(double x, double y)>;

/// Draws pictures of white ink, which it writes into a folder of its own.
struct RendererTest : testing::Test {
    RendererTest() { std::filesystem::create_directories(folder); }
    ~RendererTest() override { std::filesystem::remove_all(folder); }

    Ref<Image> newImage(const Alpha& alphaAt) {
        Pixels pixels = Pixels::clear(side, side);
        // The four bytes of a pixel get the same value, which is white already multiplied by its
        // alpha: half ink is 128, 128, 128, 128. So the red of a drawing on the empty screen can
        // be compared with the alpha. The function is asked from -100 to 99, with 0 at pixel 100.
        for (int i = 0; i < side * side; ++i) std::fill_n(&pixels.bytes[4 * i], 4, alphaAt(i % side - 100, i / side - 100));
        // Names count up from "1.png" in each test. Some tests load the first picture again under
        // that name.
        const std::string name = std::to_string(++count) + ".png";
        pixels.save(folder / name);
        const auto image = std::make_shared<Image>(textures.get(name), Size{side, side});
        view->insert(image);
        return image;
    }
    Ref<Rectangle> newBox(double width, double height, Colour fill) {
        const auto box = std::make_shared<Rectangle>(width, height);
        box->fill = fill;
        view->insert(box);
        return box;
    }
    Pixels shot() { return canvas.shot(*view, centred, side, side); }
    // The frame starts at -90, which `centred` moves to column 10, so the ten leftmost columns of
    // the canvas lie outside it.
    bool show() { return canvas.show(*view, centred, {-90, -100, 100, 100}); }
    /// What the canvas holds, from the bottom up.
    std::vector<std::uint8_t> shown() {
        std::vector<std::uint8_t> bytes(4 * side * side);
        glReadPixels(0, 0, side, side, GL_RGBA, GL_UNSIGNED_BYTE, bytes.data());
        return bytes;
    }

    // The process number keeps test runs that go on at the same time out of each other's folder.
    // The order of these members matters: `files` is built from `folder`, and `textures` from
    // `files`.
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("kovalt-render-" + std::to_string(getpid()));
    const Files files{folder.string()};
    const Transform centred{.left = 100, .top = 100};
    Canvas canvas{Canvas::Kind::memory, side, side};
    Textures textures{files, 1};
    View view;
    int count = 0;
};

TEST_F(RendererTest, leavesOutAirButNoInk) {
    struct Case {
        Alpha alphaAt;
        // Paintings are counted in whole screens, so 1 means an area as large as the screen was
        // painted once. The beam inks 3710 of 40000 pixels, about 0.09, and may cost 0.45, which
        // leaves room for a loose outline.
        double mostPaintings;
        // As a default member initialiser this gives the line where the case itself is written, so
        // a failure points to the shape.
        std::source_location line = std::source_location::current();
    };
    const Case cases[] = {
        {[](double x, double y) { return std::abs(x - y) < 10 ? 255 : 0; }, 0.45},                // a beam
        {[](double x, double y) { return std::max(0.0, 60 - std::hypot(x, y)); }, 0.6},           // a faint glow
        {[](double x, double y) { return std::max(std::abs(x), std::abs(y)) > 90 ? 255 : 0; }, 0.3}, // a frame
        {[](double x, double y) { return (x == 77 && y == -50) || (x == -90 && y == 90) ? 255 : 0; }, 0.2},
        {[](double x, double y) { return std::hypot(x, y) < 95 ? 255 : 100; }, 1.001},
    };
    for (const auto& [alphaAt, mostPaintings, line] : cases) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), "this shape");
        const Ref<Image> image = newImage(alphaAt);
        const Pixels drawn = shot();
        EXPECT_LE(canvas.figures().paintings, mostPaintings);
        int wrong = 0;
        // A difference of up to 2 out of 255 passes as rounding. Ink cut off by too tight an
        // outline would be counted here.
        for (int i = 0; i < side * side; ++i) wrong += std::abs(drawn.bytes[4 * i] - alphaAt(i % side - 100, i / side - 100)) > 2;
        EXPECT_EQ(wrong, 0);
        // The next shape needs an empty screen, or this one would show through its air.
        image->removeSelf();
    }
}

TEST_F(RendererTest, aRoundedBarThatIsNearlyEmptyKeepsItsHeight) {
    const Ref<Rectangle> bar = newBox(180, 20, rgb(255, 255, 255));
    bar->cornerRadius = 8;
    // The bar is now 0.018 pixels wide, far less than its corner radius of 8. Its height of 20
    // still has to reach from -10 to 10.
    bar->xScale = 0.0001;
    bar->x = 0.5; // the middle of a pixel
    const Pixels drawn = shot();
    int strayPixels = 0;
    // Rows more than 12 from the middle lie outside the bar, with 2 pixels to spare for soft
    // edges. Paint there would mean that the corners were stretched upright.
    for (int i = 0; i < side * side; ++i) strayPixels += std::abs(i / side - 100) > 12 && drawn.bytes[4 * i] > 0;
    EXPECT_EQ(strayPixels, 0);
}

TEST_F(RendererTest, skipsOnlyWhatSomethingOpaqueCovers) {
    newBox(side, side, rgb(255, 0, 0));
    const Ref<Rectangle> lid = newBox(side, side, rgb(0, 0, 255));
    shot();
    // Two boxes fill the screen, but the red one is wholly hidden, so about one screenful is
    // painted. The steps below each take away one reason why the lid covers, and the red has to
    // return.
    EXPECT_NEAR(canvas.figures().paintings, 1, 0.01);

    lid->alpha = 0.5;
    EXPECT_NEAR(shot().at(100, 100).red, 0.5, 0.01);
    lid->alpha = 1;
    lid->blend = Blend::add;
    // Adding blue to red gives both, so a lid that adds hides nothing although its alpha is 1.
    EXPECT_EQ(shot().at(100, 100), rgb(255, 0, 255));
    lid->blend = Blend::normal;
    lid->cornerRadius = 50;
    // The corner's arc has its middle at (50, 50), about 66 pixels from here, which is more than
    // its radius of 50.
    EXPECT_EQ(shot().at(3, 3), rgb(255, 0, 0));
    lid->cornerRadius = 0;
    lid->rotation = 45;
    // Turned by 45 degrees, the lid reaches only as far as about 141 pixels across and down taken
    // together. This pixel is 97 away in both directions, 194 in sum.
    EXPECT_EQ(shot().at(3, 3), rgb(255, 0, 0));
    lid->rotation = 0;
    const auto window = std::make_shared<Window>(102, 102);
    window->insert(lid);
    view->insert(window);
    // The window is 102 wide around pixel 100, so it spans 49 to 151. Column 48 is the last that
    // it leaves red.
    EXPECT_EQ(shot().at(48, 100), rgb(255, 0, 0));
    EXPECT_EQ(shot().at(49, 100), rgb(0, 0, 255));
}

TEST_F(RendererTest, aTurnedPictureCutByItsOutlineAndByCoversHasNoCracks) {
    const Ref<Image> beam = newImage([](double x, double y) { return std::abs(x - y) < 60 ? 128 : 0; });
    // This grey has the brightness of the half transparent beam on the empty screen, so the edge
    // between them must not show. The box spans 5 to 55 across, and its left edge therefore runs
    // through the square tested below.
    newBox(50, 40, rgb(128, 128, 128))->x = 30;
    for (beam->rotation = 1; beam->rotation < 90; beam->rotation += 7.3) {
        const Pixels drawn = shot();
        // The square's corners are at most 36 pixels from the middle and the beam is about 42 wide
        // to either side, so the square stays inside at every angle. A gap would be darker than
        // 0.5, and a place painted twice would reach 0.75.
        for (int i = 0; i < 50 * 50; ++i) ASSERT_NEAR(drawn.at(75 + i % 50, 75 + i / 50).red, 0.5, 0.01) << beam->rotation;
    }
}

TEST_F(RendererTest, aShadedImageTakesItsTintFromTheScreenInOneCoat) {
    // Only the file is wanted here, so the image itself leaves the view at once.
    newImage([](double x, double) { return x < 0 ? 255 : 0; })->removeSelf(); // The frame is its left half.
    const auto sheet = std::make_shared<Sheet>(textures.get("1.png"), std::vector<SheetFrame>{{0, 0, side / 2, side}},
                                               std::map<std::string, int, std::less<>>{}, Size{side, side});
    // The shade is asked in places of the view, from -100 to 100. Pixel 150 has its middle at 50.5
    // and gets 0.5 + 50.5 / 200 = 0.7525 red, the same as (150 + 0.5) / 200 below.
    const auto shade = [](Point place) { return Colour{0.5 + place.x / side, 0.5 + place.y / side, 1}; };
    const auto image = std::make_shared<ShadedImage>(sheet, 1, Size{side, 3 * side}, 7, shade);
    // Mirroring and shifting would carry a tint along that was fixed to the picture. The image is
    // 600 high, so it still fills the screen after the shift by 37.
    image->xScale = -1;
    image->y = 37;
    view->insert(image);

    const Pixels drawn = shot();
    EXPECT_NEAR(canvas.figures().paintings, 1, 0.01);
    for (int i = 0; i < side * side; ++i) {
        const int x = i % side, y = i / side;
        const Colour seen = drawn.at(x, y);
        ASSERT_NEAR(seen.red, (x + 0.5) / side, 0.01);
        ASSERT_NEAR(seen.green, (y + 0.5) / side, 0.01);
        ASSERT_NEAR(seen.blue, 1, 0.01);
    }
}

TEST_F(RendererTest, sharesDrawCallsWithoutChangingWhatLiesOnTop) {
    for (int i = 0; i < 10; ++i) {
        const Ref<Rectangle> box = newBox(10, 10, rgb(255, 0, 0));
        // The boxes are 10 wide and 20 apart, so none touches another. Only then may the five of
        // each blend be drawn together, which makes two calls out of ten.
        box->x = i * 20 - 90;
        box->blend = i % 2 ? Blend::add : Blend::normal;
    }
    shot();
    EXPECT_EQ(canvas.figures().drawCalls, 2);
    // This box lies on the last red one, which adds. Were it drawn along with the earlier normal
    // boxes, the red would be added on top of it.
    newBox(10, 10, rgb(0, 0, 255))->x = 90;
    EXPECT_EQ(shot().at(190, 100), rgb(0, 0, 255));
}

TEST_F(RendererTest, aFineScreenPaysForSmallerCopiesOnlyOnceAPictureShrinks) {
    // One column in four is inked, so the mean over many columns is 0.25.
    const auto stripes = newImage([](double x, double) { return int(x + 100) % 4 ? 0 : 255; });
    const auto fineShot = [&] { return canvas.shot(*view, {2, 0, 0, 2, 100, 100}, side, side); };
    fineShot();
    // Four bytes for each of 40000 pixels are 0.16 megabytes, which leaves no room for smaller
    // copies.
    EXPECT_DOUBLE_EQ(canvas.figures().megabytes, 4 * side * side / 1e6);

    // With the screen's factor of 2 the picture is now 40 pixels wide, five columns to a pixel.
    // Picking single columns would give stripes, while smaller copies give their mean.
    stripes->xScale = stripes->yScale = 0.1;
    const Pixels small = fineShot();
    for (int x = 90; x < 110; ++x) EXPECT_NEAR(small.at(x, 100).red, 0.25, 0.02) << "it would flicker at " << x;
}

TEST_F(RendererTest, overTheBudgetAHiddenPictureLeavesTheCardAndComesBack) {
    const auto hidden = newImage([](double, double) { return 255; });
    shot();
    hidden->isVisible = false;
    shot();
    // Below the budget a hidden picture stays on the card, so this is what it takes there.
    const double kept = canvas.figures().megabytes;
    EXPECT_GT(kept, 0);

    // One file under many names fills the card.
    constexpr int largeSide = 2000;
    Pixels::clear(largeSide, largeSide).save(folder / "large.png");
    const double each = kept * largeSide * largeSide / (side * side);
    double shown = 0;
    // Every "./" in front makes a new name for the same file, and so a texture of its own. The
    // loop goes on until the shown pictures alone exceed the budget.
    for (std::string name = "large.png"; shown <= Renderer::budget; shown += each, name = "./" + name) {
        view->insert(std::make_shared<Image>(textures.get(name), Size{1, 1}));
    }
    shot();
    // Half the small picture's size is the tolerance, so the sum tells whether it is still on the
    // card.
    EXPECT_NEAR(canvas.figures().megabytes, shown, kept / 2);
    hidden->isVisible = true;
    EXPECT_EQ(shot().at(20, 20).red, 1);
}

TEST_F(RendererTest, drawsAFrameAgainOnlyIfItChangedOrWasLost) {
    const Ref<Image> image = newImage([](double, double) { return 255; });
    EXPECT_TRUE(show());
    EXPECT_FALSE(show());
    image->x += 0.25;
    EXPECT_TRUE(show());
    EXPECT_FALSE(show());
    canvas.forgetFrame();
    EXPECT_TRUE(show());
    canvas.forgetSurfaces();
    EXPECT_TRUE(show());
    // Leaving the screen changes the frame, because the picture has to be wiped away. Moving on
    // from there changes nothing that can be seen.
    image->x = 5000;
    EXPECT_TRUE(show());
    image->x = 6000;
    EXPECT_FALSE(show());
}

TEST_F(RendererTest, paintsOnlyWhereAFrameChanged) {
    newBox(side, side, rgb(0, 0, 255));
    const Ref<Rectangle> blinking = newBox(20, 20, rgb(255, 255, 255));
    show();
    const auto before = shown();
    // Index 4 * 9 + 2 is the blue of pixel 9 in the bottom row, one left of the frame's edge.
    EXPECT_EQ(before[4 * 9 + 2], 0) << "outside the frame";
    EXPECT_EQ(before[4 * 10 + 2], 255);
    // Whatever else is painted now covers the red.
    glClearColor(1, 0, 0, 1);
    // This paints behind the canvas's back. What is still red after the next show() was not
    // painted by it.
    glClear(GL_COLOR_BUFFER_BIT);
    blinking->fill = rgb(0, 0, 0);
    show();
    int red = 0;
    const auto after = shown();
    for (int i = 0; i < side * side; ++i) red += after[4 * i] == 255;
    EXPECT_GT(red, 0.9 * side * side);
    // The blinking box takes 400 pixels, so at most 39600 may stay red. The limit above lets fewer
    // than 4000 be painted for it.
    EXPECT_LE(red, side * side - 20 * 20);

    blinking->fill = rgb(255, 255, 255);
    canvas.forgetFrame();
    show();
    // After forgetFrame() the whole canvas is compared, so the strip outside the frame has to lose
    // its red as well.
    EXPECT_EQ(shown(), before);
}

TEST_F(RendererTest, aFramePaintedInPartsIsThatPaintedWhole) {
    Engine engine({.resources = RESOURCES});
    const Ref<Image> ground = newImage([](double x, double y) { return x * y < 1000 ? 200 : 0; });
    const auto masked = std::make_shared<MaskedGroup>(textures.get("1.png"));
    masked->insert(std::make_shared<Rectangle>(50, 50));
    const Ref<Text> text = engine.newText("", {.size = 30});
    view->insert(masked), view->insert(text);
    std::vector<Ref<DisplayObject>> objects{ground, masked, text};
    for (int i = 0; i < 12; ++i) objects.push_back(newBox(40, 25, rgb(20 * i, 255 - 20 * i, 100, i % 3 ? 1 : 0.5)));
    for (int frame = 0; frame < 300; ++frame) {
        Random& random = engine.random;
        DisplayObject& object = *random.pick(objects);
        // Places up to 110 from the middle let objects hang over the edges, where the changed
        // areas have to be cut.
        object.x = random.whole(-110, 110), object.y = random.whole(-110, 110);
        object.rotation = random.whole(0, 3) * 30;
        object.isVisible = random.fraction() < 0.8;
        random.pick(objects)->blend = Blend(random.whole(0, 3));
        view->insert(random.pick(objects));
        masked->maskX = random.whole(-40, 40);
        if (frame % 5 == 0) text->setText(std::to_string(frame));
        show();
        // Only every fourth frame is compared. The frames between are painted on top of each other
        // in parts, so an error may pile up until it shows.
        if (frame % 4) continue;
        const auto inParts = shown();
        // Now the same frame is painted whole, and the two have to agree in every byte.
        canvas.forgetFrame();
        show();
        ASSERT_EQ(inParts, shown()) << frame;
    }
}

} // namespace

/*
 * Reads a small skeleton from JSON text, checks the poses computed from it, and then checks the
 * Skeleton object that shows them. The function pose turns data, an animation name, a time and a
 * skin into a list of placed attachments, lowest slot first. Skeleton asks a hook for its images,
 * and the Wardrobe here supplies them and keeps them for inspection. The expected numbers follow
 * from the bones in the text, whose y points up while placed attachments have y pointing down.
 */
#include "display/skeleton.h"
#include "log.h"

#include <gtest/gtest.h>

#include <cmath>
#include <stdexcept>

namespace {

constexpr std::string_view arm = R"({
    "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "x": 10, "y": 20},
              {"name": "hand", "parent": "arm", "y": -8}],
    "slots": [{"name": "sleeve", "bone": "arm"}, {"name": "fist", "bone": "hand", "attachment": "closed"}],
    "skins": {
        "Plain": {"fist": {"closed": {"name": "Plain/fist", "width": 6, "height": 4, "x": 1},
                           "open": {"name": "Plain/palm", "width": 6, "height": 9}}},
        "Fine": {"fist": {"closed": {"name": "Fine/fist", "width": 6, "height": 4}},
                 "sleeve": {"long": {"name": "Fine/sleeve", "width": 5, "height": 12}}}},
    "animations": {
        "Wave": {
            "bones": {"arm": {"rotation": [[0, 0], [100, 90, "stepped"], [200, 0]], "x": [[0, 0, [2, 0]], [100, 4]], "y": [[0, 0, [2, 0]], [100, 8]]},
                      "root": {"scaleX": [[0, 1], [100, 2]]}},
            "slots": {"fist": {"attachment": [[0, "closed"], [100, "open"]], "alpha": [[0, 1], [200, 0]]}}},
        "Stretch": {"slots": {"sleeve": {"attachment": [[0, "long"]]}}}}
})";

// EXPECT_EQ lets the test run on, so at() is used here: it throws on an empty pose where an index
// would read past the end.
PlacedAttachment only(const std::vector<PlacedAttachment>& pose) {
    EXPECT_EQ(pose.size(), 1u);
    return pose.at(0);
}

TEST(Pose, StandsAtRestWithYDown) {
    const SkeletonData data = readSkeleton(arm), twice = readSkeleton(arm, 2);
    // An unknown animation gives the pose at rest. The sleeve has no attachment there, which
    // leaves the fist alone.
    const PlacedAttachment fist = only(pose(data, "unknown", 50));
    EXPECT_EQ(fist.attachment->name, "Plain/fist");
    // The arm stands at (10, 20) and the hand 8 below it; the attachment adds 1 to x. That makes
    // 11 across and 12 up, which is -12 on the screen. Reading with a scale of 2 doubles it to
    // -24.
    EXPECT_DOUBLE_EQ(fist.transform.left, 11);
    EXPECT_DOUBLE_EQ(fist.transform.top, -12);
    EXPECT_DOUBLE_EQ(only(pose(twice, "", 0)).transform.top, -24);
}

TEST(Pose, MovesBetweenKeysAlongTheirCurve) {
    const SkeletonData data = readSkeleton(arm);
    const PlacedAttachment half = only(pose(data, "Wave", 50));
    // The root is half as wide again; the arm is three quarters of its way up and has turned by 45 degrees.
    EXPECT_NEAR(half.transform.left, 1.5 * (10 + 3 + 9 * std::sqrt(0.5)), 1e-9);
    // The fist lies at (1, -8) from the arm. Turned by 45 degrees this becomes (1 + 8, 1 - 8)
    // times the root of a half, hence the 9 and the -7. Alpha has gone a quarter of the way from 1
    // to 0.
    EXPECT_NEAR(half.transform.top, -(20 + 6 - 7 * std::sqrt(0.5)), 1e-9);
    EXPECT_DOUBLE_EQ(half.alpha, 0.75);

    const PlacedAttachment late = only(pose(data, "Wave", 199));
    EXPECT_EQ(late.attachment->name, "Plain/palm");
    // At 199 the arm still has the 90 degrees of its key at 100, which turn the hand's (0, -8)
    // into (8, 0). The arm's x holds at 10 + 4 after its last key, and the root's scale holds at
    // 2. The palm has no offset of its own.
    EXPECT_NEAR(late.transform.left, 2 * (14 + 8), 1e-9) << "a stepped key holds until the next";
}

TEST(Pose, WearsTheSkin) {
    const SkeletonData data = readSkeleton(arm);
    EXPECT_EQ(pose(data, "Stretch", 0, "Fine").at(0).attachment->name, "Fine/sleeve")
        << "the lower slot comes first";
    EXPECT_EQ(pose(data, "Stretch", 0, "Fine").size(), 2u);
    EXPECT_EQ(only(pose(data, "Stretch", 0, "Plain")).attachment->name, "Plain/fist")
        << "which has no sleeve";
}

/// Remembers the images that it was asked for. Those whose names start with "Fine" keep their size.
struct Wardrobe {
    std::vector<std::pair<std::string, Ref<Image>>> given;

    Skeleton::MakeImage hook() {
        return [this](const std::string& name) {
            // 30 by 30 differs from the attachments' sizes, so a test can tell whether an image
            // was stretched.
            given.emplace_back(name, std::make_shared<Image>(Ref<const Texture>(), Size{30, 30}));
            return Skeleton::PartImage{given.back().second, name.starts_with("Fine")};
        };
    }
};

TEST(Skeleton, PutsImagesWhereThePoseSays) {
    const auto data = std::make_shared<const SkeletonData>(readSkeleton(arm));
    Wardrobe wardrobe;
    Skeleton skeleton(data, wardrobe.hook());
    skeleton.setAnimation("Wave");
    skeleton.step(50);
    // No picture has been drawn yet, so the width must come from the pose at 50 and not from the
    // one at rest.
    EXPECT_GT(skeleton.width(), 6) << "measuring poses it";

    // Under the stretched root the turned fist is drawn aslant, which takes moved corners.
    const Image& fist = *wardrobe.given.at(0).second;
    const Transform placed = only(pose(*data, "Wave", 50)).transform;
    // The corners are those of a 6 by 4 attachment around its centre. Scale and rotation alone
    // cannot draw it aslant, so the image's own transform is applied to each corner with its
    // offset added, and must land where the pose puts that corner.
    for (const auto& [corner, offset] : {std::pair{Point{-3, -2}, fist.corners.topLeft},
                                         {Point{-3, 2}, fist.corners.bottomLeft},
                                         {Point{3, 2}, fist.corners.bottomRight},
                                         {Point{3, -2}, fist.corners.topRight}}) {
        const Point drawn = fist.transform()(Point{corner.x + offset.x, corner.y + offset.y});
        const Point meant = placed(corner);
        EXPECT_NEAR(drawn.x, meant.x, 1e-9);
        EXPECT_NEAR(drawn.y, meant.y, 1e-9);
    }
}

TEST(Skeleton, ChangesSkinsAndKeepsMarkedSizes) {
    Wardrobe wardrobe;
    Skeleton skeleton(std::make_shared<const SkeletonData>(readSkeleton(arm)), wardrobe.hook());
    EXPECT_EQ(wardrobe.given.at(0).second->size(), (Size{6, 4})) << "stretched to the attachment";
    wardrobe.given.clear();
    EXPECT_FALSE(skeleton.setSkin("Unknown"));
    // A refused skin must not ask for new images.
    EXPECT_TRUE(wardrobe.given.empty());
    EXPECT_TRUE(skeleton.setSkin("Fine"));
    // Both attachments of the skin are asked for, even the sleeve, which no slot wears at rest.
    ASSERT_EQ(wardrobe.given.size(), 2u);
    EXPECT_EQ(wardrobe.given[0].first, "Fine/sleeve");
    EXPECT_EQ(wardrobe.given[0].second->size(), (Size{30, 30})) << "which keeps its size";
}

TEST(Skeleton, KeepsTimeByItsRules) {
    struct Case {
        const char* what;
        bool loop;
        double timeScale, start, step, expected;
    };
    // "Wave" lasts 200, the time of its last key. Looping takes the remainder: 450 leaves 50, and
    // 50 - 2 * 50 = -50 wraps to 150. Without a loop the time stops at 0 or 200. The very long
    // steps check that the result stays exact: 2e8 is a whole number of rounds, so 30 remain.
    for (const Case& c : {Case{"runs", false, 1, 0, 150, 150}, Case{"holds the last pose", false, 1, 0, 4e8, 200},
                          Case{"holds the first pose", false, -1, 150, 4e8, 0}, Case{"wraps", true, 1, 0, 450, 50},
                          Case{"wraps backwards", true, -2, 50, 50, 150}, Case{"stands still", true, 0, 70, 50, 70},
                          Case{"wraps over hours", true, 1, 0, 2e8 + 30, 30}}) {
        Skeleton skeleton(std::make_shared<const SkeletonData>(readSkeleton(arm)), Wardrobe().hook());
        skeleton.setAnimation("Wave", c.loop);
        skeleton.timeScale = c.timeScale;
        skeleton.setTime(c.start);
        skeleton.step(c.step);
        EXPECT_NEAR(skeleton.time(), c.expected, 1e-6) << c.what;
        // A refused animation leaves the current one in place. Choosing one again starts it from 0
        // but keeps timeScale.
        EXPECT_FALSE(skeleton.setAnimation("Unknown"));
        EXPECT_EQ(skeleton.animation(), "Wave");
        EXPECT_TRUE(skeleton.setAnimation("Wave"));
        EXPECT_EQ(skeleton.time(), 0);
        EXPECT_EQ(skeleton.timeScale, c.timeScale);
    }
    EXPECT_GT(takeLogLines("has no animation \"Unknown\""), 0);
}

TEST(SkeletonFile, TellsItsFault) {
    // In turn: no JSON at all, an object without its parts, a slot on a bone that does not exist,
    // and a bone whose parent does not exist.
    for (const char* text :
         {"", "{}", R"({"bones": [{"name": "root"}], "slots": [{"name": "fist", "bone": "hand"}]})",
          R"({"bones": [{"name": "a"}, {"name": "b", "parent": "c"}], "slots": []})"}) {
        EXPECT_THROW(readSkeleton(text), std::runtime_error) << text;
    }
}

} // namespace

/*
 * Checks that a skeleton read from JSON text takes the right pose at a given time. readSkeleton()
 * turns the text into data, and pose() then works out, for an animation, a time in milliseconds
 * and a skin, which attachments are shown and where. The expected places are worked out by hand
 * from the one small skeleton below. In the text y points up, in the pose it points down.
 */
#include "engine/skeleton.h"

#include <gtest/gtest.h>

#include <cmath>
#include <stdexcept>

namespace {

// A key is a time, a value and, where wanted, the way to the next key. The skins differ in their
// pieces, so an attachment's name tells which skin it came from.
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

PlacedAttachment only(const std::vector<PlacedAttachment>& pose) {
    EXPECT_EQ(pose.size(), 1u);
    // at() throws when the pose is empty, since the check above only notes a failure and goes on.
    return pose.at(0);
}

TEST(Pose, StandsAtRestWithYDown) {
    const SkeletonData data = readSkeleton(arm), twice = readSkeleton(arm, 2);
    // An unknown animation leaves the skeleton at rest. The fist is then at 10 + 1 = 11 across and
    // 20 - 8 = 12 up, which is -12 here, or -24 when read at twice the size.
    const PlacedAttachment fist = only(pose(data, "unknown", 50));
    EXPECT_EQ(fist.attachment->name, "Plain/fist");
    EXPECT_DOUBLE_EQ(fist.transform.left, 11);
    EXPECT_DOUBLE_EQ(fist.transform.top, -12);
    EXPECT_DOUBLE_EQ(only(pose(twice, "", 0)).transform.top, -24);
}

TEST(Pose, MovesBetweenKeysAlongTheirCurve) {
    const SkeletonData data = readSkeleton(arm);
    const PlacedAttachment half = only(pose(data, "Wave", 50));
    // The root is half as wide again; the arm is three quarters of its way up and has turned by 45 degrees.
    EXPECT_NEAR(half.transform.left, 1.5 * (10 + 3 + 9 * std::sqrt(0.5)), 1e-9);
    // The curve [2, 0] turns half the time into 0.75 of the way: 3 of 4 across and 6 of 8 up. The
    // fist is at (1, -8) from the arm's joint, and turning that by 45 degrees gives 9 and -7 times
    // the root of a half.
    EXPECT_NEAR(half.transform.top, -(20 + 6 - 7 * std::sqrt(0.5)), 1e-9);
    EXPECT_DOUBLE_EQ(half.alpha, 0.75);

    const PlacedAttachment late = only(pose(data, "Wave", 199));
    EXPECT_EQ(late.attachment->name, "Plain/palm");
    // The arm is still turned by 90 degrees at 199, so the hand's 8 down have become 8 across. The
    // palm has no offset of its own, and the root doubles the sum: 2 * (10 + 4 + 8) = 44.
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

TEST(SkeletonFile, TellsItsFault) {
    // The last two texts are good JSON that names something absent: a slot on an unknown bone and
    // a bone with an unknown parent.
    for (const char* text :
         {"", "{}", R"({"bones": [{"name": "root"}], "slots": [{"name": "fist", "bone": "hand"}]})",
          R"({"bones": [{"name": "a"}, {"name": "b", "parent": "c"}], "slots": []})"}) {
        EXPECT_THROW(readSkeleton(text), std::runtime_error) << text;
    }
}

} // namespace

/*
 * Places a small puppet of two overlapping slots and checks the rig by the colour in the middle of
 * the screen, by the events it sends and by the pose of its bones. PlacePuppet writes the animator
 * before the template that names it; the tests then change slots, skins or animations. Two further
 * tests need no puppet: they check a slot list that does not match and the root of an Animator.
 */
#include "engine/rigs/Rig.h"

#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "tests/engine/render/DrawingTest.h"

namespace Engine {
namespace {

class RigTest : public DrawingTest {
protected:
    // Two slots at the same place. Their order in the tree differs from that in the rig.
    static constexpr const char* kPuppet = R"({
        "Rig": {"slots": ["Back", "Front"], "sortingOrder": 10, "skins": {"lit": {"inset": "row"}}},
        "Animator": "Puppet",
        "children": {"Arm": {"children": {"Front": {"size": 100, "RigSlot": {"picture": "inset", "others": {"Coin": "coin"}}}}},
                     "Back": {"size": 100, "RigSlot": "row"}}})";

    Rig& PlacePuppet() {
        Write("animators", R"({"states": {"Rest": {}, "Wave": {"clip": {
            "Arm": {"x": [[0, 0], [0.5, 300]]}, "Front": {"attachment": [[0, "Front"], [0.2, "Coin"]]}}}}})",
              "Puppet");
        return *Place(kPuppet).Get<Rig>();
    }
    // Both slots cover this point, so its colour tells which one lies on top.
    static Color Middle() {
        Draw();
        return At(0, 0);
    }
};

TEST_F(RigTest, SlotsLieInItsOrderWithRoomForEffectsBetweenThem) {
    Rig& rig = PlacePuppet();
    const Color both = Middle();
    rig.FindSlot("Front")->SetAttachment("");
    const Color back = Middle();
    EXPECT_NE(both, back);

    // The box with the rig's own sorting order lies above Back but below Front, so it shows until
    // Front is filled again.
    AddBox(_scene, kRed).SetSortingOrder(10);
    EXPECT_EQ(Middle(), kRed);
    rig.FindSlot("Front")->SetAttachment("Unknown");
    EXPECT_EQ(Middle(), kRed);
    rig.FindSlot("Front")->SetAttachment("Front");
    const Color front = Middle();
    EXPECT_NE(front, kRed);

    rig.SetSkin("lit");
    EXPECT_NE(Middle(), front);
    rig.SetEnabled(false);
    EXPECT_EQ(Middle(), kRed);
}

TEST_F(RigTest, ItsTrackTellsOfEachPassAndOfItsEnd) {
    Rig& rig = PlacePuppet();
    std::string told;
    rig.Complete.Add(&rig, [&] { told += "C"; });
    rig.End.Add(&rig, [&] { told += "E"; });

    rig.SetAnimation("Wave", true);
    // 70 frames hold two passes of the clip of half a second, but not a third.
    Frames(70);
    EXPECT_EQ(told, "CC");
    // Replacing the looping track ends it, hence the E before the C of the single pass. After that
    // pass the track stays on, and its E comes only with ClearTracks, once.
    rig.SetAnimation("Wave", false);
    Frames(70);
    EXPECT_EQ(told, "CCEC");
    EXPECT_TRUE(rig.IsAnimating());
    rig.ClearTracks();
    rig.ClearTracks();
    EXPECT_EQ(told, "CCECE");

    // Clearing the tracks leaves the last pose standing.
    EXPECT_EQ(rig.FindBone("Arm")->place.position.x, 300);
    EXPECT_EQ(rig.FindSlot("Front")->Attachment(), "Coin");
    rig.SetToSetupPose();
    EXPECT_EQ(rig.FindBone("Arm")->place.position.x, 0);
    EXPECT_EQ(rig.FindSlot("Front")->Attachment(), "Front");
}

TEST_F(RigTest, TheContentCheckFindsSlotsThatDoNotMatch) {
    const std::string name =
        Write("templates", R"({"Rig": {"slots": ["Arm"]}, "children": {"Leg": {"RigSlot": {}}}})");
    Content::Prototype(name);
    EXPECT_THAT(Content::Faults(), testing::ElementsAre(testing::HasSubstr("a slot 'Arm'"),
                                                        testing::HasSubstr("no rig above it")));
}

TEST_F(RigTest, AnAnimatorCanMoveWhatLiesUnderAnotherRoot) {
    Write("animators", R"({"states": {"Raised": {"clip": {"Flag": {"y": 50}}}}})", "Hoist");
    SceneObject& set =
        Place(R"({"children": {"Timeline": {"Animator": {"controller": "Hoist", "root": "Fore"}},
        "Fore": {"children": {"Flag": {}}}, "Aft": {"children": {"Flag": {}}}}})");
    // The clip knows only the name "Flag"; the root decides which one moves, and a new root counts
    // at once, without a frame.
    EXPECT_EQ(set.Find("Fore/Flag")->place.position.y, 50);
    EXPECT_EQ(set.Find("Aft/Flag")->place.position.y, 0);
    set.GetInChildren<Animator>()->SetRoot(set.Find("Aft"));
    EXPECT_EQ(set.Find("Aft/Flag")->place.position.y, 50);
}

}  // namespace
}  // namespace Engine

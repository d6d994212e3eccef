/*
 * Plays the gallery's scene through a driver that presses, drags and types like a player, and
 * reads the results from labels and components. Each test opens the scene afresh and waits until
 * it is there. Besides its own checks, each test also fails if a problem was logged while it ran.
 */
#include "tests/gallery/Gallery.h"

#include <gmock/gmock.h>

#include "engine/audio/AudioSource.h"
#include "engine/object/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/rigs/RigSlot.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "tests/support/PlayTest.h"

using namespace Engine;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

class GalleryTest : public PlayTest {
protected:
    GalleryTest() {
        Gallery::Open();
        Driver::WaitForScene("Gallery");
        Driver::Frames(1);
        // Only problems from here on count, so those logged before the scene was ready are
        // dropped.
        LoggedProblems().clear();
    }
    ~GalleryTest() override { EXPECT_THAT(LoggedProblems(), testing::IsEmpty()); }

    template <class T>
    static T& Get(const std::string& name) {
        return *Driver::WaitForObject(name).Get<T>();
    }
};

TEST_F(GalleryTest, ItsContentHasNoFaults) {
    Content::CheckEverything();
    // Faults in the game's content don't count, because the game's classes are missing here.
    for (const std::string& fault : Content::Faults())
        EXPECT_FALSE(fault.starts_with("gallery/")) << fault;
}

TEST_F(GalleryTest, ReelsSpinBehindTheirWindowUntilSomethingIsWon) {
    // About every second spin is made to win, and others may win by chance. Twenty losses in a row
    // would happen about once in a million runs.
    for (int spin = 0; spin < 20 && Get<ParticleSystem>("Coins").ParticleCount() == 0; ++spin) {
        Driver::Press("SpinButton");
        EXPECT_THAT(Driver::TextOf("Sign"), HasSubstr("Round and round"));
        Driver::WaitUntil([] { return Driver::TextOf("Sign").find("Round") == std::string::npos; },
                          "the reels stand still");
        // The sign changes in the same step that starts the coins. Two frames give the particles
        // time to appear before the loop counts them.
        Driver::Frames(2);
    }
    EXPECT_THAT(Driver::TextOf("Sign"), HasSubstr("pays"));
    EXPECT_TRUE(Get<AudioSource>("Bell").IsPlaying());
    // Coins and bell play once and must end by themselves.
    Driver::Seconds(3);
    EXPECT_EQ(Get<ParticleSystem>("Coins").ParticleCount(), 0u);
    EXPECT_FALSE(Get<AudioSource>("Bell").IsPlaying());
}

TEST_F(GalleryTest, ControlsFollowTheFinger) {
    // Far more than the slider's length, so the knob stops at its left end. From that known place,
    // 93 units lead to the middle.
    Driver::Drag("VolumeSlider/Knob", {-400, 0});
    EXPECT_EQ(Driver::TextOf("Volume"), "0");
    Driver::Drag("VolumeSlider/Knob", {93, 0});
    EXPECT_EQ(Driver::TextOf("Volume"), "50");

    Driver::Press("HighTide");
    // The two toggles exclude each other: switching one on switches the other off.
    EXPECT_TRUE(Get<Toggle>("HighTide").IsOn());
    EXPECT_FALSE(Get<Toggle>("LowTide").IsOn());

    Driver::Press("ShipName");
    Driver::Type("Merry Otter");
    EXPECT_EQ(Driver::TextOf("ShipName/Text"), "Merry Otter");
    Driver::Press("Port");
    Driver::Press("Gull Rock");
    EXPECT_EQ(Driver::TextOf("Port/Caption"), "Gull Rock");

    Driver::Press("LoadButton");
    // An exact comparison works here, because std::lerp returns exactly its end value once the way
    // is 1.
    Driver::WaitUntil([] { return Get<Image>("Bar").FillAmount() == 1; }, "the hold is full");
}

TEST_F(GalleryTest, AnimatorsTellOfTheirStates) {
    Driver::Press("LeftLantern");
    EXPECT_THAT(Driver::TextOf("Sign"), StartsWith("The lantern goes out."));
    Driver::Press("LeftLantern");
    // The sign is written when the animator enters the state, so the animator gets some time to
    // arrive there.
    Driver::Seconds(0.5);
    EXPECT_EQ(Driver::TextOf("Sign"), "And there is light.");
}

TEST_F(GalleryTest, TheStageShowsARigThroughItsCameras) {
    Driver::Press("StageButton");
    Driver::Press("FlapButton");
    Driver::Frames(10);
    EXPECT_EQ(Get<RigSlot>("Wing").Attachment(), "Open");
    Driver::Press("CloseUpSwitch");
    Driver::Frames(2);
    EXPECT_TRUE(Get<Camera>("StageCamera").IsGliding());
    Driver::Press("BackButton");
    Driver::Press("SpinButton");
}

TEST_F(GalleryTest, TenThousandShipsScroll) {
    EXPECT_EQ(Driver::TextOf("ShipRow/Number"), "8");  // the row that was placed last
    Driver::Drag("Ships", {0, 200});
    Driver::Seconds(2);
    const int number = std::stoi(Driver::TextOf("ShipRow/Number"));
    EXPECT_GT(number, 12);

    Driver::Press("LastButton");
    // The jump takes 0.6 seconds, so after one second the list has arrived.
    Driver::Seconds(1);
    // A set is sorted, so its last element is the highest number on show. Its size tells how many
    // rows exist: fewer than 12 for 10,000 ships, because rows are used again.
    std::set<int> shown;
    for (const Label* label : Driver::WaitForObject("Ships").GetAllInChildren<Label>())
        if (label->Host().Name() == "Number") shown.insert(std::stoi(label->Text()));
    EXPECT_EQ(*shown.rbegin(), 10'000);
    EXPECT_LT(shown.size(), 12u);

    Driver::Press("ThirdTab");
    Driver::Frames(2);
    EXPECT_FALSE(Get<Toggle>("AllTab").IsOn());
}

}  // namespace

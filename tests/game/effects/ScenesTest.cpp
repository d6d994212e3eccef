/*
 * Checks effects that act on whole scenes: virtual cameras, groups of slot machines, parallax
 * layers and particle systems. Scenes are built from JSON with Show(), driven through their public
 * calls for some frames, and read back. Expected positions and sizes are exact, so an effect that
 * adds up small errors or is applied twice fails.
 */
#include "engine/particles/ParticleSystem.h"
#include "engine/render/VirtualCamera.h"
#include "game/effects/cameras/CameraIdentifier.h"
#include "game/effects/particles/ParallaxEffectController.h"
#include "game/effects/particles/ParticleTransform.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameGroup.h"
#include "tests/game/effects/EffectTest.h"

namespace Slots {
namespace {

using Engine::ParticleSystem, Engine::Vector, Engine::VirtualCamera;

class SceneEffectsTest : public EffectTest {};

// Both shapes have an offset, and (0, 9) belongs to SixteenNine, so the test's screen counts as
// that one. Once the panel is inactive the identity finds no camera, and logs a warning instead of
// failing.
TEST_F(SceneEffectsTest, AnIdentitySwitchesItsCameraWhichKnowsTheScreensShape) {
    Write("data", R"({"CameraIdentifier": {"id": 4, "name": "Jackpot"}})", "Jackpot");
    Write("data", R"({"CameraReference": {}})", "Lens");
    Show(R"({"Camera": {}, "RetrieveCameraReference": "Lens", "children": {"Panel": {
        "VirtualCamera": {"on": false}, "VirtualCameraTrigger": "Jackpot",
        "VirtualCamAspectRatioOffset": {"cameraReference": "Lens", "SixteenNine": {"posOffset": [0, 9]}, "FourThree": {"posOffset": [0, 3]}}}}})");
    const auto identity = Engine::Content::FindData<CameraIdentifier>("Jackpot");
    identity->TriggerVirtualCamera(true);
    EXPECT_TRUE(The<VirtualCamera>().IsEnabled());
    EXPECT_EQ(The<VirtualCamera>().Offset(), Vector(0, 9));

    At("Panel").SetActive(false);
    identity->TriggerVirtualCamera(false);
    EXPECT_THAT(Engine::LoggedProblems(),
                testing::ElementsAre("warning: There was no (Jackpot) camera found with the ID of (4)"));
}

// Both machines start switched off, and index 1 wakes Deck. Pausing it makes the group name Hold.
TEST_F(SceneEffectsTest, OfAGroupOfMachinesOnlyTheBaseOnePlays) {
    Show(R"({"SlotGameGroup": {"slotGames": ["Hold", "Deck"], "baseSlotGameIndex": 1},
             "children": {"Hold": {"off": true, "SlotGame": {}}, "Deck": {"off": true, "SlotGame": {}}}})");
    Frames(1);
    EXPECT_EQ(The<SlotGameGroup>().GetActivatedSlotGame(), At("Deck").Get<SlotGame>());
    At("Deck").Get<SlotGame>()->Pause();
    EXPECT_EQ(The<SlotGameGroup>().GetActivatedSlotGame(), At("Hold").Get<SlotGame>());
}

TEST_F(SceneEffectsTest, ParallaxScrollsAtOneSpeedWithoutDriftAndComesHome) {
    Show(R"({"size": [2400, 100], "children": {"Sky": {"move": [10, 20], "size": [800, 100]}},
        "ParallaxEffectController": {"layerParent": ".", "parallaxLayers": {"layer": "Sky", "speed": 240, "moveDirection": "Right"}}})");
    Frames(1);
    EXPECT_EQ(At("Sky_0").WorldPosition(), Vector(-790, 20));
    // The second Play() must not double the speed. Eight frames are one second, so Sky_1 goes from
    // 10 to 10 - 240 = -230.
    auto& parallax = The<ParallaxEffectController>();
    parallax.Play();
    parallax.Play();
    Frames(8);
    EXPECT_EQ(At("Sky_1").WorldPosition(), Vector(-230, 20));
    Frames(12);
    EXPECT_EQ(At("Sky_0").WorldPosition(),
              Vector(1010, 20));  // it has left the window, and now follows the other copies
    // After 88 frames, or 11 seconds, the way is 2640: one full round of three 800 wide copies,
    // plus 240. Sky_1 is therefore exactly where it was after the first second.
    Frames(68);
    EXPECT_EQ(At("Sky_1").WorldPosition(), Vector(-230, 20));

    parallax.Stop();
    Frames(2);
    EXPECT_FALSE(parallax.IsMoving());
    EXPECT_EQ(At("Sky_0").WorldPosition(), Vector(-790, 20));
}

TEST_F(SceneEffectsTest, ABurstIsScaledOnceAndRemovesItself) {
    const Engine::Ref burst = &Show(
        R"({"ParticleSystem": {"loop": false, "bursts": {"count": 3}, "lifetime": 2, "shape": "Circle", "radius": 10},
        "ParticleEffectHandler": {"LifeSpan": 0, "ParticleTransform": {"sizeScale": 2}}})");
    // Scaling in each frame would have made the radius far larger than 10 * 2 = 20 by now.
    Frames(14);
    EXPECT_EQ(The<ParticleSystem>().Radius(), 20);
    Frames(6);
    EXPECT_FALSE(burst);
}

// Particle number i sits at i times the offset, so index 2 is at 14. The burst count is capped at
// the largest 16-bit value; cut to 16 bits, 70,000 would become 4,464.
TEST_F(SceneEffectsTest, ALineGetsABurstOfItsOwnWhoseCountDoesNotWrap) {
    auto& system = *Show(R"({"ParticleSystem": {}})").Get<ParticleSystem>();
    system.Emit(3);
    ParticleTransform line;
    line.Type = ParticleTransform::Types::Line, line.offset = {7, 0}, line.particleCount = 70'000;
    line.Update(system);
    EXPECT_EQ(system.Particles()[2].position, Vector(14, 0));
    EXPECT_EQ(system.Bursts().at(0).count.most, 32'767);
}

}  // namespace
}  // namespace Slots

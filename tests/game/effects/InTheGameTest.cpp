/*
 * Watches effects inside the running game: the gull in the lobby, the ships during free spins,
 * templates taken from a machine, and the gallery of effects. Most steps are driver scripts, and
 * the tests then look into the world for components to see what runs and what is left over. The
 * gallery is tested apart from the game's fixture, with the debug content mounted by the test
 * itself.
 */
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/core/text/Parse.h"
#include "game/effects/particles/ParallaxEffectController.h"
#include "game/effects/particles/ParticleEffectHandler.h"
#include "game/effects/skeletal/AssetPathConfig.h"
#include "game/effects/skeletal/QuayCharacter.h"
#include "game/effects/skeletal/SpineEventHandler.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

namespace Driver = Engine::Driver;

class EffectsInTheGameTest : public GameTest {
protected:
    EffectsInTheGameTest() {
        Driver::WaitForScene("Lobby HUD");
        Run("wait idle");
    }
    static void Run(const std::string& script) {
        // A script holds one driver step per line, and the steps run in order, each finished
        // before the next begins.
        for (const std::string_view step : Split(script, "\n")) Driver::Do(step);
    }
    template <class T>
    static std::size_t CountOf() {
        return Engine::TheWorld().FindComponents<T>(true).size();
    }
};

TEST_F(EffectsInTheGameTest, TheGullLandsComplainsWhenTouchedAndIdlesAgain) {
    Driver::Seconds(4);
    const auto& gull = *Driver::WaitForObject("Bird").GetInChildren<Engine::Animator>();
    EXPECT_EQ(gull.StateName(), "Idle");
    // Three touches in quick succession must still give one run through the states. They are
    // looked at about 0.2, 1.3 and 2.4 seconds after the last touch. The limit on particle
    // handlers at the end would be passed if effects piled up.
    for (int touch = 0; touch < 3; ++touch) Driver::Press("GullButton");
    for (const char* state : {"Cry", "Flap", "Idle"}) {
        Driver::Seconds(0.2);
        EXPECT_EQ(gull.StateName(), state);
        Driver::Seconds(0.9);
    }
    // The remaining ones belong to the flashes of the lanterns.
    EXPECT_THAT(CountOf<ParticleEffectHandler>(), testing::AllOf(testing::Gt(0u), testing::Lt(8u)));
}

TEST_F(EffectsInTheGameTest, ShipsSailInFreeSpinsAndNothingIsLeftBehind) {
    Run("press HarbourLights\nwait scene HarbourLights\nwait idle");
    EXPECT_EQ(CountOf<QuayCharacter>() + CountOf<ParticleEffectHandler>(), 0u);
    // Looked up after the machine is entered, since it belongs to that scene. The Ref turns empty
    // when its component is destroyed, which is how the end of this test sees that the ships are
    // gone.
    const Engine::Ref regatta = Engine::TheWorld().FindComponent<ParallaxEffectController>();
    EXPECT_FALSE(regatta->IsMoving());
    Run("outcome FreeSpins\npress SpinButton");
    Driver::WaitUntil([&] { return regatta->IsMoving(); }, "the ships sail");
    Run("wait idle");
    EXPECT_FALSE(regatta->IsMoving());

    Run("press BackButton\nwait scene Lobby HUD\nwait idle");
    EXPECT_FALSE(regatta);
    EXPECT_EQ(Engine::TheWorld().Find("NearShips_PARENT"), nullptr);
}

TEST_F(EffectsInTheGameTest, ARigWaitsForItsMachineAndThenTakesTemplatesFromIt) {
    Engine::SceneObject& gull = Engine::Content::Place("Gull");
    gull.Add<AssetPathConfig>();
    gull.Add<SpineEventHandler>().SpawnPrefab("Neck*Regatta");
    // Outside a machine there is nowhere to take the template from. The call reports this in the
    // log and doesn't throw.
    EXPECT_THAT(Engine::LoggedProblems(),
                testing::Contains(testing::HasSubstr("Current slot game isn't defined")));

    Run("press HarbourLights\nwait scene HarbourLights\nwait idle");
    Engine::SceneObject& actor = Engine::Content::Place("Gull");
    actor.Add<AssetPathConfig>();
    // The same text now works: the part before the star names the object that receives the copy
    // and the part after it the template, so the result is found at "Neck/Regatta(Clone)".
    actor.Add<SpineEventHandler>().SpawnPrefab("Neck*Regatta");
    EXPECT_NE(actor.FindBelow("Neck/Regatta(Clone)"), nullptr);
}

class EffectsGalleryTest : public Engine::PlayTest {};

TEST_F(EffectsGalleryTest, PlayersDoNotHaveItAndEveryCardPlays) {
    // Has to come before the debug folder is mounted, as the scene can be found from then on.
    EXPECT_EQ(Engine::Resources::Find("scenes", "EffectsGallery"), nullptr);
    Engine::Resources::Mount(
        std::make_shared<Engine::ResourceFolder>(Engine::TheApplication().ContentFolder() / "debug"));
    Engine::TheScenes().Load("EffectsGallery");
    Driver::WaitForScene("EffectsGallery");
    Engine::LoggedProblems().clear();
    for (const auto& card : Driver::WaitForObject("Cards").Children())
        for (int time = 0; time < 2; ++time) {
            // Each card is clicked twice, three frames apart, so it must cope with a new start
            // shortly after the first.
            card->Get<Engine::Button>()->OnClick()();
            Driver::Frames(3);
        }
    Driver::Seconds(4);
    EXPECT_EQ(Driver::TextOf("Data/Amount"), "123,456,789");
    // This is 2^53 + 1, the first whole number that a double can't hold. A counter that went
    // through floating point would end on a neighbouring number.
    EXPECT_EQ(Driver::TextOf("Counter/Amount"), "9,007,199,254,740,993");
    // After four seconds the effects must have removed their particle handlers themselves.
    EXPECT_EQ(Engine::TheWorld().FindComponent<ParticleEffectHandler>(true), nullptr);
    EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
}

}  // namespace
}  // namespace Slots

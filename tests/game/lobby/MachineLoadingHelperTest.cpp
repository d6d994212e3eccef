/*
 * Checks how a machine is prepared for entry from the lobby, with a loader placed in the live
 * lobby scene. Start hands over a callback that appends to _entered, so the string shows both
 * whether and how often the machine was reported ready. Failures are expected to end in
 * ExpectWayBack: a prompt, the loader gone, the lobby loaded again and no report. The last test
 * feeds the loader bundle results by hand instead.
 */
#include "game/lobby/MachineLoadingHelper.h"

#include "game/backend/events/GSMachineUtils.h"
#include "game/core/content/BundleManager.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using Services::Fault;

class MachineLoadingHelperTest : public GameTest {
protected:
    MachineLoadingHelperTest() {
        WaitForScene("Lobby HUD");
        GSMachineUtils::GetMachineProfile(
            "HarbourLights", [](const auto& profile) { TheGameState().CurrentMachineProfile = profile; });
        // The profile arrives through the callback, and the tests need it: one of them writes to
        // it directly.
        WaitUntil([] { return TheGameState().CurrentMachineProfile != nullptr; }, "the machine is known");
        WaitUntilIdle();
        // As a child of the active scene, the loader goes away when that scene does, which
        // ExpectWayBack relies on.
        _loader = &Engine::TheScenes().Active().AddChild("Loader").Add<MachineLoadingHelper>();
        Frames(1);
    }

    void Start() {
        EXPECT_TRUE(_loader->StartMachine("HarbourLights", {},
                                          [this](const std::string& machine) { _entered += machine; }));
    }
    void ExpectWayBack() {
        WaitUntil([] { return OverlayManager::Instance()->OverlayExists<ErrorPrompt>(); }, "the prompt", 60);
        WaitUntilIdle();
        // Checked before the wait for the lobby, since the prompt already belongs to the time
        // after the old scene.
        EXPECT_FALSE(_loader) << "it has gone with its lobby";
        WaitForScene("Lobby HUD");
        EXPECT_EQ(_entered, "");
    }

    // Turns false once the loader is destroyed, so a test can ask about it afterwards.
    Engine::Ref<MachineLoadingHelper> _loader;
    std::string _entered;
};

TEST_F(MachineLoadingHelperTest, TellsOnceThatTheMachineIsReady) {
    Start();
    // The second start is accepted as well, but must not add a second report.
    Start();
    WaitUntil([&] { return !_entered.empty(); }, "the machine is ready");
    // Leaves time for a surplus callback, which would make the text "HarbourLightsHarbourLights".
    Seconds(3);
    EXPECT_EQ(_entered, "HarbourLights");
    EXPECT_EQ(TheGameState().RoundMachinesPlayed, std::vector<std::string>{"HarbourLights"});
}

TEST_F(MachineLoadingHelperTest, ARefusalLeadsBackThroughTheStart) {
    Backend().SetFault("EnterMachine", {Fault::kRefuse});
    Start();
    ExpectWayBack();
}

TEST_F(MachineLoadingHelperTest, SoDoesContentThatDoesNotCome) {
    TheGameState().CurrentMachineProfile->assetBundles = {"lost"};
    Start();
    ExpectWayBack();
}

TEST_F(MachineLoadingHelperTest, TellsWhenADownloadIsOver) {
    MachineProfile machine;
    machine.name = "Farm";
    machine.assetBundles = {"farm", "farm-sounds"};
    _loader->downloadingMachines = {DownloadMachineRecord(machine)};
    // The name and the bundle list follow each other without a separator.
    EXPECT_EQ(ToString(_loader->downloadingMachines.front()), "Farmfarm, farm-sounds");

    std::string told;
    _loader->DownloadFinished.Add(&*_loader, [&](bool hasFailed, const std::string& id) {
        told += id + (hasFailed ? " failed, " : " is there");
    });
    const auto finish = [](const char* bundle, BundleResultType result) {
        BundleManager::Instance()->BundleFinished({.Id = bundle, .ResultType = result});
    };
    finish("farm", BundleResultType::AlreadyLoaded);
    // One bundle of two has failed, which is told at once, yet the machine stays on the list. The
    // later success of the same bundle completes it, so the text grows from "Farm failed, " to
    // "Farm failed, Farm is there". The first bundle alone tells nothing.
    finish("farm-sounds", BundleResultType::Failed);
    EXPECT_TRUE(_loader->IsDownloadingMachine("Farm"));
    finish("farm-sounds", BundleResultType::AlreadyLoaded);
    EXPECT_FALSE(_loader->IsDownloadingMachine("Farm"));
    EXPECT_EQ(told, "Farm failed, Farm is there");
}

}  // namespace
}  // namespace Slots

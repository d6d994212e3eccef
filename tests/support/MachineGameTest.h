#pragma once

#include "engine/object/Log.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/dialogs/DialogManager.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "tests/support/GameTest.h"

namespace Slots {

// The real game, for a player who can enter all machines and whose spins have named outcomes.
class MachineGameTest : public GameTest {
protected:
    MachineGameTest() : GameTest(kAllMachinesOpen) {}

    static void Enter(const std::string& machine) {  // the player has to be in the lobby
        using namespace Engine::Driver;
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
        Engine::LoggedProblems().clear();
    }

    static SlotGame& Machine() { return *SlotsEngineGetCurrentGame(); }
    static GameViewUIController& View() { return *GameViewUIController::Instance(); }
    static SpinModel::SpinResult& Result() { return *Machine().CurrentSpinResult(); }
    template <class T>
    static T& The() {  // a bonus of the machine, or a component of its scene
        if constexpr (std::is_base_of_v<IBonus, T>)
            return *Machine().BonusFactory().GetAnyBonus<T>();
        else
            return *Engine::TheWorld().FindComponent<T>(true);
    }
    template <class Kind>
    static std::shared_ptr<Kind> EvaluationOf() {
        return MathModelExtensions::GetEvaluation<Kind>(*Machine().MathModel());
    }

    // ---- Spins ----

    static void Start(const std::string& outcome) {
        Backend().SetOutcome(outcome);
        Engine::Driver::Press("SpinButton");
    }
    // Waits until the reply is there. The test may then change it before the reels stop.
    static SpinModel::SpinResult& Spin(const std::string& outcome) {
        const auto before = Machine().CurrentSpinResult();
        Start(outcome);
        Engine::Driver::WaitUntil(
            [&] { return Machine().CurrentSpinResult() && Machine().CurrentSpinResult() != before; },
            "the reply");
        return Result();
    }
    static void Play(const std::string& outcome) {  // until the spin has ended
        SCOPED_TRACE(outcome);
        Start(outcome);
        Finish();
    }
    static void Finish() {
        Engine::Driver::WaitUntilIdle();
        EXPECT_EQ(Machine().DialogManager().DialogsShowing(), 0);
        ExpectAllIsWell();
    }

    static void PressTwice(const std::string& button) {
        Engine::Driver::Press(button);
        Engine::Driver::TapAtOnce(button);
    }

    static FreeSpinBonus& WaitForFreeSpins() {
        Engine::Driver::WaitUntil([] { return View().BonusSpins()->FreeSpinBonus() != nullptr; },
                                  "the free spins", 60);
        return *View().BonusSpins()->FreeSpinBonus();
    }
    static FreeSpinBonus& StartFreeSpins(const std::string& outcome) {
        Start(outcome);
        return WaitForFreeSpins();
    }
    // Plays the free spins to their end, and calls `look` for each spin that reaches this state.
    static void Watch(FreeSpinBonus& bonus, FreeSpinStates when,
                      const std::function<void(SpinModel::SpinResult&)>& look) {
        auto& watcher = Machine().Host().AddChild("Watcher");
        bonus.OnStateAssigned.Add(&watcher, [&](FreeSpinStates state) {
            if (state == when) look(*bonus.CurrentSpin());
        });
        Engine::Driver::WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);
    }
    // Plays free spins, and calls `look` for each when its paylines begin to show.
    static void PlayFreeSpins(const std::string& outcome,
                              const std::function<void(const SpinModel::SpinResult&)>& look) {
        SCOPED_TRACE(outcome);
        Watch(StartFreeSpins(outcome), FreeSpinStates::RewardPaylines,
              [&](const SpinModel::SpinResult& spin) {
                  ExpectOnReels(spin.PaylineResults);
                  look(spin);
              });
        ExpectAllIsWell();
    }
    // Calls `look` for every free-spin bonus until the machine is left, because one spin can win several.
    static void InEachBonus(FreeSpinStates when, const std::function<void(FreeSpinBonus&)>& look) {
        Machine().BonusController().StartNewBonus.Add(&Machine(), [=](IBonus* started) {
            auto* bonus = dynamic_cast<FreeSpinBonus*>(started);
            bonus->OnStateAssigned.RemoveListenersOf(&Machine());
            bonus->OnStateAssigned.Add(&Machine(), [=](FreeSpinStates state) {
                if (state == when) look(*bonus);
            });
        });
    }

    // ---- Checks for every machine ----

    static void ExpectWalletIsAccount() { EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook()); }
    static void ExpectAllIsWell() {
        ExpectWalletIsAccount();
        EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}), std::vector<std::string>());
    }
    static void ExpectOnReels(const SpinModel::List<SpinModel::PaylineResult>& wins) {
        const ReelWindow window = Machine().ReelManager()->GetVisibleReelWindow();
        for (const auto& win : *wins)
            for (int place = 0; place < *win->SymbolCount; ++place) {
                const int reel = win->Direction == "RightToLeft" ? int(window.size()) - 1 - place : place;
                EXPECT_EQ(window[reel][*(*win->Payline)[reel]], (*win->PaylineSymbols)[place]);
            }
    }

    // ---- Visible objects ----

    static std::vector<Engine::SceneObject*> OnShow(const std::string& name) {
        std::vector<Engine::SceneObject*> found;
        Machine().Host().ForEach([&](Engine::SceneObject& object) {
            if (object.IsActiveInHierarchy() && Engine::Content::IsCalled(object, name))
                found.push_back(&object);
        });
        return found;
    }
    static bool IsThere(const std::string& name) { return !OnShow(name).empty(); }
    static int HiddenSymbols() {  // hidden beneath other symbols that cover them
        return int(std::ranges::count_if(
            Machine().ReelManager()->GetVisibleSymbols(),
            [](const Symbol* symbol) { return !symbol->Get<Engine::SpriteRenderer>()->IsEnabled(); }));
    }
};

}  // namespace Slots

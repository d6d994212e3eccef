#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/machine_view/IDailyChallengesListener.h"
#include "game/machine_view/SpinButtonState.h"

namespace Engine {
class Button;
}

namespace Slots {

class BetController;
class LastWinController;
class RUrorBottomBarController;
class SpinButtonController;

// The console below the reels: the spin button, the bet, the last win and the paytable button. The machine's
// view and the bonuses use all of them through this class.
class BottomBarController : public Engine::Component, public IDailyChallengesListener {
public:
    static Engine::Ref<BottomBarController> Instance();  // null outside of a machine's scene

    void InitializeBottomController();  // called once by the view

    // ---- The spin button ----

    void SetSpinButtonState(SpinButtonState state);
    void SetSpinButtonEnabled(bool enabled);
    // Sends the clicks to a bonus instead. When the bonus ends, it passes an empty function.
    void OverrideSpinButtonAction(std::function<void()> spinButtonOverride);

    // ---- The bet ----

    void SetBetIndex(std::int32_t betIndex);
    void SetMaxBet();
    void UpdateBetUI();
    void EnableBetUI(bool enabled);
    void AutoAdjustBet();  // lowers the bet to one that the player can pay

    // ---- Rewards that fly between the bars after a spin (ruror are real-world rewards) ----

    void SendRurorToChest();
    void SendRurorToTopBar();
    void UpdateRUrorValues();
    void RefreshRuror();

    // ---- The parts of the bar ----

    Engine::Ref<Engine::Button> PaytableButton() const { return _paytableButton; }
    // Objects that keep a new player from pressing anything but the spin button.
    void EnableFtueObjects(bool enable);

    Engine::Ref<Slots::LastWinController> LastWinController;
    Engine::OptionalRef<Engine::Button> SpinMaxButton;
    Engine::Ref<Engine::SceneObject> SpinsLeftModule;  // active during free spins

    // ---- The paytable button is disabled while the daily challenges show a notice ----

    void OnDailyChallengesBeginShowing() override { SetDailyChallengesShowing(true); }
    void OnDailyChallengesFinishShowing() override { SetDailyChallengesShowing(false); }

    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void FreeSpinModeChanged(bool freeSpinning);
    void AllButtonsEnabled(bool enabled);
    void SetDailyChallengesShowing(bool isShowing);

    bool _allButtonsEnabled = true, _dailyChallengesShowing = false;

    Engine::Ref<BetController> _betController;
    Engine::Ref<SpinButtonController> _spinController;
    Engine::Ref<Engine::Button> _paytableButton;
    Engine::OptionalRef<RUrorBottomBarController> _rewardMeter;
    std::vector<Engine::Ref<Engine::SceneObject>> _ftueBlockerObjects;
    std::vector<Engine::Ref<Engine::SceneObject>> _vipRoomOff, _vipRoomOn;  // decorations
    AUTHORED(BottomBarController, LastWinController, SpinMaxButton, SpinsLeftModule, _betController,
             _spinController, _paytableButton, _rewardMeter, _ftueBlockerObjects, _vipRoomOff, _vipRoomOn,
             SendRurorToTopBar, UpdateRUrorValues)
};

}  // namespace Slots

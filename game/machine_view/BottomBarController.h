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

// The console beneath the reels: the spin button, the bet, the last win and the way to the paytable. The
// machine's view and its bonuses reach all of them through it.
class BottomBarController : public Engine::Component, public IDailyChallengesListener {
public:
    void InitializeBottomController();  // by the view, once

    // ---- The spin button ----

    void SetSpinButtonState(SpinButtonState state);
    void SetSpinButtonEnabled(bool enabled);
    // A bonus takes its clicks, until the bonus ends and hands in none.
    void OverrideSpinButtonAction(std::function<void()> spinButtonOverride);

    // ---- The bet ----

    void SetBetIndex(std::int32_t betIndex);
    void SetMaxBet();
    void UpdateBetUI();
    void EnableBetUI(bool enabled);
    void AutoAdjustBet();  // down to what the player can pay

    // ---- What flies between the bars after a spin ----

    void SendRurorToChest();
    void SendRurorToTopBar();
    void UpdateRUrorValues();
    void RefreshRuror();

    // ---- Its parts ----

    Engine::Ref<Engine::Button> PaytableButton() const { return _paytableButton; }
    void EnableFtueObjects(bool enable);  // what keeps a beginner from everything but the spin button

    Engine::Ref<Slots::LastWinController> LastWinController;
    Engine::OptionalRef<Engine::Button> SpinMaxButton;
    Engine::Ref<Engine::SceneObject> SpinsLeftModule;  // during free spins

    // ---- The paytable waits for the toasts of the challenges ----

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

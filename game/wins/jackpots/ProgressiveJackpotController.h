#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/slot/SlotGame.h"
#include "game/state/machines/PersonalProgJackpotTier.h"
#include "game/wins/jackpots/SlotsProgressiveState.h"

namespace Engine {
class Animator;
class Button;
class Label;
class ParticleSystem;
}  // namespace Engine

namespace Slots {

class CameraIdentifier;
class ProgressiveJackpotTierButton;
class SlotsGSMachineState;

// The panel of jackpots above the reels. Its counters go on counting between the backend's replies.
// The tiers that the current bet qualifies for are lit, and a tap on a tier changes the bet to it. Here the
// index of Grand is 0, of Major 1, of Minor 2.
class ProgressiveJackpotController : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame, std::function<void(int betIndex)> buttonCallback,
                    std::vector<PersonalProgJackpotTier> jackpotTiers);

    // ---- The bet ----

    void SetBetIndex(int betIndex) { OnBetIndexArrowPressed(betIndex, true); }
    void IncrementBetIndex() { SetBetIndex(_jackpotBetIndex + 1); }
    void DecrementBetIndex();
    void OnMaxBetPressed(int betIndex) { OnJackpotCounterPressed(betIndex, true); }
    // `betIndex` is the lowest bet of a tier; further taps step through the tier's bets.
    void OnJackpotTickerPressed(int betIndex);
    void EnableButtons(bool enable) { _areButtonsInteractable = enable; }
    int CurrentJackpotIndex() const { return _currentJackpotIndex; }  // the highest lit tier, or -1

    // ---- The values ----

    void UpdatePersonalProgressiveIncrementingJackpotValue();  // call this when a spin begins
    void UpdateProgressiveStartTime(const SlotsGSMachineState& machineState);
    void UpdateProgressiveJackpotValue(const std::string& coins, int jackpotIndex);
    const std::vector<SlotsProgressiveState>& ProgressiveStates() const { return _progressiveStates; }

    // ---- Showing ----

    void ShowJackpotCounters() { Host().SetActive(true); }  // the counters are hidden during bonuses
    void HideJackpotCounters();
    void HideJackpotController();  // folds the counters in, as the player can
    void OnShowJackpotFinished();  // called by the animator, like the next function
    void OnHideJackpotFinished();

    void OnEnabled() override;
    void OnFrame() override;
    void CheckContent() override;

private:
    void OnBetIndexArrowPressed(int betIndex, bool upwards);
    void OnJackpotCounterPressed(int betIndex, bool isSilent);
    void UpdateProgressiveCounter(int jackpotIndex);
    void EnableJackpotCounter(int jackpotIndex, bool mute);
    void DisableJackpotCounter(int jackpotIndex);
    void SetFrameState(const std::string& state, bool mute);
    void OnShowJackpotButtonPressed();
    void Unfold(bool show);
    void MachineStateChanged(SlotGame::SlotStates state);

    const PersonalProgJackpotTier* TierAt(int jackpotIndex) const;  // null if there is no such tier
    int HighestQualified(int betIndex) const;                       // -1 if the bet does not reach any tier
    // Fetched each time, because every reply of the backend replaces the state.
    std::shared_ptr<SlotsGSMachineState> MachineState() const;

    std::vector<Engine::Ref<ProgressiveJackpotTierButton>> _jackpotButtons;
    std::vector<Engine::Ref<Engine::Label>> _jackpotCounters;
    std::shared_ptr<CameraIdentifier> _cameraIdentifier;  // moves the camera to make room for the counters
    Engine::Ref<Engine::Button> _showJackpotButton;
    Engine::Ref<Engine::Animator> _jackpotAnimator;
    Engine::Ref<Engine::SceneObject> _jackpotGroupObject;
    std::vector<Engine::Ref<Engine::ParticleSystem>> _jackpotParticleSystems;
    AUTHORED(ProgressiveJackpotController, _jackpotButtons, _jackpotCounters, _cameraIdentifier,
             _showJackpotButton, _jackpotAnimator, _jackpotGroupObject, _jackpotParticleSystems,
             OnShowJackpotFinished, OnHideJackpotFinished)

    Engine::Ref<SlotGame> _slotGame;
    std::function<void(int)> _buttonCallback;
    std::vector<PersonalProgJackpotTier> _jackpotTiers;
    std::vector<SlotsProgressiveState> _progressiveStates;  // indexed like the buttons
    std::vector<bool> buttonStates;                         // true for each lit tier
    int _currentJackpotIndex = -1;
    int _jackpotBetIndex = -1;
    bool _areButtonsInteractable = true;
};

}  // namespace Slots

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

// The panel of personal jackpots above the reels. Its counters run between the backend's replies, those that
// the bet qualifies for are lit, and a tap on one moves the bet there. It counts Grand 0, Major 1, Minor 2.
class ProgressiveJackpotController : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame, std::function<void(int betIndex)> buttonCallback,
                    std::vector<PersonalProgJackpotTier> jackpotTiers);

    // ---- The bet ----

    void SetBetIndex(int betIndex) { OnBetIndexArrowPressed(betIndex, true); }
    void IncrementBetIndex() { SetBetIndex(_jackpotBetIndex + 1); }
    void DecrementBetIndex();
    void OnMaxBetPressed(int betIndex) { OnJackpotCounterPressed(betIndex, true); }
    void OnJackpotTickerPressed(int betIndex);  // the lowest of a tier; further taps step through it
    void EnableButtons(bool enable) { _areButtonsInteractable = enable; }
    int CurrentJackpotIndex() const { return _currentJackpotIndex; }  // the highest that is lit; or -1

    // ---- The values ----

    void UpdatePersonalProgressiveIncrementingJackpotValue();  // a spin has begun
    void UpdateProgressiveStartTime(const SlotsGSMachineState& machineState);
    void UpdateProgressiveJackpotValue(const std::string& coins, int jackpotIndex);
    const std::vector<SlotsProgressiveState>& ProgressiveStates() const { return _progressiveStates; }

    // ---- Showing ----

    void ShowJackpotCounters() { Host().SetActive(true); }  // bonuses have the screen for themselves
    void HideJackpotCounters();
    void HideJackpotController();  // folds the counters away, as the player may
    void OnShowJackpotFinished();  // its animator tells these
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

    const PersonalProgJackpotTier* TierAt(int jackpotIndex) const;  // or none
    int HighestQualified(int betIndex) const;                       // -1: none
    std::shared_ptr<SlotsGSMachineState> MachineState() const;      // each reply replaces it

    std::vector<Engine::Ref<ProgressiveJackpotTierButton>> _jackpotButtons;
    std::vector<Engine::Ref<Engine::Label>> _jackpotCounters;
    std::shared_ptr<CameraIdentifier> _cameraIdentifier;  // makes room for the counters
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
    std::vector<SlotsProgressiveState> _progressiveStates;  // one for each button
    std::vector<bool> buttonStates;                         // lit
    int _currentJackpotIndex = -1;
    int _jackpotBetIndex = -1;
    bool _areButtonsInteractable = true;
};

}  // namespace Slots

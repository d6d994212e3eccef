/*
 * Declares a bonus that is driven by its states: it is given a message, started, and then followed
 * through StateChanged and its counters. _states carries out each change with EnterState, raises
 * the events and keeps a requested state back while the bonus is paused. SetMessage has to come
 * before BonusStart, which reads the message without a check.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/IReelManager.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/paylines/PaylineControllerCascade.h"

namespace Slots {

class FreeSpinsBeginDialog;
class FreeSpinsDialog;
class FreeSpinsEndDialog;
class FreeSpinsRetriggerDialog;
namespace SpinModel {
struct FreeSpinBonusResult;
}

// Has no settings of its own; the type alone ties a config to the bonus in the feature mapping.
class CascadingFreeSpinBonusConfig : public BaseMachineConfig {};

// EvaluatingFinished has three ways on: PreRetriggering if the spin has won more spins,
// BeginSpinning if some are left, and Outro after the last one. BeginSpinning goes to Outro as
// well if the result of a spin is missing.
enum class CascadingFreeSpinStates {
    Idling,
    PreIntro,  // listeners may pause here, to delay the dialog
    Intro,
    BeginSpinning,
    Spinning,
    SpinningFinished,
    Evaluating,
    RewardPaylines,
    EvaluatingFinished,
    PreRetriggering,  // likewise
    Retriggering,
    Outro,
    Resetting
};

// Plays the free spins that the cascades of one spin have won. Their total starts with the win of that spin,
// and grows with each cascade that is shown.
class CascadingFreeSpinBonus : public Engine::Component, public ISpinsBonus {
public:
    std::int32_t Priority() const override { return 0; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig>) override;
    // No spin result activates this bonus through here; its message arrives by SetMessage.
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) override { return false; }
    void SetMessage(std::shared_ptr<SpinModel::FreeSpinBonusResult> message) { Message = std::move(message); }

    void BonusStart() override;
    void BonusEnd() override;
    void FastStop();

    // Raised after the state was entered. A listener that pauses the bonus holds back the next state.
    Engine::Event<CascadingFreeSpinStates> StateChanged;
    void Pause() override { _states.Pause(); }
    void Resume() override { _states.ResumeHeld(); }
    bool IsPaused() const override { return _states.IsPaused(); }

    std::int32_t TotalSpinsObserved() const { return _totalSpinsObserved; }
    FreeSpinBonusState GetFreeSpinBonusState() const override;
    std::shared_ptr<SpinModel::SpinResult> SpinInPlay() const override { return CurrentSpin; }

    void OnDestroyed() override;

private:
    void ChangeState(CascadingFreeSpinStates newState) { _states.Change(newState); }
    void EnterState(CascadingFreeSpinStates state);
    void EnterIntro();
    void EnterBeginSpinning();
    void EnterSpinning();
    Engine::Routine FinishSpin();
    void EnterRetriggering();
    void EnterOutro();
    void ApplyBaseReels();
    void EnterResetting();

    void PaylineControllerOnOnStateChanged(PaylineControllerCascade::State state);
    std::uint64_t PayoutOfCascade(int index) const;  // of the current spin; 0 if it has no such cascade
    template <class Dialog>
    Dialog* MakeDialog(const char* name);
    std::function<void()> Open(FreeSpinsDialog& dialog, std::function<void()> afterwards);
    void OnFreeSpinDialogClosePressed(const FreeSpinsDialog& dialog) const;

    Engine::Event<CascadingFreeSpinStates> _stateAssigned;
    // Declared after both events because it is built from them, and members are built in the order
    // of their declaration.
    PausableStates<CascadingFreeSpinStates> _states{this, _stateAssigned, StateChanged,
                                                    &CascadingFreeSpinBonus::EnterState};
    Engine::Ref<SlotGame> _slotGame;
    Engine::Ref<PaylineControllerCascade> _paylineController;
    Engine::Ref<FreeSpinsBeginDialog> _dialogBegin;
    Engine::Ref<FreeSpinsRetriggerDialog> _dialogRetrigger;
    Engine::Ref<FreeSpinsEndDialog> _dialogEnd;
    std::shared_ptr<SpinModel::MathModel> _mathModel;

    std::shared_ptr<SpinModel::FreeSpinBonusResult> Message;
    // Null before the first free spin and again after Resetting, and SpinInPlay returns it as it
    // is.
    std::shared_ptr<SpinModel::SpinResult> CurrentSpin;
    // Between two spins, RemainingSpins and SpinsPlayed add up to _totalSpinsObserved. While the
    // reels turn they are one short of it: during the third of 10 spins, 2 are played and 7
    // remain.
    std::int32_t _totalSpinsObserved = 0, RemainingSpins = 0, SpinsPlayed = 0;
    std::uint64_t _lastReward = 0, _totalReward = 0;

    // The reel set is saved in BonusStart, the window and the strip locations in EnterIntro.
    // ApplyBaseReels needs all three.
    std::shared_ptr<SpinModel::WeightedReelSet> _baseGameReelSet;
    ReelWindow _baseGameReelWindow;
    std::vector<std::uint32_t> _reelStripLocations;
};

}  // namespace Slots

#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Component.h"
#include "game/slot/Hold.h"
#include "game/slot/IBonus.h"
#include "game/slot/PausableStates.h"

namespace Slots {

class FreeSpinBonus;
class FreeSpinPickPlayerAgencyBonusConfig;
class FreeSpinPickPlayerAgencyDialog;
enum class FreeSpinStates;
namespace SpinModel {
struct FreeSpinBonusResult;
struct SpinChoice;
}  // namespace SpinModel

// The base of bonuses in which the player's choice really decides about the free spins. The machine's plain
// free-spin bonus starts, and is held before its announcement. The player chooses, the backend answers with
// the spins of that choice, and the held bonus plays them. This bonus ends with their total.
class FreeSpinChoiceBonus : public Engine::Component, public IBonus {
public:
    enum class States { None, Idle, Transition, Intro, FreeSpins, Outro, Reset };

    std::int32_t Priority() const final { return 0; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) final;
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) final { return false; }

    void BonusStart() final;
    void BonusEnd() final;
    Engine::Event<> Started;

    Engine::Event<States> StateChanged;
    States CurrentState() const { return _states.Current(); }
    void Pause() final { _states.Pause(); }
    void Resume() final { _states.ResumeHeld(); }
    bool IsPaused() const final { return _states.IsPaused(); }

    std::shared_ptr<SpinModel::SpinChoice> SpinChoice;
    void SetSpinChoice(std::shared_ptr<SpinModel::SpinChoice> choice) { SpinChoice = std::move(choice); }
    std::shared_ptr<SpinModel::FreeSpinBonusResult> Message;               // the backend's answer
    std::int32_t FreeSpinPickIndex() const { return _freeSpinPickIndex; }  // stays until the next pick
    Engine::Ref<Slots::FreeSpinBonus> FreeSpinBonus() const;  // null until the free spins first start

protected:
    // Returns false if the model offers no choices of this kind.
    virtual bool TakeChoices(const SpinModel::MathModel& mathModel) = 0;
    virtual States FirstState() const { return States::Intro; }
    virtual void EnterTransition() {}
    virtual void FreeSpinBonusOnOnStateAssigned(FreeSpinStates state);
    virtual void ShowChoices(FreeSpinPickPlayerAgencyDialog& dialog,
                             std::function<void(std::int32_t)> chosen) = 0;
    virtual void OnChosen(std::int32_t /*index*/) {}
    virtual void OnAnswered() {}
    virtual void OnFreeSpinsEnded() {}
    void ChangeState(States newState) { _states.Change(newState); }

    Engine::Ref<SlotGame> slotGame;
    std::shared_ptr<FreeSpinPickPlayerAgencyBonusConfig> _config;

private:
    void EnterState(States state);
    void EnterIntro();
    void EnterFreeSpins();
    void EnterOutro();
    void EnterReset();

    void OnFreeSpinPickDialogClosed(std::int32_t argIndex);
    Engine::Routine ShowThatItGoesOn();
    void EndWaiting();
    void SendChoice(int attemptsLeft);
    bool TakeAnswer(const SpinModel::SpinResult& answer);
    void StartFreeSpins();
    void HandleFreeSpinsEnded(std::uint64_t totalReward);
    void SlotMachineExitedCallback();

    Engine::Event<States> _stateAssigned;
    PausableStates<States> _states{this, _stateAssigned, StateChanged, &FreeSpinChoiceBonus::EnterState};

    Engine::Ref<FreeSpinPickPlayerAgencyDialog> freeSpinPickDialog;
    Engine::Ref<Slots::FreeSpinBonus> _freeSpinBonus;
    Hold _untilChosen;  // the free spins have nothing to play until the backend has answered
    Engine::RoutineHandle _waiting;
    std::int32_t _freeSpinPickIndex = 0;
    std::uint64_t m_totalReward = 0;
};

}  // namespace Slots

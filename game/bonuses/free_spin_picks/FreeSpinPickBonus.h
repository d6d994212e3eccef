#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/slot/IBonus.h"
#include "game/slot/PausableStates.h"

namespace Slots {

class FreeSpinBonus;
class FreeSpinPickBonusConfig;
class FreeSpinPickDialog;
class IReel;
namespace SpinModel {
struct FreeSpinBonusResult;
struct FreeSpinPickBonus;
struct FreeSpinPickEvaluation;
}  // namespace SpinModel

// Free spins that the player finds under one of three choices. The award is already fixed by the spin; the
// pick only decides where it is shown. The machine's plain free-spin bonus then plays the spins, and this
// bonus ends with their total.
class FreeSpinPickBonus : public Engine::Component, public IBonus {
public:
    enum class States { None, Idle, Intro, FreeSpins, Outro, Reset };

    std::int32_t Priority() const override { return 0; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) override { return false; }

    void BonusStart() override;
    void BonusEnd() override { Ended(m_totalReward); }
    Engine::Event<> Started;

    Engine::Event<States> StateChanged;
    States CurrentState() const { return _states.Current(); }
    void Pause() override { _states.Pause(); }
    void Resume() override { _states.ResumeHeld(); }  // the pick does not start again
    bool IsPaused() const override { return _states.IsPaused(); }

    const std::shared_ptr<SpinModel::FreeSpinBonusResult>& Message() const { return _message; }
    void SetMessage(std::shared_ptr<SpinModel::FreeSpinBonusResult> message) {
        _message = std::move(message);
    }
    Engine::Ref<Slots::FreeSpinBonus> FreeSpinBonus() const;  // null until the first pick is over

private:
    using Award = std::shared_ptr<SpinModel::FreeSpinPickBonus>;

    void EnterState(States state);
    void EnterIntro();
    void EnterFreeSpins();
    void EnterOutro();
    void EnterReset();

    std::vector<Award> GetNonWinningData(std::size_t count) const;
    Award GetWinningData() const;
    void StartFreeSpins();
    void HandleFreeSpinsEnded(std::uint64_t totalReward);
    void OnReelBounce(IReel* reelObj);
    void SlotMachineExitedCallback();

    Engine::Event<States> _stateAssigned;
    PausableStates<States> _states{this, _stateAssigned, StateChanged, &FreeSpinPickBonus::EnterState};

    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<FreeSpinPickBonusConfig> _config;
    std::shared_ptr<SpinModel::FreeSpinPickEvaluation> _evaluation;
    Engine::Ref<FreeSpinPickDialog> freeSpinPickDialog;

    std::shared_ptr<SpinModel::FreeSpinBonusResult> _message;
    Engine::Ref<Slots::FreeSpinBonus> _freeSpinBonus, _standaloneBonus;
    std::uint64_t m_totalReward = 0;
    std::uint32_t _countScatter = 0;  // scatters that have landed in this spin
};

}  // namespace Slots

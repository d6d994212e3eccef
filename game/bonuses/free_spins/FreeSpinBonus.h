#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/bonuses/free_spins/FreeSpinBonusConfig.h"
#include "game/bonuses/free_spins/FreeSpinBonusState.h"
#include "game/slot/IBonus.h"

namespace Slots {

class IResultMutator;
namespace SpinModel {
struct FreeSpinBonusResult;
}

enum class FreeSpinStates {
    Idling,
    PreIntro,
    Intro,
    PostIntro,
    Spinning,
    SpinningAfterResult,
    SpinningFinished,
    Evaluating,
    Retriggering,
    BigWin,
    RewardScatter,
    RewardPaylines,
    RewardFeature,
    EvaluatingFinished,
    PreOutro,
    Outro,
    Resetting
};

// Plays free spins whose outcomes have come with the spin that has won them.
class FreeSpinBonus : public Engine::Component, public IBonus {
public:
    Engine::Event<FreeSpinStates> StateChanged;
    FreeSpinStates CurrentState() const { return FreeSpinStates::Idling; }

    virtual FreeSpinBonusState GetFreeSpinBonusState() const { return {}; }
    virtual void ForceNextSpin() {}  // the player does not wait for it

    std::shared_ptr<SpinModel::SpinResult> CurrentSpin() const { return nullptr; }  // or none
    std::shared_ptr<SpinModel::FreeSpinBonusResult> Message() const { return nullptr; }
    const IResultMutator* CurrentSpinMutator() const { return nullptr; }  // what a feature makes of its win
    std::shared_ptr<FreeSpinBonusConfig> Config() const { return nullptr; }
};

}  // namespace Slots

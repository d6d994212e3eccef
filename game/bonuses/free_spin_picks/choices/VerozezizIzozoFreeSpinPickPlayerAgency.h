#pragma once

#include "game/bonuses/free_spin_picks/choices/FreeSpinChoiceBonus.h"

namespace Engine {
class VirtualCamera;
}

namespace Slots {

class VerozezizIzozoFreeSpinPickPlayerAgencyBonusConfig;
namespace SpinModel {
struct FreeSpinChoiceEvaluation;
}

// The player chooses between many free spins with a low multiplier and few with a high one. Meanwhile the
// cameras leave the reels. The camera of the background returns only after the last free spin.
class VerozezizIzozoFreeSpinPickPlayerAgency : public FreeSpinChoiceBonus {
public:
    void OnFadingReelsDone();  // called by the scene
    void DisableVirtualCamera();

private:
    bool TakeChoices(const SpinModel::MathModel& mathModel) override;
    States FirstState() const override { return States::Transition; }
    void EnterTransition() override;
    void FreeSpinBonusOnOnStateAssigned(FreeSpinStates state) override;
    void ShowChoices(FreeSpinPickPlayerAgencyDialog& dialog,
                     std::function<void(std::int32_t)> chosen) override;
    void OnAnswered() override;
    const VerozezizIzozoFreeSpinPickPlayerAgencyBonusConfig& Config() const;

    std::shared_ptr<SpinModel::FreeSpinChoiceEvaluation> _freeSpinChoiceEvaluation;
    Engine::Ref<Engine::VirtualCamera> _backgroundVirtualCamera, _reelsVirtualCamera;

    AUTHORED(VerozezizIzozoFreeSpinPickPlayerAgency, OnFadingReelsDone)
};

}  // namespace Slots

#pragma once

#include <optional>

#include "game/bonuses/SimpleBonus.h"
#include "game/spin_service/model/Wheels.h"

namespace Slots {

class FreeSpinsEndDialog;
class WheelSpinBonusConfig;
class WheelSpinBonusWheelOverlay;

// A wheel of prizes. A multiple of the bet is paid by this bonus. Free spins, with large symbols, follow as a
// bonus of their own. A jackpot is paid by the step after the bonuses.
class WheelSpinBonus : public SimpleBonus {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void SetResult(const std::shared_ptr<SpinModel::WeightedTieredBonusResult>& result);
    void BonusStart() override;
    void BonusEnd() override;

private:
    void OnBonusWheelStopped();
    void OnBonusWheelDismissed();
    void PrepareFreeSpins();
    void BonusControllerOnStartNewBonus(IBonus* bonus);
    void OnFreeSpinsStarted();
    void ShowBetPrize(int multiplier, std::int64_t payout);
    void Play(const char* suffix) const;

    SpinModel::WeightedTieredBonusResult Result;  // with the spin service's indices
    std::optional<int> _prize;                    // the wheel's own index of the prize
    std::shared_ptr<SpinModel::MathModel> _mathModel;
    std::shared_ptr<WheelSpinBonusConfig> _wheelSpinBonusConfig;
    Engine::Ref<WheelSpinBonusWheelOverlay> _wheelSpinOverlay;
    Engine::Ref<FreeSpinsEndDialog> EndDialog;
};

}  // namespace Slots

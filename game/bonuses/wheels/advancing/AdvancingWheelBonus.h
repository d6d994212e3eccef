#pragma once

#include "game/bonuses/SimpleBonus.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonusConfig.h"
#include "game/spin_service/model/Wheels.h"

namespace Slots {

class IReel;
class WheelScoreCounter;

// A row of wheels. The result already contains all their spins. This bonus keeps track of the current one,
// and sends the machine's scene an event for each step. There an `AdvancingWheelBonusGame` spins the wheels.
//
// The bonus also plays the sound of scatters that land, in every spin of the machine.
class AdvancingWheelBonus : public SimpleBonus {
public:
    using Prize = SpinModel::AdvancingWheelPrizeEntry;

    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void SetResult(const std::shared_ptr<SpinModel::AdvancingWheelBonusResult>& result);
    void BonusStart() override;
    void BonusEnd() override;  // acts once, and only after the player has collected

    const Prize* GetCurrentPrize() const;  // null after the last prize
    void SpinFinished();

    std::int32_t CurrentTier = 0, SpinIndex = 0;
    SpinModel::AdvancingWheelBonusResult Result;  // `AwardedPrizes` is always set, and has no null entries
    std::shared_ptr<AdvancingWheelBonusConfig> Config;
    Engine::Ref<AdvancingWheelBonusDialogBegin> BeginDialog;
    Engine::Ref<AdvancingWheelBonusEndDialog> EndDialog;
    Slots::WheelScoreCounter* WheelScoreCounter() const;  // may be null

private:
    void RebindTimelines();
    void BeginDialogShowing();
    void BeginDialogDismissed();
    void ShowTotal();
    void OnEndDialogHidingFinishes();

    void OnReelsStart() { _countSymbol = 0; }
    void OnReelBounce(IReel* reel);

    Engine::Ref<Slots::WheelScoreCounter> _scoreCounter;
    bool _isCollected = false;
    std::uint32_t _countSymbol = 0;  // reels on which a scatter has landed in this spin
};

}  // namespace Slots

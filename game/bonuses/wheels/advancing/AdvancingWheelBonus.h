#pragma once

#include "game/bonuses/SimpleBonus.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonusConfig.h"
#include "game/spin_service/model/Wheels.h"

namespace Slots {

class IReel;
class WheelScoreCounter;

// A row of wheels whose every spin has come with the result. The bonus keeps its place in that result, and
// tells the machine's scene what is next; the scene has an `AdvancingWheelBonusGame` do the spinning.
//
// It also lets the machine's scatters ring as they land, in every spin.
class AdvancingWheelBonus : public SimpleBonus {
public:
    using Prize = SpinModel::AdvancingWheelPrizeEntry;

    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void SetResult(const std::shared_ptr<SpinModel::AdvancingWheelBonusResult>& result);
    void BonusStart() override;
    void BonusEnd() override;  // once, and not before the player has collected

    const Prize* GetCurrentPrize() const;  // none after the last
    void SpinFinished();

    std::int32_t CurrentTier = 0, SpinIndex = 0;
    SpinModel::AdvancingWheelBonusResult Result;  // its list of prizes is there, and has no gaps
    std::shared_ptr<AdvancingWheelBonusConfig> Config;
    Engine::Ref<AdvancingWheelBonusDialogBegin> BeginDialog;
    Engine::Ref<AdvancingWheelBonusEndDialog> EndDialog;
    Slots::WheelScoreCounter* WheelScoreCounter() const;  // or none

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
    std::uint32_t _countSymbol = 0;  // reels of this spin on which a scatter has landed
};

}  // namespace Slots

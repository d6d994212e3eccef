#pragma once

#include "game/bonuses/pickem/BoardBonus.h"

namespace Slots {

class BankerGimmeView;
class IReel;
namespace SpinModel {
struct GimmeResult;
}

// A prize for scatters, which is counted up while the player watches. The bonus ends with this prize plus the
// win of the spin that started it.
class BankerGimmeBonus : public BoardBonus {
public:
    void Initialize(SlotGame& _slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void BonusStart() override;

    std::shared_ptr<SpinModel::GimmeResult> Message;
    void SetMessage(std::shared_ptr<SpinModel::GimmeResult> message) { Message = std::move(message); }

private:
    void EnterIntro() override { StartRoutine(DelayedBonusStart()); }
    Engine::Routine DelayedBonusStart();
    void EnterPicking() override;
    std::int64_t Prize() const;
    std::uint64_t TotalWin() const override { return _totalPayout; }
    void EnterReset() override;
    void OnReelBounce(IReel* reelObj);

    Engine::Ref<SlotGame> slotGame;
    Engine::Ref<BankerGimmeView> viewObj;
    std::uint64_t _totalPayout = 0;
    float _minDelayBeforeStart = 0;
    std::uint32_t _countSymbol = 0;  // scatters that have landed in this spin
};

}  // namespace Slots

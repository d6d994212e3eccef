#pragma once

#include <vector>

#include "game/bonuses/pickem/BoardBonus.h"

namespace Slots {

class BankerPickemGame;
class IReel;
namespace SpinModel {
struct PaylineToWeightedPayoutResult;
}

// The player picks three of eight prizes in a filmed scene. The bonus ends with the sum of these three,
// without the win of the spin that started it.
class BankerPickemBonus : public BoardBonus {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    using Result = std::shared_ptr<SpinModel::PaylineToWeightedPayoutResult>;
    Result Message;
    void SetMessage(Result message) { Message = std::move(message); }

private:
    void EnterIntro() override { StartRoutine(LightSymbols()); }
    Engine::Routine LightSymbols();
    void EnterPicking() override;
    std::vector<std::uint64_t> Prizes() const;
    std::uint64_t TotalWin() const override;
    void OnReelBounce(IReel* reel);

    Engine::Ref<SlotGame> _slotGame;
    Engine::Ref<BankerPickemGame> pickemGame;
    std::uint32_t _countSymbol = 0;  // bonus symbols that have landed in this spin
};

}  // namespace Slots

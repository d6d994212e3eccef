#pragma once

#include "game/bonuses/pickem/BoardBonus.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class PickemGame;
namespace SpinModel {
struct PickemBonusResult;
}

class PickemBonusConfig : public BaseMachineConfig {
public:
    // How many of the highest prizes are shown as big wins.
    std::uint32_t LargePrizesCount() const { return _largePrizesCount; }

private:
    std::uint32_t _largePrizesCount = 0;
    AUTHORED(PickemBonusConfig, _largePrizesCount)
};

// Plays a `PickemGame` with the values of a spin, and ends with all that this spin has won.
class PickemBonus : public BoardBonus {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult) override;
    void Resume() override;

    std::shared_ptr<SpinModel::PickemBonusResult> Message;
    void SetMessage(std::shared_ptr<SpinModel::PickemBonusResult> message) { Message = std::move(message); }

private:
    void EnterPicking() override;
    std::uint64_t TotalWin() const override;
    void EnterReset() override;

    std::shared_ptr<PickemBonusConfig> _config;
    std::shared_ptr<SpinModel::SpinResult> _baseSpinResult;
    Engine::Ref<PickemGame> pickemGame;
};

}  // namespace Slots

#pragma once

#include <vector>

#include "game/bonuses/wheels/advancing/AdvancingWheelWheel.h"

namespace Slots {

class AdvancingWheelBonus;
class IBonus;

// In a machine's scene: spins the wheels of an `AdvancingWheelBonus` onto their prizes. The scene's timeline
// hears the bonus's events, and says when.
class AdvancingWheelBonusGame : public Engine::Component {
public:
    void SpinCurrentWheel();  // nothing while one turns, or its prize is shown
    void OutroFinished();
    static std::int64_t GetBaseBet();  // that of one line; at least 1

    void OnStarted() override;

    std::vector<Engine::Ref<AdvancingWheelWheel>> Wheels;  // one for each tier

private:
    using Entry = SpinModel::AdvancingWheelPrizeEntry;

    void BonusStarted(IBonus* bonus);
    Engine::Routine Spin(Entry entry);
    Engine::Routine TurnTo(Engine::Ref<AdvancingWheelWheel> wheel, int slot);
    void PlayHitSound(const AdvancingWheelPrizeController& slot, const Entry& entry) const;
    void Score(const Entry& entry);

    Engine::Vector3 SpinAxis{1, 0, 0};
    AUTHORED(AdvancingWheelBonusGame, Wheels, SpinAxis, SpinCurrentWheel, OutroFinished)

    Engine::Ref<AdvancingWheelBonus> _wheelBonus;
    bool _isSpinning = false;
};

}  // namespace Slots

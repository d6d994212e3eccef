#pragma once

#include <vector>

#include "game/bonuses/wheels/advancing/AdvancingWheelWheel.h"

namespace Slots {

class AdvancingWheelBonus;
class IBonus;

// Spins the wheels of an `AdvancingWheelBonus` to their prizes, in the machine's scene. The scene's timeline
// reacts to the bonus's events, and calls this object when a wheel has to spin.
class AdvancingWheelBonusGame : public Engine::Component {
public:
    void SpinCurrentWheel();  // does nothing while a wheel spins or shows its prize
    void OutroFinished();
    static std::int64_t GetBaseBet();  // the bet of a single line, at least 1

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

#pragma once

#include <memory>
#include <vector>

#include "game/bonuses/wheels/advancing/AdvancingWheelPrizeController.h"

namespace Slots {

// One wheel of the row. The payouts on which it will stop are dealt to its slots beforehand. The other slots
// get random payouts that are never won.
class AdvancingWheelWheel : public Engine::Component {
public:
    using Entry = SpinModel::AdvancingWheelPrizeEntry;

    void Initialize(const SpinModel::AdvancingWheelDetails& details);  // later calls do nothing
    void SetPrizes(const std::vector<std::shared_ptr<Entry>>& entries);
    // Returns the index of a slot that shows this prize. If there is none, it logs an error and returns -1.
    int GetPrizeIndex(const Entry& entry) const;
    // Changes a slot of the same name to this prize, and returns its index; -1 if there is none.
    int MakeRoomFor(const Entry& entry);
    int GetPrizeTier(std::int64_t value) const;  // the index of the payout's background

    float Rotation() const { return _rotation; }  // in degrees
    void Rotate(float degrees, Engine::Vector3 axis);

    std::vector<Engine::Ref<AdvancingWheelPrizeController>> Prizes;

private:
    void Deal(AdvancingWheelPrizeController& slot, const Entry& entry) const;
    Entry DrawDecoration(PrizeName name) const;

    Engine::Ref<Engine::SceneObject> WheelTransform;
    std::vector<Engine::Ref<Engine::SceneObject>> PrizeTransforms;  // evenly around the wheel
    Engine::Ref<AdvancingWheelPrizeController> PrizePrefab;
    AUTHORED(AdvancingWheelWheel, WheelTransform, PrizeTransforms, PrizePrefab)

    bool _initialized = false;
    float _rotation = 0;
    std::vector<std::int64_t> _orderedPrizes;  // all payouts of this wheel's pools, in base bets
    SpinModel::AdvancingWheelDetails _wheelDetails;
};

}  // namespace Slots

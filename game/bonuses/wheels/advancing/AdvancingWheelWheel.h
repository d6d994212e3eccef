#pragma once

#include <memory>
#include <vector>

#include "game/bonuses/wheels/advancing/AdvancingWheelPrizeController.h"

namespace Slots {

// One wheel of the row. The payouts that it will stop on are dealt to its slots beforehand; what the others
// show is drawn here, and never won.
class AdvancingWheelWheel : public Engine::Component {
public:
    using Entry = SpinModel::AdvancingWheelPrizeEntry;

    void Initialize(const SpinModel::AdvancingWheelDetails& details);  // later calls do nothing
    void SetPrizes(const std::vector<std::shared_ptr<Entry>>& entries);
    int GetPrizeIndex(const Entry& entry) const;  // of a slot that shows it; none: -1, and an error
    int MakeRoomFor(const Entry& entry);          // on a slot of its name; none: -1
    int GetPrizeTier(std::int64_t value) const;   // which of the payouts' backgrounds

    float Rotation() const { return _rotation; }  // in degrees
    void Rotate(float degrees, Engine::Vector3 axis);

    std::vector<Engine::Ref<AdvancingWheelPrizeController>> Prizes;

private:
    void Deal(AdvancingWheelPrizeController& slot, const Entry& entry) const;
    Entry DrawDecoration(PrizeName name) const;

    Engine::Ref<Engine::SceneObject> WheelTransform;
    std::vector<Engine::Ref<Engine::SceneObject>> PrizeTransforms;  // evenly around it
    Engine::Ref<AdvancingWheelPrizeController> PrizePrefab;
    AUTHORED(AdvancingWheelWheel, WheelTransform, PrizeTransforms, PrizePrefab)

    bool _initialized = false;
    float _rotation = 0;
    std::vector<std::int64_t> _orderedPrizes;  // all payouts of its pools, in base bets
    SpinModel::AdvancingWheelDetails _wheelDetails;
};

}  // namespace Slots

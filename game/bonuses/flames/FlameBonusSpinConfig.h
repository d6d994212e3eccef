#pragma once

#include <string>
#include <vector>

#include "game/reels/BaseMachineConfig.h"
#include "game/spin_service/model/Positions.h"

namespace Slots {

struct BonusFlameIteration {
    std::vector<std::string> BonusFlamePositions;
};
BOOST_DESCRIBE_STRUCT(BonusFlameIteration, (), (BonusFlamePositions))

// The flames that a developer's spin asks for. A cell is written as "2;1": its column and its row.
class FlameBonusSpinConfig : public BaseMachineConfig {
public:
    using Cells = std::vector<SpinModel::Position2D>;

    Cells FlameMarkPositions() const;
    std::vector<Cells> BonusFlamePositions() const;  // by round

private:
    std::vector<std::string> _flameMarkPositions;
    std::vector<BonusFlameIteration> _bonusFlamePositions;
    AUTHORED(FlameBonusSpinConfig, _flameMarkPositions, _bonusFlamePositions)
};

}  // namespace Slots

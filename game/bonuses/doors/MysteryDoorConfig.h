#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// What a debug spin settles of the doors.
class MysteryDoorConfig : public BaseMachineConfig {
public:
    const std::string& BonusName() const { return _bonusName; }
    std::optional<std::vector<std::vector<std::string>>> PickemConfig() const;  // by level; or none

private:
    std::string _bonusName;
    std::vector<std::string> _pickemConfig;  // for each level its picks: "PRIZE;COLLECT"
    AUTHORED(MysteryDoorConfig, _bonusName, _pickemConfig)
};

}  // namespace Slots

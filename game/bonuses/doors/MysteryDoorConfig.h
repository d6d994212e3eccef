#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// What a debug spin fixes in advance: the bonus behind the door, and the prizes of the board of picks.
class MysteryDoorConfig : public BaseMachineConfig {
public:
    const std::string& BonusName() const { return _bonusName; }
    // The prizes of each level, or nullopt if they are left to chance.
    std::optional<std::vector<std::vector<std::string>>> PickemConfig() const;

private:
    std::string _bonusName;
    std::vector<std::string> _pickemConfig;  // the picks of each level, written as "PRIZE;COLLECT"
    AUTHORED(MysteryDoorConfig, _bonusName, _pickemConfig)
};

}  // namespace Slots

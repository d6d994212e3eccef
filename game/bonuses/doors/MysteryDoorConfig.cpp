/*
 * Splits the configured text of each level into its prizes, so that a debug spin can fix the
 * board.
 */
#include "game/bonuses/doors/MysteryDoorConfig.h"

#include <boost/algorithm/string/split.hpp>

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(MysteryDoorConfig, BaseMachineConfig);

std::optional<std::vector<std::vector<std::string>>> MysteryDoorConfig::PickemConfig() const {
    if (_pickemConfig.empty()) return std::nullopt;
    std::vector<std::vector<std::string>> levels;
    // Each semicolon separates two entries, so "PRIZE;COLLECT" becomes a level of two picks.
    // Spaces are kept as part of an entry.
    for (const std::string& level : _pickemConfig)
        boost::split(levels.emplace_back(), level, [](char letter) { return letter == ';'; });
    return levels;
}

}  // namespace Slots

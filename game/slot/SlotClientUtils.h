#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "game/state/machines/PersonalProgJackpotTier.h"

namespace Slots {

class IMachineInformation;
struct StoreProduct;

// Look-ups that many screens of a machine need.
namespace SlotClientUtils {

inline constexpr std::string_view GLOBAL_SCOPE = "global";
inline constexpr std::string_view MINOR_TIER = "Minor", MAJOR_TIER = "Major", GRAND_TIER = "Grand";

// ---- Stops ----

// Returns nullopt if one of the stops is missing.
std::optional<std::vector<std::int32_t>> ConvertReelStopsToCurrentStops(
    const std::vector<std::optional<std::int32_t>>& stops);

// ---- Personal jackpots (the highest tier comes first; nullopt if there is no such tier) ----

using Tier = std::optional<PersonalProgJackpotTier>;
Tier GetGrandJackpotTier(const IMachineInformation& machine);
Tier GetHighestAvailableTier(const IMachineInformation& machine);
Tier GetLowestAvailableTier(const IMachineInformation& machine);
Tier GetJackpotTierFromName(const IMachineInformation& machine, std::string_view tierName);

// The index in the jackpot panel, from 0 for "Grand" to 2 for "Minor"; -1 for any other name.
std::int32_t GetJackpotIndexFromName(std::string_view tierName);
Tier GetPersonalProgTierFromJackpotIndex(const IMachineInformation& machine, std::int32_t jackpotIndex);

// The tiers that can be won with this bet.
std::optional<std::vector<PersonalProgJackpotTier>> GetPersonalProgTier(const IMachineInformation& machine,
                                                                        std::int32_t betIndex);
Tier GetHighestQualifiedJackpotTier(const IMachineInformation* machine, std::int32_t betIndex);
Tier GetMinimumQualifiedJackpotTier(const IMachineInformation& machine, std::int32_t betIndex);

// ---- The store ----

std::shared_ptr<StoreProduct> GetStoreProductFromShortCode(std::string_view shortCode);  // null if unknown

}  // namespace SlotClientUtils
}  // namespace Slots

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

// None if one of them is absent.
std::optional<std::vector<std::int32_t>> ConvertReelStopsToCurrentStops(
    const std::vector<std::optional<std::int32_t>>& stops);

// ---- Personal jackpots. The highest tier comes first; what is not there is none ----

using Tier = std::optional<PersonalProgJackpotTier>;
Tier GetGrandJackpotTier(const IMachineInformation& machine);
Tier GetHighestAvailableTier(const IMachineInformation& machine);
Tier GetLowestAvailableTier(const IMachineInformation& machine);
Tier GetJackpotTierFromName(const IMachineInformation& machine, std::string_view tierName);

// From "Grand", 0, to "Minor", 2, as the panel shows them; -1 for another name.
std::int32_t GetJackpotIndexFromName(std::string_view tierName);
Tier GetPersonalProgTierFromJackpotIndex(const IMachineInformation& machine, std::int32_t jackpotIndex);

// Those that can be won with this bet.
std::optional<std::vector<PersonalProgJackpotTier>> GetPersonalProgTier(const IMachineInformation& machine,
                                                                        std::int32_t betIndex);
Tier GetHighestQualifiedJackpotTier(const IMachineInformation* machine, std::int32_t betIndex);
Tier GetMinimumQualifiedJackpotTier(const IMachineInformation& machine, std::int32_t betIndex);

// ---- The store ----

std::shared_ptr<StoreProduct> GetStoreProductFromShortCode(std::string_view shortCode);  // none: nullptr

}  // namespace SlotClientUtils
}  // namespace Slots

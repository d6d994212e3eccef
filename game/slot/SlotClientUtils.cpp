/*
 * Answers look-ups about reel stops, personal jackpot tiers and store products. The jackpot
 * functions start from the tiers in the machine's lobby ticker and narrow them by name, panel
 * index or bet. Several take the front or back of that list, so they depend on its order. Nothing
 * is kept between calls.
 */
#include "game/slot/SlotClientUtils.h"

#include <algorithm>
#include <array>

#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/state/store/StoreProduct.h"

namespace Slots::SlotClientUtils {
namespace {

// The position in this array is the jackpot index. One function below turns a name into it and
// another turns it back, so a new order changes both.
constexpr std::array kJackpots{GRAND_TIER, MAJOR_TIER, MINOR_TIER};

// Gives a list of the caller's own, which GetPersonalProgTier may then filter. It is empty if the
// machine has no ticker.
std::vector<PersonalProgJackpotTier> TiersOf(const IMachineInformation& machine) {
    const auto ticker = machine.JackpotTickerLobbyInformation();
    return ticker ? ticker->JackpotTiers() : std::vector<PersonalProgJackpotTier>();
}

Tier First(const std::vector<PersonalProgJackpotTier>& tiers) {
    return tiers.empty() ? Tier() : tiers.front();
}

}  // namespace

std::optional<std::vector<std::int32_t>> ConvertReelStopsToCurrentStops(
    const std::vector<std::optional<std::int32_t>>& stops) {
    // All or nothing: one missing stop among five gives nullopt, while an empty list gives an
    // empty list.
    if (!std::ranges::all_of(stops, &std::optional<std::int32_t>::has_value)) return std::nullopt;
    std::vector<std::int32_t> converted;
    for (const auto& stop : stops) converted.push_back(*stop);
    return converted;
}

// ---- Personal jackpots ----

Tier GetHighestAvailableTier(const IMachineInformation& machine) { return First(TiersOf(machine)); }
Tier GetLowestAvailableTier(const IMachineInformation& machine) {
    const auto tiers = TiersOf(machine);
    return tiers.empty() ? Tier() : tiers.back();
}

Tier GetJackpotTierFromName(const IMachineInformation& machine, std::string_view tierName) {
    const auto tiers = TiersOf(machine);
    const auto found = std::ranges::find(tiers, tierName, &PersonalProgJackpotTier::name);
    return found == tiers.end() ? Tier() : *found;
}
Tier GetGrandJackpotTier(const IMachineInformation& machine) {
    return GetJackpotTierFromName(machine, GRAND_TIER);
}

std::int32_t GetJackpotIndexFromName(std::string_view tierName) {
    const auto found = std::ranges::find(kJackpots, tierName);
    return found == kJackpots.end() ? -1 : std::int32_t(found - kJackpots.begin());
}
Tier GetPersonalProgTierFromJackpotIndex(const IMachineInformation& machine, std::int32_t jackpotIndex) {
    // Index 1 becomes "Major", which is then sought among the machine's own tiers. So a valid
    // index still gives nullopt if the machine lacks that tier.
    const bool isKnown = jackpotIndex >= 0 && jackpotIndex < std::int32_t(kJackpots.size());
    return GetJackpotTierFromName(machine, isKnown ? kJackpots[std::size_t(jackpotIndex)] : "");
}

std::optional<std::vector<PersonalProgJackpotTier>> GetPersonalProgTier(const IMachineInformation& machine,
                                                                        std::int32_t betIndex) {
    auto tiers = TiersOf(machine);
    // Both limits belong to the range: a tier from 2 to 5 stays for the bets 2 and 5, and goes for
    // 1 and 6.
    std::erase_if(tiers, [&](const PersonalProgJackpotTier& tier) {
        return betIndex < tier.minBetIndex || betIndex > tier.maxBetIndex;
    });
    // A list that is returned thus has at least one tier, and callers may use its elements without
    // a check.
    if (tiers.empty()) return std::nullopt;
    return tiers;
}

// Accepts a null machine, unlike its neighbours. Filtering keeps the order, so the first tier left
// is the highest.
Tier GetHighestQualifiedJackpotTier(const IMachineInformation* machine, std::int32_t betIndex) {
    const auto tiers = machine ? GetPersonalProgTier(*machine, betIndex) : std::nullopt;
    return tiers ? First(*tiers) : Tier();
}
Tier GetMinimumQualifiedJackpotTier(const IMachineInformation& machine, std::int32_t betIndex) {
    const auto tiers = GetPersonalProgTier(machine, betIndex);
    if (!tiers) return std::nullopt;
    return *std::ranges::min_element(
        *tiers, {}, [](const PersonalProgJackpotTier& tier) { return GetJackpotIndexFromName(tier.name); });
}

// ---- The store ----

std::shared_ptr<StoreProduct> GetStoreProductFromShortCode(std::string_view shortCode) {
    // Null entries are passed over, and the first product with the code is returned.
    for (const auto& product : ExternalDataRepository::Instance().StoreInformation().Products())
        if (product && product->shortCode == shortCode) return product;
    return nullptr;
}

}  // namespace Slots::SlotClientUtils

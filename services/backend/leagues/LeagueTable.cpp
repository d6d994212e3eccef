/*
 * Looks up what a league standing is worth and works out where a week's rank leads, straight from
 * the JSON list of tiers. Lookups by tier or star go through NearestEntry, which pulls an index
 * outside a list to its nearest end. The table holds a reference to the list of tiers, not a copy,
 * so the Offers it was made from must outlive it.
 */
#include "services/backend/leagues/LeagueTable.h"

#include <algorithm>
#include <cmath>

namespace Services {

constexpr int kLastRewardedRank = 10;

LeagueTable::LeagueTable(const Offers& offers)
    : _tiers(offers.GameConfig("LeaguesConfig").at("leagues").as_array()) {}

// Of three entries, index -1 gives the first and 7 the last. An empty list throws, because not
// even index 0 exists.
static const boost::json::value& NearestEntry(const boost::json::array& list, int index) {
    return list.at(std::size_t(std::max(0, std::min(index, int(list.size()) - 1))));
}

const boost::json::array& LeagueTable::StarsOf(int tier) const {
    return NearestEntry(_tiers, tier).at("stars").as_array();
}
const boost::json::object& LeagueTable::StarOf(Standing standing) const {
    return NearestEntry(StarsOf(standing.tier), standing.stars - 1).as_object();
}

// ---- Names ----

std::string LeagueTable::TierName(int tier) const {
    return TextIn(NearestEntry(_tiers, tier).as_object(), "name");
}
std::string LeagueTable::CodeOf(Standing standing) const {
    return TierName(standing.tier) + "." + std::to_string(standing.stars);
}

std::optional<Standing> LeagueTable::Find(std::string_view code) const {
    for (int tier = 0; tier < std::ssize(_tiers); ++tier)
        for (int stars = 1; stars <= std::ssize(StarsOf(tier)); ++stars)
            if (CodeOf({tier, stars}) == code) return Standing{tier, stars};
    return std::nullopt;
}

// With five stars in each tier, star 3 of tier 2 has the height 5 + 5 + 3 = 13.
int LeagueTable::Height(Standing standing) const {
    int stars = standing.stars;
    for (int tier = 0; tier < standing.tier; ++tier) stars += int(StarsOf(tier).size());
    return stars;
}

// ---- What a standing is worth ----

// If the present tier does not have the benefit, the highest of the lower tiers holds.
float LeagueTable::Benefit(Standing standing, std::string_view name) const {
    // A tier with fewer stars is covered too, because StarOf then returns its last star again.
    constexpr int kAllStars = 5;
    float benefit = FirstBenefit(standing.tier, standing.stars, name);
    if (benefit > 0) return benefit;
    for (int tier = 0; tier < standing.tier; ++tier)
        benefit = std::max(benefit, FirstBenefit(tier, kAllStars, name));
    return benefit;
}

// The lowest star that has the benefit decides, even if a higher one has more: 0, 0.1 and 0.2 on
// three stars give 0.1.
float LeagueTable::FirstBenefit(int tier, int stars, std::string_view name) const {
    for (int star = 1; star <= stars; ++star)
        if (const auto benefit = NumberIn<float>(StarOf({tier, star}).at("benefits").as_object(), name);
            benefit > 0)
            return benefit;
    return 0;
}

std::vector<std::string> LeagueTable::Perks(Standing standing) const {
    std::vector<std::string> perks;
    for (int tier = 0; tier < std::ssize(_tiers); ++tier)
        for (int stars = 1; stars <= std::ssize(StarsOf(tier)) && Standing{tier, stars} <= standing; ++stars)
            if (const auto* list = StarOf({tier, stars}).if_contains("perks"))
                for (const auto& perk : list->as_array()) perks.push_back(TextIn(perk.as_object(), "name"));
    return perks;
}

// ---- The end of a week ----

Standing LeagueTable::After(Standing standing, int rank, bool hasPoints) const {
    // The first zone that contains the rank counts; a rank in no zone gives 0, and the standing
    // stays.
    const auto starsOfZone = [&](const char* zones) {
        for (const auto& entry : StarOf(standing).at(zones).as_array()) {
            const auto& zone = entry.as_object();
            if (rank >= NumberIn<int>(zone, "rankStart") && rank <= NumberIn<int>(zone, "rankEnd"))
                return NumberIn<int>(zone, "positions");
        }
        return 0;
    };
    return Moved(standing, hasPoints ? starsOfZone("moveUp") - starsOfZone("moveDown") : -1);
}

// Carries stars over the borders of tiers. With five stars in each, tier 0 star 4 plus 3 is 7,
// which becomes tier 1 star 2; tier 1 star 1 minus 1 is 0, which becomes tier 0 star 5.
Standing LeagueTable::Moved(Standing standing, int stars) const {
    const auto count = [this](int tier) { return int(StarsOf(tier).size()); };
    standing.stars += stars;
    while (standing.stars > count(standing.tier) && standing.tier + 1 < std::ssize(_tiers))
        standing.stars -= count(standing.tier++);
    while (standing.stars < 1 && standing.tier > 0) standing.stars += count(--standing.tier);
    // After the loops, stars are out of range only at the top or the bottom of the table, where no
    // tier is left to move to.
    standing.stars = std::clamp(standing.stars, 1, count(standing.tier));
    return standing;
}

// Rank 1 gets ten times the payout, rank 10 gets it once, and from rank 11 on the factor is 0.
Coins LeagueTable::Reward(Standing standing, int rank) const {
    return std::llrint(NumberIn<double>(StarOf(standing), "rankPayout")) *
           std::max(0, kLastRewardedRank + 1 - rank);
}

}  // namespace Services

#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "services/backend/book/Records.h"
#include "services/backend/offers/Offers.h"

namespace Services {

// A star of a tier. A new player has the lowest.
struct Standing {
    int tier = 0;
    int stars = 1;

    auto operator<=>(const Standing&) const = default;
};
BOOST_DESCRIBE_STRUCT(Standing, (), (tier, stars))

// The benefits of each standing, and the standing that follows from a week's rank. Read from "LeaguesConfig",
// which the game reads, too. A standing beyond the table counts as the nearest one in it.
class LeagueTable {
public:
    explicit LeagueTable(const Offers& offers);

    std::string TierName(int tier) const;
    std::string CodeOf(Standing standing) const;  // "Silver.2"
    std::optional<Standing> Find(std::string_view code) const;
    int Height(Standing standing) const;  // in stars, from the lowest

    // A benefit by its name in "benefits". 0.1 is a tenth more.
    float Benefit(Standing standing, std::string_view name) const;
    std::vector<std::string> Perks(Standing standing) const;  // with those of all lower stars

    Standing After(Standing standing, int rank, bool hasPoints) const;
    Coins Reward(Standing standing, int rank) const;

private:
    const boost::json::array& StarsOf(int tier) const;
    const boost::json::object& StarOf(Standing standing) const;
    float FirstBenefit(int tier, int stars, std::string_view name) const;
    Standing Moved(Standing standing, int stars) const;

    const boost::json::array& _tiers;
};

}  // namespace Services

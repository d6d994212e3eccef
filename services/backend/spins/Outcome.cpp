/*
 * Reads an outcome from its JSON record into a name, the terms to look for and a partly fixed
 * spin. Missing or null members leave their part of the spin open.
 */
#include "services/backend/spins/Outcome.h"

#include "services/backend/spins/Notes.h"
#include "services/backend/spins/Rule.h"

namespace Services {

// `name` is declared before `when`, so it has already been read when its usual terms are looked
// up.
Outcome::Outcome(const boost::json::object& json)
    : name(MemberOr<std::string>(json, "name", "")), when(MemberOr(json, "when", Wish::TermsFor(name))) {
    Require(!name.empty(), "an outcome needs a name");
    Require(!json.contains("weight") && !json.contains("result"),
            name + " has a weight or a result: bonuses are drawn by their rules");
    spin.reelSet = MemberOr<std::string>(json, "reelSetName", "");
    spin.stops = MemberOr<std::vector<int>>(json, "stops", {});
    spin.freeSpinReelSet = MemberOr<std::string>(json, "freeSpinReelSetName", "");
    spin.freeSpinStops = MemberOr<std::vector<std::vector<int>>>(json, "freeSpinStops", {});
    if (const auto* forced = GivenMember(json, "forced")) spin.forced = forced->as_object();
    spin.jackpot = MemberOr<std::string>(json, "jackpot", "");
    // `to_number` throws for a negative or fractional seed instead of changing it.
    if (const auto* seed = GivenMember(json, "seed")) spin.seed = seed->to_number<std::uint64_t>();
}

}  // namespace Services

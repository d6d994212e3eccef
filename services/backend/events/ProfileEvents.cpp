#include "services/backend/events/Event.h"
#include "services/backend/store/Goods.h"

// The player's name, things and profile.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

std::string AssetOf(const PlayerDetails& details, std::string_view feature, const char* otherwise) {
    const auto text = TextIn(details.features, feature);
    return text.empty() ? otherwise : text;
}

object CardOf(const Player& player) {
    const auto& details = player.Details();
    return {{"displayName", details.displayName},
            {"avatar", AssetOf(details, "avatar", "ProfileImg_Default")},
            {"ring", AssetOf(details, "ring", "No_Ring")},
            {"playerID", player.Id()},
            {"isOnline", true},
            {"ringRotates", false}};
}

object SetPlayerDisplayName(EventCall& call) {
    const auto name = call.Text("DisplayName");
    if (name.empty()) throw Refusal("DisplayName", "REQUIRED");
    call.player.ChangeDetails().displayName = name;
    return {};
}

object GetPlayerInventory(EventCall& call) {
    const auto category = call.Text("TypeFilter");
    const bool markAsSeen = call.request.GetString("MarkAsSeen") == "True";
    array items;
    for (const auto& item : call.player.Details().items) {
        if (!category.empty() && TextIn(item.type, "category") != category) continue;
        items.push_back({{"itemTypeId", item.id},
                         {"hasBeenSeen", item.seen},
                         {"itemType", item.type},
                         {"itemAcquired", MomentText(item.acquired)}});
    }
    if (markAsSeen)
        for (auto& item : call.player.ChangeDetails().items)
            if (category.empty() || TextIn(item.type, "category") == category) item.seen = true;
    return {{"result", {{"items", std::move(items)}}}};
}

object GetFriendCode(EventCall& call) { return {{"friendCode", call.player.Details().friendCode}}; }

// Nobody else plays on this device: of the players that are asked for, only this one is known.
object GetPlayerProfile(EventCall& call) {
    if (call.Text("PlayerId") != call.player.Id()) throw Refusal("PlayerId", "UNKNOWN");
    const auto& has = call.player.balances;
    std::int64_t spins = 0;
    for (const auto& [name, state] : call.player.Machines()) spins += state.spins;
    const auto statistic = [](const char* id, const char* name, const char* type, boost::json::value value) {
        return object{{"id", id}, {"name", name}, {"valueType", type}, {"value", std::move(value)}};
    };
    return {{"playerProfile",
             {{"card", CardOf(call.player)},
              {"profile", {{"gender", "None"}, {"ageRange", "unspecified"}}},
              {"playerLevel", has.level},
              {"playerXP", has.experience},
              {"nextLevelXP", call.offers.Money().ExperienceFor(has.level)},
              {"keys", has.keys},
              {"coins", has.coins},
              {"statistics", array{statistic("spins", "Total Spins", "number", spins),
                                   statistic("joined", "Member Since", "date",
                                             MomentText(call.player.Details().created).c_str())}}}}};
}

object GetPlayerProfileCards(EventCall& call) {
    boost::json::error_code error;
    const auto ids = boost::json::parse(call.Text("PlayerIds"), error);
    if (error || !ids.is_array()) throw Refusal("PlayerIds", "UNREADABLE");
    array cards;
    for (const auto& id : ids.get_array())
        if (id.is_string() && id.get_string() == call.player.Id()) cards.push_back(CardOf(call.player));
    return {{"playerProfileCards", std::move(cards)}};
}

object GetHelpshiftData(EventCall& call) {
    constexpr Seconds kNinetyDays = 90 * 24 * 60 * 60;
    const auto& purchases = PurchasesOf(call.player);
    std::int64_t cents = 0, recentCents = 0;
    for (const PastPurchase& purchase : purchases) {
        cents += purchase.cents;
        if (purchase.at + kNinetyDays > call.now) recentCents += purchase.cents;
    }
    return {{"totalSessions", 0},
            {"installDate", call.player.Details().created * 1000},
            {"totalPurchaseAmount", (cents + 50) / 100},
            {"vavurBalance", call.player.balances.vault},
            {"purchaseCount", purchases.size()},
            {"mostRecentPurchaseDate", purchases.empty() ? 0 : purchases.back().at * 1000},
            {"purchaseTotal", double(cents) / 100},
            {"ninetyDayTotal", double(recentCents) / 100},
            {"lastBetAmount", 0},
            {"lastMachine", call.player.Details().currentMachine},
            {"lastSessionDuration", 0}};
}

[[maybe_unused]] const bool profileEvents = AddEvents({{"SetPlayerDisplayName", SetPlayerDisplayName},
                                                       {"GetPlayerInventory", GetPlayerInventory},
                                                       {"GetFriendCode", GetFriendCode},
                                                       {"GetPlayerProfile", GetPlayerProfile},
                                                       {"GetPlayerProfileCards", GetPlayerProfileCards},
                                                       {"GetHelpshiftData", GetHelpshiftData}});

}  // namespace
}  // namespace Services

/*
 * Answers the store's requests from an authored catalogue and the player book. ShowOffers and Sell
 * both read the catalogue anew, look for a region around the request's coordinates and derive the
 * stock from a count of sold pieces that all players share. Sell makes its checks before it
 * changes a balance, that count or the player's list of sales. The list is the history, the basis
 * for the daily limit and the memory by which a repeated request gets its first answer again.
 */
#include "services/rewards/RewardShop.h"

#include "services/backend/events/Event.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/town/Townsfolk.h"
#include "services/identity/Guid.h"

namespace Services::RewardShop {
namespace {

using boost::json::array;
using boost::json::object;

// ---- What authors write ----

struct Region {
    std::string country, subdivision;
    // In degrees, with the edges included. West must not exceed east, so an area across the 180th
    // meridian takes two regions.
    double south = 0, north = 0, west = 0, east = 0;
};
BOOST_DESCRIBE_STRUCT(Region, (), (country, subdivision, south, north, west, east))

struct Reward {
    int id = 0;
    std::string name, summary, description, picture;
    std::int64_t cost = 0;
    std::optional<std::int64_t> stock;  // for all players together; no value if it is unlimited
    std::int64_t coins = 0, keys = 0;

    bool IsKeepsake() const { return coins == 0 && keys == 0; }
};
BOOST_DESCRIBE_STRUCT(Reward, (), (id, name, summary, description, picture, cost, stock, coins, keys))

struct Category {
    int id = 0;
    std::string name, image;
    std::vector<Reward> offers;
};
BOOST_DESCRIBE_STRUCT(Category, (), (id, name, image, offers))

struct Catalogue {
    // At 0 no new purchase passes, because a count of 0 sales already reaches the limit.
    int purchasesPerDay = 0;
    std::vector<Region> regions;
    std::vector<Category> categories;
};
BOOST_DESCRIBE_STRUCT(Catalogue, (), (purchasesPerDay, regions, categories))

// ---- What the book keeps: never an e-mail address or a place ----

struct Sale {
    // Name, price and goods are copied from the catalogue, so history and repeated answers stay
    // the same when a reward is changed or removed.
    std::string request, transaction, name;
    int offer = 0;
    std::int64_t cost = 0, coins = 0, keys = 0;
    Seconds at = 0;
};
BOOST_DESCRIBE_STRUCT(Sale, (), (request, transaction, name, offer, cost, coins, keys, at))

struct Sales {
    std::vector<Sale> all;
};
BOOST_DESCRIBE_STRUCT(Sales, (), (all))
constexpr Mark<Sales> kSales{"rewards bought"};

struct Sold {
    std::int64_t pieces = 0;
};
BOOST_DESCRIBE_STRUCT(Sold, (), (pieces))
constexpr Shared<Sold> kSold{"rewards sold"};  // by the offer's id

Catalogue ReadCatalogue(const Errand& errand) {
    Catalogue catalogue;
    ReadRecord(errand.offers.Document("rewards"), catalogue);
    // Done on reading, so the offer and the name kept in a sale carry the same amount.
    for (Category& category : catalogue.categories)
        for (Reward& reward : category.offers) FillGap(reward.name, "{coins}", NumberText(reward.coins));
    return catalogue;
}

// `region` is null unless the status is "Success". It points into the catalogue given to Locate,
// which has to outlive it.
struct Whereabouts {
    const char* status;
    const Region* region = nullptr;
};

Whereabouts Locate(const Catalogue& catalogue, const GSData& request) {
    const GSData coordinates = request.GetGSData("Coordinates");
    const auto latitude = coordinates.GetDouble("Latitude"), longitude = coordinates.GetDouble("Longitude");
    if (!latitude || !longitude || std::abs(*latitude) > 90 || std::abs(*longitude) > 180)
        return {"InvalidCoordinates"};
    // The first match counts, so where regions overlap, the earlier one supplies country and
    // subdivision.
    for (const Region& region : catalogue.regions)
        if (region.south <= *latitude && *latitude <= region.north && region.west <= *longitude &&
            *longitude <= region.east)
            return {"Success", &region};
    return {"UnavailableLocation"};
}

// Compares the keys in hand with the machines still locked by a key. With 2 keys and 3 such
// machines another key is of use; with 3 keys it is not.
bool HasALockForAnotherKey(const Offers& offers, const Player& player) {
    return player.balances.keys < std::ranges::count_if(
                                      offers.Machines(),
                                      [&](const auto& machine) {
                                          return machine.slots && machine.keyCost > 0 &&
                                                 !player.HasUnlocked(machine.name);
                                      });
}

// -1 if it is unlimited. Keys are sold out for a customer who has no lock left for another one.
std::int64_t StockOf(Errand& errand, const Reward& reward, const Player* customer) {
    // Without a known customer this rule is left out, and only the stock decides.
    if (reward.keys > 0 && customer && !HasALockForAnotherKey(errand.offers, *customer)) return 0;
    if (!reward.stock) return -1;
    const Sold* sold = errand.book.Find(kSold, std::to_string(reward.id));
    // If 7 were sold and the stock is then lowered to 5, the difference is -2. The bound makes it
    // 0, so a negative result keeps its one meaning, unlimited.
    return std::max<std::int64_t>(0, *reward.stock - (sold ? sold->pieces : 0));
}

// The store's request doesn't tell which player of this device asks.
const Player* LastInTheLobby(PlayerBook& book) {
    // Stays null if the book has nobody from outside the town.
    const Player* last = nullptr;
    for (const Player* player : book.Everybody())
        if (!IsOfTheTown(player->Id()) && (!last || LastSeen(*player) > LastSeen(*last))) last = player;
    return last;
}

// An empty `id` equals no reward's id, so a request without one finds nothing. The result points
// into the catalogue.
const Reward* FindReward(const Catalogue& catalogue, std::optional<std::int64_t> id) {
    for (const Category& category : catalogue.categories)
        for (const Reward& reward : category.offers)
            if (reward.id == id) return &reward;
    return nullptr;
}

object Refused(std::string_view why, std::string_view result = "Refused") {
    return {{"Result", result}, {"Message", why}};
}

// Built from the stored sale alone, so the first answer and a repeated one list the same goods. A
// keepsake gives an empty list.
object Delivered(const Sale& sale) {
    array items;
    for (const auto& [type, amount] : {std::pair("Coins", sale.coins), {"Keys", sale.keys}})
        if (amount > 0) items.push_back({{"ItemTypeId", type}, {"Amount", amount}});
    return {{"Result", "Success"}, {"Message", ""}, {"VirtualItems", std::move(items)}};
}

}  // namespace

object ShowOffers(Errand& errand, const GSData& request, const std::string& pictures) {
    const Catalogue catalogue = ReadCatalogue(errand);
    const auto [status, region] = Locate(catalogue, request);
    if (!region) return {{"Status", status}};

    const Player* customer = LastInTheLobby(errand.book);
    array categories;
    for (const Category& category : catalogue.categories) {
        array items;
        for (const Reward& reward : category.offers)
            items.push_back({{"Identifier", reward.id},
                             {"Name", reward.name},
                             {"ShortDescription", reward.summary},
                             {"LongDescription", reward.description},
                             {"SmallImage", pictures + reward.picture},
                             {"LargeImage", pictures + reward.picture},
                             {"PurchaseType", reward.IsKeepsake() ? 2 : 1},
                             {"Cost", reward.cost},
                             {"Stock", StockOf(errand, reward, customer)}});
        // The name of a picture in the game, and no file.
        const bool isTag = !category.image.ends_with(".png");
        categories.push_back({{"Identifier", category.id},
                              {"Name", category.name},
                              {"Image", isTag ? category.image : pictures + category.image},
                              {"Items", std::move(items)}});
    }
    return {{"Status", status},
            {"StoreCategories", std::move(categories)},
            {"ResolvedGeoLocation", {{"Country", region->country}, {"Subdivision", region->subdivision}}}};
}

object Sell(Errand& errand, const GSData& request) {
    // A missing "PlayerId" is unequal, too, and is refused here.
    if (!errand.player || request.GetString("PlayerId") != errand.player->Id())
        return Refused("The player is not known");
    Player& player = *errand.player;
    const std::string requestId = request.GetString("RequestId").value_or("");
    if (!IsGuid(requestId)) return Refused("The request has no id");

    const Catalogue catalogue = ReadCatalogue(errand);
    const auto offer = request.GetLong("ItemId");
    const auto& sales = player.Read(kSales).all;
    // Comes before the checks of place, stock, bucks and daily limit. A customer whose first reply
    // got lost can ask again and succeed, even if that very purchase used up the last piece or the
    // last bucks.
    if (const auto known = std::ranges::find(sales, requestId, &Sale::request); known != sales.end())
        return known->offer == offer ? Delivered(*known) : Refused("The request was for another reward");

    const Reward* reward = FindReward(catalogue, offer);
    if (!reward) return Refused("There is no such reward");
    if (!Locate(catalogue, request).region) return Refused("Rewards are not offered here");
    // Only 0 refuses; -1 stands for unlimited.
    if (StockOf(errand, *reward, &player) == 0) return Refused("The reward is sold out");
    if (player.balances.rewardPoints < reward->cost) return Refused("The bucks do not suffice");
    const Seconds today = DayIn(errand.book, errand.now).begins;
    const auto isOfToday = [&](const Sale& sale) { return sale.at >= today; };
    // With a limit of 3, the third purchase finds 2 sales of today and passes, and the fourth
    // finds 3 and is refused. Repeated requests add no sale and don't count.
    if (std::ranges::count_if(sales, isOfToday) >= catalogue.purchasesPerDay)
        return Refused("No more rewards today", "PurchaseLimit");

    // The refusals all lie above, so a refused purchase costs nothing. Put any new check before
    // this line.
    player.balances.rewardPoints -= reward->cost;
    player.balances.keys = SaturatingSum(player.balances.keys, reward->keys);
    Pay(player, reward->coins);
    // Unlimited rewards are not counted. One that is given a stock later starts with all of it.
    if (reward->stock) ++errand.book.Change(kSold, std::to_string(reward->id)).pieces;
    return Delivered(player.Change(kSales).all.emplace_back(Sale{.request = requestId,
                                                                 .transaction = NewGuid(),
                                                                 .name = reward->name,
                                                                 .offer = reward->id,
                                                                 .cost = reward->cost,
                                                                 .coins = reward->coins,
                                                                 .keys = reward->keys,
                                                                 .at = errand.now}));
}

// Lists the oldest purchase first, and gives an empty array if there was none.
object TellHistory(const Player& player) {
    array history;
    for (const Sale& sale : player.Read(kSales).all)
        history.push_back({{"TransactionId", sale.transaction},
                           {"PlayerId", player.Id()},
                           {"Timestamp", MomentText(sale.at)},
                           {"ItemName", sale.name},
                           {"Cost", sale.cost}});
    return {{"History", std::move(history)}};
}

}  // namespace Services::RewardShop

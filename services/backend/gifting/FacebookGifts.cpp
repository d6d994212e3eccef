#include <algorithm>
#include <ranges>

#include "services/backend/events/Features.h"
#include "services/backend/friends/Friends.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/store/LeagueBonus.h"
#include "services/backend/town/Townsfolk.h"
#include "services/social/FacebookPeople.h"

// Gifts between Facebook friends who play, and the daily gift of the house. Gifts cost the sender nothing.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

constexpr const char* kHouseGift = "vavur";
constexpr std::size_t kMostRecipients = 50;  // in one request
constexpr Seconds kGiftIsKept = 7 * kDay;

struct FacebookGift {
    std::string id, sender;
    Seconds sent = 0;
};
BOOST_DESCRIBE_STRUCT(FacebookGift, (), (id, sender, sent))
struct GiftBox {
    std::vector<FacebookGift> gifts;  // the oldest first
    std::int64_t received = 0;
};
BOOST_DESCRIBE_STRUCT(GiftBox, (), (gifts, received))
constexpr Personal<GiftBox> kGiftBox{"facebook gifts"};

// What a player has done on a certain day. Counts only on that day.
struct GiftingDay {
    Seconds day = 0;
    int collected = 0;
    bool hasHouseGift = false;
    std::vector<std::string> recipients{};
};
BOOST_DESCRIBE_STRUCT(GiftingDay, (), (day, collected, hasHouseGift, recipients))
constexpr Mark<GiftingDay> kGiftingDay{"gifting day"};

GiftingDay TodayOf(const Act& act) {
    const GiftingDay& last = act.player.Read(kGiftingDay);
    return last.day == act.now / kDay ? last : GiftingDay{act.now / kDay};
}

// ---- Questions ----

Coins GiftingNumber(const Act& act, std::string_view name) {
    const auto* config = act.offers.PropertySet("GameConfig").if_contains("GiftingConfig");
    return config ? NumberIn<Coins>(config->as_object(), name) : 0;
}

bool IsOnFacebook(const Player& player) { return !player.Details().facebookId.empty(); }

std::vector<Player*> FacebookFriendsOf(const Act& act) {
    std::vector<Player*> friends;
    const auto* people = act.offers.Document("facebook").if_contains("people");
    if (!people || !IsOnFacebook(act.player)) return friends;
    const auto ids = FacebookPeople::FriendsOf(people->as_array(), act.player.Details().facebookId);
    for (Player* other : act.book.Everybody())
        if (std::ranges::count(ids, other->Details().facebookId) > 0) friends.push_back(other);
    return friends;
}

std::vector<FacebookGift> WaitingGifts(const Act& act) {
    auto gifts = act.player.Read(kGiftBox).gifts;
    std::erase_if(gifts, [&](const FacebookGift& gift) { return gift.sent + kGiftIsKept <= act.now; });
    return gifts;
}

// The numbers for badges. They count only gifts that can be collected today.
object CountsOf(const Act& act) {
    const GiftingDay today = TodayOf(act);
    const Coins allowance =
        std::max<Coins>(GiftingNumber(act, "friendGiftsCollectLimit") - today.collected, 0);
    return {{"giftsAvailable", std::min<Coins>(allowance, std::ssize(WaitingGifts(act)))},
            {"canRedeemVavur", IsOnFacebook(act.player) && !today.hasHouseGift}};
}

// ---- The rules ----

void PutIntoBox(Player& recipient, const Player& sender, Seconds now) {
    GiftBox& box = recipient.Change(kGiftBox);
    if (box.gifts.size() >= kLongestList) box.gifts.erase(box.gifts.begin());
    box.gifts.push_back({recipient.Id() + "-gift-" + std::to_string(++box.received), sender.Id(), now});
}

// Does nothing if the friend has already had his gift today.
void SendFacebookGift(Act& act, Player& recipient) {
    GiftingDay today = TodayOf(act);
    if (std::ranges::count(today.recipients, recipient.Id()) > 0) return;
    today.recipients.push_back(recipient.Id());
    act.player.Change(kGiftingDay) = today;
    PutIntoBox(recipient, act.player, act.now);
}

// Answers the coins, or no value if the player has no such gift now.
std::optional<Coins> CollectFacebookGift(Act& act, const std::string& id) {
    if (!IsOnFacebook(act.player)) return {};
    GiftingDay today = TodayOf(act);
    Coins coins = 0;
    if (id == kHouseGift) {
        if (std::exchange(today.hasHouseGift, true)) return {};
        coins = GiftingNumber(act, "houseGiftCoins");
    } else {
        auto gifts = WaitingGifts(act);
        if (today.collected++ >= GiftingNumber(act, "friendGiftsCollectLimit") ||
            std::erase_if(gifts, [&](const FacebookGift& gift) { return gift.id == id; }) == 0)
            return {};
        act.player.Change(kGiftBox).gifts = std::move(gifts);
        coins = GiftingNumber(act, "friendGiftCoins");
        coins += LeagueBonus(act, "giftCoinBonus", coins);
    }
    act.player.Change(kGiftingDay) = today;
    return Pay(act.player, coins);
}

// ---- Their events ----

object GetGiftingData(EventCall& call) {
    const GiftingDay today = TodayOf(call);
    const auto friends = FacebookFriendsOf(call);
    array sendable, gifts;
    for (const Player* other : friends)
        if (std::ranges::count(today.recipients, other->Id()) == 0)
            sendable.push_back({{"fbId", other->Details().facebookId},
                                {"profilePic", FacebookPeople::PortraitAddress(other->Details().facebookId)},
                                {"displayName", NameOf(*other)}});
    for (const FacebookGift& gift : WaitingGifts(call)) {
        const Player* sender = call.book.FindPlayer(gift.sender);
        const bool isKnown = sender && IsOnFacebook(*sender);
        gifts.push_back({{"id", gift.id},
                         {"collected", false},
                         {"senderName", isKnown ? NameOf(*sender) : ""},
                         {"senderProfileUrl",
                          isKnown ? FacebookPeople::PortraitAddress(sender->Details().facebookId) : ""},
                         {"timeSent", MomentText(gift.sent)},
                         {"coins", GiftingNumber(call, "friendGiftCoins")}});
    }
    object data = CountsOf(call);
    data["sendGiftsFriendsLimit"] = kMostRecipients;
    data["totalFriends"] = friends.size();
    data["sendableFriends"] = std::move(sendable);
    data["gifts"] = std::move(gifts);
    return {{"giftData", std::move(data)}};
}

object CollectGiftData(EventCall& call) {
    const auto payout = CollectFacebookGift(call, call.Text("GiftRecordId"));
    return {{"result", {{"success", payout.has_value()}, {"payout", payout.value_or(0)}}}};
}

// The attribute is a text that holds a list of ids. Ids of others than friends are ignored.
object SendGiftData(EventCall& call) {
    boost::json::error_code error;
    const auto ids = boost::json::parse(call.Text("FbIds"), error);
    if (error || !ids.is_array()) throw Refusal("FbIds", "UNREADABLE");
    if (ids.get_array().size() > kMostRecipients) throw Refusal("FbIds", "TOO_MANY");
    for (Player* other : FacebookFriendsOf(call))
        if (std::ranges::count(ids.get_array(), boost::json::value(other->Details().facebookId)) > 0) {
            SendFacebookGift(call, *other);
            Summon(call, other->Id());
        }
    return {};
}

object FacebookConnectSocialMigration(EventCall& call) {
    if (!IsOnFacebook(call.player)) throw Refusal("facebook", "NOT_CONNECTED");
    if (call.request.GetString("UpdateFriends") == "true")
        for (Player* other : FacebookFriendsOf(call))
            if (MakeFriends(call.player, *other, call.now)) Summon(call, other->Id());
    if (call.request.GetString("UpdateProfileCard") != "true") return {};
    const object portrait = {
        {"id", "FacebookPortrait"},
        {"name", "Facebook Portrait"},
        {"category", "avatar"},
        {"data", {{"assetUrl", FacebookPeople::PortraitAddress(call.player.Details().facebookId)}}}};
    return {{"addedItems", GiveItem(call, portrait)}};
}

// Begins a new day, with a gift from each friend.
object DebugResetGiftData(EventCall& call) {
    call.player.Change(kGiftingDay) = {};
    call.player.Change(kGiftBox).gifts.clear();
    for (const Player* other : FacebookFriendsOf(call)) PutIntoBox(call.player, *other, call.now);
    return {};
}

// ---- Its share in the rest ----

void LookAfterFacebookGifts(Visit& visit) {
    for (const FacebookGift& gift : WaitingGifts(visit)) CollectFacebookGift(visit, gift.id);
    for (Player* other : FacebookFriendsOf(visit)) SendFacebookGift(visit, *other);
}

void TellGiftCounts(const Act& act, object& block) {
    if (IsOnFacebook(act.player)) block.at("scriptData").as_object()["giftingData"] = CountsOf(act);
}

[[maybe_unused]] const bool facebookGifts =
    AddEvents({{"GetGiftingData", GetGiftingData},
               {"CollectGiftData", CollectGiftData},
               {"SendGiftData", SendGiftData},
               {"FacebookConnectSocialMigration", FacebookConnectSocialMigration},
               {"DebugResetGiftData", DebugResetGiftData}}) &&
    AddFeature("facebook gifts", {.describePlayer = TellGiftCounts}) &&
    AddHabit("facebook gifts", {.visit = LookAfterFacebookGifts});

}  // namespace
}  // namespace Services

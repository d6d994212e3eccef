/*
 * Serves the gift window of players on Facebook, on top of the daily record and the mail that
 * Gifts.h provides. GetGiftingData lists what can be sent and opened, SendGiftData sends to chosen
 * friends, and CollectGiftData leads to CollectFacebookGift, which opens a friend's gift or pays
 * the one from the house. FacebookFriendsOf decides who counts as a friend in all of this.
 * Entering the lobby moves gifts from the old box into the inbox, so that the other functions need
 * to look in one place only.
 */
#include <algorithm>
#include <ranges>

#include "services/backend/events/Features.h"
#include "services/backend/friends/Friends.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/gifting/Gifts.h"
#include "services/backend/town/Townsfolk.h"
#include "services/social/FacebookPeople.h"

// The window "Gifts", which opens for players on Facebook: their friends there can be given gifts too, and
// the house has one every day.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

// The game sends this in place of a mail's id to ask for the house's gift, so no mail may have it
// as its id.
constexpr const char* kHouseGift = "vavur";
// GetGiftingData tells the game this number, and SendGiftData refuses longer lists instead of
// cutting them.
constexpr std::size_t kMostRecipients = 50;  // in one request

// Older books keep the gifts of Facebook friends in a box of their own.
struct OldGift {
    std::string sender;
    Seconds sent = 0;
};
BOOST_DESCRIBE_STRUCT(OldGift, (), (sender, sent))
struct OldGiftBox {
    std::vector<OldGift> gifts;
};
BOOST_DESCRIBE_STRUCT(OldGiftBox, (), (gifts))
constexpr Personal<OldGiftBox> kOldGiftBox{"facebook gifts"};

// ---- Questions ----

bool IsOnFacebook(const Player& player) { return !player.Details().facebookId.empty(); }

std::vector<Player*> FacebookFriendsOf(const Act& act) {
    std::vector<Player*> friends;
    const auto* people = act.offers.Document("facebook").if_contains("people");
    if (!people || !IsOnFacebook(act.player)) return friends;
    const auto ids = FacebookPeople::FriendsOf(people->as_array(), act.player.Details().facebookId);
    // Turns Facebook ids into accounts by going through the whole book, so friends without an
    // account here drop out.
    for (Player* other : act.book.Everybody())
        if (std::ranges::count(ids, other->Details().facebookId) > 0) friends.push_back(other);
    return friends;
}

// The numbers for badges.
object CountsOf(const Act& act) {
    // Counts only what the day's limit still allows, while the list in GetGiftingData holds all
    // waiting gifts: with 5 waiting and 2 left for today, the badge says 2.
    return {{"giftsAvailable", GiftsOfToday(act).size()},
            {"canRedeemVavur", IsOnFacebook(act.player) && !TodayOf(act).hasHouseGift}};
}

// ---- The rules ----

// Answers the coins, or no value if the player has no such gift now.
std::optional<Coins> CollectFacebookGift(Act& act, const std::string& id) {
    if (!IsOnFacebook(act.player)) return {};
    if (id != kHouseGift) {
        const auto gift = OpenGift(act, id);
        // The bonus of the league is included, so the payout can be higher than the coins in the
        // gift's row.
        return gift ? std::optional(gift->paid) : std::nullopt;
    }
    GiftingDay today = TodayOf(act);
    // Sets the flag in the copy and asks for its former value in one step. A second request on the
    // same day ends here, before anything is stored or paid.
    if (std::exchange(today.hasHouseGift, true)) return {};
    act.player.Change(kGiftingDay) = std::move(today);
    return Pay(act.player, GiftingNumber(act, "houseGiftCoins"));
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
    for (const Mail* gift : WaitingGifts(call)) {
        const Player* sender = call.book.FindPlayer(gift->sender);
        // A gift may come from someone who is not on Facebook or no longer in the book. The row is
        // still listed, with empty texts for what is unknown.
        const bool hasPortrait = sender && IsOnFacebook(*sender);
        gifts.push_back({{"id", gift->id},
                         {"collected", false},
                         {"senderName", sender ? NameOf(*sender) : ""},
                         {"senderProfileUrl",
                          hasPortrait ? FacebookPeople::PortraitAddress(sender->Details().facebookId) : ""},
                         {"timeSent", MomentText(gift->sent)},
                         {"coins", gift->coins}});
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
    boost::system::error_code error;
    const auto ids = boost::json::parse(call.Text("FbIds"), error);
    if (error || !ids.is_array()) throw Refusal("FbIds", "UNREADABLE");
    if (ids.get_array().size() > kMostRecipients) throw Refusal("FbIds", "TOO_MANY");
    // Going through the friends and not through the ids makes strangers drop out, and an id that
    // is listed twice counts once. SendGift itself passes over friends who have had today's gift.
    for (Player* other : FacebookFriendsOf(call))
        if (std::ranges::count(ids.get_array(), boost::json::value(other->Details().facebookId)) > 0) {
            SendGift(call, *other);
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
    // The fixed id lets GiveItem add the portrait only once; a later request gets an empty list.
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
    // The old gifts must go before the new ones are posted, or they would all be removed together.
    RemoveMail(call.player, [](const Mail& mail) { return mail.kind == Mail::kGift; });
    // PostGift is used because SendGift would note the gift in the sender's day, and here the
    // caller is the one who receives.
    for (const Player* other : FacebookFriendsOf(call)) PostGift(call, call.player, other->Id());
    return {};
}

// ---- Its share in the rest ----

void EmptyOldGiftBox(EventCall& call, object&) {
    // Reading first avoids a change to the book for players whose old box is empty.
    if (call.player.Read(kOldGiftBox).gifts.empty()) return;
    // The box is emptied as the loop begins, so no gift is moved twice. Those older than mail is
    // kept are dropped; the others are worth what "friendGiftCoins" says now.
    for (const OldGift& gift : std::exchange(call.player.Change(kOldGiftBox).gifts, {}))
        if (gift.sent + kMailIsKept > call.now) PostGift(call, call.player, gift.sender);
}

void LookAfterFacebookGifts(Visit& visit) {
    // Can run on every visit, because SendGift allows each friend one gift a day.
    for (Player* other : FacebookFriendsOf(visit)) SendGift(visit, *other);
}

void TellGiftCounts(const Act& act, object& block) {
    // "scriptData" must be in the block already, since at() throws if it is missing.
    if (IsOnFacebook(act.player)) block.at("scriptData").as_object()["giftingData"] = CountsOf(act);
}

[[maybe_unused]] const bool facebookGifts =
    AddEvents({{"GetGiftingData", GetGiftingData},
               {"CollectGiftData", CollectGiftData},
               {"SendGiftData", SendGiftData},
               {"FacebookConnectSocialMigration", FacebookConnectSocialMigration},
               {"DebugResetGiftData", DebugResetGiftData}}) &&
    AddFeature("facebook gifts", {.describePlayer = TellGiftCounts, .enterLobby = EmptyOldGiftBox}) &&
    AddHabit("facebook gifts", {.visit = LookAfterFacebookGifts});

}  // namespace
}  // namespace Services

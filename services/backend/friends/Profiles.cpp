/*
 * Answers requests about profiles, profile cards and owned items, and keeps each player's looks,
 * last presence and biggest win. The handlers registered at the end check the caller or look up
 * another account, then build their replies from CardOf, PrivateProfileOf and StatisticsOf. Items
 * come in through GiveItem, which keeps a copy of the type with the player; Wear copies the
 * picture from there into the looks. Lobby visits and spins reach NotePresence and NoteWin through
 * the feature hooks, and what these note feeds the cards, the statistics and the list of recent
 * players.
 */
#include "services/backend/friends/Profiles.h"

#include <algorithm>

#include "services/backend/events/Features.h"
#include "services/backend/friends/Names.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

constexpr const char* kNameless = "Sailor";

// Holds the pictures themselves, not the ids of items, so a card can be built without searching
// the player's items. Wear has to copy every property of an item that cards show.
struct Looks {
    std::string avatar = "ProfileImg_Default", ring = "No_Ring";
    bool ringRotates = false;
    std::string gender = "None", ageRange = "unspecified";
};
// A new member of Looks must be listed here too, or code that works through Boost.Describe does
// not see it.
BOOST_DESCRIBE_STRUCT(Looks, (), (avatar, ring, ringRotates, gender, ageRange))
constexpr Personal<Looks> kLooks{"looks"};
constexpr Personal<Seconds> kLastSeen{"last seen"};
constexpr Mark<Coins> kBiggestWin{"biggest win"};

// Throws if the item's type has no object "data". The answer refers into the item, so it must not
// be used after the item is moved or removed.
const object& DataOf(const OwnedItem& item) { return item.type.at("data").as_object(); }

}  // namespace

void RequireCaller(const EventCall& call, std::string_view attribute) {
    if (call.Text(attribute) != call.player.Id()) throw Refusal(attribute, "NOT_YOURS");
}

Player& NamedPlayer(const EventCall& call, std::string_view attribute) {
    Player* player = call.book.FindPlayer(call.Text(attribute));
    if (!player) throw Refusal(attribute, "UNKNOWN");
    return *player;
}

std::string NameOf(const Player& player) {
    return player.Details().displayName.empty() ? kNameless : player.Details().displayName;
}

// Online means noted strictly less than an hour ago; someone last noted exactly an hour ago is
// shown as offline.
object CardOf(const Player& player, Seconds now) {
    const Looks& looks = player.Read(kLooks);
    return {{"displayName", NameOf(player)},
            {"avatar", looks.avatar},
            {"ring", looks.ring},
            {"playerID", player.Id()},
            {"isOnline", LastSeen(player) > now - kHour},
            {"ringRotates", looks.ringRotates}};
}

// Notes only full minutes, so that not every spin writes to the book.
void NotePresence(Act& act) {
    // The stored time can lag behind the player's last action by almost a minute, which matters
    // little against the hour that CardOf allows.
    if (act.now >= LastSeen(act.player) + kMinute) act.player.Change(kLastSeen) = act.now;
}

Seconds LastSeen(const Player& player) { return player.Read(kLastSeen); }

// ---- Things ----

array GiveItem(Act& act, const object& type) {
    const auto id = TextIn(type, "id");
    // Checked before ChangeDetails, so giving an owned item again changes nothing. Other functions
    // rely on this and give the same items repeatedly.
    if (std::ranges::count(act.player.Details().items, id, &OwnedItem::id) > 0) return {};
    object kept = type;
    // "for" only says when an item is given. It is dropped here because the kept type goes out to
    // the game, both in this answer and in the inventory.
    kept.erase("for");
    // The player's copy has to be made first, because the next line moves the type into the
    // answer. The item starts as not yet seen.
    act.player.ChangeDetails().items.push_back({id, act.now, false, kept});
    return array(1, std::move(kept));
}

array GiveItem(Act& act, std::string_view id) {
    for (const auto& type : act.offers.Document("items").at("laterItems").as_array())
        if (type.at("id").as_string() == id) return GiveItem(act, type.as_object());
    // An id that the list lacks gives the same empty answer as an item that the player already
    // has.
    return {};
}

array GiveItemsFor(Act& act, std::string_view occasion, const boost::json::value& which) {
    array given;
    for (const auto& type : act.offers.Document("items").at("laterItems").as_array()) {
        const auto* occasions = type.as_object().if_contains("for");
        // "for" maps occasions to values, and the value must be equal in kind as well as in
        // content: {"level": 5} matches the number 5, but not the text "5". An item without "for"
        // is passed over, and can only be given by its id.
        const auto* wanted = occasions ? occasions->as_object().if_contains(occasion) : nullptr;
        if (!wanted || *wanted != which) continue;
        for (auto& item : GiveItem(act, type.as_object())) given.push_back(std::move(item));
    }
    return given;
}

// Goes through all open machines on every call. That is harmless, because GiveItem leaves out what
// the player already owns, and it makes up for items that were added to a machine after the player
// opened it.
array GiveItemsOfOpenMachines(Act& act) {
    array given;
    for (const auto& [name, state] : act.player.Machines())
        if (state.unlocked)
            for (auto& item : GiveItemsFor(act, "machine", name.c_str())) given.push_back(std::move(item));
    return given;
}

void DressNewcomer(Player& player, const Offers& offers) {
    const auto avatar = TextIn(offers.GameConfig("PlayerProfileConfig"), "defaultAvatarUrl");
    // Writes only if the configuration names a portrait and it differs from the present one.
    if (!avatar.empty() && avatar != player.Read(kLooks).avatar) player.Change(kLooks).avatar = avatar;
}

void Wear(Player& player, std::string_view item) {
    const auto& owned = player.Details().items;
    const auto found = std::ranges::find(owned, item, &OwnedItem::id);
    // Ownership is settled before the looks are touched, so a refused item leaves them as they
    // were.
    if (found == owned.end()) throw Refusal("error", "Item not owned");
    const object& data = DataOf(*found);
    Looks& looks = player.Change(kLooks);
    // Whatever is not of the category "avatar" is worn as a ring.
    if (TextIn(found->type, "category") == "avatar") {
        looks.avatar = TextIn(data, "assetUrl");
    } else {
        looks.ring = TextIn(data, "assetUrl");
        // Set anew with each ring, or a still ring would go on turning after a rotating one. Only
        // a JSON true counts; a missing member or the text "true" means no rotation.
        looks.ringRotates = data.contains("rotate") && data.at("rotate") == true;
    }
}

namespace {

object GetPlayerInventory(EventCall& call) {
    if (call.request.ContainsKey("PlayerId")) RequireCaller(call, "PlayerId");
    const auto category = call.Text("TypeFilter");
    const bool markAsSeen = call.request.GetString("MarkAsSeen") == "True";
    // Has to come before the list is built, or the items given here would be missing from this
    // answer.
    GiveItemsOfOpenMachines(call);  // for machines that opened before they brought any
    array items;
    for (const auto& item : call.player.Details().items) {
        if (!category.empty() && TextIn(item.type, "category") != category) continue;
        items.push_back({{"itemTypeId", item.id},
                         {"hasBeenSeen", item.seen},
                         {"itemType", item.type},
                         {"itemAcquired", MomentText(item.acquired)}});
    }
    // Marked only after the list was built, so this answer still shows new items as unseen and the
    // next one shows them as seen. The filter is the same as above: items of other categories stay
    // unseen.
    if (markAsSeen)
        for (auto& item : call.player.ChangeDetails().items)
            if (category.empty() || TextIn(item.type, "category") == category) item.seen = true;
    return {{"result", {{"items", std::move(items)}}}};
}

// ---- The player's own profile ----

// The game sends the name of the device, which serves only until the player has chosen a name.
object SetPlayerDisplayName(EventCall& call) {
    const auto offered = call.Text("DisplayName");
    const NameLength length = PlayerNameLength(call.offers);
    // A stored name is never overwritten here. The offered one is cut before it is checked, so a
    // long name is shortened and not refused: with a limit of 16, a name of 20 letters keeps its
    // first 16. If the rest is still refused, the fixed name is stored, and the account counts as
    // named from then on.
    if (call.player.Details().displayName.empty())
        call.player.ChangeDetails().displayName =
            AcceptedName(FirstLetters(offered, length.most), length, call.offers).value_or(kNameless);
    return {};
}

object PrivateProfileOf(const Player& player) {
    return {{"gender", player.Read(kLooks).gender}, {"ageRange", player.Read(kLooks).ageRange}};
}

// The card in the request names an item by its id or by its picture.
void WearWhatIsChosen(Player& player, const GSData& card, const std::string& category,
                      const std::string& worn) {
    // For the category "avatar" the members are "avatarItemTypeId" and "avatar". If both are sent,
    // the id decides and the picture is ignored.
    const auto id = card.GetString(category + "ItemTypeId").value_or("");
    const auto picture = card.GetString(category).value_or(worn);
    // What is already worn may stay without being owned. The default pictures need this, as a
    // player can wear them without having an item for them.
    if (id.empty() && picture == worn) return;
    for (const auto& item : player.Details().items)
        if (TextIn(item.type, "category") == category &&
            (id.empty() ? TextIn(DataOf(item), "assetUrl") == picture : item.id == id))
            return Wear(player, item.id);
    throw Refusal("error", "Item not owned");
}

object UpdatePlayerProfile(EventCall& call) {
    const auto update = call.request.GetGSData("PlayerProfile");
    const auto card = update.GetGSData("card"), profile = update.GetGSData("profile");
    // A card without "playerId" is refused as well, since an empty optional differs from every id.
    if (card.GetString("playerId") != call.player.Id()) throw Refusal("error", "Not your profile");
    const std::string worn = NameOf(call.player);  // may stay, even if it could not be chosen any more
    const auto wished = card.GetString("displayName").value_or("");
    const auto name =
        wished == worn ? worn : AcceptedName(wished, PlayerNameLength(call.offers), call.offers);
    // The profile editor has a text for this error only.
    if (!name) throw Refusal("error", "Blacklisted name");

    Looks& looks = call.player.Change(kLooks);
    // The pointers lead into the player's looks, so an accepted text is stored at once. A member
    // that the request leaves out is checked with its present value, which the defaults pass:
    // "unspecified" has 11 letters, within 1 to 20. An empty text is refused.
    for (const auto& [member, kept] : {std::pair("gender", &looks.gender), {"ageRange", &looks.ageRange}}) {
        const auto text = AcceptedName(profile.GetString(member).value_or(*kept), {1, 20}, call.offers);
        if (!text) throw Refusal("error", "Unreadable profile");
        *kept = *text;
    }
    WearWhatIsChosen(call.player, card, "avatar", looks.avatar);
    WearWhatIsChosen(call.player, card, "ring", looks.ring);
    // The name is stored after the last check that can refuse the request.
    call.player.ChangeDetails().displayName = *name;
    // Noted before the card is built, so that the answer shows the player as online.
    NotePresence(call);
    return {{"result",
             {{"playerProfileCard", CardOf(call.player, call.now)},
              {"playerProfile", PrivateProfileOf(call.player)},
              {"blackListedName", false},
              {"success", true}}}};
}

object GetFriendCode(EventCall& call) {
    RequireCaller(call, "PlayerId");
    return {{"friendCode", call.player.Details().friendCode}};
}

// ---- Anybody's ----

array StatisticsOf(const Player& player, const Offers& offers) {
    std::int64_t spins = 0, open = 0;
    // A machine must have more than 0 spins to replace this, so "None yet" stays for those who
    // have not played. Of two machines with equal spins, the one that comes first in the player's
    // list wins.
    std::pair<int, std::string> favorite{0, "None yet"};
    for (const auto& [name, state] : player.Machines()) {
        spins += state.spins;
        open += state.unlocked;
        // Spins on a machine that is not offered count in the total, but it cannot be the
        // favorite, because its display name comes from the offer.
        const auto* machine = offers.FindMachine(name);
        if (machine && state.spins > favorite.first)
            favorite = {state.spins, TextIn(machine->profile, "displayName")};
    }
    array statistics;
    const auto add = [&](const char* id, const char* name, const char* type, auto value) {
        statistics.push_back({{"id", id}, {"name", name}, {"valueType", type}, {"value", value}});
    };
    if (IsOfTheTown(player.Id())) add("playedBy", "Played by", "string", "this device");
    add("spins", "Total Spins", "number", spins);
    add("biggestWin", "Biggest Win", "number", player.Read(kBiggestWin));
    add("favorite", "Most Played", "string", favorite.second);
    add("machines", "Machines Opened", "number", open);
    add("items", "Portraits and Rings", "number", player.Details().items.size());
    if (!player.Details().friendCode.empty())
        add("friendCode", "Friend Code", "string", player.Details().friendCode);
    // Times are kept in seconds, and the game gets dates in milliseconds: 1700000000 becomes
    // 1700000000000.
    add("joined", "Member Since", "date", player.Details().created * 1000);
    // For an account that was never seen, the day it was created stands in for the time 0.
    add("lastOnline", "Last Online", "date", std::max(LastSeen(player), player.Details().created) * 1000);
    return statistics;
}

object GetPlayerProfile(EventCall& call) {
    Player& shown = NamedPlayer(call, "PlayerId");
    const auto& has = shown.balances;
    // Gender and age range go out only if the caller asks for their own profile; for others this
    // object is empty.
    object profile = {{"card", CardOf(shown, call.now)},
                      {"profile", &shown == &call.player ? PrivateProfileOf(shown) : object()},
                      {"playerLevel", has.level},
                      {"playerXP", has.experience},
                      {"nextLevelXP", call.offers.Money().ExperienceFor(has.level)},
                      {"keys", has.keys},
                      {"coins", has.coins},
                      {"statistics", StatisticsOf(shown, call.offers)}};
    // Features describe the player of the Act they are handed. Passing the call itself would put
    // the caller's data, such as their league, into somebody else's profile.
    const Act theirs{shown, call.book, call.offers, call.chance, call.rewardChance, call.now};
    TellFeatures(&Feature::describeProfile, theirs, profile);
    return {{"playerProfile", std::move(profile)}};
}

object GetPlayerProfileCards(EventCall& call) {
    boost::system::error_code error;
    auto ids = boost::json::parse(call.Text("PlayerIds"), error);
    if (error || !ids.is_array()) throw Refusal("PlayerIds", "UNREADABLE");
    // Only ever shortens the list; resizing a shorter one would fill it up with nulls.
    if (ids.get_array().size() > kLongestList) ids.get_array().resize(kLongestList);
    array cards;
    // Ids that are no texts or belong to nobody are left out without an error. The answer can be
    // shorter than the request, so cards must be matched by "playerID" and not by position.
    for (const auto& id : ids.get_array())
        if (const Player* player =
                id.is_string() ? call.book.FindPlayer(std::string(id.get_string())) : nullptr)
            cards.push_back(CardOf(*player, call.now));
    return {{"playerProfileCards", std::move(cards)}};
}

object GetRecentPlayerProfileCards(EventCall& call) {
    // A negative count becomes 0 before the conversion, which would otherwise turn it into a huge
    // number; 250 becomes 100.
    const auto count = std::size_t(std::clamp<std::int64_t>(call.Number("PlayerCount"), 0, kLongestList));
    auto players = call.book.Everybody();
    // The time 0 means never seen. Such accounts are removed first, so that they do not fill up
    // the places.
    std::erase_if(players, [](const Player* player) { return LastSeen(*player) == 0; });
    std::ranges::stable_sort(players, std::greater(), [](const Player* player) { return LastSeen(*player); });
    // Taking the smaller number keeps resize from adding null pointers when fewer players are
    // known than were asked for.
    players.resize(std::min(players.size(), count));
    array cards;
    for (const Player* player : players) cards.push_back(CardOf(*player, call.now));
    return {{"playerProfileCards", std::move(cards)}};
}

object GetPlayerProfileCardForFriendCode(EventCall& call) {
    auto code = call.Text("FriendCode");
    // Codes may be typed with blanks and small letters: "ab 12" is searched as "AB12". Stored
    // codes are compared as they are, so they must be in capitals and without blanks.
    std::erase(code, ' ');
    for (char& letter : code) letter = char(std::toupper(std::uint8_t(letter)));
    // An empty code has to be left out, because accounts without a friend code hold an empty text
    // and the first of them would match.
    for (const Player* player : call.book.Everybody())
        if (!code.empty() && player->Details().friendCode == code)
            return {{"playerProfileCard", CardOf(*player, call.now)}};
    throw Refusal("FriendCode", "UNKNOWN");
}

// ---- Its share in the rest ----

void NoteWin(Act& act, Coins win) {
    // Written only when the record is beaten, so ordinary wins do not change the book. Both spins
    // and choices after a spin end here.
    if (win > act.player.Read(kBiggestWin)) act.player.Change(kBiggestWin) = win;
}

void CountForProfile(Act& act, PaidSpin& spin) {
    NotePresence(act);
    NoteWin(act, spin.win);
}

// Portraits from social networks are personal data.
void ForgetOwnPortraits(Act& act) {
    std::erase_if(act.player.ChangeDetails().items, [](const OwnedItem& item) {
        // A slash is taken as the sign of a web address. Names such as "ProfileImg_Default" have
        // none, and those items stay.
        return TextIn(DataOf(item), "assetUrl").find('/') != std::string::npos;
    });
}

void DressAsWritten(Visit& visit, const object& written) {
    for (const char* category : {"avatar", "ring"}) {
        const auto item = TextIn(written, category);
        if (item.empty()) continue;
        // Giving comes first because Wear refuses what the player does not own. The written id
        // must therefore be in the list of items, or Wear throws.
        GiveItem(visit, item);
        Wear(visit.player, item);
    }
    // Puts the last visit at a random moment within the usual gap between two visits: with 4
    // visits a day, within the last 24 / 4 = 6 hours.
    visit.player.Change(kLastSeen) = visit.now - visit.chance.Below(int(kDay) / visit.visitsADay);
}

// Initializing this constant registers the handlers and hooks, without a call from elsewhere.
// Because of &&, each step runs only if the one before it answered true.
[[maybe_unused]] const bool profiles =
    AddEvents({{"SetPlayerDisplayName", SetPlayerDisplayName},
               {"GetPlayerInventory", GetPlayerInventory},
               {"UpdatePlayerProfile", UpdatePlayerProfile},
               {"GetFriendCode", GetFriendCode},
               {"GetPlayerProfile", GetPlayerProfile},
               {"GetPlayerProfileCards", GetPlayerProfileCards},
               {"GetRecentPlayerProfileCards", GetRecentPlayerProfileCards},
               {"GetPlayerProfileCardForFriendCode", GetPlayerProfileCardForFriendCode}}) &&
    AddFeature("profiles", {.enterLobby = [](EventCall& call, object&) { NotePresence(call); },
                            .countSpin = CountForProfile,
                            .countChoice = [](Act& act, const OfferedMachine&,
                                              const SpinResult& chosen) { NoteWin(act, chosen.totalPayout); },
                            .forget = ForgetOwnPortraits}) &&
    AddHabit("profiles", {.moveIn = DressAsWritten});

}  // namespace
}  // namespace Services

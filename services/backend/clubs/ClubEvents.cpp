/*
 * Answers the game's club events and runs the club life of the townsfolk. A handler reads its
 * arguments from the call, lets the functions of Clubs.h check the rules and change the book, and
 * then describes the player's club as it is afterwards. An action that breaks a rule ends with a
 * thrown `Refusal` and not with a reply. Merging and forgetting players also pass through here, so
 * that memberships follow the players. The constant at the end registers all of this when the
 * program starts.
 */
#include <boost/algorithm/string/predicate.hpp>

#include <algorithm>
#include <ranges>

#include "services/backend/clubs/Clubs.h"
#include "services/backend/events/Features.h"
#include "services/backend/friends/Inbox.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/town/Townsfolk.h"

// The events of clubs, and what the townsfolk do in their clubs.
namespace Services {
namespace {

using boost::json::array;
using boost::json::object;

// Keeps numbers in the range of the 32-bit fields: 3,000,000,000 becomes 2,147,483,647 and does
// not wrap to a negative number.
std::int32_t Within32Bits(std::int64_t number) {
    return std::int32_t(std::clamp<std::int64_t>(number, INT32_MIN, INT32_MAX));
}

object Described(const Club& club, const Act& act) {
    array members;
    // Has to be a reference: the owner is recognized by the address of the first member, which a
    // copy would not have. A member whose player is no longer in the book is left out.
    for (const ClubMember& member : club.members)
        if (const Player* player = act.book.FindPlayer(member.id))
            members.push_back({{"playerId", member.id},
                               {"displayName", NameOf(*player)},
                               {"level", player->balances.level},
                               {"memberType", &member == &club.members.front() ? "owner" : "member"},
                               {"joined", MomentText(member.joined)},
                               {"xpEarnedWeek", Within32Bits(member.ExperienceOfWeekAt(act.now))},
                               {"xpEarnedLifetime", Within32Bits(member.experience)},
                               {"lastDonated", MomentText(member.lastDonated)}});
    // Needs at least one member, because the first one is the owner; `RemoveFromClubs` erases a
    // club that has become empty. The book counts in seconds and "created" is sent in
    // milliseconds, so 1,700,000,000 becomes 1,700,000,000,000.
    return {{"clubId", club.id},
            {"name", club.name},
            {"motto", club.motto},
            {"ownerId", club.members.front().id},
            {"capacity", CapacityOf(club, act.offers)},
            {"clubXp", Within32Bits(club.experience)},
            {"clubXpToNextLevel", NumberIn<int>(LevelOf(club, act.offers), "xpToNextLevel")},
            {"members", std::move(members)},
            {"clubLevel", club.level},
            {"minLevel", club.minLevel},
            {"inactivityLimit", club.inactivityLimit},
            {"theme", club.theme},
            {"accessibility", club.accessibility},
            {"emblem", club.emblem},
            {"created", club.created * 1000},
            {"canJoin", CanJoin(act, club)}};
}

// A hidden club is known only to its members.
bool IsKnownTo(const Act& act, const Club& club) {
    // Compares addresses, so `club` has to be the record in the book and not a copy of it.
    return club.accessibility != "Hidden" || ClubOf(act.player.Id(), act.book) == &club;
}

// A hidden club and one that does not exist both give a null "club", so the reply does not reveal
// that a hidden one is there.
object ClubReply(const Act& act, const Club* club, Coins cost = 0) {
    object reply = {{"club", nullptr}, {"cost", cost}};
    if (club && IsKnownTo(act, *club)) reply["club"] = Described(*club, act);
    return reply;
}
// Looks the club up anew, so call it after the change. A player who has just left gets null.
object OwnClub(const Act& act, Coins cost = 0) {
    return ClubReply(act, ClubOf(act.player.Id(), act.book), cost);
}

// For events that cannot go on without the club. Hidden and missing clubs are refused with the
// same reason.
const Club& NamedClub(const EventCall& call) {
    const Club* club = call.book.Find(kClubs, call.Text("ClubId"));
    if (!club || !IsKnownTo(call, *club)) throw Refusal("club", "UNKNOWN");
    return *club;
}

// ---- The events ----

object SearchClubs(EventCall& call) {
    const GSData query = call.request.GetGSData("QueryObject");
    const auto text = [&](const char* name) { return query.GetString(name).value_or(""); };
    const auto count = [&](const char* name, int otherwise) {
        // A negative number counts as 0, because it would become a huge one as `std::size_t`.
        return std::size_t(std::max(query.GetInt(name).value_or(otherwise), 0));
    };
    // A filter that is empty or not given lets every club pass.
    const auto differs = [&](const char* filter, const std::string& value) {
        return !text(filter).empty() && text(filter) != value;
    };
    auto clubs = AllClubs(call.book);
    // Hidden clubs are left out even for their own members. An empty query is contained in every
    // name.
    std::erase_if(clubs, [&](const Club* club) {
        return club->accessibility == "Hidden" || !boost::icontains(club->name, text("query")) ||
               differs("theme", club->theme) || differs("accessibility", club->accessibility);
    });
    // Largest first. By default the level decides and the experience breaks ties, since experience
    // starts again from what is left over at each new level.
    std::ranges::stable_sort(clubs, std::greater(), [sort = text("sort")](const Club* club) {
        using Key = std::pair<std::int64_t, std::int64_t>;
        if (sort == "members") return Key(std::ssize(club->members), 0);
        return sort == "created" ? Key(club->created, 0) : Key(club->level, club->experience);
    });
    // Turns the whole order round, ties included. Without "order" the largest stay first.
    if (query.GetInt("order") == -1) std::ranges::reverse(clubs);

    array found;
    // A request can ask for fewer clubs than `kLongestList` but not for more; a limit of 0 gives
    // an empty list.
    const std::size_t limit = std::min<std::size_t>(count("limit", kLongestList), kLongestList);
    // Skips after filtering and sorting: skip 20 with limit 10 gives the clubs at index 20 to 29.
    // A skip beyond the end gives none.
    for (std::size_t i = count("skip", 0); i < clubs.size() && found.size() < limit; ++i)
        found.push_back(Described(*clubs[i], call));
    return {{"clubs", std::move(found)}};
}

object GetClubById(EventCall& call) { return ClubReply(call, call.book.Find(kClubs, call.Text("ClubId"))); }
object GetClubByMemberId(EventCall& call) {
    return ClubReply(call, ClubOf(call.Text("MemberId"), call.book));
}

Coins CostOfClub(const EventCall& call) { return NumberIn<Coins>(ClubSettings(call.offers), "coinCost"); }

// Changes nothing. An empty reply means that the texts, the coins and the player would pass; the
// options are first checked in `FoundClub`.
object CheckNewClub(EventCall& call) {
    AcceptNewClub(call, call.Text("ClubName"), call.Text("ClubMotto"), CostOfClub(call));
    return {};
}

object CreateClub(EventCall& call) {
    const Coins cost = CostOfClub(call);
    // The values go by position, so they have to follow the order of the members of `Club`.
    // `FoundClub` repeats the checks of `CheckNewClub`, because the book may have changed since.
    FoundClub(call,
              {call.Text("ClubName"), call.Text("ClubMotto"), call.Text("Theme"), call.Text("Accessibility"),
               call.Text("Emblem"), Within32Bits(call.Number("MinLevel")),
               Within32Bits(call.Number("InactivityLimit"))},
              cost);
    return OwnClub(call, cost);
}

object JoinNamedClub(EventCall& call) {
    JoinClub(call, NamedClub(call));
    return OwnClub(call);
}

object LeaveClub(EventCall& call) {
    RemoveFromClubs(call.player.Id(), call.book);
    return OwnClub(call);
}

object PostClubApplication(EventCall& call) {
    // Makes nobody a member yet: that happens in `AnswerApplications`, when the owner's turn
    // comes.
    ApplyToClub(call, NamedClub(call));
    return OwnClub(call);
}

object PostClubDonation(EventCall& call) {
    const Coins coins = call.Number("CoinAmount");
    Donate(call, coins);
    return OwnClub(call, coins);
}

// ---- The townsfolk ----

// Founds the clubs of the townsfolk when a book begins. content/backend/clubs.json tells how far they have
// come.
void BringClub(Visit& visit, const object& person) {
    // Most steps depend on this entry: a person whom the document does not name founds nothing.
    const auto* written = visit.offers.Document("clubs").if_contains(TextIn(person, "id"));
    if (!written) return;
    const object& entry = written->as_object();
    Club wished;
    ReadRecord(entry.at("club"), wished);
    // Founded for no coins but with the usual checks. The visitor becomes the first member and so
    // the owner, which is why the crew is added afterwards.
    Club& club = visit.book.Change(kClubs, FoundClub(visit, wished, 0).id);
    // The crew goes straight into the list, without the checks for level, room or another
    // membership that `JoinClub` makes. Names that are not in the book are passed over.
    for (const auto& name : entry.at("crew").as_array())
        if (const Player* member = visit.book.FindPlayer(std::string(kTownPrefix) + name.as_string().c_str()))
            club.members.push_back({.id = member->Id(), .joined = visit.now});
}

// One of the townsfolk without a club joins a small one, or applies to it, and so leaves the places in large
// clubs to the player.
void LookForClub(Visit& visit) {
    constexpr std::size_t kCrewEnough = 6;
    for (const Club* club : AllClubs(visit.book)) {
        if (club->members.size() >= kCrewEnough || !IsKnownTo(visit, *club)) continue;
        // Both functions throw if the club refuses, so the loop goes on to the next club and ends
        // with the first success.
        const auto comeIn = club->accessibility == "Public" ? JoinClub : ApplyToClub;
        if (Attempt([&] { comeIn(visit, *club); })) return;
    }
}

void LookAfterClub(Visit& visit) {
    constexpr double kLooksForOne = 0.1, kDonates = 0.25;
    constexpr int kModestTiers = 2;
    AnswerApplications(visit);
    const Club* club = ClubOf(visit.player.Id(), visit.book);
    // A member donates on about one visit in four; on the others the visit counts as idle. Someone
    // without a club looks for one on about one visit in ten, and `StayIdle` then has nothing to
    // count.
    if (!visit.chance.Happens(club ? kDonates : kLooksForOne)) return StayIdle(visit, visit.visitsADay);
    if (!club) return LookForClub(visit);
    const array& tiers = LevelOf(*club, visit.offers).at("donationTiers").as_array();
    const auto tier = std::size_t(visit.chance.Below(std::min(kModestTiers, int(tiers.size()))));
    // The amount comes from the club's own tiers, because `Donate` refuses one that matches none
    // of them.
    Donate(visit, NumberIn<Coins>(tiers.at(tier).as_object(), "coinCost"));
}

// ---- Its share in the rest ----

void MergeMemberships(Merger& merger) {
    // `kept` is one of the two players, told by its address, and `staying` is the one whose id
    // lives on. If the leaving player L is kept, S is removed first, then L's membership gets the
    // id of S. Without the first step S could be in two clubs or twice in one.
    const Player& dropped = &merger.kept == &merger.staying ? merger.leaving : merger.staying;
    RemoveFromClubs(dropped.Id(), merger.book);
    if (const Club* club = ClubOf(merger.kept.Id(), merger.book)) {
        auto& members = merger.book.Change(kClubs, club->id).members;
        // Changes the id in place, so an owner stays first in the list and keeps the club.
        std::ranges::find(members, merger.kept.Id(), &ClubMember::id)->id = merger.staying.Id();
    }
    RemoveFromClubs(merger.leaving.Id(), merger.book);
}

bool IsNamedByTheHouse(const Club& club, const Offers& offers) {
    return std::ranges::any_of(offers.Document("clubs"), [&](const auto& entry) {
        return entry.value().at("club").at("name").as_string() == club.name;
    });
}

// The members who stay keep their club, but not the words of whoever founded it.
void ForgetMember(Act& act) {
    // Comes first, so that a club without other members is already gone and the others show their
    // new owner.
    RemoveFromClubs(act.player.Id(), act.book);
    for (const Club* club : AllClubs(act.book)) {
        // Goes on only with clubs that are led by one of the townsfolk and whose name is not from
        // the document. Clubs led by another player keep their name.
        if (!IsOfTheTown(club->members.front().id) || IsNamedByTheHouse(*club, act.offers)) continue;
        const auto tellsOfIt = [&](const Mail& mail) { return mail.body.find(club->name) != mail.body.npos; };
        // Has to run before the new name is set, because it searches the mail for the old one.
        for (Player* player : act.book.Everybody()) RemoveMail(*player, tellsOfIt);
        Club& kept = act.book.Change(kClubs, club->id);
        // Takes the number from the id: "club-12" becomes "Crew of Berth 12".
        kept.name = "Crew of Berth " + kept.id.substr(kept.id.find('-') + 1);  // no other has this number
        kept.motto = "One berth, one crew.";
    }
}

// Evaluated for its side effects while the program starts. The parts are joined by `&&`, so a
// registration that returns false keeps the later ones from running.
[[maybe_unused]] const bool clubEvents =
    AddEvents({{"SearchClubs", SearchClubs},
               {"GetClubById", GetClubById},
               {"GetClubByMemberId", GetClubByMemberId},
               {"CheckNewClub", CheckNewClub},
               {"CreateClub", CreateClub},
               {"JoinClub", JoinNamedClub},
               {"LeaveClub", LeaveClub},
               {"PostClubApplication", PostClubApplication},
               {"PostClubDonation", PostClubDonation}}) &&
    AddFeature("clubs", {.enterLobby = [](EventCall& call, object&) { AnswerApplications(call); },
                         .merge = MergeMemberships,
                         .forget = ForgetMember}) &&
    AddHabit("clubs", {.moveIn = BringClub, .visit = LookAfterClub});

}  // namespace
}  // namespace Services

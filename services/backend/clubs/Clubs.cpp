/*
 * Keeps the rules of clubs: who may found, join, apply, donate and stay. The functions that change
 * something check first and throw a `Refusal` before the first change, so a refused action costs
 * nothing. Clubs live in the player book; they are read through const pointers and changed through
 * `Change`. The first member is the owner, a player is in one club at most, and joining ends open
 * applications. `Admit` and `RemoveFromClubs` are the common steps that keep this so.
 */
#include "services/backend/clubs/Clubs.h"

#include <fmt/ranges.h>

#include <boost/algorithm/string/predicate.hpp>

#include <algorithm>

#include "services/backend/friends/Inbox.h"
#include "services/backend/friends/Names.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/town/Townsfolk.h"

namespace Services {
namespace {

// Then the applicant can apply elsewhere, even if the owner has never answered.
constexpr Seconds kApplicationLasts = 2 * kDay;
// Counts up and never down, so the number of a club that is gone is not given to another.
constexpr Shared<std::int64_t> kClubsFounded{"clubs founded"};

// Adding three days makes weeks begin on Monday, in UTC. Sunday, 4 January 1970 is day 3 and gives
// 6 / 7 = 0; the Monday after it gives 7 / 7 = 1.
Seconds WeekOf(Seconds moment) { return (moment + 3 * kDay) / (7 * kDay); }  // 1970 began on a Thursday

void Require(bool holds, std::string_view reason) {
    if (!holds) throw Refusal("club", reason);
}

// Compares JSON values including their type, so the number 5 does not match an option written as
// "5".
bool IsOption(const Offers& offers, std::string_view options, const boost::json::value& choice) {
    return std::ranges::count(ClubSettings(offers).at(options).as_array(), choice) > 0;
}

bool HasRoomForOneMore(const Club& club, const Offers& offers) {
    return std::ssize(club.members) < CapacityOf(club, offers);
}

// The order decides which reason the player gets if several apply.
void RequireEligible(const Act& act, const Club& club) {
    Require(!ClubOf(act.player.Id(), act.book), "ALREADY_MEMBER");
    Require(act.player.balances.level >= club.minLevel, "LEVEL_TOO_LOW");
    Require(HasRoomForOneMore(club, act.offers), "FULL");
}

void Admit(const std::string& player, const std::string& club, Act& act) {
    // Also withdraws applications to other clubs. It has to come before the new entry, which it
    // would otherwise remove again.
    RemoveFromClubs(player, act.book);
    act.book.Change(kClubs, club).members.push_back({.id = player, .joined = act.now});
}

}  // namespace

std::int64_t ClubMember::ExperienceOfWeekAt(Seconds now) const {
    // Nothing has to reset the number when a week ends: 50 earned on Sunday reads as 0 from Monday
    // on, until the next donation.
    return WeekOf(lastDonated) == WeekOf(now) ? experienceOfWeek : 0;
}

// ---- Questions ----

const boost::json::object& ClubSettings(const Offers& offers) {
    const auto* settings = offers.PropertySet("GameConfig").if_contains("ClubSettings");
    Require(settings, "NOT_AVAILABLE");
    return settings->as_object();
}

const boost::json::object& LevelOf(const Club& club, const Offers& offers) {
    const auto& levels = ClubSettings(offers).at("clubLevels").as_array();
    // Levels beyond the list use its last entry: with five entries, level 7 reads the one at index
    // 4.
    return levels.at(std::min(std::size_t(club.level), levels.size() - 1)).as_object();
}

int CapacityOf(const Club& club, const Offers& offers) {
    return NumberIn<int>(LevelOf(club, offers), "memberCapacity");
}

std::vector<const Club*> AllClubs(PlayerBook& book) {
    std::vector<const Club*> clubs;
    // The list is complete before callers walk through it, so they can change clubs on the way.
    for (const auto& id : book.Keys(kClubs)) clubs.push_back(book.Find(kClubs, id));
    return clubs;
}

const Club* ClubOf(const std::string& player, PlayerBook& book) {
    for (const Club* club : AllClubs(book))
        if (std::ranges::count(club->members, player, &ClubMember::id) > 0) return club;
    return nullptr;
}

// Does not ask whether the player already has a club; `RequireEligible` does that before joining.
bool CanJoin(const Act& act, const Club& club) {
    return club.accessibility == "Public" && HasRoomForOneMore(club, act.offers) &&
           act.player.balances.level >= club.minLevel;
}

// ---- Coming in ----

ClubTexts AcceptNewClub(const Act& act, const std::string& wishedName, const std::string& wishedMotto,
                        Coins cost) {
    const auto name = AcceptedName(wishedName, kClubNameLength, act.offers);
    const auto motto = AcceptedName(wishedMotto, kMottoLength, act.offers);
    // The texts are prepared above but judged here, after the membership, so a member hears of
    // that first.
    Require(!ClubOf(act.player.Id(), act.book), "ALREADY_MEMBER");
    Require(name.has_value(), "BAD_NAME");
    Require(motto.has_value(), "BAD_MOTTO");
    // Ignores case: "Sea Dogs" is taken if there is a "sea dogs".
    for (const Club* other : AllClubs(act.book)) Require(!boost::iequals(other->name, *name), "NAME_TAKEN");
    Require(act.player.balances.coins >= cost, "TOO_FEW_COINS");
    return {*name, *motto};
}

const Club& FoundClub(Act& act, Club club, Coins cost) {
    const ClubTexts texts = AcceptNewClub(act, club.name, club.motto, cost);
    // The last check. Everything after it changes the book, so a bad option costs neither coins
    // nor a number.
    Require(IsOption(act.offers, "themeOptions", boost::json::string(club.theme)) &&
                IsOption(act.offers, "accessibilityOptions", boost::json::string(club.accessibility)) &&
                IsOption(act.offers, "emblemOptions", boost::json::string(club.emblem)) &&
                IsOption(act.offers, "minLevelOptions", club.minLevel) &&
                IsOption(act.offers, "inactivityOptions", club.inactivityLimit),
            "BAD_OPTION");

    act.player.balances.coins -= cost;
    club.name = texts.name;
    club.motto = texts.motto;
    // If eleven clubs have been founded so far, this one gets "club-12".
    club.id = "club-" + std::to_string(++act.book.Change(kClubsFounded, "all"));
    club.created = act.now;
    // The club has to be in the book before `Admit` can add the founder, who becomes the owner by
    // being first.
    const Club& founded = act.book.Change(kClubs, club.id) = club;
    Admit(act.player.Id(), club.id, act);
    return founded;
}

void JoinClub(Act& act, const Club& club) {
    RequireEligible(act, club);
    // Level and room have passed by now, so what can still fail is that the club is not public.
    Require(CanJoin(act, club), "NOT_PUBLIC");
    Admit(act.player.Id(), club.id, act);
}

void ApplyToClub(Act& act, const Club& club) {
    RequireEligible(act, club);
    for (const Club* other : AllClubs(act.book)) {
        const auto asked = other->applied.find(act.player.Id());
        // One open application bars the player from all clubs. After exactly two days it no longer
        // counts, and the call below removes it.
        Require(asked == other->applied.end() || asked->second + kApplicationLasts <= act.now,
                "ALREADY_APPLIED");
    }
    RemoveFromClubs(act.player.Id(), act.book);
    act.book.Change(kClubs, club.id).applied[act.player.Id()] = act.now;
    Summon(act, club.members.front().id);
}

void AnswerApplications(Act& act) {
    const Club* club = ClubOf(act.player.Id(), act.book);
    // Nothing happens unless the player owns a club with applications, so this can be called at
    // any time.
    if (!club || club->members.front().id != act.player.Id() || club->applied.empty()) return;
    std::vector<std::string> newcomers;
    // The applications are taken out of the club first, because `Admit` erases from the same
    // container through `RemoveFromClubs` while this loop runs. The level was checked on applying
    // and is not checked again.
    for (const auto& [id, since] : std::exchange(act.book.Change(kClubs, club->id).applied, {})) {
        Player* applicant = act.book.FindPlayer(id);
        if (!applicant) continue;
        // Asked anew for each applicant: with 9 of 10 places taken, the first gets in and the
        // second is told that there is no room.
        const bool isAdmitted = HasRoomForOneMore(*club, act.offers);
        if (isAdmitted) Admit(id, club->id, act);
        Post(*applicant,
             {.header = isAdmitted ? "Welcome aboard!" : "No berth is free",
              .body =
                  (isAdmitted ? "You are now a member of " : "There is no more room in ") + club->name + ".",
              .sender = act.player.Id()},
             act.now);
        if (isAdmitted) newcomers.push_back(NameOf(*applicant));
    }
    if (!newcomers.empty())
        Post(act.player,
             {.header = "New on board",
              .body = fmt::format("New in {}: {}.", club->name, fmt::join(newcomers, ", "))},
             act.now);
}

// ---- Being in ----

void Donate(Act& act, Coins coins) {
    const Club* own = ClubOf(act.player.Id(), act.book);
    Require(own, "NO_MEMBER");
    const auto& tiers = LevelOf(*own, act.offers).at("donationTiers").as_array();
    // The amount has to equal the price of a tier; one in between is refused.
    const auto tier = std::ranges::find(
        tiers, coins, [](const auto& each) { return NumberIn<Coins>(each.as_object(), "coinCost"); });
    Require(tier != tiers.end(), "BAD_AMOUNT");
    Require(act.player.balances.coins >= coins, "TOO_FEW_COINS");

    act.player.balances.coins -= coins;
    const auto experience = NumberIn<std::int64_t>(tier->as_object(), "clubXp");
    Club& club = act.book.Change(kClubs, own->id);
    ClubMember& member = *std::ranges::find(club.members, act.player.Id(), &ClubMember::id);
    // Has to come before `lastDonated` is set, which tells whether the old sum is still from this
    // week.
    member.experienceOfWeek = member.ExperienceOfWeekAt(act.now) + experience;
    member.experience += experience;
    member.lastDonated = act.now;
    member.idleVisits = 0;

    club.experience += experience;
    const auto needed = [&] { return NumberIn<std::int64_t>(LevelOf(club, act.offers), "xpToNextLevel"); };
    // One donation can bring several levels. With 260 experience, where level 1 needs 100 and
    // level 2 needs 150, 160 and then 10 are left and the club is at level 3. A need of 0 ends the
    // climb, and experience then piles up.
    for (; needed() > 0 && club.experience >= needed(); ++club.level) club.experience -= needed();
}

// Counts visits and not days, because nobody visits while the device is off.
void StayIdle(Act& act, int visitsADay) {
    const std::string& id = act.player.Id();
    const Club* own = ClubOf(id, act.book);
    // An owner is never removed for being idle.
    if (!own || own->members.front().id == id) return;
    auto& members = act.book.Change(kClubs, own->id).members;
    // The limit is in days: 7 days at 4 visits a day remove the member on the 28th idle visit. A
    // donation starts the count again.
    if (++std::ranges::find(members, id, &ClubMember::id)->idleVisits >= own->inactivityLimit * visitsADay)
        RemoveFromClubs(id, act.book);
}

void RemoveFromClubs(const std::string& player, PlayerBook& book) {
    for (const Club* club : AllClubs(book))
        if (club->applied.contains(player)) book.Change(kClubs, club->id).applied.erase(player);
    const Club* own = ClubOf(player, book);
    if (!own) return;
    // A copy, because the record that holds the id is erased below.
    const std::string id = own->id;
    auto& members = book.Change(kClubs, id).members;
    // If the owner goes, the next in the list takes over, which is whoever has been in longest.
    std::erase_if(members, [&](const ClubMember& member) { return member.id == player; });
    // Keeps the rule that a club has a first member, on which the rest of the code relies.
    if (members.empty()) book.Erase(kClubs, id);
}

}  // namespace Services

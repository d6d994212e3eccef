#pragma once

#include <map>
#include <string>
#include <vector>

#include "services/backend/events/Event.h"

// The rules of clubs, for the player and the townsfolk. Their numbers are "ClubSettings" in `GameConfig`.
// Functions refuse with {"club": REASON}, before they change anything.
namespace Services {

struct ClubMember {
    std::string id;
    Seconds joined = 0, lastDonated = 0;
    std::int64_t experienceOfWeek = 0;  // of the week in which the member last donated
    std::int64_t experience = 0;
    int idleVisits = 0;  // of one of the townsfolk, since the last donation

    std::int64_t ExperienceOfWeekAt(Seconds now) const;
};
BOOST_DESCRIBE_STRUCT(ClubMember, (), (id, joined, lastDonated, experienceOfWeek, experience, idleVisits))

// A club. Only the club has the list of its members, and players have no link to it, so the two cannot
// differ.
struct Club {
    std::string name, motto, theme, accessibility, emblem;
    int minLevel = 0, inactivityLimit = 0;  // the limit in days
    std::string id{};
    Seconds created = 0;
    int level = 0;                             // from 0
    std::int64_t experience = 0;               // within the level
    std::vector<ClubMember> members{};         // in the order of joining; the first is the owner
    std::map<std::string, Seconds> applied{};  // when each applicant has applied
};
BOOST_DESCRIBE_STRUCT(Club, (),
                      (name, motto, theme, accessibility, emblem, minLevel, inactivityLimit, id, created,
                       level, experience, members, applied))
constexpr Shared<Club> kClubs{"clubs"};

const boost::json::object& ClubSettings(const Offers& offers);
// The entry of its level in "clubLevels".
const boost::json::object& LevelOf(const Club& club, const Offers& offers);
int CapacityOf(const Club& club, const Offers& offers);

std::vector<const Club*> AllClubs(PlayerBook& book);
const Club* ClubOf(const std::string& player, PlayerBook& book);  // null if there is none
// Without applying: public, with room, and the player has its level.
bool CanJoin(const Act& act, const Club& club);

// The checks before a club is founded. Refuses a name that is taken or not allowed, and a player who cannot
// pay.
struct ClubTexts {
    std::string name, motto;  // in the form in which they are kept
};
ClubTexts AcceptNewClub(const Act& act, const std::string& name, const std::string& motto, Coins cost);
const Club& FoundClub(Act& act, Club club, Coins cost);
void JoinClub(Act& act, const Club& club);
void ApplyToClub(Act& act, const Club& club);
// For the club that the player owns; accepts applicants while there is room.
void AnswerApplications(Act& act);
// For a visit without a donation; a member of the townsfolk who gives nothing for too long has to leave.
void StayIdle(Act& act, int visitsADay);
void Donate(Act& act, Coins coins);

// Takes a player out of the club, and withdraws the player's applications. A club whose owner leaves passes
// to the next member, and an empty one is deleted.
void RemoveFromClubs(const std::string& player, PlayerBook& book);

}  // namespace Services

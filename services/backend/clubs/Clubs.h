#pragma once

#include <map>
#include <string>
#include <vector>

#include "services/backend/events/Event.h"

// The rules of clubs, for whoever plays. Their numbers are "ClubSettings" of `GameConfig`. A rule refuses
// with
// {"club": REASON}, before it changes anything.
namespace Services {

struct ClubMember {
    std::string id;
    Seconds joined = 0, lastDonated = 0;
    std::int64_t experienceOfWeek = 0;  // of the week in which he last donated
    std::int64_t experience = 0;

    std::int64_t ExperienceOfWeekAt(Seconds now) const;
};
BOOST_DESCRIBE_STRUCT(ClubMember, (), (id, joined, lastDonated, experienceOfWeek, experience))

// Only the club knows who belongs to it, so no link has two sides that could differ.
struct Club {
    std::string name, motto, theme, accessibility, emblem;
    int minLevel = 0, inactivityLimit = 0;
    std::string id{};
    Seconds created = 0;
    int level = 0;                             // from 0
    std::int64_t experience = 0;               // within the level
    std::vector<ClubMember> members{};         // as they came; the first owns it
    std::map<std::string, Seconds> applied{};  // who waits for an answer, since when
};
BOOST_DESCRIBE_STRUCT(Club, (),
                      (name, motto, theme, accessibility, emblem, minLevel, inactivityLimit, id, created,
                       level, experience, members, applied))
constexpr Shared<Club> kClubs{"clubs"};

const boost::json::object& ClubSettings(const Offers& offers);
const boost::json::object& LevelOf(const Club& club, const Offers& offers);  // its entry of "clubLevels"
int CapacityOf(const Club& club, const Offers& offers);

std::vector<const Club*> AllClubs(PlayerBook& book);
const Club* ClubOf(const std::string& player, PlayerBook& book);  // or none
bool CanJoin(const Act& act, const Club& club);                   // at once: public, with room, level reached

// Refuses what nobody may found: a name that is taken or does not do, or one that he cannot pay.
struct ClubTexts {
    std::string name, motto;  // as they are kept
};
ClubTexts AcceptNewClub(const Act& act, const std::string& name, const std::string& motto, Coins cost);
const Club& FoundClub(Act& act, Club club, Coins cost);
void JoinClub(Act& act, const Club& club);
void ApplyToClub(Act& act, const Club& club);
void AnswerApplications(Act& act);  // to the club that he owns: whoever finds room comes in
void Donate(Act& act, Coins coins);

// He leaves, and withdraws what he has asked. The next oldest member owns his club; an empty one is gone.
void RemoveFromClubs(const std::string& player, PlayerBook& book);

}  // namespace Services

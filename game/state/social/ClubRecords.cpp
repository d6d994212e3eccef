/*
 * Describes the club records for JSON, builds the search request, and turns a club from a reply
 * into a search result. The result copies what it needs, so it doesn't depend on the reply
 * afterwards. `Club` uses the same conversion for its creation date.
 */
#include "game/state/social/ClubRecords.h"

#include "game/core/json/RecordType.h"
#include "game/core/numbers/Times.h"
#include "services/backend/client/GSData.h"

namespace Slots {

RECORD(ClubMemberDeserializedResponse, (),
       (playerId, memberType, joined, xpEarnedWeek, xpEarnedLifetime, lastDonated, displayName, level));
RECORD(ClubDeserializedResponse, (),
       (clubId, name, motto, ownerId, capacity, clubXp, clubXpToNextLevel, members, clubLevel, minLevel,
        inactivityLimit, theme, accessibility, emblem, created, canJoin));
RECORD(ClubSearchDeserializedResponse, (), (clubs));

// Empty filters are sent as empty texts, not left out. `ResultsToSkip` and `ReturnLimiter`
// together select a page: 20 and 20 pass over the first 20 clubs.
Services::GSData ClubSearchRequest::ClubSearchRequestObject() const {
    return boost::json::object{{"query", Query},
                               {"theme", Theme},
                               {"accessibility", Accessibility},
                               {"sort", Sort},
                               {"order", Ascending ? -1 : 1},
                               {"skip", ResultsToSkip},
                               {"limit", ReturnLimiter}};
}

// `created` is in milliseconds and the conversion takes seconds. Dividing as a double keeps the
// fraction: 1500 becomes 1.5.
ClubSearchResult::ClubSearchResult(const ClubDeserializedResponse& club)
    : ClubId(club.clubId),
      Name(club.name),
      Motto(club.motto),
      Experience(club.clubXp),
      ExperienceToNextLevel(club.clubXpToNextLevel),
      Level(club.clubLevel),
      Theme(club.theme),
      Accessibility(club.accessibility),
      MinimumLevel(club.minLevel),
      InactivityLimit(club.inactivityLimit),
      Emblem(club.emblem),
      Created(GameUtils::UnixTimeStampToDateTime(double(club.created) / 1000)),
      AbleToJoin(!club.canJoin) {}

}  // namespace Slots

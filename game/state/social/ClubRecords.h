#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Services {
class GSData;
}

namespace Slots {

// The filters of a search for clubs. Empty texts don't filter.
struct ClubSearchRequest {
    Services::GSData ClubSearchRequestObject() const;  // in the form for the backend

    std::string Query, Theme, Accessibility, Sort;
    bool Ascending = false;
    std::int32_t ReturnLimiter = 20;
    std::int32_t ResultsToSkip = 0;
};

struct ClubMemberDeserializedResponse {
    std::string playerId, memberType;
    std::string joined;
    std::int32_t xpEarnedWeek = 0, xpEarnedLifetime = 0;
    std::string lastDonated;
    std::string displayName;
    std::int32_t level = 0;
};

// A club in the backend's replies.
struct ClubDeserializedResponse {
    std::string clubId, name, motto, ownerId;
    std::int32_t capacity = 0, clubXp = 0, clubXpToNextLevel = 0;
    std::vector<ClubMemberDeserializedResponse> members;
    std::int32_t clubLevel = 0, minLevel = 0, inactivityLimit = 0;
    std::string theme, accessibility, emblem;
    std::int64_t created = 0;  // milliseconds since 1970
    bool canJoin = false;
};
struct ClubSearchDeserializedResponse {
    std::vector<ClubDeserializedResponse> clubs;
};

// A club in the list of search results.
struct ClubSearchResult {
    ClubSearchResult() = default;
    explicit ClubSearchResult(const ClubDeserializedResponse& club);

    std::int32_t LevelDisplay() const { return Level + 1; }

    std::string ClubId, Name, Motto;
    std::int32_t Experience = 0, ExperienceToNextLevel = 0;
    std::int32_t Level = 0;  // starts at 0
    std::string Theme, Accessibility;
    std::int32_t MinimumLevel = 0, InactivityLimit = 0;
    std::string Emblem;
    Engine::Instant Created;
    bool AbleToJoin = false;  // true if the player has to apply, and cannot join at once
};

}  // namespace Slots

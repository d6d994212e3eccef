#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// The price of a donation to the club, and the experience that it gives.
struct DonationTierData {
    std::int64_t CoinCost = 0;
    std::int32_t ClubExperience = 0;
};

struct ClubLevelData {
    std::int32_t MemberCapacity = 0, MissionSlotCount = 0;
    std::int32_t ExperienceToNextLevel = 0;
    std::vector<DonationTierData> DonationTiers;
    std::vector<std::string> Emblems, PlayerRings;
};

struct FilterSearchOptionsData {
    std::string DisplayName, FieldName, FieldType;
};

struct SortingSearchOptionsData {
    std::string DisplayName, FieldName;
    bool Ascending = false;
};

// The rules and choices for clubs. Until `UpdateSettings` is called, all lists are empty and all numbers 0.
class IClubSettings {
public:
    virtual ~IClubSettings() = default;

    virtual std::vector<FilterSearchOptionsData> SearchFilterOptions() const = 0;
    virtual std::vector<SortingSearchOptionsData> SearchSortingOptions() const = 0;
    virtual std::vector<std::int32_t> MinimumPlayerLevelOptions() const = 0;
    virtual std::vector<float> AutoKickDurationOptions() const = 0;
    virtual std::vector<std::string> ThemeOptions() const = 0;
    virtual std::vector<std::string> DefaultClubEmblems() const = 0;
    virtual std::vector<std::string> RankImages() const = 0;
    virtual std::vector<ClubLevelData> ClubLevels() const = 0;
    virtual std::vector<std::string> AccessibilityOptions() const = 0;
    virtual std::int32_t SearchResultsPerPage() const = 0;
    virtual std::int64_t ClubCreationCost() const = 0;

    virtual void UpdateSettings(const std::string& jsonSettingsResponse) = 0;
};

}  // namespace Slots

/*
 * Keeps the club settings in memory and hands them out without asking the backend. UpdateSettings
 * must have run before the getters give anything useful: until then the lists are empty and the
 * numbers are 0.
 */
#pragma once

#include "game/backend/data_retrieval/IClubSettings.h"

namespace Slots {

class GameSparksClubSettings : public IClubSettings {
public:
    // The getters return copies of the lists, so a caller's list stays valid but doesn't follow a
    // later update.
    std::vector<FilterSearchOptionsData> SearchFilterOptions() const override { return _filterOptions; }
    std::vector<SortingSearchOptionsData> SearchSortingOptions() const override { return _sortingOptions; }
    std::vector<std::int32_t> MinimumPlayerLevelOptions() const override {
        return _playerMinimumLevelOptions;
    }
    std::vector<float> AutoKickDurationOptions() const override { return _inactivityAutoKickOptions; }
    std::vector<std::string> ThemeOptions() const override { return _themeOptions; }
    std::vector<std::string> DefaultClubEmblems() const override { return _defaultClubEmblems; }
    std::vector<std::string> RankImages() const override { return _clubRankImages; }
    std::vector<ClubLevelData> ClubLevels() const override { return _clubLevelsInformation; }
    std::vector<std::string> AccessibilityOptions() const override { return _accessibilityOptions; }
    std::int32_t SearchResultsPerPage() const override { return _clubSearchResultsPerPage; }
    std::int64_t ClubCreationCost() const override { return _clubCreationCost; }

    void UpdateSettings(const std::string& jsonSettingsResponse) override;  // throws if it is not such a text

private:
    // A cost of 0 may only mean that no settings have arrived yet.
    std::int64_t _clubCreationCost = 0;
    std::vector<std::string> _themeOptions, _defaultClubEmblems, _clubRankImages, _accessibilityOptions;
    std::int32_t _clubSearchResultsPerPage = 0;
    std::vector<float> _inactivityAutoKickOptions;
    std::vector<std::int32_t> _playerMinimumLevelOptions;
    std::vector<ClubLevelData> _clubLevelsInformation;
    std::vector<FilterSearchOptionsData> _filterOptions;
    // Built option by option from the JSON's records, because the order changes from a number to
    // the result of a comparison with 1.
    std::vector<SortingSearchOptionsData> _sortingOptions;
};

}  // namespace Slots

/*
 * Reads the JSON text of the club settings into a document and moves its parts into the fields
 * that the getters return. The records above the method map JSON names to struct members, and
 * nested ones such as the club levels are read as part of the document. Each update replaces all
 * the settings, so nothing of an earlier text remains.
 */
#include "game/backend/data_retrieval/GameSparksClubSettings.h"

#include <optional>

#include "engine/object/Log.h"
#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"

namespace Slots {

// Named gives the JSON's spelling of a member: ClubExperience is read from clubXp.
RECORD(DonationTierData, (), (CoinCost, ClubExperience))
    .Named("CoinCost", "coinCost")
    .Named("ClubExperience", "clubXp");
RECORD(ClubLevelData, (),
       (MemberCapacity, MissionSlotCount, ExperienceToNextLevel, DonationTiers, Emblems, PlayerRings))
    .Named("MissionSlotCount", "missionSlots")
    .Named("ExperienceToNextLevel", "xpToNextLevel")
    .Named("Emblems", "clubEmblems");
RECORD(FilterSearchOptionsData, (), (DisplayName, FieldName, FieldType));

// These records describe the JSON text of the settings.
struct ClubSortingOption {
    std::string displayName, fieldName;
    std::int32_t order = 0;
};
RECORD(ClubSortingOption, (), (displayName, fieldName, order));
struct ClubSearchOptions {
    // Optional, so that UpdateSettings can tell a missing list, which it logs, from an empty one,
    // which it accepts silently.
    std::optional<std::vector<FilterSearchOptionsData>> filterOptions;
    std::optional<std::vector<ClubSortingOption>> sortingOptions;
};
RECORD(ClubSearchOptions, (), (filterOptions, sortingOptions));
struct ClubSettingsDocument {
    std::vector<ClubLevelData> clubLevels;
    std::vector<std::string> emblemOptions;
    std::int32_t resultsPerPage = 0;
    std::int64_t coinCost = 0;
    std::vector<std::string> rankImages, themeOptions;
    std::vector<float> inactivityOptions;
    std::vector<std::int32_t> minLevelOptions;
    std::vector<std::string> accessibilityOptions;
    ClubSearchOptions searchOptions;
};
RECORD(ClubSettingsDocument, (),
       (clubLevels, emblemOptions, resultsPerPage, coinCost, rankImages, themeOptions, inactivityOptions,
        minLevelOptions, accessibilityOptions, searchOptions));

void GameSparksClubSettings::UpdateSettings(const std::string& jsonSettingsResponse) {
    // The whole text is read before the first field changes, so a text that can't be read throws
    // and leaves the earlier settings as they were.
    auto document = FromJson<ClubSettingsDocument>(jsonSettingsResponse);
    _clubCreationCost = document.coinCost;
    _themeOptions = std::move(document.themeOptions);
    _defaultClubEmblems = std::move(document.emblemOptions);
    _clubSearchResultsPerPage = document.resultsPerPage;
    _clubRankImages = std::move(document.rankImages);
    _inactivityAutoKickOptions = std::move(document.inactivityOptions);
    _playerMinimumLevelOptions = std::move(document.minLevelOptions);
    _accessibilityOptions = std::move(document.accessibilityOptions);
    _clubLevelsInformation = std::move(document.clubLevels);

    const auto& [filterOptions, sortingOptions] = document.searchOptions;
    if (!filterOptions)
        Engine::LogError(
            "There were no club search filter options sent down with the Game Config JSON! Clubs search will "
            "not operate as expected.");
    // A missing list becomes an empty one; the earlier filters are not kept.
    _filterOptions = filterOptions.value_or(std::vector<FilterSearchOptionsData>());
    if (!sortingOptions)
        Engine::LogError(
            "There were no club search sorting options sent down with the Game Config JSON! Clubs search "
            "will not operate as expected.");
    _sortingOptions.clear();
    // Only the order 1 becomes true; 0, which is also the default, and -1 become false.
    for (const auto& option : sortingOptions.value_or(std::vector<ClubSortingOption>()))
        _sortingOptions.push_back({option.displayName, option.fieldName, option.order == 1});
}

}  // namespace Slots

/*
 * Fills the panels of a profile from the records that the backend sent. The summary turns
 * experience into a percentage, the statistics page feeds its lines to a recycling list that asks
 * for cells one by one, and the league panel switches between a locked and an unlocked view. The
 * tab button passes presses to its owner and shows whether it is selected. The Initialize methods
 * may set texts directly, so the labels and icons must be assigned in content first.
 */
#include "game/social/profile/ProfilePanels.h"

#include <cmath>

#include "engine/object/Described.h"
#include "engine/ui/Slider.h"
#include "game/core/text/Format.h"
#include "game/core/text/IntegerExtensions.h"
#include "game/core/text/Parse.h"
#include "game/social/SocialWindow.h"
#include "game/social/leagues/LeagueCountdownTimer.h"
#include "game/social/leagues/LeagueIconController.h"
#include "game/social/leagues/LeagueStarsController.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/DailyChallengesConfig.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

DESCRIBED(PlayerProfileStatsComponent, Engine::Component);
DESCRIBED(PlayerStatisticItem, Engine::CellView);
DESCRIBED(PlayerStatisticsController, Engine::Component);
DESCRIBED(PlayerProfileLeagueController, Engine::Component);
DESCRIBED(PlayerProfileTabButton, Engine::Component);

// ---- The summary ----

void PlayerProfileStatsComponent::Initialize(const PlayerProfileData& argFriendData) {
    _playerProfileIcon->Initialize(argFriendData);
    SetPlayerName(argFriendData.PlayerProfileCard->FriendName);
    // The casts avoid integer division, which would give 0 for every unfinished level. A next
    // level of 0 or less counts as no progress instead of dividing by it.
    const float share =
        argFriendData.NextLevelXP > 0 ? float(argFriendData.PlayerXP) / float(argFriendData.NextLevelXP) : 0;
    // The rounded value feeds both label and slider, so the two agree: 1 of 3 points gives 33.33,
    // shown as "33%" with the slider at 0.33.
    const float percent = std::nearbyint(share * 100);
    _playerLevel->SetText(ToText(argFriendData.PlayerLevel));
    _playerExpPercent->SetText(ToText(percent) + "%");
    _playerExpSlider->SetValue(percent / 100);
    _playerKeyCount->SetText(ToText(argFriendData.KeyCount.value_or(0)));
    _playerCoinCount->SetText(ToText(argFriendData.CoinCount, "n0"));
}

void PlayerProfileStatsComponent::SetPlayerAvatar(const std::string& argAvatarIconName) {
    _playerProfileIcon->SetPlayerAvatarIcon(argAvatarIconName);
}

void PlayerProfileStatsComponent::SetPlayerRing(const PlayerProfileCardData& argPlayerCard) {
    _playerProfileIcon->SetPlayerAvatarRing(argPlayerCard);
}

// ---- Statistics ----

void PlayerStatisticItem::SetData(const Statistic& statData) {
    // The largest time that an `Instant` can hold.
    constexpr std::int64_t kLatestMilliseconds = 9'000'000'000'000;
    // A string is taken as it is, since serializing it would add quotation marks. Other values
    // become their JSON text, so 1500 turns into "1500", and null into an empty text.
    std::string text = statData.Value.is_string() ? std::string(statData.Value.get_string())
                       : statData.Value.is_null() ? ""
                                                  : boost::json::serialize(statData.Value);
    // Text that cannot be parsed counts as 0. The number matters for the types "number" and
    // "date"; a value of another type keeps its text unchanged.
    const std::int64_t number = ParseNumber<std::int64_t>(text).value_or(0);
    if (statData.ValueType == "number") text = ToText(number, "n0");
    if (statData.ValueType == "date") {
        // The clamp keeps a huge value from overflowing in the conversion to Instant. The limit is
        // about 285 years on either side of zero.
        const std::chrono::milliseconds since(std::clamp(number, -kLatestMilliseconds, kLatestMilliseconds));
        text = ToText(ToLocal(Engine::Instant(since)), "yyyy-MM-dd");
    }
    Host().SetName(statData.StatisticName);
    _statisticNameText->SetText(statData.StatisticName);
    _playerStatisticValueText->SetText(std::move(text));
}

void PlayerStatisticsController::Initialize(const PlayerProfileData& argFriendData) {
    _playerProfileStats->Initialize(argFriendData);
    // A copy, so that removing a line below leaves the profile's own data untouched.
    scrollData = argFriendData.statistics;
    // Players are not shown when they themselves were last online; for other players the line
    // stays.
    if (argFriendData.PlayerProfileCard->PlayerID == OwnPlayerId())
        std::erase_if(scrollData, [](const Statistic& line) { return line.StatisticName == "Last Online"; });
    _listView->SetSource(this);
}

void PlayerStatisticsController::Show() {
    _parentStatsContent->SetActive(true);
    _listView->ReloadData();
}

// Each row has the height of the template, so the index is not needed.
float PlayerStatisticsController::GetCellViewSize(Engine::RecyclingList&, int) {
    return _playerStatisticItemTemplate->Host().place.size.y;
}

Engine::CellView* PlayerStatisticsController::GetCellView(Engine::RecyclingList& list, int dataIndex, int) {
    // The cast turns a negative index into a very large number, so this one test rejects both
    // ends: -1 fails just as size() does.
    if (std::size_t(dataIndex) >= scrollData.size()) return nullptr;
    // The list may return a cell that showed another line before. SetData overwrites its name and
    // both texts, so nothing old remains.
    auto& line = list.GetCellView(*_playerStatisticItemTemplate);
    line.SetData(scrollData[std::size_t(dataIndex)]);
    return &line;
}

// ---- The league ----

void PlayerProfileLeagueController::Initialize(const League* argLeagueData) {
    // No league means that the player has not unlocked them, and none of the fields below may be
    // read.
    if (!argLeagueData) return SetLeagueControllerLocked();
    SetLeagueControllerUnlocked();
    _leaguePoints->SetText(SlotsUtils::FormatCountingText(argLeagueData->LeaguePoints));
    _leagueRank->SetText(argLeagueData->LeagueName());
    _leaguePlacement->SetText(ToText(argLeagueData->LeagueRank) +
                              IntegerExtensions::GetOrdinal(argLeagueData->LeagueRank));
    _leagueStarsController->SetStars(argLeagueData->LeagueStars);
    _leagueRankImage->SetLeagueIcon(argLeagueData->LeagueTier);
    // The timer is cleared for a finished league, so that a countdown from an earlier Initialize
    // does not go on showing.
    if (argLeagueData->IsOver)
        _leagueEndingTimer->Clear();
    else
        _leagueEndingTimer->ResetCountdown(LeagueCountdownStyle::LEAGUE_END, {});
    SetLeagueTextColor(argLeagueData->LeagueTier);
}

void PlayerProfileLeagueController::SetLeagueControllerUnlocked() {
    _parentUnlockedContent->SetActive(true);
    _parentLockedContent->SetActive(false);
}

void PlayerProfileLeagueController::SetLeagueControllerLocked() {
    _parentUnlockedContent->SetActive(false);
    _parentLockedContent->SetActive(true);
    // Without the configuration the label keeps the text it had. With an unlockLevel of 20 it
    // reads "Reach Level 20 to unlock Leagues".
    if (const auto* challenges = TheGameState().GetDailyChallengesConfig())
        _unlockLeaguesText->SetText(Format("Reach Level {0} to unlock Leagues", challenges->unlockLevel));
}

void PlayerProfileLeagueController::SetLeagueTextColor(int argLeagueTier) {
    // A negative tier becomes a very large index. With three colors, tiers 0 to 2 find theirs,
    // while -1 and 3 get the default color.
    const auto tier = std::size_t(argLeagueTier);
    _leagueRank->SetColor(tier < _leagueTextColors.size() ? _leagueTextColors[tier] : Engine::Color());
}

// ---- Tabs ----

void PlayerProfileTabButton::Initialize(
    std::function<void(PlayerProfileTabButton&, bool)> argSelectCallback) {
    _onSelectCallback = std::move(argSelectCallback);
    _button->Button()->OnClick().Add(this, &PlayerProfileTabButton::OnButtonPressed);
}

void PlayerProfileTabButton::SetButtonEnabled(bool argEnabled) {
    _button->SetButtonEnabled(argEnabled);
    // The marker is the reverse of the button: the tab that cannot be pressed is the selected one.
    _selectedButtonObject->SetActive(!argEnabled);
}

}  // namespace Slots

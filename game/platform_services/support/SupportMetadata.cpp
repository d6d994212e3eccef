/*
 * Collects what the support staff should know about a player and opens the support desk with it.
 * `StartHelpshift` calls `SupportMetadata` each time, so the data shows the state at that moment.
 * The values come from the game state, the player, the device, the audio and ad managers and the
 * last stored `hsResponse`. They form one JSON object of named entries, whose "hs-tags" entry is a
 * list of short tags chosen by level, spending, sessions and time since installation.
 */
#include "game/platform_services/support/SupportMetadata.h"

#include <boost/json.hpp>

#include "game/audio/AudioManager.h"
#include "game/backend/events/PurchaseRecords.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/numbers/Times.h"
#include "game/core/text/Format.h"
#include "game/platform_services/ads/AdControl.h"
#include "game/state/DateTimeUtilities.h"
#include "game/state/GameState.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/IAccountManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/SlotsGSVavurData.h"
#include "game/ui/SlotsUtils.h"
#include "services/analytics/AnalyticsSdk.h"
#include "services/support/SupportSdk.h"

namespace Slots {
namespace {

using namespace SlotsGlobals;
using namespace SlotsUtils;

// `total` is the sum of all payments of the player.
std::string_view SpenderTag(double total) {
    if (total == 0) return HELPSHIFT_TAG_NON_SPENDER;
    // The limits lie slightly above round sums, so that the round sum still belongs to the lower
    // group: 100 is a low spender and 1000 a high spender, while 1001 gets the VIP tag.
    if (total > 0 && total < 100.01) return HELPSHIFT_TAG_LOW_SPENDER;
    if (total > 100.01 && total < 1000.01) return HELPSHIFT_TAG_HIGH_SPENDER;
    return total > 1000.01 ? HELPSHIFT_TAG_HIGH_VIP : "";
}

// Level 12 gives the constant followed by "12".
std::string LevelTag(int level) { return std::string(HELPSHIFT_TAG_LEVEL) + std::to_string(level); }

}  // namespace

boost::json::object SupportMetadata() {
    const GameState& state = TheGameState();
    // Player, account and vault may be null, so each is tested wherever it is read. The audio
    // manager must exist, because its instance is dereferenced at once.
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const auto& account = AccountManagerInstance;
    const auto& vault = SlotsGSVavurData::CurrentVavur;
    const AudioManager& audio = *AudioManager::Instance();
    AdControl& ads = AdControlController::Instance().AdControl;
    // A copy of the response, or a default one if none has arrived. The code below can thus read
    // its fields without a check, and must ask `hsResponse` itself where the difference matters.
    const GSHelpshiftResponse known = hsResponse ? *hsResponse : GSHelpshiftResponse();
    const Engine::Instant installed = DateTimeUtilities::MillisecondsToDateTime(known.installDate);
    const Engine::TimeSpan installedFor = Engine::Now() - installed;

    boost::json::array tags;
    // Skips empty texts, so a helper can return one to say that no tag applies.
    const auto tag = [&tags](std::string_view text) {
        if (!text.empty()) tags.emplace_back(text);
    };
    tag(HELPSHIFT_TAG_GAME_TITLE);
    tag(LevelTag(player ? player->Level : 0));
    // Needs a real response: without one, nothing is known about payments, and the player must not
    // be tagged by a default total.
    if (hsResponse) tag(SpenderTag(known.purchaseTotal));
    // The level in the game state, in addition to the one in the player's state above.
    tag(LevelTag(state.Level()));
    tag(DeviceManager::DeviceModel());
    tag(GetCountryCode());
    tag(GetLocale());
    // 1000 sessions are not enough for this tag, 1001 are.
    if (known.totalSessions > 1000) tag(HELPSHIFT_TAG_HIGH_FREQUENCY_USER);
    // Compares exact time spans, not calendar dates: six days and 23 hours still count as new,
    // exactly seven days do not.
    if (installedFor < std::chrono::days(7)) tag(HELPSHIFT_TAG_NEW_USER);
    if (known.ninetyDayTotal > 0) tag(HELPSHIFT_TAG_RECENT_SPENDER);
    tag(HELPSHIFT_TAG_ANDROID);

    // The tags are moved into the last entry, so `tags` must not be used after this. The level
    // progress is a fraction that is turned into percent, so 0.5 is shown as 50 with a "%" sign.
    return {
        {"Facebook", player && player->facebookAuthenticated},
        {"IDFA", DeviceManager::IDFA()},
        {"IDFV", DeviceManager::IDFV()},
        {"Delta DNA ID: ", Services::AnalyticsSdk::Instance().UserId()},
        {"Last Bet Amount", known.lastBetAmount},
        {"Last Machine Played", known.lastMachine.empty() ? "unknown" : known.lastMachine},
        {"Current Session Duration", int(GameUtils::TotalSeconds(Engine::Now() - state.SessionStart))},
        {"Last Machine Session Duration", known.lastSessionDuration},
        {"Level", player ? player->Level : 0},
        {"Notifications On", ToText(state.CanSendNotifications)},
        {"Person ID: ", account ? std::string(account->PersonId().Text()) : ""},
        {"Sound FX On", ToText(audio.GetSFXEnabled())},
        {"Music On", ToText(audio.GetMusicEnabled())},
        {"IAP Purchase Count", known.purchaseCount},
        {"Vavur Price Tier", vault ? vault->price : 0},
        {"Ad Networks", ads.getLastAdNets()},
        {"Ad Control Version", ads.getVersion()},
        {"IAP Purchase Total", known.purchaseTotal},
        {"Coin Balance", player ? player->Coins : 0},
        {"Gamesparks Session ID", SessionReference()},
        {"Number of Session Played", known.totalSessions},
        {"Current Session Starting Balance", CurrentSessionStartingBalance},
        {"Previous Session Ending Balance", PreviousSessionEndingBalance},
        {"Current Level Progress", ToText(double(state.PercentToNextLevel()) * 100) + "%"},
        {"Install Date", ToText(installed)},
        {"Current Vavur Balance", known.vavurBalance},
        {"IAP Revenue in Last 90 Days", known.ninetyDayTotal},
        {"Last IAP Date", ToText(DateTimeUtilities::MillisecondsToDateTime(known.mostRecentPurchaseDate))},
        {"hs-tags", std::move(tags)}};
}

void SlotsUtils::StartHelpshift(DeskPage page) {
    using namespace Services::SupportSdk;
    // Any page other than `Questions` opens the conversation. Both functions take the same
    // options, so one call serves for either.
    const auto show = page == DeskPage::Questions ? ShowFAQs : ShowConversation;
    show({{"gotoConversationAfterContactUs", "yes"},
          {"enableContactUs", "yes"},
          {"hs-custom-metadata", SupportMetadata()}});
}

}  // namespace Slots

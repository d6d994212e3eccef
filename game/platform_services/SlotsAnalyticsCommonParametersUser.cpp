/*
 * Adds the player's identifiers, profile and build details to an analytics event. The device,
 * attribution and version values are always added, while the account, the player state and the
 * Facebook profile each contribute only if they exist at the call. An event sent before login
 * therefore simply has fewer parameters.
 */
#include <boost/algorithm/string/case_conv.hpp>

#include "game/analytics/SlotsAnalyticsCommonParameters.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/facebook/PlayerInformation.h"
#include "game/core/text/Format.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/IAccountManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "services/attribution/AttributionSdk.h"

// The analytics parameters that describe the player.
namespace Slots::SlotsAnalyticsCommonParameters {

// Ignores case and keeps an empty text empty, so an unknown gender stays distinct from "OTHER":
// "male" gives "MALE", "" stays "".
static std::string GenderForAnalytics(const std::string& gender) {
    const std::string known = boost::algorithm::to_upper_copy(gender);
    return known.empty() || known == "MALE" || known == "FEMALE" ? known : "OTHER";
}

AnalyticsEvent& AddUserParameters(AnalyticsEvent& analyticsEvent) {
    analyticsEvent.AddParameter("idfa", DeviceManager::IDFA()).AddParameter("idfv", DeviceManager::IDFV());
    if (const auto& account = SlotsGlobals::AccountManagerInstance)
        analyticsEvent.AddParameter("personId", account->PersonId().Text());
    analyticsEvent.AddParameter("kochavaId", Services::AttributionSdk::DeviceId());
    if (const auto& player = SlotsGSPlayerState::CurPlayerState)
        analyticsEvent.AddParameter("gamesparksId", player->userId);
    // The friend code comes from the repository and not from the profile, yet it too is added only
    // when a profile is there. A missing birthday is sent as an empty text.
    if (const PlayerInformation* profile = Facebook::Instance().PlayerProfile())
        analyticsEvent.AddParameter("email", profile->Email)
            .AddParameter("birthday", profile->Birthday ? ToText(*profile->Birthday) : "")
            .AddParameter("firstName", profile->FirstName)
            .AddParameter("lastName", profile->LastName)
            .AddParameter("facebookId", profile->UserId())
            .AddParameter("friendCode", ExternalDataRepository::Instance().PlayerFriendCode)
            .AddParameter("gender", GenderForAnalytics(profile->Gender));
    // AddParameter returns the event, so callers can go on adding to the result.
    return analyticsEvent.AddParameter("appVersion", DeviceManager::BundleVersionLong().ToString())
        .AddParameter("environment", SlotsUtils::GetFullEnvironmentName())
        .AddParameter("isDebug", false);
}

}  // namespace Slots::SlotsAnalyticsCommonParameters

#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/OfThisRun.h"

namespace Slots {

class GDPRUtil;
class IAccountManager;
class IAuthorizationManager;
class IIAPStoreManager;
class IIdentityBroadcaster;
class ISpinServiceClient;
class IVexelSafeAsyncManager;

// The services of the whole game, for code to which they cannot be passed. They are null until start-up has
// made them.
namespace SlotsGlobals {

inline auto& AccountManagerInstance = Engine::OfThisRun<std::shared_ptr<IAccountManager>>();
inline auto& AuthorizationManagerInstance = Engine::OfThisRun<std::shared_ptr<IAuthorizationManager>>();
inline auto& Manager = Engine::OfThisRun<std::shared_ptr<IIAPStoreManager>>();
inline auto& VexelSafeAsyncManager = Engine::OfThisRun<std::shared_ptr<IVexelSafeAsyncManager>>();
inline auto& SpinServiceClient = Engine::OfThisRun<std::shared_ptr<ISpinServiceClient>>();
inline auto& IdentityBroadcaster = Engine::OfThisRun<std::shared_ptr<IIdentityBroadcaster>>();
inline auto& GDPRUtil = Engine::OfThisRun<std::shared_ptr<Slots::GDPRUtil>>();

void InitializeSpinServiceClient(std::shared_ptr<IAuthorizationManager> authorizationManager);
void InitializeGDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager);

// The oldest version of the game that the backend still serves.
inline auto& MinVersion = Engine::OfThisRun<std::string>();
// The backend session in which the game was started.
inline auto& GamesparksSessionID = Engine::OfThisRun<std::string>();

// ---- How the balance changes from session to session, for the analytics ----

// Whether the next spin records the starting balance.
inline auto& RecordAnalyticsSessionBalance = Engine::OfThisRun<bool>();
inline auto& PreviousSessionEndingBalance = Engine::OfThisRun<std::int64_t>();
inline auto& CurrentSessionStartingBalance = Engine::OfThisRun<std::int64_t>();

// ---- Attribution ----

inline auto& KochavaEnabled = Engine::OfThisRun<bool>();
inline auto& KochavaEvents = Engine::OfThisRun<std::string>();

inline constexpr std::string_view FacebookAppId = "";  // empty, so Facebook is switched off

// ---- Tags of a request to the support ----

inline constexpr std::string_view HELPSHIFT_TAG_GAME_TITLE = "lantern quay slots",
                                  HELPSHIFT_TAG_NON_SPENDER = "non spender",
                                  HELPSHIFT_TAG_SPENDER = "spender",
                                  HELPSHIFT_TAG_LOW_SPENDER = "low spender",
                                  HELPSHIFT_TAG_HIGH_SPENDER = "high spender",
                                  HELPSHIFT_TAG_RECENT_SPENDER = "recent spender",
                                  HELPSHIFT_TAG_HIGH_VIP = "vip", HELPSHIFT_TAG_LEVEL = "level",
                                  HELPSHIFT_TAG_POWER_USER = "power user", HELPSHIFT_TAG_IOS = "ios",
                                  HELPSHIFT_TAG_ANDROID = "android",
                                  HELPSHIFT_TAG_HIGH_FREQUENCY_USER = "high frequency user",
                                  HELPSHIFT_TAG_NEW_USER = "new user";

std::string PadKey(std::string_view key);  // adds the prefix of these settings: "SLOTS_GLOBALS_..."
void EnableHUD();                          // shows the readouts for developers

}  // namespace SlotsGlobals
}  // namespace Slots

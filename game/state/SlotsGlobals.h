#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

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

inline std::shared_ptr<IAccountManager> AccountManagerInstance;
inline std::shared_ptr<IAuthorizationManager> AuthorizationManagerInstance;
inline std::shared_ptr<IIAPStoreManager> Manager;
inline std::shared_ptr<IVexelSafeAsyncManager> VexelSafeAsyncManager;
inline std::shared_ptr<ISpinServiceClient> SpinServiceClient;
inline std::shared_ptr<IIdentityBroadcaster> IdentityBroadcaster;
inline std::shared_ptr<Slots::GDPRUtil> GDPRUtil;

void InitializeSpinServiceClient(std::shared_ptr<IAuthorizationManager> authorizationManager);
void InitializeGDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager);

inline std::string MinVersion;           // the oldest version of the game that the backend still serves
inline std::string GamesparksSessionID;  // the backend session in which the game was started

// ---- How the balance changes from session to session, for the analytics ----

inline bool RecordAnalyticsSessionBalance = false;  // whether the next spin records the starting balance
inline std::int64_t PreviousSessionEndingBalance = 0, CurrentSessionStartingBalance = 0;

// ---- Attribution ----

inline bool KochavaEnabled = false;
inline std::string KochavaEvents;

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

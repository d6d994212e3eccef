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

// The services of the whole game, for code that nobody hands them to. They are none before start-up has made
// them.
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

inline std::string MinVersion;           // of the game, which the backend still serves
inline std::string GamesparksSessionID;  // when the game started

// ---- How the balance changes from session to session, for the analytics ----

inline bool RecordAnalyticsSessionBalance = false;  // the next spin records the starting balance
inline std::int64_t PreviousSessionEndingBalance = 0, CurrentSessionStartingBalance = 0;

// ---- Attribution ----

inline bool KochavaEnabled = false;
inline std::string KochavaEvents;

inline constexpr std::string_view FacebookAppId = "";  // none: no Facebook

// ---- Marks of a question to the support ----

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

std::string PadKey(std::string_view key);  // "SLOTS_GLOBALS_..."
void EnableHUD();                          // the developers' readouts

}  // namespace SlotsGlobals
}  // namespace Slots

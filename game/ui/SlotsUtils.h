#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"
#include "engine/object/Routine.h"

namespace Engine {
class AggregateError;
class Picture;
class SceneObject;
class Selectable;
class SoundSource;
struct Color;
}  // namespace Engine

namespace Slots {

class IGameController;
class Symbol;
class UICoverController;
struct GSHelpshiftResponse;

// The page that the support desk opens with.
enum class DeskPage { Questions, Conversation };

// The reason for a mail to the support.
enum class EmailType { Settings, DisabledAccount, Debug, LowRating };

// The size of a win, which decides about the sound that announces it.
enum class StringerType { Small, Medium, Large };

// Helpers that all parts of the game use.
namespace SlotsUtils {

// Bundles that don't belong to a machine.
inline constexpr const char *AUDIO_MACHINE = "audio-machine", *AUDIOALL_BUNDLE = "audioall",
                            *DAILYCHALLENGEBANNER_BUNDLE = "dailychallengebanners",
                            *PLAYERPROFILE_BUNDLE = "playerprofile", *STORE_BUNDLE = "store",
                            *CLUBS_BUNDLE = "clubs", *AVATAR_ICON_BUNDLE = "machineprofileimages";

inline constexpr const char* DEFAULT_PRICE = "$99.99";  // shown until the app store has sent the price
inline constexpr float WAIT_FOR_FACEBOOK_PORTRAIT = 2;  // seconds

// ---- Changing scenes: SlotsUtilsScenes.cpp ----

// These hide the change behind the curtain, or behind a custom one. The first of several scenes replaces the
// present ones, and the others are added to it. A deep link that still waits for the present scene is
// dropped.
void LoadScene(const std::string& sceneName, const UICoverController* customCover = nullptr);
void LoadScenes(const std::vector<std::string>& sceneNames, std::function<void()> callback,
                const UICoverController* customCover = nullptr);  // called when the scenes begin to load
void LoadScenes(const std::vector<std::string>& sceneNames, const UICoverController* customCover,
                bool argShowCoverController);                 // false to change without a curtain
void LoadScenes(const std::vector<std::string>& sceneNames);  // changes without a curtain

inline Engine::Event<const std::string&> CrashlyticOnSceneLoad;  // the first scene's name

// The lobby's or the machine's main component; may be null.
Engine::Ref<IGameController> GetCurrentGameController();

// ---- The device and this build ----

// Stops the game's music if the player listens to that of another program.
void HandleBackgroundMusic();
Engine::SoundSource* PlayStingerSound(StringerType type);  // plays the current machine's sound

// Has to be called once in each frame. Returns true once per press, when the finger has been down for
// `longPressTime` seconds.
bool CheckLongPress(float longPressTime);

std::string GetLocale();                                      // "en_us"
std::string GetCountryCode();                                 // "US"; empty if unknown
std::string GetCountryCode(const std::string& localeString);  // the country in a text such as "en_us"
inline std::string GetEnvironmentName() { return "P"; }       // the backend's environment
inline std::string GetFullEnvironmentName() { return "PROD"; }
bool IsEnterprise();

// ---- Addresses ----

std::string StoreURL();                                  // the game's page in the app store
std::string FacebookURL();                               // the game's page on Facebook
std::string FBUrlAppendSize(std::string url, int size);  // asks for a portrait of this size

// ---- Purchases: SlotsUtilsPurchases.cpp ----

bool SkipIAP();  // whether this build sells without the app store, for tests
// Whether the purchase was cancelled by the player.
bool HasCanceledIAP(const Engine::AggregateError* aggregateException);
// The messages of all errors, cut off after `stringLimit` characters; -1 for no limit.
std::string GetIAPExceptionString(const Engine::AggregateError* aggregateException, int stringLimit = -1);

// ---- Numbers: SlotsUtilsTexts.cpp ----

// The average win of the house.
std::int64_t CalculateTheoreticalWin(std::int64_t betAmount, float returnToPlayer);
// Such as 0.95; 0 before the first bet.
float CalculateReturnToPlayer(std::int64_t coinsEarned, std::int64_t coinsSpent);
// Such as 0.05; 0 before the first bet.
float CalculateTheoreticalHold(std::int64_t coinsEarned, std::int64_t coinsSpent);

bool ValidTimeRamining(Engine::TimeSpan time);               // whether less than a day is left
std::string TimeRemainingText(Engine::TimeSpan expireTime);  // "23:59:00", "2 DAYS REMAINING"
std::string MultiplierText(float multiplier);                // "2.5x"
std::string FormatCountingText(std::int64_t coins);          // "1,500"
bool ConfigEquals(std::string_view a, std::string_view b);   // ignores case

// ---- Symbols: SlotsUtilsSymbols.cpp ----

bool DidSymbolLand(std::string_view symbolNameTrigger, const std::vector<Symbol*>& reelSymbols);

// ---- Pictures: SlotsUtilsPictures.cpp ----

void SetButtonColors(Engine::Selectable& button, float alpha);

// Always calls back. The picture is null if there is none, or if it doesn't arrive within ten seconds.
Engine::Routine DownloadSprite(std::string url,
                               std::function<void(std::shared_ptr<Engine::Picture>)> finished);

// A copy of the background that a machine's bundle has; without a name, that of the current machine. May be
// null.
Engine::SceneObject* GetMachineBackground(std::optional<std::string> machineName = {},
                                          bool fallbackOnResources = true, bool allowErrors = true);
Engine::SceneObject* GetMachineBackgroundWithColor(Engine::Color color,
                                                   std::optional<std::string> machineName = {},
                                                   bool fallbackOnResources = true, bool allowErrors = true);

// ---- The support: SlotsUtilsSupport.cpp ----

void OpenEmailToSupport(EmailType type);     // opens the player's mail program
std::string GetEmailString(EmailType type);  // data about the device, the account and the last results
std::string AccountString();                 // "Facebook" or "Guest"

// Distinguishes sessions for the support, but gives no access to them; "null" without a session.
std::string SessionReference();

// Fetches the backend's data about the player, and then opens the support desk with them.
Engine::Routine LoadHelpshift(DeskPage page = DeskPage::Questions);
void StartHelpshift(DeskPage page);  // opens it with the data that came last; for `LoadHelpshift`
// The backend's last data about the player; null before the first request.
inline auto& hsResponse = Engine::OfThisRun<std::shared_ptr<GSHelpshiftResponse>>();

// Does nothing: the desk has a badge, but no messages are counted for it.
inline void SetHelpshiftNotifications() {}

}  // namespace SlotsUtils
}  // namespace Slots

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

// Where the support's desk opens.
enum class DeskPage { Questions, Conversation };

// What a mail to the support is about.
enum class EmailType { Settings, DisabledAccount, Debug, LowRating };

// How large a win is that a machine announces with a sound.
enum class StringerType { Small, Medium, Large };

// Helpers that every subsystem reaches for.
namespace SlotsUtils {

// The bundles that belong to no machine.
inline constexpr const char *AUDIO_MACHINE = "audio-machine", *AUDIOALL_BUNDLE = "audioall",
                            *DAILYCHALLENGEBANNER_BUNDLE = "dailychallengebanners",
                            *PLAYERPROFILE_BUNDLE = "playerprofile", *STORE_BUNDLE = "store",
                            *CLUBS_BUNDLE = "clubs", *AVATAR_ICON_BUNDLE = "machineprofileimages";

inline constexpr const char* DEFAULT_PRICE = "$99.99";  // as long as the app store has named none
inline constexpr float WAIT_FOR_FACEBOOK_PORTRAIT = 2;  // seconds

// ---- From scene to scene: SlotsUtilsScenes.cpp ----

// Behind the curtain, or behind a custom one. Of several scenes the first replaces those that are there, and
// the others are added to it. A link that waits for the scene that is left is dropped.
void LoadScene(const std::string& sceneName, const UICoverController* customCover = nullptr);
void LoadScenes(const std::vector<std::string>& sceneNames, std::function<void()> callback,
                const UICoverController* customCover = nullptr);  // called when their loading has begun
void LoadScenes(const std::vector<std::string>& sceneNames, const UICoverController* customCover,
                bool argShowCoverController);                 // false: without a curtain
void LoadScenes(const std::vector<std::string>& sceneNames);  // the same

inline Engine::Event<const std::string&> CrashlyticOnSceneLoad;  // the first scene's name

Engine::Ref<IGameController> GetCurrentGameController();  // the lobby or the machine's view; or none

// ---- The device and this build ----

void HandleBackgroundMusic();                              // the game's music makes way for the player's own
Engine::SoundSource* PlayStingerSound(StringerType type);  // of the machine that is played

// Asked once a frame: true once a finger has been down for so many seconds, and then not before the next
// press.
bool CheckLongPress(float longPressTime);

std::string GetLocale();                                      // "en_us"
std::string GetCountryCode();                                 // "US"; empty: unknown
std::string GetCountryCode(const std::string& localeString);  // of "en_us"
inline std::string GetEnvironmentName() { return "P"; }       // of the backend
inline std::string GetFullEnvironmentName() { return "PROD"; }
bool IsEnterprise();

// ---- Addresses ----

std::string StoreURL();                                  // of the game's page in the app store
std::string FacebookURL();                               // of the game's page
std::string FBUrlAppendSize(std::string url, int size);  // of a portrait

// ---- Purchases: SlotsUtilsPurchases.cpp ----

bool SkipIAP();  // whether this build sells without the app store
bool HasCanceledIAP(const Engine::AggregateError* aggregateException);  // the player has, himself
// All that went wrong, at most so many letters of it; -1: all of them.
std::string GetIAPExceptionString(const Engine::AggregateError* aggregateException, int stringLimit = -1);

// ---- Figures: SlotsUtilsTexts.cpp ----

std::int64_t CalculateTheoreticalWin(std::int64_t betAmount, float returnToPlayer);  // of the house
float CalculateReturnToPlayer(std::int64_t coinsEarned, std::int64_t coinsSpent);    // 0.95; 0 before a bet
float CalculateTheoreticalHold(std::int64_t coinsEarned, std::int64_t coinsSpent);   // 0.05; likewise

bool ValidTimeRamining(Engine::TimeSpan time);               // less than a day
std::string TimeRemainingText(Engine::TimeSpan expireTime);  // "23:59:00", "2 DAYS REMAINING"
std::string MultiplierText(float multiplier);                // "2.5x"
std::string FormatCountingText(std::int64_t coins);          // "1,500"
bool ConfigEquals(std::string_view a, std::string_view b);   // whatever their case

// ---- Symbols: SlotsUtilsSymbols.cpp ----

bool DidSymbolLand(std::string_view symbolNameTrigger, const std::vector<Symbol*>& reelSymbols);

// ---- Pictures: SlotsUtilsPictures.cpp ----

void SetButtonColors(Engine::Selectable& button, float alpha);

// Always calls back: with none if there is no picture, or none within ten seconds.
Engine::Routine DownloadSprite(std::string url,
                               std::function<void(std::shared_ptr<Engine::Picture>)> finished);

// What lies behind a machine's collection, copied from its bundle; without a name, that of the machine which
// is played. May be none.
Engine::SceneObject* GetMachineBackground(std::optional<std::string> machineName = {},
                                          bool fallbackOnResources = true, bool allowErrors = true);
Engine::SceneObject* GetMachineBackgroundWithColor(Engine::Color color,
                                                   std::optional<std::string> machineName = {},
                                                   bool fallbackOnResources = true, bool allowErrors = true);

// ---- The support: SlotsUtilsSupport.cpp ----

void OpenEmailToSupport(EmailType type);     // in the player's mail program
std::string GetEmailString(EmailType type);  // what it tells of device, account and the last results
std::string AccountString();                 // "Facebook" or "Guest"

std::string SessionReference();  // tells sessions apart, and opens none; "null" without one

// Opens the support desk, with what the backend knows of the player.
Engine::Routine LoadHelpshift(DeskPage page = DeskPage::Questions);
void StartHelpshift(DeskPage page = DeskPage::Questions);  // at once
// What the backend last knew of the player; none before it was asked.
inline std::shared_ptr<GSHelpshiftResponse> hsResponse;

// The desk's own badge: nobody counts for it.
inline void SetHelpshiftNotifications() {}

}  // namespace SlotsUtils
}  // namespace Slots

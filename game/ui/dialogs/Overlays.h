#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Object.h"
#include "game/ui/dialogs/ErrorPromptType.h"
#include "game/ui/dialogs/OverlayProtocol.h"
#include "game/ui/dialogs/ToastType.h"

namespace Engine {
class AggregateError;
class SceneObject;
}  // namespace Engine

namespace Slots {

class Overlay;
class RetryPrompt;
template <class... Values>
class EventIdentifierOf;
using EventIdentifier = EventIdentifierOf<>;
class SlotsGSPlayerState;
class TopBarController;
class UICoverController;
struct GSGameState;
struct LevelInfo;
struct PlayerProfileData;
struct RewardTileHistoryElement;
struct RewardTileOfferInformation;
struct RWRVirtualItem;
struct StoreProduct;
enum class GameLocation;
enum class ReelsSelectorMode;
enum class RWRPurchaseErrorType;
enum class ServerErrors;
enum class StoreEntryPoint;
enum class StoreEntryType;
enum class TabType;
enum class UIAction;

// Shows the game's dialogs, with an operation for each.
//
//     Overlays::ShowNoInternetPrompt();
//     Overlays::ShowErrorPrompt(ErrorPromptType::VideoFailed, "No Videos Available!",
//                               "Please come back later.");
//
// A change of scene removes all dialogs. A dialog that is missing in this game counts as closed by the
// player: the log says so, the result is null, and the callback runs in the next frame.
namespace Overlays {

using Action = std::function<void()>;

// ---- Any dialog ----

// Puts a dialog that the caller has made on the screen, above all others.
void ShowOverlay(Overlay& overlay);
void RemoveCurrentOverlay(Overlay& overlay);  // from any place in the stack, without callbacks
void RemoveAllOverlays();
// Called by the overlay manager when a scene has gone. Removes all dialogs without callbacks.
void LeaveScene();

// Makes a dialog without showing it: from the template with this path if the current machine has one, or else
// from the default template.
Engine::Ref<Overlay> GetThemedOverlay(const std::string& path, const Overlay& defaultTemplate);

// Registers callbacks for all dialogs, as long as the caller keeps the result. Only the callbacks that were
// pushed last are called:
//     _protocol = Overlays::PushProtocol({.DidDismissOverlay = [this](Overlay& overlay, auto result) {...}});
PushedProtocol PushProtocol(OverlayProtocolNode node);

// ---- Errors and other notices ----

void ShowErrorPrompt(ErrorPromptType errorPromptType, std::string titleText, std::string descriptionText,
                     std::string buttonText = "OK", bool reload = false, Action action = {});
// A notice with a single button. The back key does the same as the button.
void ShowNotice(std::string titleText, std::string descriptionText, Action wayOn);
// Closes by itself after `argDismissTime` seconds; 0 to wait for the player.
void ShowGenericPrompt(std::string titleText, std::string descriptionText, float argDismissTime = 5,
                       std::string buttonText = "OK", bool reload = false, Action action = {});
void ShowGenericePrompt(std::string titleText, std::string descriptionText, std::string buttonText = "OK",
                        bool reload = false, Action action = {});

void ShowServerDownPrompt();
void ShowNoInternetPrompt();
bool IsDeviceFull();  // then errors of the game server tell of that instead
void ShowOutOfSpacePrompt();
void ShowIOErrorPrompt(const std::string& reason = {});
void ShowAppStoreErrorPrompt(Action action = {}, const Engine::AggregateError* exception = nullptr);
void ShowPaidPurchasePrompt(Action action = {});  // the goods follow
void ShowNoProductsErrorPrompt(Action action = {}, const Engine::AggregateError* exception = nullptr);
void ShowDailyChallengesErrorPrompt(Action action = {});
void ShowFacebookFailedPrompt(std::string message);
void ShowVideoNotReadyPrompt(std::string_view timeText);
void ShowVideoFailedPrompt(Action action = {});
void ShowVideoFailedFromGameSparksPrompt(Action action = {});
void ShowVideoFailedFromAdControlPrompt(Action action = {});
void ShowFacebookAccountErrorPrompt();
void ShowFacebookInviteErrorPrompt();
void ShowFacebookSendGiftsErrorPrompt();
void ShowSpinFailedErrorPrompt();
void ShowAccountMergeFailedErrorPrompt(std::string_view errorType = {});  // "timeout" or another text
void ShowLoadingFailedPrompt(ServerErrors errorcode, bool reload, std::string_view errorMessage = {},
                             Action action = {});
void ShowAnotherPlayerLoggedIntoAccountPrompt(Action action);
void ShowSpinServiceMathModelFetchingErrorPrompt(std::string errorMessage, Action action);

Engine::Ref<RetryPrompt> ShowRetryPrompt(int maxRetryCount);
Engine::Ref<Overlay> ShowTimeoutPrompt();
void ShowAndroidQuitConfirmationPrompt(Action argConfirmAction, Action argCancelAction = {});
// Both callbacks get back the index that was passed.
void ShowMessageBaseDialog(std::string argHeader, std::string argBody, int argMessageIndex,
                           std::function<void(int)> confirmCallback, std::string argBody2 = {});
void ShowDecisionDialog(std::string argHeader, std::string argBody1, int argDataIndex,
                        std::function<void(int)> argYesCallback, std::function<void(int)> argNoCallback,
                        std::string argBody2 = {});
// If it is empty, the type's own text is shown.
void ShowToast(ToastType toastType, std::string overrideMessage = {});

// ---- Waiting ----

void ShowLoadingIndicatorOverlay();
void HideLoadingIndicatorOverlay();
bool ShowingLoadingIndicator();
void ShowVavurLoadingIndicator(bool invite);
void HideVavurLoadingIndicator(Action didHide = {});  // `didHide` is not called if no indicator is shown

// The curtain that covers the change from one scene to the next. A custom curtain replaces the present one.
Engine::Ref<UICoverController> GetCoverController(const UICoverController* customController = nullptr);
void ShowCoverController(Action finished, const UICoverController* customController = nullptr);
void HideCoverController(Action finished = {});
bool CoverControllerIsShowing();

void ShowFireworks();  // shown beneath the top dialog
void HideFireworks();

// ---- Accounts ----

void ShowGDPRConsentPrompt();
void ShowFacebookLoginPrompt();
void ShowFacebookIncentivePrompt();
void ShowFacebookIncentiveRecievePrompt(std::int64_t coins);
void ShowFacebookSuccessPrompt(Action onClose);
void ShowFacebookCanceledPrompt();
void ShowFacebookPermissionsErrorPrompt(Action finished = {});
void ShowAccountDisabledPrompt();
void ShowForceUpgradePrompt();
void ShowConflictResolutionPrompt(const GSGameState& guestState, const GSGameState& facebookState);
void ShowConflictConfirmationPrompt(bool guest);
Engine::Ref<Overlay> ShowFacebookLoginPromptRealWorldRewards();
Engine::Ref<Overlay> ShowFacebookLoginRealWorldHardAskPrompt(Action onLoginSuccessAction);

// ---- Settings ----

void ShowSettingsView(GameLocation settingsPageType, UIAction uiAction);

// ---- Machine and store ----

void ShowLevelUpPrompt(int level, std::shared_ptr<LevelInfo> levelInfo, Action finished);
void ShowJackpotAnimationOverlays(std::string_view jackpotTier, std::uint64_t jackpotReward,
                                  Action finished = {});
void ShowInsufficientFundsPrompt();
void ShowUnfinishedWinPrompt(std::int64_t coins);
void ShowPurchasePrompt(std::shared_ptr<StoreProduct> storeItem, Action finished = {});
void ShowStoreView(Engine::Ref<TopBarController> topBarController, StoreEntryPoint storeEntryPoint,
                   StoreEntryType storeEntryType, UIAction uiAction);

// ---- Retention ----

void ShowWelcomeBonusOverlay(Action onCoinsCollected, Action onCloseCallback = {});
void ShowCompletedWelcomeBonusOverlay(Action onCoinsCollected, Action argOnCloseCallback);
void ShowVavurPrompt(Action finished, Action purchased, UIAction uiAction);
void ShowHourlyBonusV4VCPrompt(float multiplier, std::int64_t coins, Action finished);
void ShowBonusTimerErrorPrompt();
void ShowBonusTimerReminderPrompt();
void ShowLeaveGamePrompt();

// The button that leads to the lobby.
void ShowKeyFTUEPrompt(Action finished, Engine::Ref<Engine::SceneObject> backButton);
void ShowLevelUpKeyAnim(Engine::Ref<Engine::SceneObject> start, Engine::Ref<Engine::SceneObject> target,
                        Action finished, bool unloadAESOnFinish);
void ShowFavoriteFTUEPrompt();
void ShowRewardsLeagueFTUEPrompt(Action onfinishedAction);

Engine::Ref<Overlay> ShowGeoLocationRequestPrompt();
Engine::Ref<Overlay> ShowGeoLocationUnavilablePrompt(bool GPSDisabled);
void ShowRealWorldRewardVirtualItemRedeemedPrompt(
    std::shared_ptr<RewardTileOfferInformation> purchaseInformation,
    std::vector<std::shared_ptr<RWRVirtualItem>> virtualItems);
void ShowRealWorldRewardRedeemedPrompt(std::shared_ptr<RewardTileOfferInformation> purchaseInformation,
                                       std::string emailAddress);
void ShowRealWorldRewardProductView(std::shared_ptr<RewardTileOfferInformation> info);
void ShowRealWorldPurchaseFailedPrompt(RWRPurchaseErrorType errorType);
void ShowRealWorldRewardsHistory(std::vector<std::shared_ptr<RewardTileHistoryElement>> history);
void ShowRealWorldRewardsFTUEInfo(Action FTUEFinished);
void ShowRealWorldRewardsFTUETerms(Action FTUEFinished);
void ShowInGameAboutRealWorldRewardsPrompt(std::shared_ptr<EventIdentifier> loadRealWorldRewards);
void ShowRealWorldRewardsCollectInfoDialog(std::shared_ptr<RewardTileOfferInformation> info,
                                           bool isVirtualReward);

// ---- Social ----

void ShowGiftingOverlay(Action action = {});
void ShowOtherPlayerProfile(std::shared_ptr<PlayerProfileData> friendData, bool argProfileAesLoaded,
                            Action argOnFriendAdded = {});
void ShowPlayerProfileOverlay(std::shared_ptr<SlotsGSPlayerState> playerState);
void ShowPlayerProfileOverlayTutorial(std::shared_ptr<SlotsGSPlayerState> playerState, Action onFinished);
void ShowDailyChallengesView();
void ShowDailyChallengesView(bool sound, Action argOnClosedCallback, TabType argTabType);
void ShowDailyChallengesToast(Overlay& toastController);

// ---- For developers ----

void ShowDebugView();  // DevelopmentProgram.cpp; does nothing in the version for players
void ShowDebugInputOverlay(std::int64_t min, std::int64_t max,
                           std::function<void(std::optional<std::int64_t>)> finished);
void ShowDebugInputOverlay(std::function<void(std::string)> finished);
void ShowDebugLeagueInputOverlay(std::function<void(std::string)> finished);
void ShowDebugDateTimeInputOverlay(std::function<void(std::string)> finished);
void ShowAudioView();
void ShowReelsSelectorDebugView(ReelsSelectorMode mode, Action onCompleteAction = {});

}  // namespace Overlays
}  // namespace Slots

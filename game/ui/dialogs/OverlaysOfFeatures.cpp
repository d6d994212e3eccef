/*
 * Opens dialogs by name and calls methods on them by name, with the caller's arguments passed
 * along. Most functions use the local `Show`, which puts the dialog up before the method runs;
 * where a dialog has to be filled first, the function builds the `NamedDialog` itself and calls
 * `Show` after `Initialize`. Functions that return a `Ref` let the caller keep hold of the dialog.
 * The names are plain text, so renaming a class or method means changing these strings too.
 */
#include <boost/describe/enum_to_string.hpp>

#include "engine/scene/SceneObject.h"
#include "engine/storage/Preferences.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/core/events/EventChannels.h"
#include "game/state/GameConfigs.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/TabType.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/ui/dialogs/NamedDialog.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

// Opens dialogs of other subsystems by the names of their classes. Operations that are called before `Show`
// run before the dialog is on the screen.
namespace Slots::Overlays {
namespace {

// Needs the exact name of the host. Empty entries are passed over before their host is asked.
bool IsOpen(std::string_view dialog) {
    return std::ranges::any_of(OverlayManager::Instance()->OverlayStack(), [&](const auto& overlay) {
        return overlay && overlay->Host().Name() == dialog;
    });
}

// The `NamedDialog` made here is a temporary that ends with the statement, so the result is moved
// into a value of its own, on which the callers chain `Call` and `Dialog`.
NamedDialog Show(std::string dialog, Action closed = {}) {
    return std::move(NamedDialog(std::move(dialog), std::move(closed)).Show());
}

// Callers open the dialog in the argument itself, so it comes before the event. A missing dialog
// sends none. The key prompt, for example, sends "FtueStart", "Key", "KeyIntro" and "1".
void TellTutorial(const NamedDialog& begun, const char* type, const char* hint) {
    if (!begun.IsMissing())
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent("FtueStart", type, hint, "1"));
}

}  // namespace

// ---- Accounts ----

void ShowGDPRConsentPrompt() { Show("GDPRConsentPrompt").Call("Show"); }
void ShowFacebookLoginPrompt() { Show("FacebookLoginPrompt").Call("Show"); }
void ShowFacebookIncentivePrompt() { Show("FacebookIncentivePrompt").Call("Show"); }
void ShowFacebookIncentiveRecievePrompt(std::int64_t coins) {
    Show("FacebookIncentiveRecievePrompt").Call("Show", coins);
}
void ShowFacebookSuccessPrompt(Action onClose) {
    // The curtain may still cover the screen, so it is told to open first. The dialog doesn't wait
    // for that.
    HideCoverController();
    // The callback goes to two places: it is the `closed` action of the `NamedDialog` and an
    // argument of the dialog's method. Don't move it into the first, because the second still
    // needs it.
    Show("FacebookSuccessPrompt", onClose).Call("Show", onClose);
}
void ShowFacebookCanceledPrompt() { Show("FacebookCanceledPrompt").Call("Show"); }
void ShowFacebookPermissionsErrorPrompt(Action finished) {
    Show("FacebookPermissionsErrorPrompt", finished).Call("Show", finished);
}
void ShowAccountDisabledPrompt() { Show("AccountDisabledPrompt").Call("Show"); }
void ShowForceUpgradePrompt() { Show("ForceUpgradePrompt").Call("Show"); }
void ShowConflictResolutionPrompt(const GSGameState& guestState, const GSGameState& facebookState) {
    HideCoverController();
    // The dialog gets copies of both states, owned by shared pointers, because the references are
    // only sure to be valid during this call.
    Show("ConflictResolutionPrompt")
        .Call("Show", std::make_shared<GSGameState>(guestState),
              std::make_shared<GSGameState>(facebookState));
}
void ShowConflictConfirmationPrompt(bool guest) { Show("ConflictConfirmationPrompt").Call("Show", guest); }

Engine::Ref<Overlay> ShowFacebookLoginPromptRealWorldRewards() {
    return Show("FacebookLoginPromptRealWorldRewards")
        .Call("Show", false, Action(), std::string("Facebook Connection_Lobby"))
        .Dialog();
}
Engine::Ref<Overlay> ShowFacebookLoginRealWorldHardAskPrompt(Action onLoginSuccessAction) {
    return Show("FacebookLoginRealWorldHardAskPrompt")
        .Call("Show", true, onLoginSuccessAction, std::string("Facebook Connection_Store"))
        .Dialog();
}

// ---- Settings ----

void ShowSettingsView(GameLocation settingsPageType, UIAction uiAction) {
    Show("SlotsSettingsPageManager").Call("Show", settingsPageType, uiAction);
}

// ---- Machine and store ----

void ShowLevelUpPrompt(int level, std::shared_ptr<LevelInfo> levelInfo, Action finished) {
    Show("LevelUpScript", finished).Call("ShowLevelUp", level, levelInfo, finished);
}

// Each tier has a template of its own.
void ShowJackpotAnimationOverlays(std::string_view jackpotTier, std::uint64_t jackpotReward,
                                  Action finished) {
    // Only the exact texts "Minor" and "Major" are told apart; anything else, such as "Grand",
    // "minor" or an empty tier, gets the grand template. The tier isn't passed to the dialog, so
    // the template alone expresses it.
    const char* prefab = jackpotTier == "Minor"   ? "MinorJackpotPrefab"
                         : jackpotTier == "Major" ? "MajorJackpotPrefab"
                                                  : "GrandJackpotPrefab";
    Show(prefab, finished).Call("Show", jackpotReward, finished);
}

Engine::Ref<Overlay> ShowTimeoutPrompt() { return Show("TimeoutPrompt").Call("Show").Dialog(); }

void ShowUnfinishedWinPrompt(std::int64_t coins) { Show("UnfinishedWinPrompt").Call("Show", coins); }

void ShowInsufficientFundsPrompt() {
    // A second call while the prompt is open does nothing, so no two of them pile up.
    if (!IsOpen("InsufficientFundsPrompt")) Show("InsufficientFundsPrompt").Call("Show");
}
void ShowPurchasePrompt(std::shared_ptr<StoreProduct> storeItem, Action finished) {
    Show("PurchasePrompt", finished).Call("Show", storeItem, finished);
}

void ShowStoreView(Engine::Ref<TopBarController> topBarController, StoreEntryPoint storeEntryPoint,
                   StoreEntryType storeEntryType, UIAction uiAction) {
    // If the store is open already, the entry point and type of the earlier call stay as they are,
    // and the new `uiAction` is dropped.
    if (IsOpen("StoreViewController")) return;
    // Both are stored before the dialog is made, so they are in place while it opens. A value
    // without a described enumerator becomes an empty text.
    TheGameState().StoreEntryPoint = boost::describe::enum_to_string(storeEntryPoint, "");
    TheGameState().StoreEntryType = boost::describe::enum_to_string(storeEntryType, "");
    Show("StoreViewController").Call("Show", uiAction, topBarController);
}

// ---- Retention ----

void ShowWelcomeBonusOverlay(Action onCoinsCollected, Action onCloseCallback) {
    // `Initialize` hands over the bonus data as the game state has it now, and has to come before
    // the dialog's own `Show`. Only the close callback is also the `closed` action.
    Show("WelcomeBonusController", onCloseCallback)
        .Call("Initialize", TheGameState().WelcomeBonusData, onCoinsCollected, onCloseCallback)
        .Call("Show");
}
void ShowCompletedWelcomeBonusOverlay(Action onCoinsCollected, Action argOnCloseCallback) {
    // The same dialog and set-up as above; only the last method differs, and its spelling must
    // match the dialog's.
    Show("WelcomeBonusController", argOnCloseCallback)
        .Call("Initialize", TheGameState().WelcomeBonusData, onCoinsCollected, argOnCloseCallback)
        .Call("ShowWelomeBonusCompleted");
}
void ShowVavurPrompt(Action finished, Action purchased, UIAction uiAction) {
    Show("VavurPrompt", finished).Call("Show", finished, purchased, uiAction);
}
void ShowHourlyBonusV4VCPrompt(float multiplier, std::int64_t coins, Action finished) {
    Show("HourlyBonusV4VCPrompt", finished).Call("Show", multiplier, coins, finished);
}
void ShowBonusTimerErrorPrompt() { Show("BonusTimerErrorPrompt").Call("Show"); }
void ShowBonusTimerReminderPrompt() { Show("BonusTimerReminderPrompt").Call("Show"); }
void ShowLeaveGamePrompt() { Show("LeaveGamePrompt").Call("Show"); }

void ShowKeyFTUEPrompt(Action finished, Engine::Ref<Engine::SceneObject> backButton) {
    TellTutorial(Show("KeyFTUEPrompt", finished).Call("Initialize", finished, backButton), "Key", "KeyIntro");
}
void ShowLevelUpKeyAnim(Engine::Ref<Engine::SceneObject> start, Engine::Ref<Engine::SceneObject> target,
                        Action finished, bool unloadAESOnFinish) {
    const NamedDialog flight =
        Show("KeyFTUEAnimation", finished).Call("SetUpAnimation", start, target, finished, unloadAESOnFinish);
    TellTutorial(flight, "Key", "CollectKey");
}
void ShowFavoriteFTUEPrompt() { Show("FavoriteFTUEPrompt").Call("Show"); }
void ShowRewardsLeagueFTUEPrompt(Action onfinishedAction) {
    TellTutorial(
        Show("RewardsLeagueFTUEPrompt", onfinishedAction).Call("AddFinishedAction", onfinishedAction),
        "League", "FullScreen");
}

Engine::Ref<Overlay> ShowGeoLocationRequestPrompt() {
    return Show("GeoLocationRequestPrompt").Call("Show").Dialog();
}
Engine::Ref<Overlay> ShowGeoLocationUnavilablePrompt(bool GPSDisabled) {
    return Show("GeoLocationUnavilablePrompt").Call("Show", GPSDisabled).Dialog();
}
void ShowRealWorldRewardVirtualItemRedeemedPrompt(
    std::shared_ptr<RewardTileOfferInformation> purchaseInformation,
    std::vector<std::shared_ptr<RWRVirtualItem>> virtualItems) {
    // Both redeemed prompts call the same method of the same dialog. The second argument tells
    // them apart: a list of items here, an email address below.
    Show("RealWorldRewardRedeemedPrompt").Call("Show", purchaseInformation, virtualItems);
}
void ShowRealWorldRewardRedeemedPrompt(std::shared_ptr<RewardTileOfferInformation> purchaseInformation,
                                       std::string emailAddress) {
    Show("RealWorldRewardRedeemedPrompt").Call("Show", purchaseInformation, emailAddress);
}
void ShowRealWorldRewardProductView(std::shared_ptr<RewardTileOfferInformation> info) {
    Show("RWR_OfferDetailView").Call("Show", info);
}
void ShowRealWorldPurchaseFailedPrompt(RWRPurchaseErrorType errorType) {
    Show("RealWorldRewardPurchaseFailedPrompt").Call("Show", errorType);
}
void ShowRealWorldRewardsHistory(std::vector<std::shared_ptr<RewardTileHistoryElement>> history) {
    Show("RWR_PurchaseHistoryPrompt").Call("Show", history);
}
void ShowRealWorldRewardsFTUEInfo(Action FTUEFinished) {
    Show("RWR_FTUE_InfoPrompt", FTUEFinished).Call("Show", FTUEFinished);
}
void ShowRealWorldRewardsFTUETerms(Action FTUEFinished) {
    Show("RWR_FTUE_TermsPrompt", FTUEFinished).Call("Show", FTUEFinished);
}
void ShowInGameAboutRealWorldRewardsPrompt(std::shared_ptr<EventIdentifier> loadRealWorldRewards) {
    Show("InGameAboutRealWorldRewardsPrompt").Call("Show", loadRealWorldRewards);
}
void ShowRealWorldRewardsCollectInfoDialog(std::shared_ptr<RewardTileOfferInformation> info,
                                           bool isVirtualReward) {
    Show("RealWorldRewardsCollectUserInfoController").Call("Show", info, isVirtualReward);
}

// ---- Social ----

void ShowGiftingOverlay(Action action) { Show("GiftingOverlay", action).Call("Show", action); }

void ShowOtherPlayerProfile(std::shared_ptr<PlayerProfileData> friendData, bool argProfileAesLoaded,
                            Action argOnFriendAdded) {
    // `Initialize` comes before `Show` here, so the dialog has its player before it is on the
    // screen. The helper above would show it first.
    NamedDialog("OtherPlayerProfileController")
        .Call("Initialize", friendData, argProfileAesLoaded, argOnFriendAdded)
        .Show();
}

void ShowPlayerProfileOverlay(std::shared_ptr<SlotsGSPlayerState> playerState) {
    const NamedDialog profile =
        NamedDialog("PlayerProfileController").Call("Initialize", playerState, Action()).Show();
    if (!profile.IsMissing())
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("profileOpen"));
}
void ShowPlayerProfileOverlayTutorial(std::shared_ptr<SlotsGSPlayerState> playerState, Action onFinished) {
    TellTutorial(NamedDialog("PlayerProfileController_ftueTutorial", onFinished)
                     .Call("Initialize", playerState, onFinished)
                     .Show(),
                 "Profile", "EditProfile");
}

void ShowDailyChallengesView() { ShowDailyChallengesView(true, {}, TabType::DailyChallenge); }

// On its very first visit the view opens with a tutorial, without a sound, and on its first page.
void ShowDailyChallengesView(bool sound, Action argOnClosedCallback, TabType argTabType) {
    constexpr const char* kOpenedBefore = "LeaguesMenuOpened";
    if (IsOpen("LeagueTabController")) return;
    // Only the presence of the key counts, not its value. The result is kept, because the key is
    // written before the last use of it.
    const bool isFirst = !Engine::Preferences::Has(kOpenedBefore);
    NamedDialog leagues(isFirst ? "LeagueTabController_ftueTutorial" : "LeagueTabController",
                        argOnClosedCallback);
    // The first visit is used up only if the tutorial's dialog exists; otherwise the next call
    // tries it again.
    if (isFirst && !leagues.IsMissing()) {
        Engine::Preferences::SetInteger(kOpenedBefore, 1);
        AnalyticsDispatcher::Dispatch(
            AnalyticsDispatcher::CreateFTUEEvent("Tap", "League", "LeagueChallengeTab", "1"));
    }
    // On a first visit with `sound` true and another tab asked for, the dialog gets `false` and
    // `DailyChallenge`; on later visits both values go through unchanged.
    leagues.Show().Call("Show", sound && !isFirst, argOnClosedCallback,
                        isFirst ? TabType::DailyChallenge : argTabType);
}

void ShowDailyChallengesToast(Overlay& toastController) { ShowOverlay(toastController); }

// ---- For developers ----

void ShowDebugInputOverlay(std::int64_t min, std::int64_t max,
                           std::function<void(std::optional<std::int64_t>)> finished) {
    // The callback takes a value, so it goes only to the method. It can get an empty optional and
    // has to test for that.
    Show("DebugInputOverlay").Call("Show", min, max, finished);
}
void ShowDebugInputOverlay(std::function<void(std::string)> finished) {
    // The debug inputs share one dialog, and the method called selects the kind of input. For the
    // two `Show` calls, the arguments do: a range with a number callback, or a text callback
    // alone.
    Show("DebugInputOverlay").Call("Show", finished);
}
void ShowDebugLeagueInputOverlay(std::function<void(std::string)> finished) {
    Show("DebugInputOverlay").Call("ShowDebugLeagueInput", finished);
}
void ShowDebugDateTimeInputOverlay(std::function<void(std::string)> finished) {
    Show("DebugInputOverlay").Call("ShowDateTimeInput", finished);
}
void ShowAudioView() { Show("DebugAudioView").Call("Show"); }
void ShowReelsSelectorDebugView(ReelsSelectorMode mode, Action onCompleteAction) {
    Show("ReelsSelectorDebugView").Call("Show", mode, onCompleteAction);
}

}  // namespace Slots::Overlays

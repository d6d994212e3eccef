/*
 * Walks twice through one table that pairs the name of a template with a function that opens its
 * dialog. The first walk compares the class of what has opened with the template and touches
 * everything on it; afterwards it looks for templates that no row covers. The second closes the
 * dialogs with the back key. All rows share one running lobby, so each turn has to clear the
 * overlays before the next, and sets of names excuse the dialogs that can't meet a check.
 */
#include <set>

#include "engine/scene/Content.h"
#include "game/state/GameConfigs.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/LevelInfo.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/RewardTiles.h"
#include "game/state/social/TabType.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/state/store/StoreProduct.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "tests/support/Fingertip.h"
#include "tests/support/GameTest.h"

// `Overlays` knows most dialogs only by their names. If a name or an argument is wrong, the dialog silently
// doesn't appear. Therefore this test opens each of them over the real lobby. A new dialog needs a row here.
namespace Slots {
namespace {

struct WayToDialog {
    // Serves as the key for the template, as the entry in the sets of names and as the label of a
    // failure. The rows pass literals, so the pointer stays valid.
    const char* itsTemplate;
    // A plain function pointer, so a lambda in the table can't capture anything; what a dialog
    // needs has to be made or looked up inside it.
    void (*open)();
};

// Only the large picture is filled in; the rest of the offer keeps its default values. Each call
// makes a new object, so the rows share none.
std::shared_ptr<RewardTileOfferInformation> AnyReward() {
    auto reward = std::make_shared<RewardTileOfferInformation>();
    reward->LargeImage = "https://rewards.lanternquay.example/pictures/reward-key.png";
    return reward;
}

std::vector<WayToDialog> WaysToDialogs() {
    using namespace Overlays;
    // A function can stand here directly only if it takes and returns nothing. One with
    // parameters, even defaulted ones, or with a result needs a lambda around it. The first column
    // must be the exact name of the template, because it is looked up as well as printed.
    return {
        // Notices and questions
        {"ErrorPrompt", ShowNoInternetPrompt},
        {"RetryPrompt", [] { ShowRetryPrompt(3); }},
        {"TimeoutPrompt", [] { ShowTimeoutPrompt(); }},
        {"AndroidQuitConfirmationPrompt", [] { ShowAndroidQuitConfirmationPrompt({}); }},
        {"MessageModalBasePrompt", [] { ShowMessageBaseDialog("Aye", "Aye, captain.", 0, {}); }},
        {"DecisionControllerOverlay", [] { ShowDecisionDialog("Leave?", "Think twice.", 0, {}, {}); }},
        {"ShowToast", [] { ShowToast(ToastType::XP); }},
        {"LoadingIndicator", ShowLoadingIndicatorOverlay},
        {"SlotsSettingsPageManager",
         [] { ShowSettingsView(GameLocation::SettingsOptions, UIAction::Unknown); }},

        // Accounts
        {"GDPRConsentPrompt", ShowGDPRConsentPrompt},
        {"FacebookLoginPrompt", ShowFacebookLoginPrompt},
        {"FacebookIncentivePrompt", ShowFacebookIncentivePrompt},
        {"FacebookIncentiveRecievePrompt", [] { ShowFacebookIncentiveRecievePrompt(1000); }},
        {"FacebookSuccessPrompt", [] { ShowFacebookSuccessPrompt({}); }},
        {"FacebookCanceledPrompt", ShowFacebookCanceledPrompt},
        {"FacebookPermissionsErrorPrompt", [] { ShowFacebookPermissionsErrorPrompt(); }},
        {"AccountDisabledPrompt", ShowAccountDisabledPrompt},
        {"ForceUpgradePrompt", ShowForceUpgradePrompt},
        {"ConflictResolutionPrompt", [] { ShowConflictResolutionPrompt(GSGameState(), GSGameState()); }},
        {"ConflictConfirmationPrompt", [] { ShowConflictConfirmationPrompt(true); }},

        // Lobby and machines
        {"BonusTimerErrorPrompt", ShowBonusTimerErrorPrompt},
        {"BonusTimerReminderPrompt", ShowBonusTimerReminderPrompt},
        {"HourlyBonusV4VCPrompt", [] { ShowHourlyBonusV4VCPrompt(2, 1500, {}); }},
        {"FavoriteFTUEPrompt", ShowFavoriteFTUEPrompt},
        {"MinorJackpotPrefab", [] { ShowJackpotAnimationOverlays("Minor", 1000, {}); }},
        {"MajorJackpotPrefab", [] { ShowJackpotAnimationOverlays("Major", 1000, {}); }},
        {"GrandJackpotPrefab", [] { ShowJackpotAnimationOverlays("Grand", 1000, {}); }},
        {"LevelUpScript", [] { ShowLevelUpPrompt(2, std::make_shared<LevelInfo>(), {}); }},
        {"InsufficientFundsPrompt", ShowInsufficientFundsPrompt},
        {"UnfinishedWinPrompt", [] { ShowUnfinishedWinPrompt(1000); }},

        // Store
        {"StoreViewController", [] { ShowStoreView({}, {}, {}, UIAction::Unknown); }},
        {"PurchasePrompt", [] { ShowPurchasePrompt(std::make_shared<VideoStoreItem>()); }},

        // Wheels, vault and other gifts of the game
        {"VavurPrompt", [] { ShowVavurPrompt({}, {}, UIAction::Button); }},
        {"VavurLoadingIndicator", [] { ShowVavurLoadingIndicator(false); }},
        {"KeyFTUEPrompt", [] { ShowKeyFTUEPrompt({}, {}); }},
        {"KeyFTUEAnimation",
         [] {
             // The animation takes two objects of the running lobby, and the counter of keys
             // serves as both. Waiting for it makes sure that it exists before its address is
             // passed on.
             Engine::SceneObject& counter = Engine::Driver::WaitForObject("KeysText");
             ShowLevelUpKeyAnim(&counter, &counter, {}, true);
         }},

        // Rewards
        {"GeoLocationRequestPrompt", [] { ShowGeoLocationRequestPrompt(); }},
        {"GeoLocationUnavilablePrompt", [] { ShowGeoLocationUnavilablePrompt(true); }},
        {"FacebookLoginPromptRealWorldRewards", [] { ShowFacebookLoginPromptRealWorldRewards(); }},
        {"FacebookLoginRealWorldHardAskPrompt", [] { ShowFacebookLoginRealWorldHardAskPrompt({}); }},
        {"RWR_OfferDetailView", [] { ShowRealWorldRewardProductView(AnyReward()); }},
        {"RealWorldRewardsCollectUserInfoController",
         [] { ShowRealWorldRewardsCollectInfoDialog(AnyReward(), false); }},
        {"RealWorldRewardRedeemedPrompt",
         [] { ShowRealWorldRewardRedeemedPrompt(AnyReward(), "a@quay.example"); }},
        {"RealWorldRewardPurchaseFailedPrompt", [] { ShowRealWorldPurchaseFailedPrompt({}); }},
        {"RWR_PurchaseHistoryPrompt", [] { ShowRealWorldRewardsHistory({}); }},
        {"RWR_FTUE_InfoPrompt", [] { ShowRealWorldRewardsFTUEInfo({}); }},
        {"RWR_FTUE_TermsPrompt", [] { ShowRealWorldRewardsFTUETerms({}); }},
        {"InGameAboutRealWorldRewardsPrompt", [] { ShowInGameAboutRealWorldRewardsPrompt({}); }},
        {"LeaveGamePrompt", [] { ShowLeaveGamePrompt(); }},

        // Friends, clubs and leagues
        {"LeagueTabController_ftueTutorial", [] { ShowDailyChallengesView(); }},
        {"LeagueTabController", [] { ShowDailyChallengesView(true, {}, TabType::LeagueBenefits); }},
        {"RewardsLeagueFTUEPrompt", [] { ShowRewardsLeagueFTUEPrompt({}); }},
        {"WelcomeBonusController", [] { ShowWelcomeBonusOverlay({}); }},
        {"PlayerProfileController", [] { ShowPlayerProfileOverlay(SlotsGSPlayerState::CurPlayerState); }},
        {"PlayerProfileController_ftueTutorial",
         [] { ShowPlayerProfileOverlayTutorial(SlotsGSPlayerState::CurPlayerState, {}); }},
        {"OtherPlayerProfileController",
         [] {
             // Made up on the spot, unlike the current player's state in the rows above. It gets
             // an empty card, which keeps its default values.
             const auto profile = std::make_shared<PlayerProfileData>();
             profile->PlayerProfileCard = std::make_shared<PlayerProfileCardData>();
             ShowOtherPlayerProfile(profile, false);
         }},
        {"GiftingOverlay", [] { ShowGiftingOverlay(); }},
    };
}

// Templates with a dialog that `Overlays` doesn't make: other templates extend them, or their owner copies
// them.
const std::set<std::string> kNotOfTheFacade = {
    "DailyChallengesToastController", "InboxOverlayController", "SocialMenuController",
    "LeagueWeeklyRewardsOverlay",     "ClubSearchWindow",       "ClubCreationWindow",
    "ClubConfirmationWindow",         "ClubViewWindow",         "ClubDonationWindow",
};

// For these the first test doesn't wait until IsShowing is true; it is enough that they are on the
// stack 30 frames after opening. They are still touched and removed like the others.
const std::set<std::string> kOnlyWatched = {"ShowToast", "LoadingIndicator", "VavurLoadingIndicator",
                                            "KeyFTUEAnimation"};

class EveryDialogTest : public GameTest {
protected:
    EveryDialogTest() : GameTest(5) {}  // the level at which challenges and leagues are open
};

TEST_F(EveryDialogTest, OpensThroughTheFacadeAndHearsEveryPress) {
    // The rows open over the lobby, and one looks for an object in it, so it has to be loaded and
    // at rest before the first turn.
    Engine::Driver::WaitForScene("Lobby HUD");
    Engine::Driver::WaitUntilIdle();
    // Starts with the excused names, so that the comparison at the end reports only templates that
    // are neither excused nor opened by a row.
    std::set<std::string> opened = kNotOfTheFacade;
    for (const auto& [name, open] : WaysToDialogs()) {
        SCOPED_TRACE(name);
        opened.insert(name);
        // Has to come before Prototype is asked for the name. A failed ASSERT ends the whole test,
        // so the rows after a misspelt one are not tried.
        ASSERT_TRUE(Engine::Content::HasTemplate(name));
        // The overlay of the template is never shown; it only tells which class to look for on the
        // stack.
        const Overlay* authored = Engine::Content::Prototype(name).Get<Overlay>();
        ASSERT_TRUE(authored);
        open();
        Engine::Driver::Frames(30);
        const auto& stack = OverlayManager::Instance()->OverlayStack();
        // Searches the whole stack, as the dialog need not be on top, and skips empty entries.
        // Since classes are compared and not names, two templates of the same class can't be told
        // apart here.
        const auto found = std::ranges::find_if(stack, [&](const auto& shown) {
            return shown && &Engine::ClassOf(*shown) == &Engine::ClassOf(*authored);
        });
        ASSERT_TRUE(found != stack.end()) << "it is not on the screen";
        // A reference of its own, because the stack can change during the frames that follow and
        // the iterator would no longer hold. It turns empty when the dialog is destroyed, which is
        // why the wait below tests it before use.
        const Engine::Ref<Overlay> dialog = *found;
        if (!kOnlyWatched.contains(name))
            Engine::Driver::WaitUntil([&] { return dialog && dialog->IsShowing(); },
                                      std::string(name) + " can be seen and answered");
        Engine::Driver::Seconds(1);  // until all of it has appeared
        // The touches may close the dialog or open others on top of it. Nothing is expected of the
        // stack afterwards; it is simply cleared for the next row.
        Engine::Fingertip().TouchAll();
        Overlays::RemoveAllOverlays();
        Engine::Driver::Frames(1);
    }

    // The check in the other direction: a template with an overlay must be in the table or among
    // the excused names. "ClubViewWindow", for instance, passes only because it is excused.
    // ADD_FAILURE lets the loop go on, so one run names all that are missing.
    for (const auto& file : Engine::Resources::All("templates"))
        if (Engine::Content::Prototype(*file).Get<Overlay>() && !opened.contains(file->name))
            ADD_FAILURE() << file->name << " has no row in this test";
}

// These pass by themselves, have several pages, or have to be answered.
const std::set<std::string> kStayOnTheBackKey = {
    "ShowToast",          "LoadingIndicator",   "VavurLoadingIndicator",   "KeyFTUEAnimation",
    "GDPRConsentPrompt",  "ForceUpgradePrompt", "RewardsLeagueFTUEPrompt", "MinorJackpotPrefab",
    "MajorJackpotPrefab", "GrandJackpotPrefab",
};

TEST_F(EveryDialogTest, ClosesWithTheBackKey) {
    Engine::Driver::WaitForScene("Lobby HUD");
    Engine::Driver::WaitUntilIdle();
    for (const auto& [name, open] : WaysToDialogs()) {
        if (kStayOnTheBackKey.contains(name)) continue;
        SCOPED_TRACE(name);
        open();
        // The dialog needs time to appear first, since a back key pressed during its entrance may
        // be ignored.
        Engine::Driver::Seconds(2);
        // Held across the key press to ask whether this very dialog is gone. Looking at the top
        // again would mislead if closing had opened another one.
        const auto dialog = OverlayManager::Instance()->TopOverlay();
        ASSERT_TRUE(dialog);
        Engine::Driver::PressKey("back");
        // Leaves time for the animation of leaving, after which the dialog must be destroyed and
        // not just hidden.
        Engine::Driver::Seconds(3);
        EXPECT_FALSE(dialog);
        // Closing one dialog may have brought up another, which must not be on top when the next
        // row looks there.
        Overlays::RemoveAllOverlays();
        // The answer to a dialog may have led away from the lobby, so the next row waits until it
        // is back and at rest.
        Engine::Driver::WaitForScene("Lobby HUD");
        Engine::Driver::WaitUntilIdle();
    }
}

}  // namespace
}  // namespace Slots

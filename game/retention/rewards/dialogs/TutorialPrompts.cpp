// The tutorial that follows the first full meter: three pages about ruror, and then the terms.
#include <boost/algorithm/string/replace.hpp>

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/machine_view/rewards/RUrorBarController.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/dialogs/RewardDialog.h"
#include "game/state/player/Credit.h"
#include "game/state/rewards/RealWorldRewards.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {
namespace {

// Leads through the pages. Closing it at any page goes on to the terms, so the tutorial cannot be
// left halfway.
class RWR_FTUE_InfoPrompt : public RewardDialog {
public:
    void Show(std::function<void()> finished) {
        RewardTools::TellTutorialStep("FtueStart", "RWBIntro");
        // Kept only to be handed on: this prompt does not call it, the terms prompt does.
        FTUEFinished = std::move(finished);
        // Sets up the page and both buttons before the prompt becomes visible.
        ShowPage();
        Open("rwr_ftue_window_up_event");
    }

    void OnNextClicked() { TurnTo(currentPage + 1); }
    void OnPreviousClicked() { TurnTo(currentPage - 1); }

    // Continues after the hiding has ended, so the terms do not open over a prompt that is still
    // moving. It does not matter which button closed it.
    void DidFinishHidingPrompt() override {
        RewardDialog::DidFinishHidingPrompt();
        OnPromptClosed();
    }

private:
    // Pages count from 0, so three pages end at 2. Another page needs a new value here and an
    // entry in the list in ShowPage.
    static constexpr int kLastPage = 2;

    void TurnTo(int page) {
        // A step beyond either end is ignored, without a sound, even if a disabled button should
        // still report a press.
        if (page < 0 || page > kLastPage) return;
        RewardTools::PlaySound(OnTabButtonPressedAudioEvent);
        currentPage = page;
        ShowPage();
    }

    void ShowPage() {
        // The counter runs along with the list: with currentPage 1 it matches at Page2 alone, and
        // the other two are hidden.
        for (int number = 0; const auto& page : {Page1, Page2, Page3})
            page->SetActive(number++ == currentPage);
        PreviousButton->SetInteractable(currentPage > 0);
        NextButton->SetInteractable(currentPage < kLastPage);
    }

    void OnPromptClosed() {
        // Moved, because the terms prompt is now the one that has to call it.
        Overlays::ShowRealWorldRewardsFTUETerms(std::move(FTUEFinished));
        RewardTools::TellTutorialStep("Complete", "RWBIntro");
    }

    Engine::Ref<Engine::Button> NextButton, PreviousButton;
    Engine::Ref<Engine::SceneObject> Page1, Page2, Page3;
    std::string OnTabButtonPressedAudioEvent;
    AUTHORED(RWR_FTUE_InfoPrompt, NextButton, PreviousButton, Page1, Page2, Page3,
             OnTabButtonPressedAudioEvent, Show, OnNextClicked, OnPreviousClicked)

    int currentPage = 0;
    std::function<void()> FTUEFinished;
};
DESCRIBED(RWR_FTUE_InfoPrompt, RewardDialog);

// Ends the tutorial and pays its gift, however the player closes it.
class RWR_FTUE_TermsPrompt : public RewardDialog {
public:
    void Show(std::function<void()> finished) {
        _finished = std::move(finished);
        const std::string gift = std::to_string(RealWorldRewardUtils::RUrorForAcceptingTerms);
        // The labels contain the marker {num_bucks}, which is replaced by the amount of the gift,
        // so the texts follow the constant. A label without the marker keeps its text.
        for (const auto& label : {_acceptTermsText, _acceptTermsButtonText})
            label->SetText(boost::algorithm::replace_all_copy(label->Text(), "{num_bucks}", gift));
        Open("rwr_ftue_accept_window_up_event");
        TellStep("FtueStart");
    }

    // Accepting and closing differ only in their report and their sound. The gift follows in both
    // cases from DidFinishHidingPrompt.
    void OnAcceptClicked() {
        TellStep("BonusCollect");
        Leave(RightOrCenter, _onAcceptButtonClickedAudioEvent);
    }
    void CloseButtonPressed() override {
        TellStep("Close");
        Leave(Close);
    }

    void OpenHyperlink_TermsAndService() { DeviceManager::LaunchApp(WebAddresses::Find()->rewardsTerms); }
    void OpenHyperlink_Privacy() { DeviceManager::LaunchApp(WebAddresses::Find()->privacyPolicy); }

    // Shared by all ways of closing; the gift and the callback wait until the prompt is gone.
    void DidFinishHidingPrompt() override {
        RewardDialog::DidFinishHidingPrompt();
        OnPromptClosed();
    }

private:
    static void TellStep(const char* action) { RewardTools::TellTutorialStep(action, "ConfirmationTerm"); }

    void OnPromptClosed() {
        OnAccepted();
        // The member is emptied before the call, so the callback runs once at most, even if it
        // leads back here. An empty one is skipped.
        if (const auto finished = std::exchange(_finished, nullptr)) finished();
    }

    static void OnAccepted() {
        // Reported before the backend has answered, so the report does not prove that the gift was
        // booked.
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateGainRWBEvent(
            "FTUE COMPLETE", std::uint64_t(RealWorldRewardUtils::RUrorForAcceptingTerms)));
        // Cleared locally at once, so the terms count as accepted without waiting for the backend.
        RealWorldRewardUtils::NeedToAcceptTerms = false;
        // The lambda captures nothing, because the prompt may no longer exist when it is called.
        // The number of flying ruror is fixed and independent of the size of the gift, and without
        // a bar there is no animation.
        GSPlayerStateUtils::SetRWRFTUEComplete([] {
            constexpr int kFlyingRuror = 25;
            if (const auto balance = RUrorBarController::OfTheMachine())
                balance->AnimateRurorIn(kFlyingRuror);
            // If no answer has come, the backend may still have booked the gift.
            const auto& progress = RealWorldRewardUtils::CurrentProgress;
            // Progress that is present but not marked as completed means that the outcome is open;
            // only then is Settle needed.
            if (progress && !progress->ftueCompleted) Settle();
        });
    }

    Engine::Ref<Engine::Label> _acceptTermsText, _acceptTermsButtonText;
    std::string _onAcceptButtonClickedAudioEvent;
    AUTHORED(RWR_FTUE_TermsPrompt, _acceptTermsText, _acceptTermsButtonText, _onAcceptButtonClickedAudioEvent,
             Show, OnAcceptClicked, OpenHyperlink_TermsAndService, OpenHyperlink_Privacy)

    std::function<void()> _finished;
};
DESCRIBED(RWR_FTUE_TermsPrompt, RewardDialog);

}  // namespace
}  // namespace Slots

/*
 * Checks what the functions of Overlays put on the screen: the texts of error prompts, the loading
 * indicator, questions, toasts, the cover that hides a change of scene, and fireworks. A test
 * calls such a function, lets frames pass, and then looks at labels, images or the stack of the
 * manager. Callbacks append words to a string, so their order and number are checked in one
 * comparison. Several tests interrupt a movement halfway, because a fade or a closing that has
 * already begun must not spoil what is asked for next.
 */
#include "game/ui/dialogs/Overlays.h"

#include "engine/tasks/Task.h"
#include "engine/ui/CanvasGroup.h"
#include "game/backend/ServerErrors.h"
#include "game/core/Errors.h"
#include "game/state/GameConfigs.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/LoadingIndicator.h"
#include "game/ui/dialogs/ShowToast.h"
#include "game/ui/dialogs/UICoverController.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

class OverlaysTest : public DialogTest {};

TEST_F(OverlaysTest, ErrorPromptsSayWhatHasHappened) {
    // The thrown error is wrapped in an aggregate, so the prompts have to look inside it. A
    // TimeoutError there leads to the advice about the connection, while another error, or none,
    // leads to the advice to come back later.
    const Engine::AggregateError timeout({std::make_exception_ptr(TimeoutError("too late"))});
    const Engine::AggregateError refusal({std::make_exception_ptr(std::runtime_error("no"))});
    const std::string check = "Please check your internet connection and try again.",
                      later = "Please try again later.";
    const struct {
        std::function<void()> show;
        std::string title, text;
        ErrorPromptType type;
    } cases[] = {
        {[] { Overlays::ShowLoadingFailedPrompt(ServerErrors::GSGetConfig, true, "x"); },
         "Cannot Connect To Server (22)", check + "\nInfo: x", ErrorPromptType::LoadingFailed},
        {[] {
             // The limit counts characters and not bytes. The text has 299 + 2 = 301 characters,
             // and 300 are kept. Each é takes two bytes in UTF-8, so a cut after 300 bytes would
             // split the first one in half.
             Overlays::ShowLoadingFailedPrompt(ServerErrors::GSGetConfig, true, std::string(299, 'x') + "éé");
         },
         "Cannot Connect To Server (22)", check + "\nInfo: " + std::string(299, 'x') + "é",
         ErrorPromptType::LoadingFailed},
        {[] { Overlays::ShowLoadingFailedPrompt(ServerErrors::Gifting, false); },
         "Cannot Connect To Server (31)", check, ErrorPromptType::LoadingFailed},
        {[] { Overlays::ShowAccountMergeFailedErrorPrompt("timeout"); }, "Cannot Merge Your Accounts",
         check + " ", ErrorPromptType::AccountMergeFailed},
        {[] { Overlays::ShowAccountMergeFailedErrorPrompt("Timeout"); }, "Cannot Merge Your Accounts", later,
         ErrorPromptType::AccountMergeFailed},
        {[&] { Overlays::ShowAppStoreErrorPrompt({}, &timeout); }, "App Store Error",
         "There was an error with your purchase. " + check, ErrorPromptType::AppStore},
        {[&] { Overlays::ShowNoProductsErrorPrompt({}, &refusal); }, "Store Unavailable",
         "The store is not currently available. " + later, ErrorPromptType::AppStore},
        {[] { Overlays::ShowAppStoreErrorPrompt(); }, "App Store Error",
         "There was an error with your purchase. " + later, ErrorPromptType::AppStore},
    };
    for (const auto& [show, title, text, type] : cases) {
        show();
        EXPECT_EQ(TextOf("TitleText"), title);
        EXPECT_EQ(TextOf("DescriptionText"), text);
        EXPECT_EQ(Top<ErrorPrompt>().ErrorPromptType(), type);
        // Clears the stack before the next case; otherwise the lookups by name could meet the
        // labels of an earlier prompt.
        Overlays::RemoveAllOverlays();
        Frames(1);
    }
}

TEST_F(OverlaysTest, AnErrorWhileLoadingEndsTheWait) {
    Overlays::ShowLoadingIndicatorOverlay();
    Overlays::ShowLoadingIndicatorOverlay();
    // The second call finds the indicator already there and adds nothing to the stack.
    EXPECT_EQ(Manager().OverlayStack().size(), 1u);
    LoadingIndicator::SetProgressBarEnabled(true);
    LoadingIndicator::SetProgressBarValue(0.5f);
    EXPECT_EQ(Find("ProgressBar").Find("Bar")->Get<Engine::Image>()->FillAmount(), 0.5f);

    Frames(6);  // fading out then starts from a partly visible indicator
    Overlays::ShowServerDownPrompt();
    // A prompt alone does not end the wait: the indicator stays beneath the notice that the server
    // is down. Only the prompt about failed loading hides it.
    EXPECT_TRUE(Overlays::ShowingLoadingIndicator());
    Overlays::ShowLoadingFailedPrompt(ServerErrors::GSGetPlayer, false);
    Frames(3);
    // The alpha has to continue from the low value that six frames of fading in had reached. A
    // fade out that jumped to full strength first would flash.
    EXPECT_LT(Find("BottomGradient").Get<Engine::Image>()->Alpha(), 0.4f);
    Seconds(0.3f);
    EXPECT_FALSE(Overlays::ShowingLoadingIndicator());
}

TEST_F(OverlaysTest, ANewWaitKeepsTheIndicatorOfTheOneBefore) {
    Overlays::ShowLoadingIndicatorOverlay();
    Seconds(0.5f);
    Overlays::HideLoadingIndicatorOverlay();
    // Six frames are a tenth of a second, so the indicator is still fading out when the next wait
    // begins.
    Frames(6);
    Overlays::ShowLoadingIndicatorOverlay();
    Seconds(0.5f);
    // By now the earlier fade out would have ended. Had it not been called off, it would have
    // taken the indicator away from the new wait.
    EXPECT_TRUE(Overlays::ShowingLoadingIndicator());
    EXPECT_EQ(Find("BottomGradient").Get<Engine::Image>()->Alpha(), 1);
    EXPECT_TRUE(Find("LoadingIcon").IsActive());
}

TEST_F(OverlaysTest, QuestionsAnswerWithTheIndexThatTheyWereGiven) {
    std::string answers;
    // Makes a handler that writes its word and the index it receives. The word is copied as a
    // pointer, which is enough for literals; the string is held by reference and must outlive the
    // dialogs.
    const auto note = [&](const char* answer) {
        return [&answers, answer](int index) { answers += answer + std::to_string(index) + " "; };
    };
    Overlays::ShowDecisionDialog("Leave?", "You are the captain.", 3, note("yes"), note("no"));
    // Find throws when there is nothing of that name to be seen, so this shows that the second
    // text is absent unless it is given.
    EXPECT_THROW(Find("BodyText2"), std::runtime_error);
    Zoom();
    Press("NoButton");
    Overlays::ShowDecisionDialog("Leave?", "You are the captain.", 4, note("yes"), note("no"),
                                 "Think of the crew.");
    EXPECT_EQ(TextOf("BodyText2"), "Think of the crew.");
    Zoom();
    Press("YesButton");
    Overlays::ShowMessageBaseDialog("Aye", "Aye, captain.", 5, note("ok"));
    Zoom();
    Press("OkButton");
    EXPECT_EQ(answers, "no3 yes4 ok5 ");
    // There is no Zoom() after the last press: a dialog of this kind leaves the stack at once,
    // without moving out first.
    EXPECT_FALSE(Manager().ShowingOverlay());
}

TEST_F(OverlaysTest, QuittingIsConfirmedWithoutClosing) {
    std::string answers;
    Overlays::ShowAndroidQuitConfirmationPrompt([&] { answers += "quit "; }, [&] { answers += "stay "; });
    Zoom();
    // Confirming runs the first callback but leaves the dialog open, so the CloseButton can still
    // be pressed afterwards. The log shows one opening and one closing for both answers.
    Press("ConfirmButton");
    Zoom();
    Press("CloseButton");
    Zoom();
    EXPECT_EQ(answers, "quit stay ");
    EXPECT_EQ(Heard(), "AndroidQuitConfirmationPrompt opens, leaves by close, gone by close, ");
}

TEST_F(OverlaysTest, APlayerWithTwoAccountsChoosesOne) {
    // The first state becomes the guest with 1,250,000 coins at level 7. The second is built
    // without arguments and shows the defaults, no coins and level 1.
    Overlays::ShowConflictResolutionPrompt(GSGameState(1250000, 0, 7), GSGameState());
    const auto text = [](const char* path) {
        return Top().Host().Find(std::string("Panel/") + path)->Get<Engine::Label>()->Text();
    };
    EXPECT_EQ(text("Guest/Coins") + " " + text("Guest/Level/LevelText"), "1,250,000 7");
    EXPECT_EQ(text("Facebook/Coins") + " " + text("Facebook/Level/LevelText"), "0 1");
    Zoom();
    Press("GuestButton");
    Zoom();
    EXPECT_EQ(Heard(), "ConflictResolutionPrompt opens, leaves by left, gone by left, ");
}

// ---- Toasts ----

TEST_F(OverlaysTest, AToastClosesWhenItIsTappedButNotBeforeItHasSlidIn) {
    Overlays::ShowToast(ToastType::Download, "A ship comes in.");
    EXPECT_EQ(TextOf("DescriptionText"), "A ship comes in.");
    EXPECT_TRUE(Find("DownloadingIcon").IsActive());
    // Only the icon that belongs to the type of the toast can be found; looking for another one
    // throws.
    EXPECT_THROW(Find("ErrorIcon"), std::runtime_error);
    Frames(6);
    // After six frames the toast is still sliding in, so this tap is ignored and not remembered: a
    // second later the toast is still there. The same tap works once it has arrived.
    Click(Top().Host());
    Seconds(1);
    EXPECT_TRUE(Manager().ShowingOverlay());
    PressBack();  // has no effect on a toast
    Click(Top().Host());
    Seconds(0.6f);
    EXPECT_FALSE(Manager().ShowingOverlay());
    EXPECT_EQ(Heard(), "ShowToast opens, leaves by close, gone by close, ");
}

TEST_F(OverlaysTest, ToastsComeAndGoByThemselves) {
    Overlays::ShowToast(ToastType::XP);
    Overlays::ShowToast(ToastType::Error);
    EXPECT_EQ(Manager().OverlayStack().size(), 2u);
    // No text was given, so the toast uses the one that goes with its type. The lookup finds the
    // label of the newer toast.
    EXPECT_EQ(TextOf("DescriptionText"), "Download failed. Please check your internet connection.");
    Seconds(5);
    EXPECT_FALSE(Manager().ShowingOverlay());
}

// ---- The curtain ----

TEST_F(OverlaysTest, TheCoverOutlivesTheChangeOfScene) {
    std::string told;
    Overlays::ShowCoverController([&] { told += "covered "; });
    // The callback must wait until the cover has closed; a scene that changed before that would be
    // seen changing.
    EXPECT_EQ(told, "");
    Seconds(1);
    EXPECT_EQ(told, "covered ");
    Write("scenes", "{}", "Lobby");
    Engine::TheScenes().Load("Lobby");
    Frames(2);
    // The scene has been replaced, yet the cover still stands. Ordinary dialogs would have gone
    // with their scene.
    EXPECT_TRUE(Overlays::CoverControllerIsShowing());
    Overlays::HideCoverController([&] { told += "free "; });
    Seconds(1);
    EXPECT_EQ(told, "covered free ");
    EXPECT_FALSE(Overlays::CoverControllerIsShowing());
}

TEST_F(OverlaysTest, ACoverThatIsClosedStaysClosed) {
    Overlays::ShowCoverController({});
    Seconds(1);
    // Refers to the object itself and not to a copy, so each later comparison reads where the wing
    // is at that moment. It relies on the controller staying alive to the end of the test.
    const auto& wing = *Overlays::GetCoverController()->Host().Find("Gate/Left");
    const float closed = wing.place.position.x;
    bool isCovered = false;
    Overlays::ShowCoverController([&] { isCovered = true; });
    // Looks at the wing before each of 40 frames: a cover that is already closed must answer the
    // second caller without opening and closing once more.
    for (int frame = 0; frame < 40; ++frame, Frames(1)) EXPECT_EQ(wing.place.position.x, closed);
    EXPECT_TRUE(isCovered);

    Overlays::HideCoverController();
    // Stops partway through the opening, so that the next call has to turn the movement round.
    Frames(20);
    isCovered = false;
    Overlays::ShowCoverController([&] { isCovered = true; });
    EXPECT_FALSE(isCovered) << "it was open";
    Seconds(1);
    EXPECT_TRUE(isCovered);
    EXPECT_EQ(wing.place.position.x, closed);
}

TEST_F(OverlaysTest, HidingACoverThatIsNotThereStillAnswers) {
    bool isFree = false;
    // With no cover to open, the callback still comes within two frames, so a caller may hide
    // without asking first.
    Overlays::HideCoverController([&] { isFree = true; });
    Frames(2);
    EXPECT_TRUE(isFree);
    EXPECT_FALSE(Overlays::CoverControllerIsShowing());
}

TEST_F(OverlaysTest, FireworksStandBeneathTheTopDialog) {
    Overlays::ShowServerDownPrompt();
    Overlays::ShowServerDownPrompt();
    Overlays::ShowFireworks();
    // Index 1 lies above the first prompt and below the second.
    EXPECT_EQ(Find("Fireworks").SiblingIndex(), 1u);
    Overlays::HideFireworks();
    Zoom();  // they fade
    EXPECT_THROW(Find("Fireworks"), std::runtime_error);
}

TEST_F(OverlaysTest, ADialogThatIsGoneAtOnceLeavesItsDarkToFadeInNobodysWay) {
    Overlays::ShowServerDownPrompt();
    Zoom();
    int answers = 0;
    Overlays::ShowMessageBaseDialog("Aye", "Aye, captain.", 0, [&](int) { ++answers; });
    Zoom();
    Press("OkButton");
    Frames(1);
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(Top().Host().Name(), "ErrorPrompt");
    // The dialog has already left the stack, but its dark background remains as an object of its
    // own that fades out.
    EXPECT_GT(Find("Fading").Get<Engine::CanvasGroup>()->Alpha(), 0.5f);
    // The dark is still visible and lies over the button, yet the press has to reach the prompt
    // below.
    Press("OkayButton");  // beneath the dark
    Zoom();
    EXPECT_FALSE(Manager().ShowingOverlay());
    EXPECT_THROW(Find("Fading"), std::runtime_error);
}

}  // namespace
}  // namespace Slots

/*
 * Opens dialogs through the Overlays functions, presses their buttons or the back key, and
 * compares what follows with a written log. Heard() returns that log and empties it, so each
 * comparison covers only what came since the call before. Time moves only through Zoom(), Frames()
 * and Seconds(), which lets a test act while a dialog still zooms in, when it takes no answer yet.
 * Later tests cover protocols that replace one another, changes of scene, a long run of random
 * actions, and dialogs that are opened by their name from templates written by the test.
 */
#include "game/ui/dialogs/Overlay.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/NamedDialog.h"
#include "game/ui/dialogs/RetryPrompt.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

class OverlayTest : public DialogTest {
protected:
    // Opens an ErrorPrompt whose callback raises _actions, so a test can tell an answer from a
    // mere closing. With a dismissTime of 0 the prompt waits for the player; with 1 it goes away
    // by itself, and then the callback does not run.
    void ShowError(float dismissTime = 0) {
        Overlays::ShowGenericPrompt("Fog", "Nobody sees anything.", dismissTime, "OK", false,
                                    [this] { ++_actions; });
    }

    int _actions = 0;
};

TEST_F(OverlayTest, AnsweringRunsTheActionOnceAndRemovesTheDialog) {
    ShowError();
    Zoom();
    EXPECT_TRUE(Top().IsShowing());
    Press("OkayButton");
    Press("OkayButton");  // a second press, while the dialog closes already
    EXPECT_EQ(_actions, 1);
    Zoom();
    EXPECT_FALSE(Manager().ShowingOverlay());
    EXPECT_EQ(Heard(), "ErrorPrompt opens, leaves by right, gone by right, ");
}

// Both ways to answer are tried before the zoom has ended, and neither may be kept for later:
// after the prompt has closed by its own time, the count must still be 0.
TEST_F(OverlayTest, ButtonsAreDeafWhileItZoomsIn) {
    ShowError(1);
    Press("OkayButton");
    PressBack();
    EXPECT_EQ(_actions, 0);
    EXPECT_EQ(Heard(), "ErrorPrompt opens, ");
    Seconds(2);  // it still closes by itself
    EXPECT_FALSE(Manager().ShowingOverlay());
    EXPECT_EQ(_actions, 0);
    EXPECT_EQ(Heard(), "leaves by close, gone by close, ");
}

TEST_F(OverlayTest, OnePressOfTheBackKeyClosesOneDialog) {
    ShowError();
    ShowError();
    PressBack();  // the upper one still zooms in, and the lower one lies behind it
    Zoom();
    // Empties the log of the two openings, so that the next comparison sees only what the back key
    // does.
    Heard();
    PressBack();
    // The second press comes 22 frames after the first and must not reach the lower dialog. Two
    // presses therefore give a single closing, and _actions stands at 1.
    Frames(22);
    PressBack();  // by a hasty hand
    Zoom();
    EXPECT_EQ(Heard(), "leaves by close, gone by close, ");
    EXPECT_EQ(_actions, 1) << "whoever waits for it goes on";
    // Again two presses, but only one dialog is left: the second finds nothing to close, and the
    // count goes from 1 to 2.
    PressBack();
    PressBack();
    Zoom();
    EXPECT_EQ(Heard(), "leaves by close, gone by close, ");
    EXPECT_EQ(_actions, 2);
    EXPECT_FALSE(Manager().ShowingOverlay());
}

TEST_F(OverlayTest, AToastLeavesTheBackKeyToWhatLiesBehind) {
    Overlays::ShowToast(ToastType::XP);
    Zoom();
    PressBack();
    // The key press is still there to be taken, which shows that the toast has not used it up.
    EXPECT_TRUE(Manager().TakeBackKey());
}

TEST_F(OverlayTest, ForceClosesWhatStillZoomsIn) {
    ShowError();
    Overlay& prompt = Top();
    Heard();
    // Without the last flag, a dialog that zooms in ignores the call, and nothing is logged. With
    // it, the dialog leaves and is gone within the call, before another frame runs.
    prompt.HidePrompt(Overlay::Left);
    EXPECT_EQ(Heard(), "");
    prompt.HidePrompt(Overlay::Left, true, true);
    EXPECT_EQ(Heard(), "leaves by left, gone by left, ");
    EXPECT_FALSE(Manager().ShowingOverlay());
}

TEST_F(OverlayTest, OnlyTheLastCallerHears) {
    std::string heard;
    PushedProtocol earlier =
        Overlays::PushProtocol({.DidDismissOverlay = [&](auto&, auto) { heard += "?"; }});
    // The callback refers to the variable that is being initialised here, so it must not run
    // before PushProtocol has returned. It runs only at the Dismiss() below. It also records
    // whether the dialog was still on the stack when its listener was told.
    PushedProtocol last = Overlays::PushProtocol({.DidDismissOverlay = [&](Overlay& overlay, auto) {
        heard += overlay.Host().Name() + (Manager().ShowingOverlay() ? " is there" : " has left the stack");
        // A protocol may remove itself from within its own callback. After that the log of the
        // fixture hears again, as the last line of the test shows.
        last.PopProtocol();
    }});
    earlier.PopProtocol();  // removes its own callbacks, although others were pushed later
    ShowError();
    Top().Dismiss();
    EXPECT_EQ(heard, "ErrorPrompt has left the stack");
    // While another protocol lay on top, neither the opening nor the closing of the prompt reached
    // the log.
    EXPECT_EQ(Heard(), "");
    Overlays::ShowServerDownPrompt();
    EXPECT_EQ(Heard(), "ErrorPrompt opens, ");
}

TEST_F(OverlayTest, DialogsLeaveWithTheirSceneAndNobodyIsTold) {
    std::string shown;
    // Collects the names that the manager announces. The expected text ends with a single "false",
    // although three overlays vanish together: it is told once, when none is left.
    Manager().OnOverlaysShowing.Add(&Manager(), [&](const std::string& name) { shown += name + " "; });
    Write("scenes", "{}", "Lobby");
    // The scene was only just written to disk; mounting its folder lets Load find it by name.
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("build/content/game"));
    Engine::TheScenes().Load("Lobby");
    Frames(2);

    ShowError();
    Overlays::ShowToast(ToastType::Error);
    Overlays::ShowLoadingIndicatorOverlay();
    Heard();
    // Loading the same scene again replaces it, and the overlays opened in it go too. The log was
    // emptied just before, so its staying empty proves that no dismissal was reported.
    Engine::TheScenes().Load("Lobby");
    Frames(2);
    EXPECT_FALSE(Manager().ShowingOverlay());
    EXPECT_FALSE(Overlays::ShowingLoadingIndicator());
    EXPECT_EQ(shown, "ErrorPrompt ShowToast LoadingIndicator false ");
    EXPECT_EQ(Heard(), "");
}

TEST_F(OverlayTest, ARetryPromptThatIsHiddenEarlyLeavesAsSoonAsItCan) {
    ShowError();
    const Engine::Ref<RetryPrompt> prompt = Overlays::ShowRetryPrompt(5);
    EXPECT_EQ(prompt->Host().SiblingIndex(), 0u) << "it covers the dialog that was open";
    EXPECT_EQ(TextOf("EtceteraText"), ". ");
    prompt->UpdateRetryAttempts(3);
    EXPECT_EQ(Find("RetryPrompt").Find("Panel/DescriptionText")->Get<Engine::Label>()->Text(),
              "Attempt 3 out of 5");
    // No frame has passed since the prompt opened, so this comes in the middle of its zoom. Unlike
    // HidePrompt without force, the wish is not dropped but carried out later.
    prompt->Hide();
    Seconds(1);
    // The reference turns false once the prompt has been destroyed, so it can be tested without
    // touching a dead object.
    EXPECT_FALSE(prompt);
}

// In any order of events, each dialog is answered at most once, and all of them can be closed.
TEST_F(OverlayTest, SurvivesAnyOrderOfWhatPlayersAndTheGameDo) {
    std::map<Overlay*, int> open;  // the dialogs that were opened, and how often each was dismissed
    int answered = 0;
    const auto protocol =
        Overlays::PushProtocol({.WillShowOverlay = [&](Overlay& overlay) { open[&overlay] = 0; },
                                .DidDismissOverlay =
                                    [&](Overlay& overlay, auto) {
                                        ++answered;
                                        // A dialog starts at 0 when it is shown. Its first
                                        // dismissal makes that 1, while a second one in the same
                                        // step would make it 2 and fail here.
                                        EXPECT_EQ(++open[&overlay], 1);
                                    }});
    const std::function<void()> deeds[] = {
        [&] { ShowError(Engine::RandomInteger(0, 2)); },
        [&] { Overlays::ShowAndroidQuitConfirmationPrompt([] {}); },
        [&] { Overlays::ShowDecisionDialog("Stay?", "Do you?", 1, [](int) {}, [](int) {}); },
        [&] { Overlays::ShowConflictConfirmationPrompt(true); },
        [&] { Overlays::ShowToast(ToastType::XP); },
        [&] { Overlays::ShowRetryPrompt(2)->Hide(); },
        [&] { Overlays::ShowLoadingIndicatorOverlay(); },
        [&] { Overlays::HideLoadingIndicatorOverlay(); },
        [&] { PressBack(); },
        [&] { ScreenTest::Press({640, float(Engine::RandomInteger(0, 720))}); },
        [&] { Release({640, 520}); },
        [&] {
            // Top() needs a dialog on the stack, hence the question first. The last argument is
            // random, so the call is forced in about half of the cases.
            if (Manager().ShowingOverlay())
                Top().HidePrompt(Overlay::Left, true, Engine::RandomInteger(0, 2));
        },
        [&] { Frames(Engine::RandomInteger(1, 40)); },
    };
    // A fixed seed gives the same order of deeds in each run, so a failure can be repeated.
    Engine::SeedRandom(7);
    for (int i = 0; i < 2000; ++i) {
        // The upper bound is exclusive: with the size of the array as the bound, the index stays
        // within it. In the same way, RandomInteger(0, 2) gives 0 or 1.
        deeds[Engine::RandomInteger(0, std::size(deeds))]();
        Frames(Engine::RandomInteger(0, 3));
        // Dialogs that were answered are forgotten, since a later dialog may lie at the same
        // address and must not inherit their count.
        std::erase_if(open, [](const auto& dialog) { return dialog.second > 0; });
        // Keeps the stack short: as soon as eight dialogs are open, they are all told to hide, and
        // the play goes on.
        if (Manager().OverlayStack().size() < 8) continue;
        Manager().HideAllOverlays();
        Frames(1);
    }

    Overlays::HideLoadingIndicatorOverlay();
    // Each round gives the dialogs a second to finish moving and then presses the back key once.
    // The bound of 30 turns a dialog that cannot be closed into a failed check instead of an
    // endless loop.
    for (int left = 0; left < 30 && Manager().ShowingOverlay(); ++left) {
        Seconds(1);
        PressBack();
    }
    EXPECT_FALSE(Manager().OverlayExists<Overlay>()) << Top().Host().Name();
    // Guards against a run that passes only because hardly anything was ever answered.
    EXPECT_GT(answered, 100);
    for (const std::string& problem : Engine::LoggedProblems())
        EXPECT_FALSE(problem.starts_with("error")) << problem;
}

// ---- Dialogs of other folders ----

// A dialog that leaves all to its base.
class FogWarning : public Overlay {
public:
    void OverlayAwake() override {
        _okayButton->OnClick().Add(this, [this] { HidePrompt(RightOrCenter); });
    }

private:
    // Nothing in the class sets this reference: AUTHORED names it, and the template of the test
    // supplies the button at Panel/OkayButton.
    Engine::Ref<Engine::Button> _okayButton;
    AUTHORED(FogWarning, _okayButton)
};
DESCRIBED(FogWarning, Overlay);

TEST_F(OverlayTest, ADialogOpensWhenItIsShown) {
    Write("templates", R"({"use": "Prompt", "FogWarning": {}, "children": {
        "Panel/OkayButton": {"use": "BrassButton", "at": "bottom", "move": [0, 58]}}})",
          "FogWarning");
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("build/content/game"));
    // Show() alone is enough to open the dialog and let it zoom in, although the class has no
    // method for that.
    NamedDialog("FogWarning").Show();
    Zoom();
    EXPECT_TRUE(Top().IsShowing());
    Press("OkayButton");
    Zoom();
    EXPECT_FALSE(Manager().ShowingOverlay());
}

// Records what it is called with and reports back at once. AUTHORED lists Show, which lets Call
// find the method by its name and hand over the number and the callback.
class StormWarning : public Overlay {
public:
    void Show(int strength, std::function<void()> finished) {
        strengthShown = strength;
        finished();
    }
    int strengthShown = 0;
    AUTHORED(StormWarning, Show)
};
DESCRIBED(StormWarning, Overlay);

TEST_F(OverlayTest, ADialogIsFoundByTheNameOfItsClass) {
    Write("templates", R"({"StormWarning": {}})", "StormWarning");
    bool isFinished = false;
    const std::function<void()> finished = [&] { isFinished = true; };
    NamedDialog("StormWarning", finished).Show().Call("Show", 9, finished);
    EXPECT_EQ(Top<StormWarning>().strengthShown, 9);
    EXPECT_TRUE(isFinished);
}

TEST_F(OverlayTest, ADialogThatTheGameDoesNotHaveCountsAsClosed) {
    Write("templates", R"({"StormWarning": {}})", "StormWarning");
    int closed = 0;
    const std::function<void()> onClosed = [&] { ++closed; };
    NamedDialog("Mutiny", onClosed).Show().Call("Show", 9);
    NamedDialog("StormWarning", onClosed).Show().Call("Show", std::string("nine"));  // `Show` takes a number
    // Neither failure may answer within the call itself. The callback comes some frames later, so
    // a caller can finish its own work first, and whoever waits for the dialog is not left
    // waiting.
    EXPECT_EQ(closed, 0);
    Frames(3);
    EXPECT_EQ(closed, 2);
    EXPECT_FALSE(Manager().ShowingOverlay());
    EXPECT_EQ(Engine::LoggedProblems().size(), 2u);
}

}  // namespace
}  // namespace Slots

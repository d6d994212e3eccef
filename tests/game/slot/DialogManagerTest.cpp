/*
 * Follows dialogs of a machine from opening to closing and checks their events, the count of open
 * dialogs and the canvas they lie on. The fixture writes an animator and three dialog templates
 * that share it, then builds the machine. Open places a dialog, ties it to the game, subscribes
 * and shows it; its four events append words to one string. Tests advance frames past the
 * animations and read that string or ask the dialog manager.
 */
#include "engine/animation/Animator.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"
#include "game/slot/dialogs/BaseDialog.h"
#include "game/slot/dialogs/DialogManager.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/game/slot/SmallMachineTest.h"

using namespace Engine;

namespace Slots {
namespace {

class MachineDialogTest : public SmallMachineTest {
protected:
    MachineDialogTest() {
        // Coming and Going take 0.2 s each, or 12 frames. There has no end of its own and lasts
        // until DialogState is 1.
        Write("animators", R"({"parameters": {"DialogState": 0}, "states": {
            "Coming": {"length": 0.2, "to": {"There": "end"}},
            "There": {"DialogStateMachineBehaviour": {}, "to": {"Going": "DialogState == 1"}},
            "Going": {"length": 0.2, "to": {"Gone": "end"}},
            "Gone": {"DialogStateMachineBehaviour": {}}}})",
              "Dialog");
        Write(
            "templates",
            R"({"off": true, "Animator": "Dialog", "BaseDialog": {"animator": "Short", "autoDismissDuration": 1}})",
            "Short");
        Write("templates", R"({"off": true, "Animator": "Dialog", "BaseDialog": {"animator": "Long"}})",
              "Long");
        Write("templates", R"({"off": true, "Animator": "Dialog", "BaseDialog": {"animator": "High"},
            "DialogCanvasScalerModeOverride": {"overrideCanvasScalerModeOnShow": true, "restoreCanvasScalerModeOnHide": true}})",
              "High");
        Write("templates", R"({"OverlayManager": {"overlayCanvas": "Canvas"},
            "children": {"Canvas": {"Canvas": {}, "size": [1280, 960]}}})",
              "OverlayManager");
        Build();
    }

    // The listeners are added before Show so that the first event is heard too. The name must be a
    // template with a BaseDialog, as the result is dereferenced at once.
    BaseDialog& Open(const char* name) {
        auto& dialog = *Content::Place(name).Get<BaseDialog>();
        dialog.Initialize(game);
        dialog.OnShowing.Add(&dialog, [this] { heard += "showing "; });
        dialog.OnShowingFinished.Add(&dialog, [this] { heard += "shown "; });
        dialog.OnHiding.Add(&dialog, [this] { heard += "hiding "; });
        dialog.OnHidingFinished.Add(&dialog, [this] { heard += "hidden "; });
        Show(dialog);
        return dialog;
    }
    // The templates start switched off, so the object is activated before it is shown.
    static void Show(BaseDialog& dialog) {
        dialog.Host().SetActive(true);
        dialog.Show();
    }
    // Empties the string as it returns it, so each check sees only what happened since the
    // previous one.
    std::string Heard() { return std::exchange(heard, {}); }

    std::string heard;
};

TEST_F(MachineDialogTest, TellsItsMomentsOnceEachTime) {
    BaseDialog& dialog = Open("Short");
    Frames(30);
    EXPECT_EQ(Heard(), "showing shown ");
    // The 90 frames so far are 1.5 s, enough for 0.2 s of coming, 1 s of waiting and 0.2 s of
    // going.
    Frames(60);
    EXPECT_EQ(Heard(), "hiding hidden ") << "after its time";
    dialog.Host().SetActive(false);

    // Each time, the dialog is removed before it has been shown completely.
    for (int visit = 0; visit < 2; ++visit) {
        Show(dialog);
        Frames(2);
        dialog.Host().SetActive(false);
        Frames(2);
    }
    // Drops what the two broken-off visits told. The next visit must still tell each moment once,
    // even though Hide is called twice.
    Heard();
    Show(dialog);
    Frames(20);
    dialog.Hide();
    dialog.Hide();
    Frames(20);
    EXPECT_EQ(Heard(), "showing shown hiding hidden ");
}

TEST_F(MachineDialogTest, TheMachineKnowsWhichAreOpen) {
    DialogManager& dialogs = game->DialogManager();
    std::vector<bool> open;
    dialogs.DialogWillShow.Add(game, [&](BaseDialog*) { open.push_back(dialogs.ShowingDialog()); });
    dialogs.DialogDidHide.Add(game, [&](BaseDialog*) { open.push_back(dialogs.ShowingDialog()); });
    BaseDialog& first = Open("Long");
    Open("Short");
    EXPECT_EQ(dialogs.DialogsShowing(), 2);
    Frames(100);
    EXPECT_EQ(dialogs.DialogsShowing(), 1);
    dialogs.HideDialog(&first);
    dialogs.HideDialog(&first);
    EXPECT_EQ(dialogs.DialogsShowing(), 0) << "never less";
    // Two openings, the end of "Short" while "Long" is still open, then two calls for "Long". The
    // second call raises the event again, but the count stays at zero.
    EXPECT_EQ(open, (std::vector{true, true, true, false, false}));

    // A dialog destroyed while open, without being hidden, must leave the count as well.
    TheWorld().DestroyNow(Open("Long").Host());
    EXPECT_FALSE(dialogs.ShowingDialog());
}

TEST_F(MachineDialogTest, OneMayBeAsHighAsTheScreenWhileItShows) {
    const SceneObject& canvas = OverlayManager::Instance()->OverlayCanvas()->Host();
    const auto corner = WorldCorners(canvas)[2];
    BaseDialog& dialog = Open("High");
    Frames(20);
    // The canvas has 720 units instead of 960 in height, while its world corner stays put: its
    // scale changes, not the area it covers.
    EXPECT_NEAR(SizeOf(canvas).y, 720, 0.01);
    EXPECT_NEAR(WorldCorners(canvas)[2].x, corner.x, 0.01) << "it covers what it did";
    EXPECT_NEAR(WorldCorners(canvas)[2].y, corner.y, 0.01);
    dialog.Hide();
    Frames(20);
    EXPECT_EQ(SizeOf(canvas).y, 960);
}

}  // namespace
}  // namespace Slots

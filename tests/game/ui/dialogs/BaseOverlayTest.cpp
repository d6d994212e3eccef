/*
 * Drives a dialog that appears and leaves through the states of its own animator, and checks that
 * repeated requests count once. Entering ShowFinished or HideFinished, 0.2 seconds after the move
 * began, reports its end; Postcard counts these reports while the fixture records the dismissal.
 */
#include "game/ui/dialogs/BaseOverlay.h"

#include "engine/object/Described.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

class Postcard : public BaseOverlay {
public:
    void DidFinishShowingPrompt() override { ++shown; }
    void DidFinishHidingPrompt() override { ++hidden; }
    int shown = 0, hidden = 0;
};
DESCRIBED(Postcard, BaseOverlay);

TEST_F(DialogTest, ADialogWithItsOwnAnimationsLeavesOnce) {
    Write("animators", R"({"states": {
        "Waiting": {}, "Show": {"length": 0.2, "to": {"ShowFinished": "end"}}, "ShowFinished": {"SimpleStateMachineBehavior": {}},
        "Hide": {"length": 0.2, "to": {"HideFinished": "end"}}, "HideFinished": {"SimpleStateMachineBehavior": {}}}})",
          "PostcardMoves");
    auto& card = *Engine::Content::Place(Write("templates", R"({
        "Postcard": {"Animator": "Card"}, "children": {"Card": {"Animator": "PostcardMoves"}}})"))
                      .Get<Postcard>();
    Overlays::ShowOverlay(card);
    card.ShowOverlay(true);
    // Comes while the card is still appearing and must not dismiss it.
    PressBack();
    EXPECT_FALSE(card.IsShowing());
    Seconds(0.4f);
    EXPECT_TRUE(card.IsShowing());
    EXPECT_EQ(card.shown, 1);

    const Engine::Ref<Postcard> left = &card;
    card.HideOverlay(Overlay::Left, true);
    // The second request names no button and must not replace the result "left".
    card.HideOverlay(true);
    EXPECT_EQ(card.hidden, 0);
    while (Manager().ShowingOverlay()) Frames(1);
    EXPECT_EQ(Heard(), "Postcard opens, leaves by left, gone by left, ");
    EXPECT_FALSE(left);
}

}  // namespace
}  // namespace Slots

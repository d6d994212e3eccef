/*
 * Swaps a label's own text for a second one when the pick game enters the state Lost, and puts the
 * first text back in the state Idle. Other states leave the label alone.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/bonuses/pickem/PickemGame.h"

namespace Slots {
namespace {

// Changes the text of a label after the last pick.
class SetCollectText : public Engine::Component {
public:
    void OnCreated() override {
        // Has to be read before the first swap, because SwapText overwrites the label and
        // ResetText has no other source for the old text.
        startingText = Text->Text();
        PickemGame->StateChanged.Add(this, &SetCollectText::StateChanged);
    }

private:
    void StateChanged(Slots::PickemGame::State currentState) {
        if (currentState == Slots::PickemGame::State::Lost) SwapText();
        if (currentState == Slots::PickemGame::State::Idle) ResetText();
    }
    void SwapText() { Text->SetText(CollectText); }
    void ResetText() { Text->SetText(startingText); }

    std::string startingText;

    Engine::Ref<Engine::Label> Text;
    std::string CollectText;
    Engine::Ref<Slots::PickemGame> PickemGame;
    AUTHORED(SetCollectText, Text, CollectText, PickemGame)
};
DESCRIBED(SetCollectText, Engine::Component);

}  // namespace
}  // namespace Slots

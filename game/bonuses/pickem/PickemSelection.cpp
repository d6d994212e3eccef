/*
 * Keeps one prize of the board covered and plays its reveal. A press leads to Reveal(true), which
 * raises SelectionStarted so that the board supplies the value through SetData, and then plays the
 * animation. A hook in the animator reports its end, which raises SelectionFinished. Picks that
 * the player left covered get SetData first, and then a Reveal that raises neither event.
 */
#include "game/bonuses/pickem/PickemSelection.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/bonuses/pickem/RevealPickemStateMachineBehavior.h"
#include "game/core/text/ShortTexts.h"

namespace Slots {

using Engine::Component;
using Engine::StateBehaviour;
DESCRIBED(RevealPickemStateMachineBehavior, StateBehaviour);
DESCRIBED(PickemSelection, Component);

void PickemSelection::Initialize() {
    IconButton->OnClick().Add(this, [this] { Reveal(true); });
}

void PickemSelection::CheckContent() {
    if (!RevealAnimator) throw std::runtime_error("Missing RevealAnimator");
    // Without the hook nothing would raise SelectionFinished, and the board would never reach its
    // end sequence.
    if (!RevealAnimator->HasState("RevealSelected") ||
        !RevealAnimator->GetBehaviour<RevealPickemStateMachineBehavior>())
        throw std::runtime_error("its animator needs RevealSelected, and a RevealPickemStateMachineBehavior");
}

void PickemSelection::SetStatic(StaticState state) {
    IconButton->SetInteractable(false);
    // Turned off so that no animation overrules the objects chosen below.
    RevealAnimator->SetEnabled(false);
    IconButton->Host().SetActive(state == StaticState::Unselected);
    RewardContainer->SetActive(state != StaticState::Unselected);
    BigWin->SetActive(state == StaticState::BigWin);
    NormalWin->SetActive(state == StaticState::Normal);
    Collect->SetActive(state == StaticState::Collect);
}

// ---- Covered ----

void PickemSelection::SetIdle(std::size_t index) {
    Value = 0;
    Revealed = WasSelected = false;
    for (Engine::SceneObject* object : {RewardContainer, BigWin, NormalWin, Collect})
        object->SetActive(false);
    if (!IconSprites.empty())
        for (Engine::Image* image : IconImages) image->SetPicture(IconSprites[index]);
    RevealAnimator->Play("UnselectedIdle");
}

void PickemSelection::ShowIntro() { RevealAnimator->Play("Intro"); }
void PickemSelection::SetInteractable(bool interactable) { IconButton->SetInteractable(interactable); }

// Value, Revealed and WasSelected stay as they are until the next SetIdle.
void PickemSelection::ResetState() {
    RevealAnimator->Play("Reset");
    ChangeSortingOrder(false);
}

// ---- Uncovered ----

void PickemSelection::SetData(std::uint64_t value, bool isBigWin) {
    Value = value;
    IsBigWin = isBigWin;
    ValueText->SetText(GameUtils::AbbreviateValue(value, 10'000));
    SetWin();
}

void PickemSelection::SetWin() {
    if (Value == 0) return Collect->SetActive(true);
    RewardContainer->SetActive(true);
    (IsBigWin ? BigWin : NormalWin)->SetActive(true);
}

void PickemSelection::Reveal(bool wasSelected) {
    WasSelected = wasSelected;
    // A repeated press ends here, before it can take another value or add the hook listeners
    // twice.
    if (std::exchange(Revealed, true)) return;
    if (!wasSelected) {
        RewardContainer->SetActive(Value != 0);
        return RevealAnimator->Play("RevealNotSelected");
    }
    ChangeSortingOrder(true);
    // The board fills in Value and its label during this call, so it has to come before the
    // animation that uncovers them.
    SelectionStarted(this);
    for (auto* hook : RevealAnimator->GetBehaviours<RevealPickemStateMachineBehavior>())
        hook->Finished.Add(this, &PickemSelection::RevealSelectedFinished);
    RevealAnimator->Play("RevealSelected");
}

void PickemSelection::RevealSelectedFinished() {
    // Detached from all hooks before the event, so that one reveal reports once and the next game
    // does not add to old listeners.
    for (auto* hook : RevealAnimator->GetBehaviours<RevealPickemStateMachineBehavior>())
        hook->Finished.RemoveListenersOf(this);
    SelectionFinished(this);
}

// The change is relative, so the flag keeps it balanced. With an order of 5 and a delta of 10, a
// lift gives 15 and a reset gives 5 again, while a reset without a lift changes nothing.
void PickemSelection::ChangeSortingOrder(bool increase) {
    if (std::exchange(_isLifted, increase) == increase) return;
    const std::int32_t delta = increase ? SortingOrderDelta : -SortingOrderDelta;
    for (Engine::Canvas* canvas : Canvases) canvas->SetSortingOrder(canvas->SortingOrder() + delta);
    for (Engine::RendererComponent* each : Renderers) each->SetSortingOrder(each->SortingOrder() + delta);
}

}  // namespace Slots

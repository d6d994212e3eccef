/*
 * Turns one object on offer into two events: pressed, and opened. Initialize links the button to
 * the first, and Select starts the opening animation, whose end AnimationFinished passes on as the
 * second. The owner decides between them what the pick shows.
 */
#include "game/bonuses/ChooserPick.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/ChoicePickStateMachineBehavior.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ChooserPick, Component);

void ChooserPick::CheckContent() {
    // Without such a state Select would start an opening whose end nobody reports, and
    // finishedPicking would not be raised.
    if (!Animator->GetBehaviour<ChoicePickStateMachineBehavior>())
        throw std::runtime_error("no state of its animator tells that it has opened");
}

void ChooserPick::Initialize(int index) {
    _visualIndex = index;
    Button->OnClick().Add(this, [this] { beginPicking(_visualIndex); });
}

void ChooserPick::Close() {
    Animator->Rebind();
    // Written after the rebind, so that the reset animator again gets the look belonging to this
    // index.
    Animator->SetInteger("int_VisualState", _visualIndex);
}

void ChooserPick::SetInteraction(bool isInteractable) { Button->SetInteractable(isInteractable); }

void ChooserPick::SetLabelState(int state) { Animator->SetInteger("int_LabelState", state); }

void ChooserPick::Select() {
    for (auto* behaviour : Animator->GetBehaviours<ChoicePickStateMachineBehavior>())
        behaviour->Finished.Add(this, &ChooserPick::AnimationFinished);
    Animator->SetTrigger("trg_Select");
    AudioManager::Instance()->TriggerThemedOneShot("pick_em", SlotsEngineMachineName(), "door_select");
}

void ChooserPick::AnimationFinished() {
    // Several states may report an end. Dropping all listeners at the first report keeps it to one
    // finishedPicking for each Select.
    for (auto* behaviour : Animator->GetBehaviours<ChoicePickStateMachineBehavior>())
        behaviour->Finished.RemoveListenersOf(this);
    finishedPicking();
}

void ChooserPick::Reveal() { Animator->SetTrigger("trg_Reveal"); }

}  // namespace Slots

#include "game/bonuses/genie/GenieChooserBonusPick.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/ChoicePickStateMachineBehavior.h"
#include "game/core/text/Format.h"
#include "game/machine_view/SlotsEngine.h"
#include "game/spin_service/model/GenieGateway.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GenieChooserBonusPick, Component);

void GenieChooserBonusPick::CheckContent() {
    if (!Animator->GetBehaviour<ChoicePickStateMachineBehavior>())
        throw std::runtime_error("no state of its animator tells that it has opened");
}

void GenieChooserBonusPick::Initialize(int index) {
    _visualIndex = index;
    Button->OnClick().Add(this, [this] { beginPicking(_visualIndex); });
}

void GenieChooserBonusPick::Close() {
    Animator->Rebind();
    Animator->SetInteger("int_VisualState", _visualIndex);
}

void GenieChooserBonusPick::SetInteraction(bool isInteractable) { Button->SetInteractable(isInteractable); }

void GenieChooserBonusPick::SetValue(const SpinModel::GenieGatewayBonus& award) {
    enum LabelState { kBets, kPickem, kFreeSpins };
    const int bets = award.Payout.value_or(0), spins = award.FreeSpins.value_or(0);
    const bool isBets = spins == 0 && bets >= 1;
    const LabelState state = isBets                      ? kBets
                             : award.PickemBonus == true ? kPickem
                             : spins >= 1                ? kFreeSpins
                                                         : kBets;
    Animator->SetInteger("int_LabelState", state);
    for (const auto& label : TextValues)
        label->SetText(isBets ? Format("{0}x", bets) : ToText(state == kFreeSpins ? spins : 0));
}

void GenieChooserBonusPick::Select() {
    for (auto* behaviour : Animator->GetBehaviours<ChoicePickStateMachineBehavior>())
        behaviour->Finished.Add(this, &GenieChooserBonusPick::AnimationFinished);
    Animator->SetTrigger("trg_Select");
    AudioManager::Instance()->TriggerThemedOneShot("pick_em", SlotsEngineMachineName(), "door_select");
}

void GenieChooserBonusPick::AnimationFinished() {
    for (auto* behaviour : Animator->GetBehaviours<ChoicePickStateMachineBehavior>())
        behaviour->Finished.RemoveListenersOf(this);
    finishedPicking();
}

void GenieChooserBonusPick::Reveal() { Animator->SetTrigger("trg_Reveal"); }

}  // namespace Slots

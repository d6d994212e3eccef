/*
 * Drives a single choice, from its icon through the press to its award. A press raises
 * beginPicking, in which the dialog supplies the award through SetData, and then triggers the
 * animation; when that ends, finishedPicking tells the dialog to go on. Choices that were not
 * pressed are opened by Reveal instead.
 */
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/ChoicePickStateMachineBehavior.h"
#include "game/core/text/Format.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/FreeSpins.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FreeSpinPickSelection, Component);

Engine::Button& FreeSpinPickSelection::Button() const { return *_button; }
Engine::Animator& FreeSpinPickSelection::Animator() const { return *_animator; }

// Runs once per copy and adds the button's listener, whereas Init runs at every showing and only
// resets what is visible.
void FreeSpinPickSelection::Initialize(std::int32_t index) {
    _selectionIndex = index;
    _button->OnClick().Add(this, &FreeSpinPickSelection::OnPressed);
}

void FreeSpinPickSelection::Init(std::int32_t index) {
    InformationContainer->SetActive(false);
    // Exactly one icon is left on, or none if the index lies outside Icons.
    for (std::int32_t icon = 0; icon < std::ssize(Icons); ++icon) Icons[icon]->SetActive(icon == index);
}

void FreeSpinPickSelection::CheckContent() {
    // Without the trigger or the behaviour, finishedPicking would never be raised and the dialog
    // would stay open after a press, so such content is refused early.
    if (_animator && !(_animator->HasParameter(DIALOG_SELECTED_TRIGGER) &&
                       _animator->GetBehaviour<ChoicePickStateMachineBehavior>()))
        throw std::runtime_error(
            "its animator needs TriggerSelected, which leads to a ChoicePickStateMachineBehavior");
}

// ---- What it shows ----

static std::string PickNumberText(SpinModel::Int32 number) { return number ? ToText(*number) : ""; }

void FreeSpinPickSelection::SetData(std::shared_ptr<SpinModel::FreeSpinPickBonus> data, bool showMultiplier) {
    FreeSpinAmountText->SetText(PickNumberText(data->SpinsAwarded));
    // A missing multiplier counts as 1, while 2.5 reads "2.5x Multiplier". The text is set even if
    // the label is then hidden.
    FreeSpinMultiplierText->SetText(ToText(data->Multiplier.value_or(1), "#.#") + "x Multiplier");
    FreeSpinMultiplierText->Host().SetActive(showMultiplier);
    FreeSpinsPickData = std::move(data);
}

// Shows the bare multiplier, or an empty text if there is none, and keeps no reference to the
// data.
void FreeSpinPickSelection::SetData(const SpinModel::FreeSpinBonus& data) {
    FreeSpinAmountText->SetText(PickNumberText(data.SpinsAwarded));
    FreeSpinMultiplierText->Host().SetActive(true);
    FreeSpinMultiplierText->SetText(PickNumberText(data.Multiplier));
}

// Leaves the multiplier label as it is, since only the number of spins is set here.
void FreeSpinPickSelection::SetData(std::shared_ptr<SpinModel::FreeSpinSymbolReplacementChoice> data) {
    FreeSpinAmountText->SetText(PickNumberText(data->SpinsAwarded));
    FreeSpinsChoiceData = std::move(data);
}

// ---- Being picked, or not ----

void FreeSpinPickSelection::OnPressed() {
    InformationContainer->SetActive(true);
    for (auto* hook : _animator->GetBehaviours<ChoicePickStateMachineBehavior>())
        hook->Finished.Add(this, &FreeSpinPickSelection::AnimationFinished);
    // Has to come before the trigger: the listener fills in the texts that the animation is about
    // to show, and switches the buttons off.
    beginPicking(this);
    _animator->SetTrigger(DIALOG_SELECTED_TRIGGER);
}

void FreeSpinPickSelection::AnimationFinished() {
    // Each press adds these listeners anew, so all are removed at the first Finished, and
    // finishedPicking is raised once per press.
    for (auto* hook : _animator->GetBehaviours<ChoicePickStateMachineBehavior>())
        hook->Finished.RemoveListenersOf(this);
    finishedPicking();
}

// Adds no listener to the animator, so opening a decoy does not raise finishedPicking again.
void FreeSpinPickSelection::Reveal() {
    InformationContainer->SetActive(true);
    _animator->SetTrigger(DIALOG_REVEAL_TRIGGER);
}
void FreeSpinPickSelection::TriggerUnselected() { _animator->SetTrigger(DIALOG_UNSELECTED_TRIGGER); }
void FreeSpinPickSelection::TriggerSelectedExit() { _animator->SetTrigger(DIALOG_SELECTED_EXIT_TRIGGER); }

void FreeSpinPickSelection::PlaySelectionShowAudioEvent() {
    if (_selectionShowAudioEvent) AudioManager::Instance()->Trigger(_selectionShowAudioEvent);
}

}  // namespace Slots

/*
 * Shows the choices with their awards, lets the player pick one and reports its index once the
 * dialog has been hidden. Both public Show overloads end in ShowChoices, which differs only in how
 * it fills a selection. A pick runs through BeginPicking, FinishedPicking, AnimateAllPicks and
 * HidingFinished, which share _selectedIndex.
 */
#include "game/bonuses/free_spin_picks/choices/FreeSpinPickPlayerAgencyDialog.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FreeSpinChoices.h"

namespace Slots {

DESCRIBED(FreeSpinPickPlayerAgencyDialog, FreeSpinChoicesDialog);

// ---- The choices come ----

void FreeSpinPickPlayerAgencyDialog::Show(
    const SpinModel::FreeSpinSymbolReplacementChoiceEvaluation& argMathModelEval, Chosen completedCallback) {
    // The list is captured by reference. That is enough because ShowChoices calls the function
    // only before it returns and does not keep it.
    ShowChoices(std::move(completedCallback),
                [&choices = argMathModelEval.Choices](auto& selection, std::size_t index) {
                    // The dialog may have more places than the machine has choices, and the places
                    // left over get no data.
                    if (choices && index < choices->size()) selection.SetData((*choices)[index]);
                });
}

void FreeSpinPickPlayerAgencyDialog::Show(const SpinModel::FreeSpinChoiceEvaluation& argMathModelEval,
                                          Chosen completedCallback) {
    ShowChoices(std::move(completedCallback),
                [&choices = argMathModelEval.Choices](auto& selection, std::size_t index) {
                    if (choices && index < choices->size()) selection.SetData(*(*choices)[index]);
                });
}

void FreeSpinPickPlayerAgencyDialog::ShowChoices(
    Chosen completedCallback, const std::function<void(FreeSpinPickSelection&, std::size_t)>& setData) {
    Show();
    finished = std::move(completedCallback);
    for (std::size_t index = 0; index < symbolContainers.size(); ++index) {
        FreeSpinPickSelection& selection = *symbolContainers[index].FreeSpinPickSelection;
        // Init closes the choice and sets its icon, so the data must come after it.
        selection.Init(std::int32_t(index));
        setData(selection, index);
    }
    BeginIntro();
    PlayAnimationEventAudio(_onDialogShowAudioEvent);
}

void FreeSpinPickPlayerAgencyDialog::AnnounceChoice() {
    if (!_skipFreeSpinPickRevealedAudioEvent) FreeSpinChoicesDialog::AnnounceChoice();
}

void FreeSpinPickPlayerAgencyDialog::BringIn(FreeSpinPickSelection& selection) {
    selection.Animator().SetTrigger(DIALOG_INTRO_TRIGGER);
    // The award is revealed as the choice comes in, because the player is meant to know it before
    // picking.
    selection.Reveal();
}

void FreeSpinPickPlayerAgencyDialog::PlayAnimationEventAudio(std::shared_ptr<AudioEvent> argAudioEvent) {
    if (argAudioEvent) AudioManager::Instance()->Trigger(argAudioEvent);
}

// ---- The player picks one ----

void FreeSpinPickPlayerAgencyDialog::BeginPicking(FreeSpinPickSelection* selection) {
    // Stored first, because the sound below, the closing animation and the final report all depend
    // on it.
    _selectedIndex = selection->SelectionIndex();
    if (_itemSelectedAudioEvent.empty())
        _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::FreeSpinPickChosen));
    else
        PlayAnimationEventAudio(GetItemSelectedAudioEvent(std::size_t(_selectedIndex)));
    // The picked choice is left out, since it plays its own animation, whose end leads to
    // FinishedPicking.
    for (const SymbolContainer& container : symbolContainers)
        if (container.FreeSpinPickSelection.Get() != selection)
            container.FreeSpinPickSelection->TriggerUnselected();
    SetBackdropState(1);
    SetInteraction(false);
}

std::shared_ptr<AudioEvent> FreeSpinPickPlayerAgencyDialog::GetItemSelectedAudioEvent(
    std::size_t argSelectedIndex) const {
    // A choice without a sound of its own gets the first one: with 2 sounds, index 3 plays sound
    // 0. The list must not be empty, which BeginPicking checks before calling.
    return _itemSelectedAudioEvent[argSelectedIndex < _itemSelectedAudioEvent.size() ? argSelectedIndex : 0];
}

Engine::Routine FreeSpinPickPlayerAgencyDialog::AnimateAllPicks() {
    for (const SymbolContainer& container : symbolContainers) {
        FreeSpinPickSelection& selection = *container.FreeSpinPickSelection;
        selection.SelectionIndex() == _selectedIndex ? selection.TriggerSelectedExit() : selection.Reveal();
    }
    // Leaves the player time to compare the pick with the other choices before the dialog goes.
    co_await Engine::Seconds(HoldTime);
    Hide();
}

void FreeSpinPickPlayerAgencyDialog::HidingFinished() {
    FreeSpinChoicesDialog::HidingFinished();
    // The callback is taken out before it is called, so it runs once for each showing, and a new
    // one set during the call is not lost.
    if (const auto done = std::exchange(finished, nullptr)) done(_selectedIndex);
}

}  // namespace Slots

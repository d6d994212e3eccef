/*
 * Drives one element of a filmed scene through the states of its animator. The element gets a slot
 * either from OnMouseDown, as the player's pick, or from Deselect, as one of the rest; both derive
 * the names of its tally and target from the slot. EVENT_AdvanceCounter later moves that tally
 * towards the target, and the label is given the tally's name to look up. ResetElementState frees
 * the slot again.
 */
#include "game/bonuses/pickem/filmed/PickemElementController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"
#include "game/effects/TimelineEvent.h"
#include "game/ui/properties/EZLookup.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PickemElementController, Component);

constexpr const char* kPickDelayStates[] = {"Delay01", "Delay02", "Delay03"};

void PickemElementController::CheckContent() {
    const auto* animator = Get<Engine::Animator>();
    for (const char* state : kPickDelayStates)
        if (!animator || !animator->HasState(state))
            throw std::runtime_error(std::string("its animator needs the state ") + state);
    if (textBonusRef && !textBonusRef->Get<EZIntLookup>())
        throw std::runtime_error("its label needs an EZIntLookup");
}

void PickemElementController::Play(const char* state) const { Get<Engine::Animator>()->Play(state); }

void PickemElementController::ResetElementState() {
    Play("Idle");
    pickSelectionIndex = -1;
}

// ---- The element gets its slot ----

void PickemElementController::OnMouseDown(const std::string& idPrefix, int pickId) {
    userSelection = true;
    pickSelectionIndex = pickId;
    Play("Selected");
    SetEZIntID(idPrefix);
}

void PickemElementController::Deselect(const std::string& idPrefix, int pickId) {
    userSelection = false;
    pickSelectionIndex = pickId;
    SetEZIntID(idPrefix);
    Play("NotSelected");
}

// Callers set pickSelectionIndex first, because both names are built from it: the prefix "BONUS"
// and slot 2 give the tally BONUS02 and the target TARGET02.
void PickemElementController::SetEZIntID(const std::string& idPrefix) {
    auto* lookup = textBonusRef->Get<EZIntLookup>();
    if (!lookup) return;
    lookup->EZIntId = tallyID = SceneValues::Name(idPrefix, pickSelectionIndex);
    targetID = SceneValues::Target(pickSelectionIndex);
}

// ---- The element shows its prize ----

void PickemElementController::Activate() {
    // Slots 0 to 2 play "Delay01" to "Delay03"; from slot 3 on there is no delay state, and
    // "Active" is played directly. The test of IsSelected keeps the index -1 out of the array.
    const bool waits = IsSelected() && pickSelectionIndex < std::ssize(kPickDelayStates);
    Play(waits ? kPickDelayStates[pickSelectionIndex] : "Active");
}

void PickemElementController::RevealMissedPick() {
    // IsSelected cannot tell a missed element from a picked one here, since Deselect gives it a
    // slot as well.
    if (!userSelection) Play("RevealMissed");
}

void PickemElementController::EVENT_AdvanceCounter(float target) {
    StartRoutine(RunningTally(target, 1 / 180.f));
}

Engine::Routine PickemElementController::RunningTally(float target, float rate) {
    const int start = SceneValues::Get(tallyID);
    // The progress begins at 0 in each call. With a start of 0 and a goal of 900, a progress of
    // 0.5 shows 450; a target of 1 ends on exactly 900, because the last step goes beyond it.
    for (float t = 0; t <= target;) {
        t += rate;
        co_await Engine::Seconds(rate);
        SceneValues::SetTally(tallyID, start, targetID, t);
    }
}

void PickemElementController::EVENT_FireTimelineEvent(std::shared_ptr<TimelineEvent> pObj) {
    if (!pObj)
        Engine::Log(Engine::LogLevel::Info, "PickemElementController",
                    "Passed Object is NULL or is not Typeof(TimelineEvent)");
    else if (pObj->audioEvent)
        AudioManager::Instance()->TriggerOneShot(pObj->audioEvent->id);
}

}  // namespace Slots

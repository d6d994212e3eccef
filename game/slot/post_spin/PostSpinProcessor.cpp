/*
 * Connects the machine with its sequence of post-spin steps. A trigger replaces the finish
 * callback, subscribes to the current machine so that a new spin cuts the sequence short, and then
 * starts the run. The content check compares the events of the sequence with the steps that the
 * scene offers.
 */
#include "game/slot/post_spin/PostSpinProcessor.h"

#include "engine/object/Described.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/post_spin/PostSpinTriggers.h"
#include "game/ui/retrieval/RetrievalComponent.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PostSpinProcessor, Component);

void PostSpinProcessor::TriggerPostSpinProcess(std::function<void()> onFinish) {
    _postSpinTriggers->PostSpinsFinished.RemoveAllListeners();  // an aborted run does not report
    // Added before the run starts, because a run in which no step is needed finishes inside
    // `TriggerPostSpinProcess`.
    if (onFinish) _postSpinTriggers->PostSpinsFinished.Add(this, std::move(onFinish));
    if (const auto slotGame = SlotsEngineGetCurrentGame()) {
        // Removed before it is added again, so that a machine keeps one listener and not one for
        // each spin.
        slotGame->StateAssigned.RemoveListenersOf(this);
        slotGame->StateAssigned.Add(this, [this](SlotGame::SlotStates state) {
            if (state == SlotGame::SlotStates::Spinning) _postSpinTriggers->EndPostSpinProcess();
        });
    }
    _postSpinTriggers->TriggerPostSpinProcess();
}

void PostSpinProcessor::CheckTriggers() const {
    if (!_postSpinTriggers) throw std::runtime_error("its postSpinTriggers are missing");
}

// If an event waited for a step that never reports, the whole sequence would stop there, and the spin button
// would stay inactive. So such content is refused.
void PostSpinProcessor::CheckContent() {
    CheckTriggers();

    // Climbs to the root, because the steps may be registered anywhere in the scene and not just
    // below this component.
    const Engine::SceneObject* scene = &Host();
    while (scene->Holder()) scene = scene->Holder();
    const auto offers = scene->GetAllInChildren<RetrievalComponent>(true);

    for (const auto& group : _postSpinTriggers->PostSpinGroups())
        for (const auto& event : group->PostSpinEvents()) {
            // An event that does not wait may contain steps that never report, and one without an
            // identifier has no steps.
            if (!event->PreventsFurtherExecution() || !event->Identifier()) continue;
            for (const RetrievalComponent* offer : offers) {
                // Compared by ID, so that separate identifier objects with the same ID match.
                if (!offer->Identifier() || offer->Identifier()->ID() != event->Identifier()->ID()) continue;
                for (const auto& object : offer->RetrievedObjects())
                    for (const auto* step : object->GetAll<IPostSpinProcess>())
                        if (!step->ReportsCompletion())
                            throw std::runtime_error(
                                "the event \"" + event->Identifier()->Name() + "\" waits for a step of " +
                                object->Name() +
                                " that never reports: it needs \"preventsFurtherExecution\": false");
            }
        }
}

}  // namespace Slots

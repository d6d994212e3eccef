#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class TimelineEvent;

// One thing to pick in a filmed scene; its rectangle is what a finger can hit. It shows the prize of the slot
// that it is given, and the clips of the animator beside it count that up.
class PickemElementController : public Engine::Component {
public:
    bool IsSelected() const { return pickSelectionIndex != -1; }  // it has a slot
    bool isAvailableForPicking() const { return !IsSelected(); }

    void ResetElementState();
    void OnMouseDown(const std::string& idPrefix, int pickId);  // the player has picked it
    void OnClicked(const std::string& idPrefix, int pickId) { OnMouseDown(idPrefix, pickId); }
    void Deselect(const std::string& idPrefix, int pickId);  // he has left it
    void Activate();                                         // its turn comes by its slot
    void RevealMissedPick();

    // ---- For its clips ----
    void EVENT_AdvanceCounter(float target);  // up to that part of its prize
    void EVENT_FireTimelineEvent(std::shared_ptr<TimelineEvent> pObj);

    void OnStarted() override { ResetElementState(); }
    void CheckContent() override;

private:
    void Play(const char* state) const;
    void SetEZIntID(const std::string& idPrefix);
    Engine::Routine RunningTally(float target, float rate);

    int pickSelectionIndex = -1;
    bool userSelection = false;
    std::string tallyID, targetID;

    Engine::Ref<Engine::Label> textBonusRef;  // with an `EZIntLookup`
    AUTHORED(PickemElementController, textBonusRef, EVENT_AdvanceCounter, EVENT_FireTimelineEvent)
};

}  // namespace Slots

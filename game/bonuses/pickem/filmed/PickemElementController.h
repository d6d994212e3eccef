#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class TimelineEvent;

// Something that the player can pick in a filmed scene; a touch hits its rectangle. It shows the prize of the
// slot that it is given, and the clips of its animator count that prize up.
class PickemElementController : public Engine::Component {
public:
    bool IsSelected() const { return pickSelectionIndex != -1; }  // a slot is assigned
    bool isAvailableForPicking() const { return !IsSelected(); }

    void ResetElementState();
    void OnMouseDown(const std::string& idPrefix, int pickId);  // the player has picked this element
    void OnClicked(const std::string& idPrefix, int pickId) { OnMouseDown(idPrefix, pickId); }
    void Deselect(const std::string& idPrefix, int pickId);  // the player's finger has left it
    void Activate();                                         // called in the order of the slots
    void RevealMissedPick();

    // ---- Called by animation clips ----
    void EVENT_AdvanceCounter(float target);  // counts up to this part of the prize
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

    Engine::Ref<Engine::Label> textBonusRef;  // has an `EZIntLookup`
    AUTHORED(PickemElementController, textBonusRef, EVENT_AdvanceCounter, EVENT_FireTimelineEvent)
};

}  // namespace Slots

/*
 * Switches a tab's marker and its page together, and calls the page's hooks around the change.
 */
#include "game/ui/tabs/FeatureTabButton.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/badges/NotificationBubble.h"
#include "game/ui/tabs/FeaturePage.h"

namespace Slots {

DESCRIBED(FeatureTabButton, Engine::Component);

void FeatureTabButton::OnCreated() {
    if (Page) Setup(Page);
}

void FeatureTabButton::Setup(FeaturePage* page) {
    Page = page;
    // Goes past `SetSelected`, so the page gets no `Hiding` call for a state it may never have
    // left.
    SetSelectedInternal(false);
    // A tab without a bubble leaves the page's own reference alone.
    if (Page && NotificationBubble) Page->NotificationBubble = NotificationBubble;
}

void FeatureTabButton::SetSelected(bool selected) {
    if (Page && !selected) Page->Hiding();
    SetSelectedInternal(selected);
    if (Page && selected) Page->Showing();
}

void FeatureTabButton::SetSelectedInternal(bool selected) {
    if (SelectedObject) SelectedObject->SetActive(selected);
    if (Page) Page->Host().SetActive(selected);
}

}  // namespace Slots

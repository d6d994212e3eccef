/*
 * Caps the shown count at "9+" and remembers that a count was set, so that creation doesn't reset
 * it to 0.
 */
#include "game/ui/badges/NotificationBubble.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(NotificationBubble, Engine::Component);

void NotificationBubble::Set(int amount) {
    _set = true;
    Host().SetActive(amount > 0);
    Text->SetText(amount > 9 ? "9+" : std::to_string(amount));
}

void NotificationBubble::OnCreated() {
    if (!_set) Set(0);
}

}  // namespace Slots

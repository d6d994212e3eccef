/*
 * Completes the abstract page, whose hooks do nothing unless overridden.
 */
#include "game/ui/tabs/FeaturePage.h"

#include "engine/object/Described.h"
#include "game/ui/badges/NotificationBubble.h"

namespace Slots {

DESCRIBED(FeaturePage, Engine::Component);

// Even a pure virtual destructor needs a body, because derived destructors call it.
FeaturePage::~FeaturePage() = default;

}  // namespace Slots

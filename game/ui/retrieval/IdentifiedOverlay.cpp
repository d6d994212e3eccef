/*
 * Lists enabled screens in a static table by their identifier's number, so that other code can
 * find them; a screen without an identifier is left out.
 */
#include "game/ui/retrieval/IdentifiedOverlay.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"

namespace Slots {

DESCRIBED(OverlayIdentifier, Engine::Asset);
DESCRIBED(IdentifiedOverlay, Engine::Component);

IdentifiedOverlay* IdentifiedOverlay::GetOverlay(const OverlayIdentifier& identifier) {
    const auto found = _overlays.find(identifier.Id());
    return found == _overlays.end() ? nullptr : found->second;
}

void IdentifiedOverlay::OnEnabled() {
    if (!_identifier) return;
    // `emplace` keeps an existing entry, so the first screen stays registered and the second is
    // only logged.
    if (!_overlays.emplace(_identifier->Id(), this).second)
        Engine::LogError("The same overlay is added a second time: " + Host().Name());
}

// If another screen has the same identifier, it stays registered.
void IdentifiedOverlay::OnDisabled() {
    if (_identifier && GetOverlay(*_identifier) == this) _overlays.erase(_identifier->Id());
}

}  // namespace Slots

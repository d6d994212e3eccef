#pragma once

#include <map>
#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

// Identifies a screen that covers others.
class OverlayIdentifier : public Engine::Asset {
public:
    int Id() const { return _id; }

private:
    int _id = 0;
    AUTHORED(OverlayIdentifier, _id)
};

// Belongs on such a screen, and registers it while it is enabled. Each identifier has one screen at a time.
class IdentifiedOverlay : public Engine::Component {
public:
    static bool AreAnyOverlaysActive() { return !_overlays.empty(); }
    static IdentifiedOverlay* GetOverlay(const OverlayIdentifier& identifier);
    static bool IsOverlayCurrentlyActive(const OverlayIdentifier& identifier) {
        return GetOverlay(identifier);
    }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    static inline std::map<int, IdentifiedOverlay*> _overlays;

    std::shared_ptr<OverlayIdentifier> _identifier;
    AUTHORED(IdentifiedOverlay, _identifier)
};

}  // namespace Slots

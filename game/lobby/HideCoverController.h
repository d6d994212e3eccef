#pragma once

#include <memory>

#include "game/core/events/EventChannels.h"

namespace Slots {

// Opens the curtain when the lobby has had a moment to arrange itself.
class HideCoverController : public Engine::Component {
public:
    void OnStarted() override;

private:
    Engine::Routine HideCover();

    float _timeToWaitBeforeHidingOverlay = 1;
    std::shared_ptr<EventIdentifier> _hidingLoadingScreen;  // sent when the curtain opens

    AUTHORED(HideCoverController, _timeToWaitBeforeHidingOverlay, _hidingLoadingScreen)
};

}  // namespace Slots

#pragma once

#include <memory>

#include "game/core/events/EventChannels.h"

namespace Slots {

// Opens the curtain once the lobby has had a moment to put itself in order.
class HideCoverController : public Engine::Component {
public:
    void OnStarted() override;

private:
    Engine::Routine HideCover();

    float _timeToWaitBeforeHidingOverlay = 1;
    std::shared_ptr<EventIdentifier> _hidingLoadingScreen;  // it is open now

    AUTHORED(HideCoverController, _timeToWaitBeforeHidingOverlay, _hidingLoadingScreen)
};

}  // namespace Slots

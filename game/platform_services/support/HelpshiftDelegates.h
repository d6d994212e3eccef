#pragma once

#include "engine/object/Event.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Tells when a conversation with the support begins and ends.
class HelpshiftDelegates : public VexelSingleton<HelpshiftDelegates> {
public:
    Engine::Event<> HelpshiftSessionBeganEvent, HelpshiftSessionEndedEvent;
};

}  // namespace Slots

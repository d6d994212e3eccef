#pragma once

#include <memory>
#include <string>

#include "game/audio/AudioEvent.h"

namespace Slots {

// What a bonus does at one moment of an animation: its character takes on a state, and a sound is heard.
class TimelineEvent : public Engine::Asset {
public:
    std::string id;
    std::string animation;  // the character's state; empty: it goes on as it is
    std::shared_ptr<AudioEvent> audioEvent;

    AUTHORED(TimelineEvent, id, animation, audioEvent)
};

}  // namespace Slots

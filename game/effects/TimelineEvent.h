#pragma once

#include <memory>
#include <string>

#include "game/audio/AudioEvent.h"

namespace Slots {

// Defines what happens at a certain moment of a bonus animation: the character changes its state, and a sound
// is played.
class TimelineEvent : public Engine::Asset {
public:
    std::string id;
    std::string animation;  // the character's new state; if empty, the state does not change
    std::shared_ptr<AudioEvent> audioEvent;

    AUTHORED(TimelineEvent, id, animation, audioEvent)
};

}  // namespace Slots

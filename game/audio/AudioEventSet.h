#pragma once

#include "game/audio/AudioEvent.h"

namespace Slots {

// In content, events are written by their names: {"button_press_event": {"audioClip": "button_press"}, ...}
struct AudioEventList : std::vector<std::shared_ptr<AudioEvent>> {
    using vector::vector;
};

// The sounds of a screen or a machine. `AudioManager` can play them while the set is loaded. The name of its
// file is "AES_" and its purpose.
class AudioEventSet : public Engine::Asset {
public:
    AudioEventList AudioEvents;

    // Transient sets are unloaded when the player leaves the machine.
    bool IsTransient() const { return Transient; }
    void SetTransient(bool transient) { Transient = transient; }

private:
    bool Transient = false;

    AUTHORED(AudioEventSet, AudioEvents)
};

}  // namespace Slots

template <>
struct Engine::Value<Slots::AudioEventList> {
    static void Read(Slots::AudioEventList& events, const boost::json::value& json, Reading& reading);
    static void Copy(Slots::AudioEventList& to, const Slots::AudioEventList& from, const Copying&) {
        to = from;
    }
};

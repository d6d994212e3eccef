#pragma once

#include "game/audio/AudioEvent.h"

namespace Slots {

// Content writes the events by their names: {"button_press_event": {"audioClip": "button_press"}, ...}
struct AudioEventList : std::vector<std::shared_ptr<AudioEvent>> {
    using vector::vector;
};

// The sounds of one screen, or of one machine; `AudioManager` can play them while the set is loaded. Its file
// is called "AES_" and what it is for.
class AudioEventSet : public Engine::Asset {
public:
    AudioEventList AudioEvents;

    bool IsTransient() const { return Transient; }  // it goes with the machine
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

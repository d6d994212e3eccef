#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

class AudioEvent;

// A sound that is authored as part of a dialog, whose code plays it.
class UIAudioData : public Engine::Component {
public:
    const std::shared_ptr<Slots::AudioEvent>& AudioEvent() const { return _audioEvent; }

private:
    std::shared_ptr<Slots::AudioEvent> _audioEvent;

    AUTHORED(UIAudioData, _audioEvent)
};

}  // namespace Slots

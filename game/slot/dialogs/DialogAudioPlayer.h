#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

class AudioEvent;

// Plays the sounds of a machine's dialog when it begins and ends to show and to hide. Each sound may be
// missing.
class DialogAudioPlayer : public Engine::Component {
public:
    void OnCreated() override;

private:
    std::shared_ptr<AudioEvent> _showing, _showingFinished, _hiding, _hidingFinished;

    AUTHORED(DialogAudioPlayer, _showing, _showingFinished, _hiding, _hidingFinished)
};

}  // namespace Slots

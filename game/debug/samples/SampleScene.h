#pragma once

#include "engine/scene/Component.h"
#include "game/core/logging/Journal.h"

namespace Slots {

// The base of the sample scenes. It provides a way back, and restores the settings of the journal when the
// scene closes.
class SampleScene : public Engine::Component {
public:
    void OnExit();

    void OnCreated() override { _journal = Journal::TheSettings(); }
    void OnDestroyed() override { Journal::TheSettings() = _journal; }

private:
    Journal::Settings _journal;

    AUTHORED(SampleScene, OnExit)
};

}  // namespace Slots

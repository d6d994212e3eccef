#pragma once

#include "engine/scene/Component.h"
#include "game/core/logging/Journal.h"

namespace Slots {

// What the scenes beside the game share: a way back, and a journal that is as it was when they have gone.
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

#pragma once

#include "engine/scene/Scenes.h"
#include "game/debug/DriverSteps.h"
#include "game/startup/LocalServices.h"
#include "services/backend/LocalBackend.h"
#include "tests/support/PlayTest.h"

namespace Slots {

// The real game on its local services, from a player's first start on.
class GameTest : public Engine::PlayTest {
protected:
    GameTest() {
        AddDriverSteps();
        Begin();
    }

    static void Begin() {
        Engine::TheScenes().Load("First");
        Engine::Driver::Frames(1);
    }
    void StartAgain() {  // with what is on the device by now
        Engine::TheApplication().Open(settings);
        Begin();
    }

    static Services::LocalBackend& Backend() { return LocalServices::Instance().Backend(); }
};

}  // namespace Slots

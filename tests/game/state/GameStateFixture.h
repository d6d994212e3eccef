#pragma once

#include "game/state/BasicGameInfo.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Slots {

// The game state at a first start, at noon, before any data from the backend.
class GameStateTest : public Engine::WorldTest {
protected:
    GameStateTest() {
        Engine::HoldClock(_noon);
        Restart();
    }
    ~GameStateTest() override {
        Restart();
        Engine::ReleaseClock();
    }

    // Opens the game again, without the data that were in memory.
    static void Restart() {
        Engine::TheWorld().Reset();
        Engine::Preferences::Reload();
    }

    // Sets the global data of the backend, member by member.
    static void Publish(GlobalData::Members members) {
        GlobalData::Instance()->MasterDictionary = std::move(members);
    }

    const Engine::Instant _noon =
        std::chrono::sys_days(std::chrono::year(2026) / 7 / 30) + std::chrono::hours(12);
    const Engine::GameFolders _gameFolders;
};

}  // namespace Slots

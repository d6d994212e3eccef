#pragma once

#include "game/backend/GSRetryManager.h"
#include "game/backend/GSUtils.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "tests/game/identity/PlayerTest.h"

namespace Slots {

// A logged-in player, and everything in the game that depends on the backend.
class BackendTest : public PlayerTest {
protected:
    BackendTest() {
        TheGameState().w = Wallet();
        GSUtils::Initialize(game->Resolve<IVexelSafeAsyncManager>(), game->Resolve<IAuthorizationManager>());
    }
    ~BackendTest() override { Frames(30); }  // lets open requests end

    void LoadPlayer() {
        GSPlayerStateUtils::GetPlayerState(GSPlayerStateUtils::UpdatePlayerState);
        Frames(30);
        ASSERT_TRUE(SlotsGSPlayerState::CurPlayerState);
    }
};

}  // namespace Slots

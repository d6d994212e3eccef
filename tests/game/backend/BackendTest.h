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
        GameState::Start();
        TheGameState().w = Wallet();
        SlotsGSPlayerState::CurPlayerState = nullptr;
        GSUtils::Initialize(game->Resolve<IVexelSafeAsyncManager>(), game->Resolve<IAuthorizationManager>());
    }
    ~BackendTest() override {
        Frames(30);  // lets open requests end
        ExternalDataRepository::ShutDown();
        GSUtils::Initialize(nullptr, nullptr);
        GSRetryManager::Instance().Forget();
        SlotsGSPlayerState::CurPlayerState = nullptr;
    }

    void LoadPlayer() {
        GSPlayerStateUtils::GetPlayerState(GSPlayerStateUtils::UpdatePlayerState);
        Frames(30);
        ASSERT_TRUE(SlotsGSPlayerState::CurPlayerState);
    }
};

}  // namespace Slots

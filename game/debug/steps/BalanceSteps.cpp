#include "game/core/DriverAdditions.h"
#include "game/startup/LocalServices.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/VavurEngine.h"
#include "services/backend/LocalBackend.h"

// Adds the vault and the keys to the script step `state`, both as the game shows them and as the backend has
// stored them.
namespace Slots {

static void WriteVaultAndKeys(boost::json::object& state) {
    const auto& vault = TheGameState().VavurEngine;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (!vault || !player) return;
    const Services::Balances account = LocalServices::Instance().Backend().BalancesInBook();
    state["vault"] = vault->CurrentBaseVavurValue;
    state["accountVault"] = account.vault;
    state["keys"] = player->Keys;
    state["accountKeys"] = account.keys;
}

static const DriverSteps::Addition balanceSteps([] { DriverSteps::AddState(WriteVaultAndKeys); });

}  // namespace Slots

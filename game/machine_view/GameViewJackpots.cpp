#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/TopBarController.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"

// The panel of personal jackpots, for machines that have them.
namespace Slots {

void GameViewUIController::ShowNormalMachineWelcomePrompt() {
    if (!TheGameState().CurrentMachineProfile->IsJackpotEnabled()) return;
    const auto machine =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(SlotsEngineMachineName());
    const auto ticker = machine ? machine->JackpotTickerLobbyInformation() : nullptr;
    if (!ticker || !_topBarController->progressiveJackpotController) return;

    progressiveJackpotController = _topBarController->progressiveJackpotController.Get();
    progressiveJackpotController->ShowJackpotCounters();
    progressiveJackpotController->Initialize(
        *SlotsEngineGetCurrentGame(),
        Tied(this, [this](int betIndex) { _bottomBarController->SetBetIndex(std::max(betIndex, 0)); }),
        ticker->JackpotTiers());
}

void GameViewUIController::FeedJackpots() {
    if (!progressiveJackpotController) return;
    GameState& state = TheGameState();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (std::exchange(state.RefreshJackpotFromGamesparks, false) && player)
        if (const auto machine = player->GetMachineState(state.JackpotMachineRefresh))
            progressiveJackpotController->UpdateProgressiveStartTime(*machine);
    progressiveJackpotController->UpdatePersonalProgressiveIncrementingJackpotValue();
}

}  // namespace Slots

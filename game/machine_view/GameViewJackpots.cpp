/*
 * Connects the machine's jackpot panel with the shared jackpots and with the award of a spin. The
 * panel is found once the machine is ready; where it is missing, its pointer stays null and the
 * refreshing methods do nothing. News of a changed jackpot is stored in the game state as a flag
 * and a machine name, and RefreshPanel uses it up when a spin begins or when a running spin has
 * ended. TakeAward works apart from this and keeps the jackpot that a reply has brought.
 */
#include "game/machine_view/GameViewJackpots.h"

#include "engine/object/Described.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/core/text/Parse.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/TopBarController.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/state/GameState.h"
#include "game/state/ScriptMessages.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/machines/ProgressiveRecords.h"
#include "game/state/machines/SlotsGSMachineState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameViewJackpots, Component);

// ---- The panel ----

void GameViewJackpots::ShowNormalMachineWelcomePrompt() {
    // Three things must be there: a profile with jackpots enabled, a ticker in the lobby's
    // information, and a controller in the top bar. If one is missing, the panel stays unset.
    if (!TheGameState().CurrentMachineProfile->IsJackpotEnabled()) return;
    const auto machine =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(SlotsEngineMachineName());
    const auto ticker = machine ? machine->JackpotTickerLobbyInformation() : nullptr;
    if (!ticker || !View().TopBarController()->progressiveJackpotController) return;

    progressiveJackpotController = View().TopBarController()->progressiveJackpotController.Get();
    progressiveJackpotController->ShowJackpotCounters();
    progressiveJackpotController->Initialize(
        *SlotsEngineGetCurrentGame(),
        Tied(this,
             [this](int betIndex) { View().BottomBarController()->SetBetIndex(std::max(betIndex, 0)); }),
        ticker->JackpotTiers());
}

void GameViewJackpots::FeedJackpots() {
    // A refresh still waiting for the end of a spin would now wait for this new one as well. It is
    // stopped, and the panel is refreshed here at once.
    _fall.Stop();
    if (!progressiveJackpotController) return;
    RefreshPanel();
    progressiveJackpotController->UpdatePersonalProgressiveIncrementingJackpotValue();
}

// ---- Jackpots that all players share ----

static void NoteChangeOfJackpots(const std::string& machineName) {
    TheGameState().RefreshJackpotFromGamesparks = true;
    TheGameState().JackpotMachineRefresh = machineName;
}

void GameViewJackpots::OnStarted() {
    ScriptMessage_ProgressiveJackpot::Listener.Add(this, &GameViewJackpots::OnSharedJackpotWon);
}

// The jackpot falls while the player looks on; during a spin, at its end.
void GameViewJackpots::OnSharedJackpotWon(const ScriptMessage_ProgressiveJackpot& message) {
    const Services::GSData data = message.Data();
    // The message may concern another machine, whose jackpots this panel does not show.
    if (data.GetString("internalMachineName") != SlotsEngineMachineName()) return;
    NoteChangeOfJackpots(SlotsEngineMachineName());
    _fall = StartRoutine(FallAfterSpin());
}

// Until then, the machine's state may already tell what the spin has won.
Engine::Routine GameViewJackpots::FallAfterSpin() {
    co_await Engine::While([this] { return View().IsSpinning(); });
    RefreshPanel();
}

void GameViewJackpots::RefreshPanel() {
    GameState& state = TheGameState();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // The order of the tests matters: without a panel the flag is not touched, and with one it is
    // cleared as it is read, so one piece of news causes one refresh.
    if (!progressiveJackpotController || !std::exchange(state.RefreshJackpotFromGamesparks, false)) return;
    if (const auto machine = player ? player->GetMachineState(state.JackpotMachineRefresh) : nullptr)
        progressiveJackpotController->UpdateProgressiveStartTime(*machine);
}

// ---- The award ----

// In older replies, the result only names the jackpot's tier. The number of coins is in the machine's state,
// except for the grand jackpot.
static std::shared_ptr<SpinResultProgressiveJackpot> JackpotOf(const SpinModel::SpinResult& result) {
    if (!result.JackpotResult) return nullptr;
    auto jackpot = std::make_shared<SpinResultProgressiveJackpot>();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const auto machine = player ? player->GetMachineState(SlotsEngineMachineName()) : nullptr;
    // The award is returned even without the machine's state, because a non-null pointer is what
    // tells that a jackpot was won.
    if (!machine) return jackpot;
    jackpot->TierName = result.JackpotResult->Key.value_or("");
    // "Major" reads Major_coin and "Minor" reads Minor_coin. For another tier the pointer is null
    // and the reward keeps its initial value.
    const std::string* coins = jackpot->TierName == "Major"   ? &machine->Major_coin
                               : jackpot->TierName == "Minor" ? &machine->Minor_coin
                                                              : nullptr;
    // The state holds the amount as text: "250000" becomes 250000, and text that is not a number
    // gives 0.
    if (coins) jackpot->Reward = ParseNumber<std::uint64_t>(*coins).value_or(0);
    return jackpot;
}

void GameViewJackpots::TakeAward(const SpinResultEnvelope& reply) {
    // A jackpot described in the reply itself goes before one put together from the result.
    // Without it, SpinResult is dereferenced and must not be null.
    progressiveJackpot = reply.JackpotBonus ? reply.JackpotBonus : JackpotOf(*reply.SpinResult);
    // Both pointers share one object. ClearJackpotToShow drops only this one, so
    // ProgressiveJackpot still answers after the show.
    _jackpotToShow = progressiveJackpot;
    if (reply.ProgressiveInfo) NoteChangeOfJackpots(SlotsEngineMachineName());
}

}  // namespace Slots

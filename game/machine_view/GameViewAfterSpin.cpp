#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/GSUtils.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/JackpotAward.h"
#include "game/machine_view/PostSpinEvents.h"
#include "game/machine_view/SpinEvents.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "services/crash_reports/Crashlytics.h"

// What follows a spin: the events of a bonus, the reports, and finally the way back to the lobby.
namespace Slots {

// ---- The events after a spin of a bonus. After other spins, the steps of `PostSpinProcessor` run instead
// ----

void GameViewUIController::AddSpinEvents(bool bonusSpin) {
    if (!bonusSpin) return;
    const std::int64_t win = PreviousReelsWin();
    if (SlotsEngineIsCascadingReels()) {
        HasCascadingReelResult = (SpinsBonus() ? win : SlotsEngineCurrentGamePreviousReelsResult()) != 0;
        _postSpinEvents.push_back(std::make_shared<CascadingReelEvent>());
        // The feature's own event counts the whole win.
    } else if (const auto* feature = GetPostSpinPayoutFeature();
               win > 0 && !(feature && feature->IsTriggered())) {
        _postSpinEvents.push_back(std::make_shared<ReelResultSpinEvent>());
    }
    for (const auto& feature : SlotsEngineGetCurrentGame()->FeatureFactory().AvalibleFeatures())
        if (auto event = feature ? feature->MakeSpinEvent() : nullptr)
            _postSpinEvents.push_back(std::move(event));
    if (win <= 0 && !_isFreeSpinning) _postSpinEvents.push_back(std::make_shared<ResetWinPanelSpinEvent>());
    if (auto jackpot = std::exchange(_jackpotToShow, nullptr))
        _postSpinEvents.push_back(std::make_shared<JackpotSpinEvent>(std::move(jackpot)));
    // Both are asked, because the machine in play may belong to the bonus, and then does not know of that
    // bonus.
    if (HasBonus() || SpinsBonus()) _postSpinEvents.push_back(std::make_shared<BonusSpinEvent>());
    std::ranges::stable_sort(_postSpinEvents,
                             [](const auto& a, const auto& b) { return a->CompareTo(*b) < 0; });
}

void GameViewUIController::ProcessSpinEvents() {
    if (!_postSpinEvents.empty()) return ProcessPostSpinEventQueue();
    if (SlotsEnginePausedStackCount() == 0 || HasBonus()) return SpinProcessingFinished();
    Services::Crashlytics::Log("ProcessSpinEvents: resuming a paused bonus");
    SlotsEngineResumeLastPausedBonus();
    bonusSequence = BonusSequence::Evaluating;
}

void GameViewUIController::ProcessPostSpinEventQueue() {
    if (_postSpinEvents.empty()) return ProcessSpinEvents();
    const auto next = _postSpinEvents.front();
    _postSpinEvents.erase(_postSpinEvents.begin());
    _eventsInPlay.push_back(next);
    next->StartEvent(Tied(this, [this, started = std::weak_ptr(next)] {
        const auto finished = started.lock();
        std::erase(_eventsInPlay, finished);
        ProcessPostSpinEventQueue();
    }));
}

void GameViewUIController::SpinProcessingFinished() {
    TheGameState().NumberOfSpins += 1;
    TheGameState().SaveState(false, false);
    _spinProcessingStarted = false;
    FinishedSpin();
    if (TheGameState().IsAutoSpinMode && !currentBonus) PostAutoSpinProcess();
}

// ---- Reports ----

void GameViewUIController::HandleAnalyticsAfterSpin() {
    GameState& state = TheGameState();
    state.IncrementNumberOfSpins = false;
    LogSpin();
    if (spinTriggeredBonus && !logSpinBeforeBonus) state.NumberOfSpins -= 1;
    if (!std::exchange(state.LevelIncrement, false)) return;
    LogLevelUp();
    LogKeyCollect();
}

void GameViewUIController::LogSpin() {
    TheGameState().LogSpin(_isFreeSpinning);
    const auto reply = LastReply();
    if (!reply) return;
    const auto result = _isFreeSpinning && SpinsBonus() ? SpinsBonus()->SpinInPlay() : reply->SpinResult;
    if (!result) return;
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateSpinEvent(
        *result, _isFreeSpinning ? 0 : XPFromSpin(), AllReelsMatch(), _isFreeSpinning, reply->SpinTrackId));
}

// ---- Leaving the machine ----

// True if the player still has to make a choice. Only the backend knows what that will pay.
static bool IsAChoiceOpen() {
    const auto machine = SlotsEngineGetCurrentGame();
    const auto spin = machine ? machine->CurrentSpinResult() : nullptr;
    return spin && spin->Choice && !spin->FreeSpinBonusResult;
}

// If the player leaves in the middle of a spin, his account already includes the win. If the new balance is
// not known yet, the player returns through the loading scene, which reads the account.
void GameViewUIController::LeaveView(bool goToLobby) {
    if (std::exchange(_isLeaving, true)) return;
    LeaveViewPrep();
    SetAutoSpin(false);
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (_waitsForResult || IsAChoiceOpen() || !player)
        goToLobby = false;
    else
        TheGameState().w->SetCoins(player->Coins);
    TheGameState().LeavingGameView();
    if (!goToLobby) return LoadScene(std::string(MasterSceneNames::s_LoadingView));
    ExternalDataRepository::Instance().LobbyInformation().UpdateLobbyInformation();
    TheGameState().LoadingFromScene = true;
    LoadScenes({std::string(MasterSceneNames::s_Lobby_Hud), std::string(MasterSceneNames::s_Lobby_Background),
                std::string(MasterSceneNames::s_Lobby_Tiles)});
}

void GameViewUIController::LeaveViewPrep() {
    GameState& state = TheGameState();
    state.SceneLoadAction = SceneLoadActionType::None;
    const bool hasPlayed = state.RoundStart != Engine::Instant();
    const auto played = std::chrono::duration_cast<std::chrono::seconds>(Engine::Now() - state.RoundStart);
    GSUtils::SendGSRequest(
        LogEventRequest_SetMachineSessionData().Set_duration(hasPlayed ? std::int64_t(played.count()) : 0));
}

void GameViewUIController::LoadScenes(std::vector<std::string> sceneNames) {
    LeavingScene();
    TheGameState().TargetSceneNames = std::move(sceneNames);
    SlotsUtils::LoadScene(std::string(MasterSceneNames::s_MachineTransition));
}

void GameViewUIController::LeavingScene() {
    _audio->EndMusic();
    _protocol.PopProtocol();
    GSMachineUtils::ExitMachine({});
    _instance = nullptr;
    // Stops the machines at once. The transition takes a moment, in which a running machine would find no
    // view.
    for (SlotGame* machine : Engine::TheWorld().FindComponents<SlotGame>())
        Engine::TheWorld().Halt(machine->Host());
}

// The scene can also be unloaded from outside. Auto-spin and looped sounds would then go on.
void GameViewUIController::OnDestroyed() {
    TheGameState().IsAutoSpinMode = false;
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->StopAudioLoops();
}

}  // namespace Slots

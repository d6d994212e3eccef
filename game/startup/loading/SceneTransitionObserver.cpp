/*
 * Chooses the scenes that open after loading and leaves their names in `_payload->Messages`, from
 * where the subject takes them. `Work` tries the tutorial's machine first if the tutorial applies.
 * `EnterTutorialMachine` prepares that machine step by step and writes `Messages` only at its end,
 * so an exception on the way leaves them empty and `Work` falls back to the lobby. A tutorial that
 * cannot be opened is therefore no failure of the step.
 */
#include "game/startup/loading/SceneTransitionObserver.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/core/content/BundleManager.h"
#include "game/lobby/MachineEntry.h"
#include "game/lobby/MachineTransition.h"
#include "game/lobby/MathModels.h"
#include "game/platform_services/CrashlyticsExtender.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(SceneTransitionObserver, LoadingStep);

using namespace MasterSceneNames;
using Engine::CompletionSource;

void SceneTransitionObserver::OnStarted() {
    // Begins no work here, because this step waits for two others.
    LoadingStep::OnStarted();
    CrashlyticsExtender::Instance().InitializeSlotUtils();
    CrashlyticsExtender::Instance().InitializeGameUiView();
}

Engine::Routine SceneTransitionObserver::Work() {
    FTUEManager& tutorial = FTUEManager::Instance();
    tutorial.Initialize();
    CrashlyticsExtender::AddKey("Location", "Lobby");
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Also false if there is no player state or no scene for the wheel.
    const bool isDailySpinDue =
        player && player->showDailySpin && Engine::Scenes::Exists(MasterSceneNames::s_DailySpin);

    // With a spin due, the tutorial goes first only if it skips the spin. A tutorial that is
    // enabled but does not skip a due spin thus leaves the choice to the code below, which opens
    // the wheel.
    if (tutorial.Enabled && (!isDailySpinDue || tutorial.SkipDailySpin())) try {
            co_await EnterTutorialMachine();
        } catch (const std::exception& failure) {
            Engine::LogError(std::string("The tutorial begins in the lobby: ") + failure.what());
            TheGameState().EnterLobbyView();
        }
    if (_payload->Messages.empty()) {
        if (isDailySpinDue && !tutorial.SkipDailySpin())
            _payload->Messages = {std::string(s_DailySpin)};
        else
            _payload->Messages = {std::string(s_Lobby_Hud), std::string(s_Lobby_Background),
                                  std::string(s_Lobby_Tiles)};
    }
    Report(1);
    Succeed();
}

// Throws if the machine cannot be opened.
Engine::Routine SceneTransitionObserver::EnterTutorialMachine() {
    const std::string machine = FTUEManager::Instance().FunnelMachineId();
    GameState& state = TheGameState();
    state.SwitchTheme(machine);

    // The callback captures a copy by value, and an answer given to that copy completes the task
    // awaited below.
    const CompletionSource<std::shared_ptr<MachineProfile>> profile;
    GSMachineUtils::GetMachineProfile(machine, [profile](const auto& answer) { profile.Succeed(answer); });
    state.CurrentMachineProfile = co_await profile.Task();
    if (!state.CurrentMachineProfile) throw std::runtime_error("there is no machine \"" + machine + "\"");
    state.ReloadAllMachineStates();
    co_await LoadTransientAudioForMachine();

    // Each of these requests is repeated once if it fails, because the machine cannot be played without them.
    using Ask = std::function<void(std::function<void(bool)> answered)>;
    // The lambdas refer to `state` and `machine` of this routine. They may do so because each
    // answer is awaited before the routine goes on.
    const std::pair<const char*, Ask> needed[] = {
        {"math models",
         [&](auto answered) { LoadMathModels(state.CurrentMachineProfile->MathModels, answered); }},
        {"bets", [&](auto answered) { GSMachineUtils::EnterMachine(machine, answered); }}};
    for (const auto& [what, ask] : needed) {
        bool hasCome = false;
        for (int attempt = 0; attempt < 2 && !hasCome; ++attempt) {
            // Each attempt needs a new source, since the first one has already been completed with
            // `false`.
            const CompletionSource<bool> answer;
            ask([answer](bool come) { answer.Succeed(come); });
            hasCome = co_await answer.Task();
        }
        if (!hasCome) throw std::runtime_error(std::string("the machine's ") + what + " have not come");
    }

    // A machine with a scene of its own opens that scene, which bears the machine's name; others
    // share `s_GameView`.
    const std::string scene = IsMachineScene(machine) ? machine : std::string(s_GameView);
    if (!Engine::Scenes::Exists(scene)) throw std::runtime_error("there is no scene \"" + scene + "\"");
    // Follows the last check, so that a machine that could not be opened is not recorded.
    MachineEntry::Record(machine);
    _payload->Messages = {scene};
}

Engine::Routine SceneTransitionObserver::LoadTransientAudioForMachine() {
    BundleManager& content = *BundleManager::Instance();
    const auto bundles = MachineEntry::Bundles(*TheGameState().CurrentMachineProfile);
    co_await content.UpdateExistingAndRequiredBundles(bundles);
    // Only this check decides whether the content has come. The call demands `progress`, whose
    // value is not used.
    if (float progress; !content.AreBundlesLoadedRightNow(bundles, progress))
        throw std::runtime_error("the machine's content has not come");

    MachineTransition::LoadTransientAudioForMachine();
    AudioManager::Instance()->LoadAudioEventSet(
        content.LoadAsset<AudioEventSet>(SlotsUtils::AUDIOALL_BUNDLE, "Audio/AES_0_Leagues"), true);
}

}  // namespace Slots

/*
 * Runs the loading scene as the subject of the loading steps. `OnStarted` settles open messages to
 * the player before it starts `PerformStartup`, which then waits until the set of observers is
 * empty and opens the chosen scenes. Meanwhile each step that succeeds passes through
 * `OnComplete`, which stores its payload, notifies the observers and removes the step from the
 * set. The first failure leads to a prompt, after which the loading scene loads again. The steps
 * do not wait for `PerformStartup`: they begin with the scene or by notification.
 */
#include "game/startup/loading/StartupController.h"

#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/SpecialOfferManager.h"
#include "game/core/logging/Journal.h"
#include "game/lobby/LoadingView.h"
#include "game/lobby/LobbyMusic.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/platform_services/ads/AdControl.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/UIAction.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(StartupController, AbstractSubject);

namespace {

constexpr int kFramesPerSecond = 60;

// Expects a loss other than `None`; whatever is neither `Account` nor `Part` is told as damaged
// purchases.
void TellOf(SavedGameLoss loss) {
    if (loss == SavedGameLoss::Account)
        return Overlays::ShowGenericePrompt(
            "Saved Game Damaged",
            "Your saved account couldn't be read, so you're starting afresh. What's "
            "left of it is kept on this device.");
    if (loss == SavedGameLoss::Part)
        return Overlays::ShowGenericePrompt(
            "Saved Game Damaged",
            "Part of your saved game couldn't be read, so something may be missing. You can go on with "
            "the rest.");
    Overlays::ShowGenericePrompt("Purchases Damaged",
                                 "The list of your purchases couldn't be read. You keep everything you've "
                                 "received. If a purchase hasn't arrived, please contact Customer Support.");
}

}  // namespace

// These prompts have only one button, so the back key does the same as the button.
void StartupController::GoOnAfter(ErrorPromptType prompt, std::function<void()> goOn) {
    _protocol = Overlays::PushProtocol(
        {.DidDismissOverlay = [this, prompt, goOn = std::move(goOn)](Overlay& overlay, auto) {
            // Null for overlays that are no `ErrorPrompt`. Those, and prompts of other types,
            // leave the protocol waiting.
            const auto* dismissed = dynamic_cast<const ErrorPrompt*>(&overlay);
            if (!dismissed || dismissed->ErrorPromptType() != prompt) return;
            _protocol.PopProtocol();
            goOn();
        }});
}

// All steps have registered by now.
void StartupController::OnStarted() {
    // Without the `TimeCounterObserver`, which is no real step.
    loadingViewController->Setup(int(observers.size()) - 1);
    Engine::TheApplication().SetFrameRate(kFramesPerSecond);
    Engine::TheApplication().SetScreenSleep(false);
    if (DebugButton) DebugButton->Host().SetActive(false);

    if (const auto loss = TheGameState().SavedGameLoss; loss != SavedGameLoss::None) {
        const auto goOn = [this] {
            // `LoginObserver` waits for this value, so the login cannot begin before the player
            // has dismissed the message.
            TheGameState().SavedGameLoss = SavedGameLoss::None;
            Engine::Preferences::Delete(kMustTellOfDamage);
            Engine::Preferences::Flush();
            StartRoutine(PerformStartup());
        };
        // The type must be the one that the prompts of `TellOf` carry, otherwise their dismissal
        // would be ignored and the startup would not go on.
        GoOnAfter(ErrorPromptType::NoInternet, Tied(this, goOn));
        return TellOf(loss);
    }
    // Reads and clears the flag in one step, so that the prompt is not shown again after a reload.
    if (!std::exchange(TheGameState().AnotherPlayerLoggedIntoAccount, false)) {
        StartRoutine(PerformStartup());
        return;
    }
    GoOnAfter(ErrorPromptType::AnotherPlayerLoggedIntoAccount,
              Tied(this, [this] { StartRoutine(PerformStartup()); }));
    Overlays::ShowAnotherPlayerLoggedIntoAccountPrompt({});
}

Engine::Routine StartupController::PerformStartup() {
    GameViewUIController::ClearSlotGame();
    if (IsInitialized) {  // dialogs may wait here for the player's answer
        AudioManager::Instance()->StopOneShots();
        AudioManager::Instance()->StopAudioLoops();
        LobbyMusic::Begin();
    } else {
        PrepareFirstPass();
    }
    TheGameState().ChangeLocation(GameLocation::Loading, UIAction::Unknown);
    SpecialOfferManager::Instance()->Initialize();
    if (TheGameState().LoginState == LoginState::Loading) {
        SlotsUtils::HandleBackgroundMusic();
        AdControlController::Instance().Initialize();
    }

    // In a pass without failures this becomes true when the time counter, the last observer, is
    // unregistered.
    co_await Engine::Until([this] { return observers.empty(); });
    IsInitialized = true;
    while (!loadingViewController->Finished()) co_await Engine::NextFrame();
    SlotsUtils::LoadScenes(scenesToSwitchTo, nullptr, true);
}

void StartupController::PrepareFirstPass() {
    Engine::TheInput().SetMultiTouch(false);
    Journal::TheSettings().WriteToConsole = true;
}

// ---- The steps ----

void StartupController::RegisterObserver(AbstractObserver& observer) {
    AbstractSubject::RegisterObserver(observer);
    observer.OnUpdate.Add(this, &StartupController::OnUpdate);
    observer.OnComplete.Add(this, &StartupController::OnComplete);
}

void StartupController::OnUpdate(float reportProgress) {
    loadingViewController->UpdateProgress(reportProgress);
}

void StartupController::OnComplete(AbstractObserver& observer,
                                   const std::shared_ptr<ObserverPayload>& payload) {
    if (_hasFailed) return;  // ignores the reports of steps that were still running
    if (!payload->ObserverState.Status) {
        // Set before `UnregisterAll`, so that reports that still arrive are already ignored.
        _hasFailed = true;
        UnregisterAll();
        return RestartLoading(payload->errorCode);
    }

    const auto state = payload->ObserverState.State;
    // `emplace` keeps the first payload if a state is completed twice.
    _completedObserverPayloads.emplace(state, payload);
    if (state == ObserverState::States::SCENETRANSITION_STATE) scenesToSwitchTo = payload->Messages;
    // Comes after storing the payload, because the notified steps look for it there. A step that
    // ends within this call runs through `OnComplete` itself before this one continues.
    NotifyAllObservers();
    Unregister(observer);
    NotifiedTimeCounterToFinish();
}

// Iterates over a copy, because a step may begin and even end during the notification.
void StartupController::NotifyAllObservers() {
    const auto told = observers;
    for (const auto& [name, observer] : told) observer->OnNotify(&_completedObserverPayloads);
}

void StartupController::NotifiedTimeCounterToFinish() {
    // The one that is left is taken for the time counter. With 9 observers, for example, the
    // eighth completed step brings the size to 1. This relies on the counter being registered;
    // without it the last real step would be taken for it.
    if (observers.size() != 1) return;
    AbstractObserver& timeCounter = *observers.begin()->second;
    // Null tells the counter to finish; a `LoadingStep` ignores it.
    timeCounter.OnNotify(nullptr);
    Unregister(timeCounter);
}

void StartupController::RestartLoading(ServerErrors errorCode, std::string_view errorMessage) {
    // The scene is loaded anew only when the player dismisses the prompt, so the handler is
    // installed first.
    GoOnAfter(ErrorPromptType::LoadingFailed,
              [] { Engine::TheScenes().Load(MasterSceneNames::s_LoadingView); });
    Overlays::ShowLoadingFailedPrompt(errorCode, true, errorMessage);
}

// The scene may be loaded again while steps are running. They have to be stopped, because they would continue
// without a subject.
void StartupController::OnDestroyed() { UnregisterAll(); }

}  // namespace Slots

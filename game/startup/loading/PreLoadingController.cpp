/*
 * Prepares push notifications and the journal, then decides how the first scene goes on. Without
 * `SlotsGlobals::GDPRUtil` it shows an error and starts the application anew when that is
 * dismissed. If consent is required and not yet given, it loads the overlay scene, shows the
 * prompt and waits for its dismissal. Otherwise the loading scene opens directly. `_protocol`
 * holds the handler for dismissed overlays that either path installs.
 */
#include "game/startup/loading/PreLoadingController.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/logging/Journal.h"
#include "game/core/logging/Logger.h"
#include "game/platform_services/DeltaDNAController.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/SlotsGlobals.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PreLoadingController, Component);

static const Logger preLoadingLogger("PreLoadingController");

void PreLoadingController::OnStarted() {
    DeltaDNAController::InitPushNotifications();
    Journal::Initialize(std::make_shared<LogVexel>(), {});
    preLoadingLogger.Info(DeviceManager::GetDeviceInfoString());

    if (!SlotsGlobals::GDPRUtil) return TellThatNothingWorks();
    const GDPRUtil& consent = *SlotsGlobals::GDPRUtil;
    if (!consent.GDPREnabled() || consent.ConsentGiven()) return LoadNextScene();
    StartRoutine(AskForConsent());
}

// Called if the services could not be created. The reason is the device's storage, so a later attempt may
// succeed.
void PreLoadingController::TellThatNothingWorks() {
    // Installed before the prompt is shown, and without a check of which overlay was dismissed:
    // each of the three prompts below leads to a new beginning.
    _protocol = Overlays::PushProtocol({.DidDismissOverlay = [this](Overlay&, auto) {
        _protocol.PopProtocol();
        Engine::TheApplication().BeginAnew();
    }});
    if (TheGameState().SavedGameIsOfLaterVersion)
        Overlays::ShowErrorPrompt(
            ErrorPromptType::AppStore, "Update Needed",
            "Your saved game comes from a newer version of this game. Please update the "
            "game to go on playing.");
    else if (Overlays::IsDeviceFull())
        Overlays::ShowOutOfSpacePrompt();
    else
        Overlays::ShowIOErrorPrompt(TheGameState().WhySavedGameIsClosed);
}

Engine::Routine PreLoadingController::AskForConsent() {
    // Added to the current scene instead of replacing it, so that this controller and its routine
    // live on until the player answers.
    Engine::TheScenes().Load(MasterSceneNames::s_OverlayView, Engine::SceneMode::Added);
    co_await Engine::Until([] { return Engine::TheScenes().IsLoaded(MasterSceneNames::s_OverlayView); });
    _protocol = Overlays::PushProtocol(
        {.DidDismissOverlay =
             Tied(this, [this](Overlay& overlay, Overlay::OverlayResultButtonType buttonType) {
                 DidDismissOverlay(overlay, buttonType);
             })});
    Overlays::ShowGDPRConsentPrompt();
}

// Continues only after the player has agreed: the prompt offers no other way.
void PreLoadingController::DidDismissOverlay(Overlay& overlay, Overlay::OverlayResultButtonType buttonType) {
    // Dismissing another overlay, or this one with another button, leaves the protocol in place,
    // so the controller goes on waiting.
    if (Engine::ClassOf(overlay).name != "GDPRConsentPrompt" || buttonType != Overlay::RightOrCenter) return;
    _protocol.PopProtocol();
    LoadNextScene();
}

void PreLoadingController::LoadNextScene() { Engine::TheScenes().Load(MasterSceneNames::s_LoadingView); }

}  // namespace Slots

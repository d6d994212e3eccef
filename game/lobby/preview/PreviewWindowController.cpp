/*
 * Runs the window of one machine from its opening to the end of the loading screen. Initialize
 * waits for the picture bundles, asks for the profile, and then shows the machine as unlocked or
 * on offer for keys; in loading mode it first starts the machine. UnlockMachine goes through two
 * asynchronous answers to FinishUnlocking, and PlayMachine hands over to the machine loader. The
 * flags for loading mode, unlocking and machine loading keep the back key from closing the window
 * at the wrong time.
 */
#include "game/lobby/preview/PreviewWindowController.h"
#include "engine/ui/Label.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/core/content/BundleManager.h"
#include "game/core/content/BundlesReady.h"
#include "game/lobby/MachineLoader.h"
#include "game/lobby/tiles/LobbyTile.h"
#include "game/lobby/tiles/TileBundles.h"
#include "game/state/GameState.h"
#include "game/state/machines/HowItOpens.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/LoadingIndicatorHelper.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PreviewWindowController, Component);

namespace {

void Sound(const char* event) { AudioManager::Instance()->TriggerOneShot(event); }

void ShowPicture(Engine::Image* image, const std::string& bundle, const std::string& path) {
    // If the picture cannot be loaded, the image keeps what it showed before.
    const auto picture = BundleManager::Instance()->LoadAsset<Engine::Picture>(bundle, path, false);
    if (picture) image->SetPicture(picture);
}

}  // namespace

// ---- Opening the window ----

void PreviewWindowController::SetLobbyTile(Slots::LobbyTile* tile) {
    _lobbyTile = tile;
    // A null tile leaves the id alone, so one given through SetLobbyMachineId stays in force.
    if (tile) _lobbyTileMachineId = tile->TileInformation().MachineId;
}

void PreviewWindowController::SetIsLoadingPreviewWindow(bool isLoading) {
    _isLoadingPreviewWindow = isLoading;
    // An inactive window does not raise the event here. PlayMachine raises it when loading starts.
    if (isLoading && Host().IsActiveInHierarchy()) _loadingWindowActivated();
}

Engine::Routine PreviewWindowController::Initialize(std::string argMachineId, bool unlocked) {
    // An id that is already set, by the tile or by SetLobbyMachineId, takes precedence over the
    // argument.
    if (_lobbyTileMachineId.empty()) _lobbyTileMachineId = argMachineId;
    if (_loadingIndicatorHelper) _loadingIndicatorHelper->LoadingIndicatorStart(true);
    // ShowPictures loads from these two bundles, so both have to be ready first.
    co_await BundlesReady({argMachineId + "-previewimage", TileBundles::OfTitle(argMachineId)});
    ShowPictures();
    // The routine does not wait for this answer. Until it arrives the key cost counts as 1, and
    // TakeProfile corrects the display if that was too low.
    GSMachineUtils::GetMachineProfile(argMachineId, Engine::Tied(this, [this](auto profile) {
                                          TakeProfile(std::move(profile));
                                          if (_loadingIndicatorHelper)
                                              _loadingIndicatorHelper->LoadingIndicatorEnd(true);
                                      }));

    if (_isLoadingPreviewWindow) {
        PlayMachine();
        co_await Engine::NextFrame();
    }
    // Set before the keys are compared. A profile that arrives later finds the flag and can
    // withdraw the offer; one that arrived earlier has already set the real cost.
    _isOnOffer = !unlocked;
    if (unlocked)
        MachineIsUnlocked();
    else
        HasKeys() ? _hasEnoughKeys() : _notEnoughKeys();
    Sound("lobby_key_unlock_window_up_event");
}

void PreviewWindowController::ShowPictures() {
    const std::string& id = _lobbyTileMachineId;
    ShowPicture(_imgPreviewWindow, id + "-previewimage", id + "/Lobby/lobby_machine_PreviewImage");
    ShowPicture(_imgMachineTitle, TileBundles::OfTitle(id), id + "/Lobby/Title");
}

// The profile may already have been set when the machine was entered. A late or failed answer must not
// overwrite it.
void PreviewWindowController::TakeProfile(std::shared_ptr<MachineProfile> profile) {
    auto& current = TheGameState().CurrentMachineProfile;
    // Only a profile of this same machine is kept. A missing one, or that of another machine, is
    // replaced by the answer.
    if (!current || current->name != _lobbyTileMachineId) current = profile;
    if (!profile) return;
    // A cost of 0 in the profile is treated as 1.
    _keyCost = std::max(profile->keyCost, 1);
    // For example, a player with 2 keys passes the first check at cost 1. If the profile then says
    // 3, the window changes to the look for too few keys.
    if (_isOnOffer && !HasKeys()) _notEnoughKeys();
    if (profile->opensAtLevel != 1 && _levelHint) _levelHint->SetText(HowItOpens(*profile));
    if (!_avatarIconUnlockImage) return;
    ShowPicture(_avatarIconUnlockImage, SlotsUtils::AVATAR_ICON_BUNDLE,
                "MachineProfileImages/ProfileImg_Machine_" + boost::to_lower_copy(profile->name));
}

void PreviewWindowController::OnFrame() {
    // The flags are tested before TakeBackKey, so while one of them is set the key press is not
    // even taken from the overlay manager.
    if (!_isLoadingPreviewWindow && !_isLoadingMachine && !_isUnlockingMachine &&
        OverlayManager::Instance()->TakeBackKey())
        CloseWindow();
}

// ---- Unlocking the machine with keys ----

bool PreviewWindowController::HasKeys() const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Without a player state the answer is no, whatever the cost.
    return player && player->Keys >= _keyCost;
}

void PreviewWindowController::UnlockMachine() {
    if (_isUnlockingMachine) return;
    if (!HasKeys()) return LogInsufficientKeysEvent();
    // Stays set through both answers until FinishUnlocking clears it, so a second press in between
    // does nothing.
    _isUnlockingMachine = true;
    Overlays::ShowLoadingIndicatorOverlay();
    GSMachineUtils::GetMachineProfile(
        _lobbyTileMachineId, Engine::Tied(this, [this](auto profile) {
            TakeProfile(std::move(profile));
            TheGameState().ReloadAllMachineStates();
            GSPlayerStateUtils::UnlockMachine(
                _lobbyTileMachineId,
                Engine::Tied(this, [this](bool isUnlocked) { FinishUnlocking(isUnlocked); }));
        }));
}

void PreviewWindowController::FinishUnlocking(bool isUnlocked) {
    // Overlay and flag are released on success and failure alike. After a refusal the player can
    // thus try again or leave with the back key.
    Overlays::HideLoadingIndicatorOverlay();
    _isUnlockingMachine = false;
    if (!isUnlocked) return LogInsufficientKeysEvent();
    // From here on a late profile can no longer raise the event for too few keys.
    _isOnOffer = false;
    _unlockedMachine();
    if (_unlockAnimationDirector) _unlockAnimationDirector->SetTrigger("Unlock");
    LogMachineUnlockEvent();
    if (_lobbyTile) _lobbyTile->Host().SetActive(false);  // the machine gets a tall tile instead
    SendTo(_machineUnlockedEvent, _lobbyTileMachineId);
}

void PreviewWindowController::PlayUnlockAvatarSound() { Sound(_avatarUnlockAudioEventName.c_str()); }

void PreviewWindowController::MachineUnlockAnimationFinished() {
    // The button gets its listener here and not earlier, so a press during the unlock animation
    // does not start the machine.
    if (_playMachineButton) _playMachineButton->OnClick().Add(this, &PreviewWindowController::PlayMachine);
}

void PreviewWindowController::MachineIsUnlocked() {
    // A machine that is already unlocked needs no animation, so the step that would follow it is
    // called directly below.
    if (_unlockAnimationDirector) _unlockAnimationDirector->Host().SetActive(false);
    _showMachineUnlocked();
    MachineUnlockAnimationFinished();
}

// ---- Opening the machine ----

void PreviewWindowController::PlayMachine() {
    // std::exchange returns the old value: the first call passes and sets the flag, and later
    // calls return. The class does not reset it, so a window starts its machine at most once.
    if (std::exchange(_isLoadingMachine, true)) return;
    PlayKeyUnlockPlayButtonSound();
    SendTo(_onLobbyExitEvent, _lobbyTileMachineId);
    _loadingWindowActivated();
    _machineLoader->Host().SetActive(true);
    // The window has to survive the scene change to serve as the loading screen. It then lives
    // until FinishedFading destroys it.
    Engine::TheScenes().KeepAcrossScenes(Host());
    TheGameState().LoadingPicture = &Host();
    _machineLoader->Load(_lobbyTileMachineId);
    Sound("lobby_machine_start_event_event");
}

void PreviewWindowController::PlayKeyUnlockPlayButtonSound() {
    if (_keyUnlockPlayButtonAudioEvent) AudioManager::Instance()->Trigger(_keyUnlockPlayButtonAudioEvent);
}

void PreviewWindowController::FinishedFading() { Engine::Destroy(&Host()); }

void PreviewWindowController::CloseWindow() {
    // Closing the window gives up a daily challenge that led here. FinishedFading leaves this mark
    // alone, because the machine is then being played.
    TheGameState().IsDailyChallengeMachine = false;
    Sound("lobby_key_unlock_window_down_event");
    Engine::Destroy(&Host());
}

// ---- Analytics ----

void PreviewWindowController::LogMachineUnlockEvent() {
    Sound("lobby_key_unlock_01button_event");
    Report("machineUnlock");
}

// Also reached when the unlock request is refused after the keys had been found sufficient, so the
// report does not prove that keys were lacking.
void PreviewWindowController::LogInsufficientKeysEvent() {
    if (_unlockAnimationDirector) _unlockAnimationDirector->SetTrigger("Refuse");
    Sound("lobby_key_unlock_no_key_event");
    Report("insufficientKeys");
}

void PreviewWindowController::Report(const char* name) {
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateBasicEvent(name)
            .AddParameter("machineID", _lobbyTileMachineId)
            .AddParameter("machineName", TheGameState().MachineNameForMachineId(_lobbyTileMachineId)));
}

}  // namespace Slots

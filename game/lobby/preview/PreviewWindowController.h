#pragma once

#include <memory>
#include <string>

#include "engine/object/Routine.h"
#include "game/core/events/EventChannels.h"

namespace Engine {
class Animator;
class Button;
class Image;
class Label;
}  // namespace Engine

namespace Slots {

class AudioEvent;
class LoadingIndicatorHelper;
class LobbyTile;
struct MachineProfile;
namespace Lobby {
class MachineLoader;
}

// The window of a machine in the lobby. It unlocks a locked machine for keys, and opens an unlocked one. Then
// it stays as the loading screen until the machine is ready.
class PreviewWindowController : public Engine::Component {
public:
    Engine::Routine Initialize(std::string argMachineId, bool unlocked);
    void SetLobbyTile(Slots::LobbyTile* tile);  // the tile that has opened the window; null for a link
    void SetLobbyMachineId(std::string argMachineId) { _lobbyTileMachineId = std::move(argMachineId); }
    bool IsLoadingPreviewWindow() const { return _isLoadingPreviewWindow; }
    void SetIsLoadingPreviewWindow(bool isLoading);  // changes the look to that of a loading screen
    bool IsLoadingMachine() const { return _isLoadingMachine; }  // true until the window has faded out

    // ---- Called by buttons and animations ----

    void UnlockMachine();
    void OnUnlockMachineFail() { LogInsufficientKeysEvent(); }
    void PlayUnlockAvatarSound();
    void MachineUnlockAnimationFinished();  // the machine can be played from now on
    void PlayKeyUnlockPlayButtonSound();
    void CloseWindow();
    void FinishedFading();

    void OnFrame() override;

private:
    void ShowPictures();
    void TakeProfile(std::shared_ptr<MachineProfile> profile);
    bool HasKeys() const;
    void MachineIsUnlocked();
    void FinishUnlocking(bool isUnlocked);
    void PlayMachine();
    void LogMachineUnlockEvent();
    void LogInsufficientKeysEvent();
    void Report(const char* name);

    // Carry the id of the machine.
    std::shared_ptr<StringEventIdentifier> _onLobbyExitEvent, _machineUnlockedEvent;
    Engine::Ref<Engine::Image> _imgMachineTitle, _imgPreviewWindow;
    Engine::OptionalRef<Engine::Image> _avatarIconUnlockImage;
    Engine::OptionalRef<Engine::Button> _playMachineButton;
    Engine::OptionalRef<Engine::Animator> _unlockAnimationDirector;
    Engine::Ref<Lobby::MachineLoader> _machineLoader;
    Engine::OptionalRef<LoadingIndicatorHelper> _loadingIndicatorHelper;
    std::string _avatarUnlockAudioEventName = "lobby_key_unlock_avatar_unlock_event";
    std::shared_ptr<AudioEvent> _keyUnlockPlayButtonAudioEvent;
    Engine::Event<> _hasEnoughKeys, _notEnoughKeys, _showMachineUnlocked;  // raised when the window opens
    Engine::Event<> _unlockedMachine, _loadingWindowActivated;
    Engine::OptionalRef<Engine::Label> _levelHint;  // tells at which level the machine opens without keys
    AUTHORED(PreviewWindowController, _onLobbyExitEvent, _machineUnlockedEvent, _imgMachineTitle,
             _imgPreviewWindow, _avatarIconUnlockImage, _playMachineButton, _unlockAnimationDirector,
             _machineLoader, _loadingIndicatorHelper, _avatarUnlockAudioEventName,
             _keyUnlockPlayButtonAudioEvent, _hasEnoughKeys, _notEnoughKeys, _showMachineUnlocked,
             _unlockedMachine, _loadingWindowActivated, _levelHint, UnlockMachine, OnUnlockMachineFail,
             PlayUnlockAvatarSound, MachineUnlockAnimationFinished, PlayKeyUnlockPlayButtonSound, CloseWindow,
             FinishedFading)

    Engine::OptionalRef<Slots::LobbyTile> _lobbyTile;
    std::string _lobbyTileMachineId;
    int _keyCost = 1;  // the value until the profile has arrived
    bool _isOnOffer = false;
    bool _isLoadingPreviewWindow = false, _isUnlockingMachine = false, _isLoadingMachine = false;
};

}  // namespace Slots

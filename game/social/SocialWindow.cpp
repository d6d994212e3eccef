/*
 * Provides what the windows about players share: closing, sounds that are loaded and unloaded with
 * the window, and the way from a player's ID to a profile. `ProfileOpener` keeps one flag, which
 * lets a single request run at a time.
 */
#include "game/social/SocialWindow.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/core/content/BundleManager.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/LoadingIndicatorHelper.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(SocialWindow, Overlay);

void SocialWindow::OverlayAwake() { _backButton->OnClick().Add(this, &SocialWindow::OnClosePressed); }

void SocialWindow::OnClosePressed() {
    // Ended before the window hides, so that the indicator does not outlast it.
    if (_loadingDataHelper) _loadingDataHelper->LoadingIndicatorEnd(false);
    HidePrompt(Close, false, true, false);
}

void SocialWindow::LoadSounds(const char* path) {
    // Kept in the field because `OnDestroyed` has to unload the same set.
    _loadedAes = BundleManager::Instance()->LoadAsset<AudioEventSet>("audioall", path);
    AudioManager::Instance()->LoadAudioEventSet(_loadedAes, true);
}

void SocialWindow::OnDestroyed() {
    // The audio manager may already be gone when the window is destroyed.
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->UnloadAudioEventSet(_loadedAes);
}

void ProfileOpener::Open(const Engine::Component& asker, const std::string& playerId, bool isProfileAesLoaded,
                         std::function<void()> friendAdded) {
    if (_isLoadingFriendInfo) return;
    // The player's own profile comes from the local state, needs no request and leaves the flag
    // alone.
    if (playerId == OwnPlayerId())
        return Overlays::ShowPlayerProfileOverlay(SlotsGSPlayerState::CurPlayerState);
    // Set before the request, because an answer that came at once would otherwise clear the flag
    // too early, and it would then block all later calls.
    _isLoadingFriendInfo = true;
    ExternalDataRepository::Instance().SocialAccess().GetPlayerProfile(
        playerId, Engine::Tied(this, [=, this, &asker](std::shared_ptr<PlayerProfileData> profile) {
            // Cleared before the checks, so that the player can try again after an answer without
            // a profile.
            _isLoadingFriendInfo = false;
            if (profile && profile->PlayerProfileCard && asker.GetInParents<Overlay>()->IsShowing())
                Overlays::ShowOtherPlayerProfile(std::move(profile), isProfileAesLoaded, friendAdded);
        }));
}

void PlayEvent(const std::string& audioEvent) {
    if (!audioEvent.empty()) AudioManager::Instance()->TriggerOneShot(audioEvent);
}

}  // namespace Slots

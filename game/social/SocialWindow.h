#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

class AudioEventSet;

// The base of the windows about players. Several of them can lie over one another, and the back key closes
// only the top one. Each window keeps its sounds loaded until it is destroyed.
class SocialWindow : public Overlay {
public:
    virtual void OnClosePressed();

    void OnBackKey() override { OnClosePressed(); }
    void OverlayAwake() override;
    void OverlayStart() override { ShowPrompt(false); }
    void OnDestroyed() override;

protected:
    void LoadSounds(const char* path);

    Engine::Ref<Engine::Button> _backButton;

private:
    AUTHORED(SocialWindow, _backButton, OnClosePressed)

    std::shared_ptr<AudioEventSet> _loadedAes;
};

// Fetches a player's profile and opens it above the window of `asker`. Further calls are ignored until the
// answer has come. Nothing opens if the backend has no profile, or the player has left the window meanwhile.
class ProfileOpener : public Engine::Object {
public:
    bool IsLoading() const { return _isLoadingFriendInfo; }
    void Open(const Engine::Component& asker, const std::string& playerId, bool isProfileAesLoaded = false,
              std::function<void()> friendAdded = {});

private:
    bool _isLoadingFriendInfo = false;
};

void PlayEvent(const std::string& audioEvent);  // does nothing if the name is empty

}  // namespace Slots

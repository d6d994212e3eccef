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

// What the windows about players share. They lie over one another, so the back key closes the top one alone;
// and they hold their sounds for as long as they are there.
class SocialWindow : public Overlay {
public:
    virtual void OnClosePressed();  // it is gone at once

    bool blockSoftBackButton() const override { return true; }
    void OverlayAwake() override;
    void OverlayStart() override { ShowPrompt(false); }
    void OverlayUpdate() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

protected:
    void LoadSounds(const char* path);

private:
    Engine::Ref<Engine::Button> _backButton;
    AUTHORED(SocialWindow, _backButton, OnClosePressed)

    std::shared_ptr<AudioEventSet> _loadedAes;
    bool _isOnTop = false;
};

// Opens the profile of a player who was pressed: one at a time, and none if it does not come.
class ProfileOpener : public Engine::Object {
public:
    bool IsLoading() const { return _isLoadingFriendInfo; }
    void Open(const std::string& playerId, bool isProfileAesLoaded = false,
              std::function<void()> friendAdded = {});

private:
    bool _isLoadingFriendInfo = false;
};

void PlayEvent(const std::string& audioEvent);  // nothing for none

}  // namespace Slots

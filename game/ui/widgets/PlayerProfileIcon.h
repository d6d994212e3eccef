#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/ui/Button.h"

namespace Engine {
class Image;
}

namespace Slots {

class ButtonDisableHandler;
struct PlayerProfileCardData;
struct PlayerProfileData;

// A player's portrait with the ring around it, used wherever the game shows a player. Its template is 100
// units wide.
class PlayerProfileIcon : public Engine::Component {
public:
    // If `argOnline` is empty, the online marker doesn't change.
    void Initialize(const std::string& argAvatarUrl, const std::string& argRingUrl,
                    std::optional<bool> argOnline, bool argRingRotates);
    void Initialize(const PlayerProfileCardData& card, std::optional<bool> argOnline = {});
    void Initialize(const PlayerProfileData& argProfileData);
    void SetPlayerAvatarIcon(const std::string& argSpriteName);  // the name of a picture, or a web address
    void SetPlayerAvatarRing(const PlayerProfileCardData& argPlayerCard);
    void Reset();  // removes the portrait, and ignores one that is still being downloaded

    Engine::Button* SelectButton() const { return _selectButton; }  // the owner adds the action
    ButtonDisableHandler* PlayerProfileButtonDisableHandler() const;
    void EnableButton(bool argEnable) { _selectButton->SetInteractable(argEnable); }

    void OnFrame() override;

private:
    void DownloadFacebookAvatarIcon(const std::string& argAvatarUrl);
    void OnFacebookProfilePicDownloaded(std::shared_ptr<Engine::Picture> argTexture);
    void ShowAvatar(std::shared_ptr<Engine::Picture> picture);
    void ShowRing(const std::string& name, bool rotates);

    Engine::Ref<Engine::SceneObject> _loadingIcon;
    Engine::Ref<Engine::Button> _selectButton;
    Engine::Ref<Engine::Image> _playerAvatarRawImage, _playerAvatarIcon, _playerFrameIcon,
        _isPlayerOnlineIcon;
    std::shared_ptr<Engine::Picture> _sprOnlineIcon, _sprOfflineIcon;
    float _premiumRingSpinSpeed = 0.5f;  // degrees per frame
    AUTHORED(PlayerProfileIcon, _loadingIcon, _selectButton, _playerAvatarRawImage, _playerAvatarIcon,
             _playerFrameIcon, _isPlayerOnlineIcon, _sprOnlineIcon, _sprOfflineIcon, _premiumRingSpinSpeed)

    bool _animateRing = false;
    int _portraitsShown = 0;  // identifies the latest portrait, so that older downloads are ignored
};

}  // namespace Slots

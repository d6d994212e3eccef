#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/ui/Image.h"

namespace Slots {

class IProfileImagePoolDelegate {
public:
    virtual void ProfileImageDownloadsCompleted(std::shared_ptr<Engine::Picture> portraitSprite) = 0;

protected:
    ~IProfileImagePoolDelegate() = default;
};

// Downloads portraits, and keeps them by their addresses as long as the pool exists.
class ProfileImagePool : public Engine::Component {
public:
    // Null if the portrait has to be downloaded first. The delegate receives it when the download succeeds.
    std::shared_ptr<Engine::Picture> GetImage(const std::string& imageName,
                                              IProfileImagePoolDelegate* profileImagePoolDelegate);
    void DownloadPortrait(const std::string& imageName,
                          Engine::Ref<IProfileImagePoolDelegate> profileImagePoolDelegate);

private:
    std::map<std::string, std::shared_ptr<Engine::Picture>> _portraitSprites;
};

// Shows a portrait of the pool.
class ProfileImage : public Engine::Component, public IProfileImagePoolDelegate {
public:
    void SetImage(const std::string& urlString, ProfileImagePool& imagePool);
    void ProfileImageDownloadsCompleted(std::shared_ptr<Engine::Picture> portraitSprite) override;

private:
    Engine::Ref<Engine::Image> _playerProfileImage;
    AUTHORED(ProfileImage, _playerProfileImage)
};

}  // namespace Slots

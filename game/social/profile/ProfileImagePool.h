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

// Downloads portraits by their addresses, and keeps them for as long as it is there.
class ProfileImagePool : public Engine::Component {
public:
    // None if it has to be downloaded: then the delegate gets it, if it comes.
    std::shared_ptr<Engine::Picture> GetImage(const std::string& imageName,
                                              IProfileImagePoolDelegate* profileImagePoolDelegate);
    void DownloadPortrait(const std::string& imageName,
                          Engine::Ref<IProfileImagePoolDelegate> profileImagePoolDelegate);

private:
    std::map<std::string, std::shared_ptr<Engine::Picture>> _portraitSprites;
};

// Shows one of them.
class ProfileImage : public Engine::Component, public IProfileImagePoolDelegate {
public:
    void SetImage(const std::string& urlString, ProfileImagePool& imagePool);
    void ProfileImageDownloadsCompleted(std::shared_ptr<Engine::Picture> portraitSprite) override;

private:
    Engine::Ref<Engine::Image> _playerProfileImage;
    AUTHORED(ProfileImage, _playerProfileImage)
};

}  // namespace Slots

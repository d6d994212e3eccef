/*
 * Hands out portraits by address and downloads those it does not have yet. A kept picture is
 * returned at once; otherwise the caller gets null now and the picture later through its delegate.
 */
#include "game/social/profile/ProfileImagePool.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(ProfileImagePool, Engine::Component);
DESCRIBED(ProfileImage, Engine::Component);

std::shared_ptr<Engine::Picture> ProfileImagePool::GetImage(
    const std::string& imageName, IProfileImagePoolDelegate* profileImagePoolDelegate) {
    if (const auto kept = _portraitSprites.find(imageName); kept != _portraitSprites.end())
        return kept->second;
    DownloadPortrait(imageName, profileImagePoolDelegate);
    return nullptr;
}

void ProfileImagePool::DownloadPortrait(const std::string& imageName,
                                        Engine::Ref<IProfileImagePoolDelegate> profileImagePoolDelegate) {
    // The lambda copies the address and the Ref, because the download finishes after this call has
    // returned and its arguments may be gone.
    StartRoutine(SlotsUtils::DownloadSprite(imageName, [=, this](std::shared_ptr<Engine::Picture> picture) {
        // A failed download stores nothing and does not call the delegate, so the next GetImage
        // for this address tries again.
        if (!picture)
            return Engine::LogError("Error in attempt to download ProfileImage: no picture has come");
        _portraitSprites[imageName] = picture;
        // The Ref is tested because the delegate may have been destroyed during the download. The
        // picture is kept in the pool either way.
        if (profileImagePoolDelegate)
            profileImagePoolDelegate->ProfileImageDownloadsCompleted(std::move(picture));
    }));
}

void ProfileImage::SetImage(const std::string& urlString, ProfileImagePool& imagePool) {
    _playerProfileImage->SetPicture(imagePool.GetImage(urlString, this));
}

void ProfileImage::ProfileImageDownloadsCompleted(std::shared_ptr<Engine::Picture> portraitSprite) {
    _playerProfileImage->SetPicture(std::move(portraitSprite));
}

}  // namespace Slots

#pragma once

#include <SDL_surface.h>

#include <memory>
#include <string>

namespace Engine {
class Picture;
}

namespace Slots {

// The portraits of Facebook users that the device keeps, a JPEG file each. There are at most 100: those that
// nobody has looked at for the longest time leave.
//
// A user id may come from another player's profile. One that could be anything but an id has no portrait.
class ProfileImageCaching {
public:
    static bool IsUserId(const std::string& text);

    void CacheAsset(SDL_Surface& texture, const std::string& userId) const;
    std::shared_ptr<Engine::Picture> RetrieveAsset(const std::string& userId) const;  // may be none

private:
    static void UpdateFileLAT(const std::string& key);
    static void CleanUpCache(std::size_t most);
};

}  // namespace Slots

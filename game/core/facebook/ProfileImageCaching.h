#pragma once

#include <SDL_surface.h>

#include <memory>
#include <string>

namespace Engine {
class Picture;
}

namespace Slots {

// Keeps portraits of Facebook users on the device, each in a JPEG file. There are at most 100; those that
// were not looked at for the longest time are deleted.
//
// A user id may come from another player's profile. A text that cannot be an id never becomes a file's name,
// and has no portrait.
class ProfileImageCaching {
public:
    static bool IsUserId(const std::string& text);

    void CacheAsset(SDL_Surface& texture, const std::string& userId) const;
    // Null if the device has none.
    std::shared_ptr<Engine::Picture> RetrieveAsset(const std::string& userId) const;

    static void DeleteAll();

private:
    static void UpdateFileLAT(const std::string& key);
    static void CleanUpCache(std::size_t most);
};

}  // namespace Slots

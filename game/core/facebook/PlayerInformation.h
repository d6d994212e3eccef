#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/object/Clock.h"
#include "engine/object/Object.h"

namespace Engine {
class Picture;
}
namespace Services::FacebookSdk {
struct GraphResult;
}

namespace Slots {

// What Facebook tells about the player who is logged in there. The constructor asks for it. Members are empty
// until the answers come, and stay so if the player keeps them private.
class PlayerInformation : public Engine::Object {
public:
    PlayerInformation();

    void ForceUpdateProfileImage();  // downloads it even if the device has one

    // These belong to the present login.
    Engine::Instant AccessExpiration() const;
    std::optional<Engine::Instant> LastRefresh() const;
    std::string AccessTokenId() const;
    std::string UserId() const;

    std::string FirstName, LastName, ShortName;
    std::string Email, Gender;
    std::optional<Engine::Instant> Birthday;
    std::shared_ptr<Engine::Picture> ProfilePicture;

private:
    void PopulatePlayerInformation(const Services::FacebookSdk::GraphResult& result);
    void PopulatePlayerProfilePicture(std::shared_ptr<Engine::Picture> picture);
};

}  // namespace Slots

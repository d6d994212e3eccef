#pragma once

#include <memory>

namespace Slots {

class IAuthorizationManager;

// What the player has agreed to about his data, and what he asks for.
class GDPRUtil {
public:
    explicit GDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager)
        : _authorizationManager(std::move(authorizationManager)) {}

    bool GDPREnabled() const { return false; }   // whether the player has to be asked
    bool ConsentGiven() const { return false; }  // whether he has agreed

private:
    std::shared_ptr<IAuthorizationManager> _authorizationManager;
};

}  // namespace Slots

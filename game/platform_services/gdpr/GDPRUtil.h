#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/object/Routine.h"

namespace Slots {

class IAuthorizationManager;

// How far the service is with a copy of the player's data.
enum class GDPRPortabilityStatus { Initiated, Opened, InProgress, Completed, Closed, None };

// What the player has agreed to about his data, and what he asks for.
class GDPRUtil {
public:
    explicit GDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager)
        : _authorizationManager(std::move(authorizationManager)) {}

    bool GDPREnabled() const { return false; }   // whether the player has to be asked
    bool ConsentGiven() const { return false; }  // whether he has agreed

    // ---- For the caller to start: each ends with one answer ----

    using Answer = std::function<void(bool success, const std::string& claimCode)>;
    Engine::Routine SendPortability(Answer finished) const { return Refuse(std::move(finished)); }  // a copy
    Engine::Routine SendRTBF(Answer finished) const { return Refuse(std::move(finished)); }  // his deletion
    Engine::Routine CheckPortabilityRequestStatus(
        std::string claimCode, std::function<void(bool success, GDPRPortabilityStatus)> finished) const;
    void OpenPortabilityLink(const std::string& /*claimCode*/) const {}  // in the player's browser

private:
    static Engine::Routine Refuse(Answer finished);

    std::shared_ptr<IAuthorizationManager> _authorizationManager;
};

}  // namespace Slots

#pragma once

#include <boost/describe/enum.hpp>

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Routine.h"
#include "engine/tasks/Task.h"

namespace Slots {

class IAuthorizationManager;
class IGameApi;
namespace GdprModel {
struct IdentifiersViewModel;
}

// The progress of a player's request for a copy of the data.
enum class GDPRPortabilityStatus { Initiated, Opened, InProgress, Completed, Closed, None };
BOOST_DESCRIBE_ENUM(GDPRPortabilityStatus, Initiated, Opened, InProgress, Completed, Closed, None)

// Manages the player's consent to the use of personal data, and requests about them. Where the law demands
// it, players are asked before the login, and can later request a copy of their data or its deletion.
class GDPRUtil : public Engine::Object {
public:
    explicit GDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager);
    ~GDPRUtil() override;

    static bool GDPREnabled();  // true if the player has to be asked
    // True if the player has agreed and the service has stored it. Also true until a deletion is done, which
    // needs one more login.
    static bool ConsentGiven();
    static bool ExistingUser();  // true if the player has played before
    static inline bool GDPRSystemActive = true;

    // Notes that the player has agreed. The consent may be sent only after this call.
    void Accept() { _hasAccepted = true; }
    bool HasAccepted() const { return _hasAccepted; }

    // ---- Routines that the caller has to start; each calls `finished` exactly once ----

    using Answer = std::function<void(bool success, const std::string& claimCode)>;
    Engine::Routine SendConsent(std::function<void(bool success)> finished);
    Engine::Routine SendRTBF(Answer finished);         // requests the deletion of the player's data
    Engine::Routine SendPortability(Answer finished);  // requests a copy of the player's data
    Engine::Routine CheckPortabilityRequestStatus(
        std::string claimCode, std::function<void(bool success, GDPRPortabilityStatus status)> finished);

    // ---- Functions that start by themselves ----

    void CheckRemoteConsentStatus(std::function<void(bool success, bool granted)> finished);
    // Opens the copy of the data if it lies on this device, or else its page in the player's browser.
    void OpenPortabilityLink(const std::string& claimCode) const;
    // Where the copy lies on this device; empty if `CheckPortabilityRequestStatus` has not found it.
    const std::string& CopyOnThisDevice() const { return _copy.name; }

private:
    template <class Response>
    using Operation = Engine::Task<Response> (IGameApi::*)(std::function<std::string()> applicationToken,
                                                           GdprModel::IdentifiersViewModel model);
    template <class Response>
    Engine::Task<Response> CallGdprGameApi(Operation<Response> api);
    template <class Response>
    static bool HasSucceeded(const char* name, const Engine::Task<Response>& call);

    void SetClientConsent(bool consent);
    void ForgetHere();
    void ResendDelete();

    static GdprModel::IdentifiersViewModel GatherIdentifiers();

    std::shared_ptr<IAuthorizationManager> _authorizationManager;
    std::shared_ptr<IGameApi> _gameApi;
    bool _hasAccepted = false;
    struct {
        std::string claimCode, address, name;
    } _copy;
};

}  // namespace Slots

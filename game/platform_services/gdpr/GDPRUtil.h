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

// How far the service is with a copy of the player's data.
enum class GDPRPortabilityStatus { Initiated, Opened, InProgress, Completed, Closed, None };
BOOST_DESCRIBE_ENUM(GDPRPortabilityStatus, Initiated, Opened, InProgress, Completed, Closed, None)

// What the player has agreed to about his data, and what he asks for: where the law gives him a say, he is
// asked before he is logged in, and can later have a copy of his data, or have it deleted.
class GDPRUtil : public Engine::Object {
public:
    explicit GDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager);
    ~GDPRUtil() override;

    static bool GDPREnabled();   // he has to be asked
    static bool ConsentGiven();  // he has agreed, and the service knows it
    static bool ExistingUser();  // he has played before
    static inline bool GDPRSystemActive = true;

    // He has said yes since he was last asked: only then his consent may be sent.
    void Accept() { _hasAccepted = true; }
    bool HasAccepted() const { return _hasAccepted; }

    // ---- For the caller to start: each ends with one answer ----

    using Answer = std::function<void(bool success, const std::string& claimCode)>;
    Engine::Routine SendConsent(std::function<void(bool success)> finished);
    Engine::Routine SendRTBF(Answer finished);         // deletes all that is known of him
    Engine::Routine SendPortability(Answer finished);  // a copy of it
    Engine::Routine CheckPortabilityRequestStatus(
        std::string claimCode, std::function<void(bool success, GDPRPortabilityStatus status)> finished);

    // ---- At once ----

    void CheckRemoteConsentStatus(std::function<void(bool success, bool granted)> finished);
    void OpenPortabilityLink(const std::string& claimCode) const;  // in his browser

private:
    template <class Response>
    using Operation = Engine::Task<Response> (IGameApi::*)(std::function<std::string()> applicationToken,
                                                           GdprModel::IdentifiersViewModel model);
    template <class Response>
    Engine::Task<Response> CallGdprGameApi(Operation<Response> api);
    template <class Response>
    static bool HasSucceeded(const char* name, const Engine::Task<Response>& call);

    void SetClientConsent(bool consent);
    void RequestDelete(std::function<void(bool isDone)> finished);
    void ResendDelete();

    static GdprModel::IdentifiersViewModel GatherIdentifiers();

    std::shared_ptr<IAuthorizationManager> _authorizationManager;
    std::shared_ptr<IGameApi> _gameApi;
    bool _hasAccepted = false;
};

}  // namespace Slots

#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Event.h"

namespace Slots {

class ISlotsSpinService;
class SlotGame;
struct RequestSpinMessage;
struct SpinResultEnvelope;
namespace SpinModel {
struct SpinChoice;
struct SpinResult;
}  // namespace SpinModel

// Asks for spins on behalf of a machine, and brings it the results. A machine has one request open at a time:
// while it waits, a further press stops the reels and costs nothing.
class NetworkController : public Engine::Object {
public:
    // Called once when a spin has failed, with the reason if it is known: the spin was refused, has timed
    // out, or has a result that the machine cannot show. The reels then come to rest, but the bet may have
    // been taken.
    using SpinFailed = std::function<void(std::exception_ptr)>;

    ~NetworkController() override;

    // The service that decides the spins. It must be set before the first spin.
    const std::shared_ptr<ISlotsSpinService>& OverrideSpinService() const { return _overrideSpinService; }
    void SetOverrideSpinService(std::shared_ptr<ISlotsSpinService> service) {
        _overrideSpinService = std::move(service);
    }

    // Starts the reels and requests their result. Returns true if a request was sent: only then a bet is
    // taken.
    bool RequestSpin(SlotGame* slotGame, SpinFailed spinFailed);
    // With an outcome that a developer has chosen.
    bool RequestGaffedSpin(SlotGame& slotGame, RequestSpinMessage message, SpinFailed spinFailed);
    // For developers: treats every answer as a failure.
    bool RequestFailedSpin(SlotGame& slotGame, SpinFailed spinFailed);
    void RequestDummySpin();
    bool IsWaitingFor(const SlotGame& slotGame) const;

    // Raised when the machine has its result.
    Engine::Event<std::shared_ptr<SpinModel::SpinResult>> SpinMessageReceived;
    Engine::Event<std::shared_ptr<SpinResultEnvelope>> SpinMessageEnvelopeReceived;

    // Requests the rest of a spin that has waited for the player's choice. Exactly one of the two callbacks
    // is called.
    static void GetContinuedSpin(const SpinModel::SpinChoice& choice, const std::string& machineName,
                                 std::function<void(std::shared_ptr<SpinModel::SpinResult>)> argCallback,
                                 SpinFailed spinFailed = {});

    // Nullopt if the machine has no lines.
    static std::optional<std::uint32_t> PaylineCount(const SlotGame& slotGame);

private:
    enum class Answer { Counts, Fails };
    bool Request(SlotGame& slotGame, RequestSpinMessage message, SpinFailed spinFailed, Answer answer);

    std::shared_ptr<ISlotsSpinService> _overrideSpinService;
    std::vector<Engine::Ref<SlotGame>> _waiting;  // machines with an open request
};

}  // namespace Slots

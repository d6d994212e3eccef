/*
 * Sends spin requests to the spin service and brings each answer to the machine that asked. The
 * request methods differ in their message and in how the answer is treated; they share `Request`,
 * which turns or stops the reels, completes the message and lists the machine in `_waiting` until
 * an answer or a failure arrives. Failures meet in one handler, which abandons the spin before the
 * caller hears of it. `GetContinuedSpin` stands apart: it asks the backend directly and touches
 * neither the reels nor `_waiting`.
 */
#include "game/slot/NetworkController.h"

#include <stdexcept>

#include "engine/object/Log.h"
#include "engine/tasks/MainThread.h"
#include "game/backend/ISlotsSpinService.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SpinController.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/player/SlotsGSPlayerState.h"

namespace Slots {
namespace {

std::string TextOf(const std::exception_ptr& error) try {
    // Checked first, because rethrowing a null pointer is undefined. Rethrowing is the standard
    // way to get at the text of a stored exception.
    if (!error) return "there was no answer";
    std::rethrow_exception(error);
} catch (const std::exception& known) {
    return known.what();
} catch (...) {
    return "unknown";
}

std::exception_ptr MakeError(const std::string& text) {
    return std::make_exception_ptr(std::runtime_error(text));
}

RequestSpinMessage OrdinarySpin() {
    RequestSpinMessage message;
    message.ReelSetName = "";
    return message;
}

}  // namespace

NetworkController::~NetworkController() = default;

bool NetworkController::RequestSpin(SlotGame* slotGame, SpinFailed spinFailed) {
    // Without a machine this returns false, and `spinFailed` is not called.
    return slotGame && Request(*slotGame, OrdinarySpin(), std::move(spinFailed), Answer::Counts);
}
bool NetworkController::RequestFailedSpin(SlotGame& slotGame, SpinFailed spinFailed) {
    return Request(slotGame, OrdinarySpin(), std::move(spinFailed), Answer::Fails);
}
// The message keeps the chosen outcome, but `Request` overwrites its machine name, bet index and
// lines with those of the machine.
bool NetworkController::RequestGaffedSpin(SlotGame& slotGame, RequestSpinMessage message,
                                          SpinFailed spinFailed) {
    return Request(slotGame, std::move(message), std::move(spinFailed), Answer::Counts);
}
void NetworkController::RequestDummySpin() {
    if (_overrideSpinService) _overrideSpinService->DummySpin();
}

// While the machine spins, a press only stops the reels: a second request would take a second bet.
bool NetworkController::Request(SlotGame& slotGame, RequestSpinMessage message, SpinFailed spinFailed,
                                Answer answer) {
    // Read before `SpinReels`, which sets resting reels turning: read afterwards, a first press
    // would look like a second one and send no request. The open requests count too, whatever the
    // reels do.
    const bool isSpinning = slotGame.IsSpinning() || IsWaitingFor(slotGame);
    slotGame.SpinController().SpinReels();
    if (isSpinning) return false;

    message.MachineName = slotGame.MachineName();
    message.BetIndex = std::uint32_t(slotGame.BetIndex());
    message.BetLines = PaylineCount(slotGame);

    const Engine::Ref<SlotGame> machine(&slotGame);
    const SpinFailed fail = Engine::Tied(this, [this, machine, spinFailed](const std::exception_ptr& error) {
        Engine::LogError("Spin Failed: " + TextOf(error));
        // Erased before the callback runs, because a callback that asks for a new spin would
        // otherwise be turned away by `IsWaitingFor`. It also comes before the check, so that the
        // entry goes even if the machine has ended.
        std::erase(_waiting, machine);
        if (!machine) return;
        machine->AbandonSpin();
        if (spinFailed) spinFailed(error);
    });
    // Listed before the request is sent. If the service answered within the call to `Spin`, an
    // entry added afterwards would stay and block later spins.
    _waiting.push_back(machine);
    if (!_overrideSpinService) {
        // Posted instead of called, so that this failure arrives like that of a real request,
        // after the caller has its return value.
        Engine::MainThread::Post([fail] { fail(MakeError("there is no spin service")); });
        return true;
    }
    _overrideSpinService->Spin(
        message,
        Engine::Tied(
            this,
            [this, machine, fail, answer,
             begin = Engine::Time().real](const std::shared_ptr<SpinResultEnvelope>& envelope) mutable {
                // The entry in `_waiting` is still there at this point; `fail` removes it.
                if (answer == Answer::Fails) return fail(nullptr);
                std::erase(_waiting, machine);
                if (!machine)
                    return;  // the player has left the machine; the change to the coins is known already
                try {
                    // A result that the machine cannot show is thrown, so that it takes the same
                    // way to `fail` as an exception from `ReceivedMessage`.
                    if (const std::string fault = machine->FaultOf(envelope->SpinResult.get());
                        !fault.empty())
                        throw std::runtime_error(fault);
                    machine->ReceivedMessage(envelope->SpinResult, float(Engine::Time().real - begin), true);
                } catch (...) {
                    return fail(std::current_exception());
                }
                // Raised outside the `try`: an exception from a listener must not abandon a spin
                // that the machine has already accepted.
                SpinMessageReceived(envelope->SpinResult);
                SpinMessageEnvelopeReceived(envelope);
            }),
        fail);
    return true;
}

bool NetworkController::IsWaitingFor(const SlotGame& slotGame) const {
    return std::ranges::count(_waiting, &slotGame, &Engine::Ref<SlotGame>::Get);
}

std::optional<std::uint32_t> NetworkController::PaylineCount(const SlotGame& slotGame) {
    // Both a machine whose model is not set and one that does not evaluate paylines give nullopt.
    // An evaluation without a list of lines gives 0 instead.
    if (!slotGame.MathModel()) return std::nullopt;
    const auto lines =
        MathModelExtensions::GetEvaluation<SpinModel::PaylineEvaluation>(*slotGame.MathModel());
    if (!lines) return std::nullopt;
    return lines->Paylines ? std::uint32_t(lines->Paylines->size()) : 0;
}

void NetworkController::GetContinuedSpin(
    const SpinModel::SpinChoice& choice, const std::string& machineName,
    std::function<void(std::shared_ptr<SpinModel::SpinResult>)> argCallback, SpinFailed spinFailed) {
    boost::json::object index;
    // A choice without an index is sent as an explicit null, so the key is present either way.
    index["choiceIndex"] = choice.ChoiceIndex ? boost::json::value(*choice.ChoiceIndex) : nullptr;
    const auto fail = [spinFailed = std::move(spinFailed)](const std::exception_ptr& error) {
        Engine::LogError("The rest of a spin could not be had: " + TextOf(error));
        if (spinFailed) spinFailed(error);
    };
    GSUtils::SendGSRequest(
        LogEventRequest_GetContinuedSpin().Set_MachineName(machineName).Set_Choice(std::move(index)),
        [fail, argCallback = std::move(argCallback)](const Services::LogEventResponse* response) {
            // No response, a response with errors and an incomplete reply each end in `fail`, and
            // each returns at once, so that `argCallback` is not called as well.
            if (!response) return fail(nullptr);
            if (response->HasErrors()) return fail(MakeError(response->Errors().Json()));
            std::shared_ptr<SpinModel::SpinResult> result;
            try {
                result = FromJson<SpinResultEnvelope>(response->ScriptData().Members()).SpinResult;
                if (!result) throw JsonError("the reply has no result");
                // The wallet is set from this when the player leaves the machine.
                if (!SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponse(response->ScriptData()))
                    throw JsonError("the reply has no player");
            } catch (...) {
                return fail(std::current_exception());
            }
            // Called after the `try`, because an exception from the callback would otherwise be
            // reported as a failed request, and both callbacks would run.
            if (argCallback) argCallback(std::move(result));
        });
}

}  // namespace Slots

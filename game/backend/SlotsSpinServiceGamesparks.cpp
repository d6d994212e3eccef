/*
 * Sends spins to the backend and turns the replies into envelopes for the callers. `Spin` needs
 * one request for an ordinary spin and two in a row for one with given stops, and both ways end in
 * the handler from `Answering`. That handler reads the reply, updates the current player, stores
 * the envelope and then calls the caller back. `DummySpin`, started by the constructor, stores an
 * envelope only while there is none.
 */
#include "game/backend/SlotsSpinServiceGamesparks.h"

#include "game/backend/DebugSpinObject.h"
#include "game/backend/SpinLogger.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/state/GameState.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/RealWorldRewards.h"

namespace Slots {
namespace {

using Services::GSData;
using Services::LogEventResponse;

// The callers use this after a failure, so null tells the asker that no response came, and an
// exception that the backend refused.
std::exception_ptr GetExceptionFromResponse(const LogEventResponse* response) {
    if (!response || !response->HasErrors()) return nullptr;
    return std::make_exception_ptr(SlotsSpinServiceGamesparks::GamesparksException(response->Errors()));
}

template <class Request>
Request Filled(Request request, const RequestSpinMessage& message) {
    request.Set_MachineName(message.MachineName.value_or("")).Set_BetIndex(message.BetIndex);
    if (message.BetLines) request.Set_BetLines(*message.BetLines);
    return request;
}

// Reports the starting balance to the analytics with the first spin of a session.
void RecordBalance() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // The exchange runs only if there is a player, so the flag stays set until a balance can be
    // recorded. After that it is false, and later spins leave the starting balance alone.
    if (!player || !std::exchange(SlotsGlobals::RecordAnalyticsSessionBalance, false)) return;
    SlotsGlobals::CurrentSessionStartingBalance = player->Coins;
}

void UpdateRealWorldResultsProgressFromResponseData(const GSData& scriptData) {
    if (const auto progress = scriptData.GetGSData("rwrProgress"))
        RealWorldRewardUtils::UpdateProgressFromSpinResponseJSON(progress.Json());
}

}  // namespace

// The caller of a spin, and the machine that it belongs to.
struct SlotsSpinServiceGamesparks::Asker {
    std::string machineName;
    std::function<void(std::shared_ptr<SpinResultEnvelope>)> callback;
    std::function<void(std::exception_ptr)> callbackError;

    void Fail(std::exception_ptr error) const {
        if (callbackError) callbackError(std::move(error));
    }
};

// Named with its class, since a virtual call in a constructor doesn't reach an override in a
// derived class.
SlotsSpinServiceGamesparks::SlotsSpinServiceGamesparks() { SlotsSpinServiceGamesparks::DummySpin(); }

void SlotsSpinServiceGamesparks::Spin(const RequestSpinMessage& message,
                                      std::function<void(std::shared_ptr<SpinResultEnvelope>)> callback,
                                      std::function<void(std::exception_ptr)> callbackError) {
    const Asker asker{message.MachineName.value_or(""), std::move(callback), std::move(callbackError)};
    // Leaves before `RecordBalance`, so a debug spin doesn't use up the flag for the starting
    // balance.
    if (message.Stops) return SendDebugSpin(message, asker);
    RecordBalance();
    GSUtils::SendGSRequest(Filled(LogEventRequest_GetSpin(), message), Answering(asker, true),
                           std::make_shared<GSRequestTimeoutRetry>());
}

// The first request queues the wanted outcome and the second fetches it, so the second is sent
// only after the first has succeeded. `answer` and `spin` are built at once, because `message` is
// a reference that may be gone when the reply comes.
void SlotsSpinServiceGamesparks::SendDebugSpin(const RequestSpinMessage& message, const Asker& asker) {
    GSUtils::SendGSRequest(
        LogEventRequest_DebugEnqueueSpin().Set_DebugSpin(DebugSpinObject(message)),
        [asker, answer = Answering(asker, false),
         spin = Filled(LogEventRequest_DebugGetSpin(), message)](const LogEventResponse* response) {
            if (!response || response->HasErrors()) return asker.Fail(GetExceptionFromResponse(response));
            GSUtils::SendGSRequest(spin, answer);
        });
}

// The caller gets the result even if the machine uses another spin service by then.
std::function<void(const LogEventResponse*)> SlotsSpinServiceGamesparks::Answering(const Asker& asker,
                                                                                   bool earnsRewards) {
    return [asker, earnsRewards, self = Engine::Ref(this)](const LogEventResponse* response) {
        if (!response || response->HasErrors()) return asker.Fail(GetExceptionFromResponse(response));
        const GSData scriptData = response->ScriptData();
        std::shared_ptr<SpinResultEnvelope> envelope;
        try {
            envelope =
                std::make_shared<SpinResultEnvelope>(FromJson<SpinResultEnvelope>(scriptData.Members()));
            // Thrown inside the try block, so a reply without a result reaches `callbackError` in
            // the same way as one that can't be read.
            if (!envelope->SpinResult) throw JsonError("the reply to a spin has no result");
        } catch (...) {
            return asker.Fail(std::current_exception());
        }
        // Must come before the jackpots, which are written into the state that is current after
        // this call. `Player` is null if the player's data can't be read, but the spin still goes
        // to the caller.
        envelope->Player = SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponse(scriptData);
        SlotsGSPlayerState::UpdatePlayerProgressiveJackpotValues(envelope->ProgressiveInfo.get(),
                                                                 asker.machineName);
        // Stored before the callback, so that `ResponseEnvelope` already returns this spin inside
        // it.
        if (self) self->_responseEnvelope = envelope;

        // The spin is played at this point, so an error in a later step must not make it fail.
        Try("showing a spin", [&] {
            if (asker.callback) asker.callback(envelope);
        });
        if (earnsRewards)
            Try("the progress of the real-world rewards",
                [&] { UpdateRealWorldResultsProgressFromResponseData(scriptData); });
        // `LogSpin` catches its own exceptions, so it needs no `Try`.
        if (TheGameState().DebugState.LogSpinsToDisk)
            SpinLogger::LogSpin(asker.machineName, *envelope->SpinResult);
    };
}

void SlotsSpinServiceGamesparks::DummySpin() {
    if (_responseEnvelope) return;
    AskBackend(LogEventRequest_GetDummySpin(), std::function<void()>(),
               [self = Engine::Ref(this)](const GSData& scriptData) {
                   auto envelope = RecordOf<SpinResultEnvelope>(scriptData);
                   // Checked again, because a real spin may have been answered since the request
                   // was sent, and its result must not be replaced by this one.
                   if (self && !self->_responseEnvelope) self->_responseEnvelope = std::move(envelope);
                   UpdateRealWorldResultsProgressFromResponseData(scriptData);
               },
               {.retry = std::make_shared<GSRequestTimeoutRetry>()});
}

}  // namespace Slots

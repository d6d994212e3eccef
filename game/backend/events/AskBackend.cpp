#include "game/backend/events/AskBackend.h"

#include "engine/object/Log.h"
#include "game/core/json/MaskTokens.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"

namespace Slots {

std::shared_ptr<const GSRequestRetry> RetryOf(const AskingOptions& options) {
    return options.retry || !options.pays ? options.retry : UntilAnswered();
}

bool HasSucceeded(const Services::GSResponse* response, const char* refusal) {
    if (!response) return false;
    if (!response->HasErrors()) return true;
    if (refusal) Engine::LogError(refusal + response->Errors().Json());
    return false;
}

void Try(const char* what, const std::function<void()>& step) {
    try {
        step();
    } catch (...) {
        Engine::LogCurrentException(what);
    }
}

void LogUnreadable(const Services::GSResponse& response) {
    constexpr std::size_t kShown = 300;  // a machine's models are long, and the fault names its place
    Engine::LogCurrentException("reading the backend's reply");
    Engine::LogError("the reply begins with " +
                     TextWithoutTokens(response.BaseData().Members()).substr(0, kShown));
}

Payment::Payment(bool pays) : _pays(pays), _player(pays ? SlotsGSPlayerState::CurPlayerState : nullptr) {}

// A player state that has overtaken the reply may hold its coins already, and so may the wallet.
void Payment::Answered() const {
    if (_pays && _player != SlotsGSPlayerState::CurPlayerState) Settle();
}

void Payment::Failed() const {
    if (_pays) Settle();
}

}  // namespace Slots

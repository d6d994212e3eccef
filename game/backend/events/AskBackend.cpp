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
    // Enough, because a reply can be very long, and the error names the place in it.
    constexpr std::size_t kShown = 300;
    Engine::LogCurrentException("reading the backend's reply");
    Engine::LogError("the reply begins with " +
                     TextWithoutTokens(response.BaseData().Members()).substr(0, kShown));
}

Payment::Payment(bool pays) : _pays(pays), _player(pays ? SlotsGSPlayerState::CurPlayerState : nullptr) {}

// If another player state has arrived since the request was sent, it may include these coins already, and so
// may the wallet. Settling corrects coins that are then credited twice.
void Payment::Answered() const {
    if (_pays && _player != SlotsGSPlayerState::CurPlayerState) Settle();
}

void Payment::Failed() const {
    if (!_pays) return;
    Settle();
    NothingWasPaid();
}

}  // namespace Slots

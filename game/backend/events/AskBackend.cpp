#include "game/backend/events/AskBackend.h"

#include "engine/object/Log.h"
#include "game/core/json/MaskTokens.h"

namespace Slots {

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
    Engine::LogCurrentException("reading the backend's reply " +
                                TextWithoutTokens(response.BaseData().Members()));
}

}  // namespace Slots

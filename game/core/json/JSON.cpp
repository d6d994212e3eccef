/*
 * Calls the record reader or writer and turns its failure into an event and an empty result.
 */
#include "game/core/json/JSON.h"

#include <boost/json.hpp>

namespace Slots {

void JSON::Attempt(const std::function<void()>& readOrWrite) {
    // Only a `JsonError` ends here; other exceptions go on to the caller.
    try {
        readOrWrite();
    } catch (const JsonError& error) {
        ErrorEvent(error.what());
    }
}

std::optional<Dictionary> JSON::GetDictionaryForJson(std::string_view json) {
    const auto value = GetTemplatedTypeForJson<boost::json::value>(json);
    if (value && value->is_object()) return value->get_object();
    if (value) ErrorEvent("the text is no JSON object");
    return std::nullopt;
}

}  // namespace Slots

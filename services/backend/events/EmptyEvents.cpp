/*
 * Answers two events with an empty object, and leaves others to the caller.
 */
#include "services/backend/events/Event.h"

namespace Services {

std::optional<boost::json::object> FindEmptyAnswer(std::string_view event) {
    if (event == "SetMachineSessionData" || event == "SetPriceData") return boost::json::object();
    return std::nullopt;
}

}  // namespace Services

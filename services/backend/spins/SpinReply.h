#pragma once

#include <boost/json.hpp>

#include "services/backend/spins/SpinResult.h"

namespace Services {

// Writes the result as the client reads it.
boost::json::object SpinReply(const SpinResult& spin);

// Parts of the reply, for the records of rules.
boost::json::array SpinsReply(const SpinRun& run);
boost::json::array WinsReply(const MathModel& model, const Window& window,
                             const std::vector<PaylineWin>& wins);
// A list with an entry for each reel, which is null if nothing changes there.
boost::json::array ReplacementsReply(const MathModel& model, const Window& window, CellSet cells);
boost::json::object PositionReply(Cell cell);

}  // namespace Services

#pragma once

#include <boost/json.hpp>

#include "services/backend/spins/SpinResult.h"

namespace Services {

// The result as the client reads it.
boost::json::object SpinReply(const SpinResult& spin);

// Its pieces, for the records of rules.
boost::json::array SpinsReply(const SpinRun& run);
boost::json::array WinsReply(const MathModel& model, const Window& window,
                             const std::vector<PaylineWin>& wins);
// One result with an entry for every reel, null where nothing changes.
boost::json::array ReplacementsReply(const MathModel& model, const Window& window, CellSet cells);
boost::json::object PositionReply(Cell cell);

}  // namespace Services

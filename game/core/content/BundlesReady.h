#pragma once

#include <string>
#include <vector>

#include "engine/object/Routine.h"

namespace Slots {

// Loads these bundles, and ends when each of them can be used or has failed.
//
//     co_await BundlesReady({"pearldivers-machinetitle"});
Engine::Routine BundlesReady(std::vector<std::string> bundles);

}  // namespace Slots

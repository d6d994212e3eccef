#pragma once

#include <string>
#include <vector>

#include "engine/object/Routine.h"

namespace Slots {

// Loads these bundles, and ends when each of them can be used or has failed. None of them is to be released
// before that: see `IsBundleAwaited`.
//
//     co_await BundlesReady({"pearldivers-machinetitle"});
Engine::Routine BundlesReady(std::vector<std::string> bundles);

// Whether a part of the screen still waits for this bundle, or for any.
bool IsBundleAwaited(const std::string& bundle);
bool AreBundlesAwaited();

}  // namespace Slots

#pragma once

#include <span>

#include "services/backend/spins/SpinResult.h"

namespace Services {

// Fills whole reels with one symbol, and adds them to the reply.
void StackReels(SpinResult& spin, std::span<const int> reels, Symbol symbol);

}  // namespace Services

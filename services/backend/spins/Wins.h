#pragma once

#include <vector>

#include "services/backend/spins/SpinResult.h"

// What a window pays.
namespace Services {

// Adds the wins of its lines or ways, with the multipliers of their symbols, of the spin's cells and of its
// run.
void PayWindow(const SpinResult& spin, const Window& window, std::vector<PaylineWin>& wins);

ScatterWin CountScatters(const SpinResult& spin);

// What the client's cascading reels do after a step: those cells vanish, the others sink in their order, and
// the strip goes on upwards from the reel's top.
void Refill(const MathModel& model, const ReelSet& set, CellSet gone, Stops& tops, Window& window);

}  // namespace Services

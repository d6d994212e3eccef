#pragma once

#include <vector>

#include "services/backend/spins/SpinResult.h"

// The wins of a window.
namespace Services {

// Adds the wins of all lines or ways, with the multipliers of symbols, cells and the run.
void PayWindow(const SpinResult& spin, const Window& window, std::vector<PaylineWin>& wins);

ScatterWin CountScatters(const SpinResult& spin);

// Does what the client's reels do after a cascade: the cells in `gone` vanish, the symbols above fall, and
// the strip fills the reel from the top.
void Refill(const MathModel& model, const ReelSet& set, CellSet gone, Stops& tops, Window& window);

}  // namespace Services

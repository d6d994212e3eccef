#pragma once

#include <optional>
#include <vector>

#include "services/backend/spins/MathModel.h"

// Exact figures of reels that land and pay with nothing in between. The reels are independent, so sums and
// products tell in microseconds what millions of spins would only come near. Wins are in bets.
namespace Services {

// The mean win of a spin by its lines or ways. The set need not be the model's own: turned symbols and wild
// reels are the same model with rewritten strips. Cascades, and the symbols' multipliers on ways, are left
// out.
double LinesWorth(const MathModel& model, const ReelSet& set);

// The chance of each number of these symbols in the window.
std::vector<double> CountChances(const MathModel& model, const ReelSet& set, SymbolSet counted);

// The mean win of a spin without its bonuses, scatters included: on one reel set, or on any by its weight.
// None if a rule of the model has a hand in it and cannot tell.
std::optional<double> SpinWorth(const MathModel& model, const ReelSet& set);
std::optional<double> SpinWorth(const MathModel& model);

double ShareOf(const MathModel& model, const ReelSet& set);

}  // namespace Services

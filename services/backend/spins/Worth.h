#pragma once

#include <optional>
#include <vector>

#include "services/backend/spins/MathModel.h"

// Calculates exact figures for reels that are not changed by rules. Reels are independent, so sums and
// products give in microseconds what millions of spins would only approach. Wins are in bets.
namespace Services {

// The mean win of a spin by its lines or ways. Rules that turn symbols or make reels wild pass changed
// strips. Ignores cascades, and on ways the multipliers of symbols.
double LinesWorth(const MathModel& model, const ReelSet& set);

// The chance of each possible number of these symbols in the window, from 0.
std::vector<double> CountChances(const MathModel& model, const ReelSet& set, SymbolSet counted);

// The mean win of a spin with scatters, but without bonuses: for one reel set, or for all by their weight. No
// value if it is changed by a rule that cannot calculate its effect.
std::optional<double> SpinWorth(const MathModel& model, const ReelSet& set);
std::optional<double> SpinWorth(const MathModel& model);

double ShareOf(const MathModel& model, const ReelSet& set);

}  // namespace Services

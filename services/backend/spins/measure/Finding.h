#pragma once

#include <cstdint>

#include "services/backend/spins/SlotMachine.h"

namespace Services {

// Plays an outcome and answers its notes. If it opens a choice, the first index is taken.
SpinNotes NotesOf(const SlotMachine& machine, const GivenSpin& given, SpinResult& result);

// Finds a seed for each named outcome of the machine. Among the first seeds that fulfil its terms, the one is
// taken in which the least else happens. Throws if there is none among `mostSeeds`.
std::vector<std::uint64_t> FindSeeds(const SlotMachine& machine, std::uint64_t mostSeeds = 5'000'000);

}  // namespace Services

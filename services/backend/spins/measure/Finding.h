#pragma once

#include <cstdint>

#include "services/backend/spins/SlotMachine.h"

namespace Services {

// What happens when an outcome is played. A choice goes on with its first index, by the same source of
// chance.
SpinNotes NotesOf(const SlotMachine& machine, const GivenSpin& given, SpinResult& result);

// A seed for each of the machine's outcomes, with which it is what it wishes to be. Of the first that fit, it
// is the one in which the least else happens. Throws if one is not among so many seeds.
std::vector<std::uint64_t> FindSeeds(const SlotMachine& machine, std::uint64_t mostSeeds = 5'000'000);

}  // namespace Services

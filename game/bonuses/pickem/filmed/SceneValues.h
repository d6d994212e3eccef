#pragma once

#include <string>

#include "game/core/text/Format.h"
#include "game/ui/properties/MiscTools.h"

// All numbers of a filmed scene are named values. Its dialog sets the targets, the scene counts tallies up to
// them, and its labels show the tallies. Prizes that would not fit into an `int` are refused by the backend.
namespace Slots::SceneValues {

constexpr int kSlots = 8;  // of a pick'em; the first slot belongs to the first pick
constexpr const char *kTotal = "BONUS_TOTAL", *kTallyPrefix = "BONUS";

inline std::string Name(std::string_view prefix, int slot) { return Format("{0}{1:d2}", prefix, slot); }
inline std::string Tally(int slot) { return Name(kTallyPrefix, slot); }
inline std::string Target(int slot) { return Name("TARGET", slot); }

inline int Get(std::string_view name) {  // 0 if the value is not set
    const auto value = MiscTools::EZPropertyInt::Get(name);
    return value ? value->Value() : 0;
}
inline void Set(std::string_view name, int value) { MiscTools::EZPropertyInt::Add(name, value); }

// From a progress of 1 on, the tally is exactly its target.
inline void SetTally(std::string_view tally, int start, std::string_view target, float progress) {
    const int goal = Get(target);
    Set(tally, progress >= 1 ? goal : int(start + (double(goal) - start) * progress));
}

}  // namespace Slots::SceneValues

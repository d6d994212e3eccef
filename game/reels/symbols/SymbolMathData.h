#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/reels/symbols/Symbol.h"

namespace Slots {

struct SymbolPayData {
    std::uint32_t symbolCount = 0;
    std::uint64_t value = 0;
};

// What so many of a symbol pay.
struct SymbolMathData {
    std::string name;
    std::string type;  // as `SymbolEvaluationType` has it, in any case
    float paylineMultiplier = 0;
    std::vector<SymbolPayData> pays;

    SymbolEvaluationType EvaluationType() const;                         // throws for another name
    const SymbolPayData* GetPayData(std::uint32_t matchingCount) const;  // or none
    bool operator==(const SymbolMathData& other) const;
    std::int32_t ReelStripNameHash() const;
    std::string ToString() const;  // name, type and hash
};

}  // namespace Slots

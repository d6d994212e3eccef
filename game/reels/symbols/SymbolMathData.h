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

// What a symbol pays, depending on how many of it match.
struct SymbolMathData {
    std::string name;
    std::string type;  // a name of `SymbolEvaluationType`; ignores case
    float paylineMultiplier = 0;
    std::vector<SymbolPayData> pays;

    SymbolEvaluationType EvaluationType() const;                         // throws for an unknown name
    const SymbolPayData* GetPayData(std::uint32_t matchingCount) const;  // may be null
    bool operator==(const SymbolMathData& other) const;
    std::int32_t ReelStripNameHash() const;
    std::string ToString() const;  // contains name, type and hash
};

}  // namespace Slots

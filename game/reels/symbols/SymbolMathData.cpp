/*
 * Interprets the math data of a symbol: turns its type text into a SymbolEvaluationType, finds its
 * pay for a count, and compares and prints it.
 */
#include "game/reels/symbols/SymbolMathData.h"

#include <boost/algorithm/string/predicate.hpp>

#include "game/core/Errors.h"

namespace Slots {

SymbolEvaluationType SymbolMathData::EvaluationType() const {
    std::optional<SymbolEvaluationType> found;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<SymbolEvaluationType>>([&](auto member) {
        // Case is ignored, so "WILD" and "wild" both give Wild.
        if (boost::iequals(type, member.name)) found = member.value;
    });
    if (!found) throw ArgumentError("there is no symbol type " + type);
    return *found;
}

const SymbolPayData* SymbolMathData::GetPayData(std::uint32_t matchingCount) const {
    // The count must match exactly: with pays for 3 and 5, a count of 4 gives null.
    const auto found = std::ranges::find(pays, matchingCount, &SymbolPayData::symbolCount);
    return found == pays.end() ? nullptr : &*found;
}

bool SymbolMathData::operator==(const SymbolMathData& other) const {
    // Pays are not compared. An unknown type on either side throws.
    return EvaluationType() == other.EvaluationType() && name == other.name;
}

std::int32_t SymbolMathData::ReelStripNameHash() const {
    // The cast can make the hash negative, and std::hash may differ between runs, so do not store
    // it.
    return std::int32_t(std::hash<std::string>()(name));
}

std::string SymbolMathData::ToString() const {
    return name + " - " + type + " - " + std::to_string(ReelStripNameHash());
}

}  // namespace Slots

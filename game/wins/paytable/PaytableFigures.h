#pragma once

#include <boost/json/value.hpp>

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Slots {

class SlotGame;

// Replaces names in braces by the machine's figures. Texts of the paytable contain no numbers themselves, so
// they always agree with what the backend pays.
//
//     {bet} {units} {unit}    the bet; how many units it has; the coins of one, in which symbols pay
//     {lines} {ways} {reels}
//     {direction}             "from the left", or "from the left and from the right"
//     {Base.symbolDetails.WILD.multiplier}
//     {FreeSpins.FreeSpinsEvaluation.freeSpinBonuses.*.spinsAwarded}      "5, 8 or 12"
//
// A path begins with a part of a math model's id, followed by members, classes of evaluations, and indices of
// lists. "*" stands for all elements; equal values are listed once. A path can end with ":min", ":max" or
// ":count".
class PaytableFigures {
public:
    explicit PaytableFigures(SlotGame& machine) : _machine(machine) {}

    std::string FillIn(std::string text);  // unknown names stay in the text, including their braces

private:
    std::optional<std::string> Named(std::string_view name) const;
    std::optional<std::string> AtPath(std::string_view path);
    const boost::json::value& Model(const std::string& partOfId);

    SlotGame& _machine;
    std::map<std::string, boost::json::value> _models;
};

std::string JoinWords(const std::vector<std::string>& words, std::string_view beforeLast);  // "A, B or C"

}  // namespace Slots

#pragma once

#include <boost/json/value.hpp>

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Slots {

class SlotGame;

// No figure is written on a page: its texts name them in braces, and so promise what the backend pays.
//
//     {bet} {units} {unit}    the bet; how many units it has; the coins of one, in which symbols pay
//     {lines} {ways} {reels}
//     {direction}             "from the left", or "from the left and from the right"
//     {Base.symbolDetails.WILD.multiplier}
//     {FreeSpins.FreeSpinsEvaluation.freeSpinBonuses.*.spinsAwarded}      "5, 8 or 12"
//
// A path begins with a part of a math model's id, and goes on through members, classes of evaluations and
// places in lists. "*" takes all, and equal ones are named once; ":min", ":max" or ":count" may follow.
class PaytableFigures {
public:
    explicit PaytableFigures(SlotGame& machine) : _machine(machine) {}

    std::string FillIn(std::string text);  // what is no figure of this machine stays, braces and all

private:
    std::optional<std::string> Named(std::string_view name) const;
    std::optional<std::string> AtPath(std::string_view path);
    const boost::json::value& Model(const std::string& partOfId);

    SlotGame& _machine;
    std::map<std::string, boost::json::value> _models;
};

std::string JoinWords(const std::vector<std::string>& words, std::string_view beforeLast);  // "A, B or C"

}  // namespace Slots

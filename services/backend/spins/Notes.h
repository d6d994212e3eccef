#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Services {

// What has happened in a paid spin and in all that it started, for the search of named outcomes. What happens
// within a run has that run's name in front: "FreeSpins.Retrigger". Of several amounts the highest is kept.
//
// Every spin notes Win (its lines or ways pay), Total (all its win, in bets), FromTheRight, MixedBars,
// MixedWilds, Cascades, Bonus and each bonus's name; every run its name, with the number of its spins.
using SpinNotes = std::map<std::string, double, std::less<>>;

// What an outcome shall be like, such as "Expanded>=2 Total<10 Win !Bonus": all of these terms hold. What
// was not noted counts as 0.
class Wish {
public:
    // Throws for a term that it cannot read.
    explicit Wish(std::string_view terms);
    // What goes without saying: "Loss", "BigWin", "Retrigger" and their like, "PickemWithWin" and
    // "SquallNoWin"; any other name asks for the note of that name.
    static std::string TermsFor(std::string_view outcome);

    bool IsMetBy(const SpinNotes& notes) const;

private:
    struct Term {
        std::string note;
        std::string comparison;
        double amount = 0;
    };
    std::vector<Term> _terms;
};

}  // namespace Services

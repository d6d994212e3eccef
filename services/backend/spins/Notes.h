#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Services {

// Notes about what happens in a paid spin and in all that it starts. The search for named outcomes uses them.
// Notes from a run begin with its name: "FreeSpins.Retrigger". If something is noted several times, the
// highest amount is kept.
//
// Every spin notes Win (its lines or ways pay), Total (all its win, in bets), ScattersWithLines (both pay),
// FromTheRight, MixedBars, MixedWilds, Cascades, Bonus and each bonus's name; every run its name, with the
// number of its spins.
using SpinNotes = std::map<std::string, double, std::less<>>;

// Terms that the notes of an outcome have to fulfil, such as "Expanded>=2 Total<10 Win !Bonus". A missing
// note counts as 0.
class Wish {
public:
    // Throws if a term cannot be read.
    explicit Wish(std::string_view terms);
    // The terms of an outcome that gives none. Usual names, such as "Loss", "BigWin", "Retrigger",
    // "PickemWithWin" and "SquallNoWin", have their own; any other name asks for the note of that name.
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

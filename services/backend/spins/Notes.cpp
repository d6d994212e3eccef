/*
 * Turns the terms of an outcome into comparisons and tests them against the notes of a played
 * spin. The constructor reads the text word by word, and `IsMetBy` looks up the note of each term.
 * `TermsFor` supplies the text where only a name is known.
 */
#include "services/backend/spins/Notes.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace Services {

Wish::Wish(std::string_view terms) {
    std::istringstream words{std::string(terms)};
    for (std::string word; words >> word;) {
        const auto sign = word.find_first_of("<=>");
        if (sign == std::string::npos) {
            // A bare word leaves the amount at 0, so "Win" means Win > 0 and "!Bonus" means Bonus
            // = 0.
            _terms.push_back(word.starts_with('!') ? Term{word.substr(1), "="} : Term{word, ">"});
            continue;
        }
        // In "Total>=10" the sign begins at 5 and the number at 7. For a word that ends with its
        // sign, `min` turns npos into the word's size, so that an empty text is read below, which
        // throws.
        const auto number = std::min(word.find_first_not_of("<=>", sign), word.size());
        Term term{word.substr(0, sign), word.substr(sign, number - sign)};
        if (!(std::istringstream(word.substr(number)) >> term.amount))
            throw std::runtime_error("cannot read the wish " + word);
        _terms.push_back(std::move(term));
    }
}

std::string Wish::TermsFor(std::string_view outcome) {
    // The limits of the wins are those in the game's configuration.
    constexpr std::pair<std::string_view, std::string_view> kUsual[] = {
        {"Loss", "!Total !Bonus"},
        {"Win", "Win Total<3 !Bonus"},
        {"BigWin", "Total>=10 Total<25 !Bonus"},
        {"MegaWin", "Total>=25 Total<50 !Bonus"},
        {"EpicWin", "Total>=50 !Bonus"},
        {"WinFromTheRight", "FromTheRight Total<10 !Bonus"},
        {"FreeSpins", "FreeSpins.Win !Win"},
        {"Retrigger", "FreeSpins.Retrigger"}};
    constexpr std::pair<std::string_view, std::string_view> kEndings[] = {{"WithWin", " Win"},
                                                                          {"NoWin", " !Win"}};
    for (const auto& [name, terms] : kUsual)
        if (outcome == name) return std::string(terms);
    // Only the ending is replaced: "PickemWithWin" becomes "Pickem Win".
    for (const auto& [ending, term] : kEndings)
        if (outcome.ends_with(ending))
            return std::string(outcome.substr(0, outcome.size() - ending.size())).append(term);
    return std::string(outcome);
}

bool Wish::IsMetBy(const SpinNotes& notes) const {
    return std::ranges::all_of(_terms, [&](const Term& term) {
        const auto found = notes.find(term.note);
        const double noted = found == notes.end() ? 0 : found->second;
        // Exactly one of the three signs describes the two amounts, and the term holds if its
        // comparison contains that sign. With 12 noted, ">=10" holds because it contains '>'.
        return term.comparison.find(noted < term.amount   ? '<'
                                    : noted > term.amount ? '>'
                                                          : '=') != std::string::npos;
    });
}

}  // namespace Services

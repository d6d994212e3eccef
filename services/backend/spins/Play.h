#pragma once

#include <string_view>

#include "services/backend/spins/Notes.h"
#include "services/backend/spins/Outcome.h"
#include "services/backend/spins/SpinResult.h"
#include "services/backend/spins/Weighted.h"

namespace Services {

// Plays a paid spin with everything that it starts. Takes each spin through the stages, and gives the rules
// random numbers, further spins and a place for notes.
class Play {
public:
    explicit Play(Chance& source, const GivenSpin& settled = kNothingGiven, SpinNotes* notes = nullptr)
        : chance(source), given(settled), _notes(notes) {}

    // ---- For the machine ----

    // Plays a paid spin up to its bonuses. Without a reel set, the one of the given spin is used, or it is
    // drawn.
    void SpinReels(SpinResult& spin, const MathModel& model, Coins bet, const ReelSet* set = nullptr);
    void PlayBonuses(SpinResult& spin);

    // ---- For rules ----

    // Begins the further spins of a bonus. Set up the run, then finish it or play its spins one by one. Their
    // wins are added to the run and to the spin that has started it.
    SpinRun& BeginRun(SpinResult& starter, std::string_view name, const MathModel& model, int spins);
    void Finish(SpinRun& run);
    SpinResult& SpinOnce(SpinRun& run);

    int DrawStop(const ReelSet& set, int reel);
    // The value that a debug spin has fixed under this name, or null.
    const boost::json::value* Forced(std::string_view member) const {
        return given.forced.empty() ? nullptr : GivenMember(given.forced, member);
    }
    // Like `Forced`, for an index. Throws if there are not so many entries.
    std::optional<int> ForcedIndex(std::string_view member, int entries) const;
    template <class Value>
    int DrawIndex(const Weighted<Value>& table, std::string_view forcingMember) {
        const auto forced = ForcedIndex(forcingMember, table.Size());
        return forced ? *forced : table.DrawIndex(chance);
    }

    // Adds a note for the search of outcomes; otherwise costs nothing. An amount of 0 is not noted.
    void Note(const SpinResult& spin, std::string_view what, double amount = 1) {
        if (_notes && amount != 0) KeepNote(spin, what, amount);
    }
    bool TakesNotes() const { return _notes; }

    static inline const GivenSpin kNothingGiven{};
    Chance& chance;
    const GivenSpin& given;

private:
    const ReelSet& DrawReelSet(const MathModel& model);
    void PlayStages(SpinResult& spin, const std::vector<int>& givenStops);
    void Cascade(SpinResult& spin);
    void NoteWins(const SpinResult& spin);
    void KeepNote(const SpinResult& spin, std::string_view what, double amount);

    SpinNotes* _notes;
};

}  // namespace Services

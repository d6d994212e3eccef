#pragma once

#include <string_view>

#include "services/backend/spins/Notes.h"
#include "services/backend/spins/Outcome.h"
#include "services/backend/spins/SpinResult.h"
#include "services/backend/spins/Weighted.h"

namespace Services {

// A paid spin in the making, with all that it starts: takes each spin through the stages, and gives the rules
// their luck, their further spins and a place for notes.
class Play {
public:
    explicit Play(Chance& source, const GivenSpin& settled = kNothingGiven, SpinNotes* notes = nullptr)
        : chance(source), given(settled), _notes(notes) {}

    // ---- For the machine ----

    // A paid spin up to its bonuses, on that reel set or else on the given or a drawn one.
    void SpinReels(SpinResult& spin, const MathModel& model, Coins bet, const ReelSet* set = nullptr);
    void PlayBonuses(SpinResult& spin);

    // ---- For rules ----

    // A run of that spin's bonus. Set it up, then finish it, or take its spins one by one: each pays into
    // the run and into the spin that started it.
    SpinRun& BeginRun(SpinResult& starter, std::string_view name, const MathModel& model, int spins);
    void Finish(SpinRun& run);
    SpinResult& SpinOnce(SpinRun& run);

    int DrawStop(const ReelSet& set, int reel);
    // What a debug spin has settled under that name, if anything.
    const boost::json::value* Forced(std::string_view member) const {
        return given.forced.empty() ? nullptr : GivenMember(given.forced, member);
    }
    // The same for an index into so many entries. Throws for one beyond them.
    std::optional<int> ForcedIndex(std::string_view member, int entries) const;
    template <class Value>
    int DrawIndex(const Weighted<Value>& table, std::string_view forcingMember) {
        const auto forced = ForcedIndex(forcingMember, table.Size());
        return forced ? *forced : table.DrawIndex(chance);
    }

    // Costs nothing unless somebody is looking for an outcome. An amount of 0 is no note.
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

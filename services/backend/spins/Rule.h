#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "services/backend/spins/Play.h"

namespace Services {

class SlotMachine;

// The window between two steps of a cascade: winning symbols have been removed, and the others have not
// fallen yet.
struct Clearing {
    Window& window;
    CellSet gone;  // the empty cells; a rule may add cells, or fill some and remove them from here
};

// A feature or bonus of a machine, made from its record in the math model. A rule has no state; data are kept
// in the records of the spin or of its run. A rule overrides, in public, the stages that it needs. Within a
// stage, rules act in the order of the model's early, main and late lists.
class Rule {
public:
    virtual ~Rule() = default;

    // For rules that hold reels or change the reel set.
    virtual void BeforeStops(SpinResult&, Play&) const {}
    // For rules that change cells, or give them multipliers. No such rule goes with cascades.
    virtual void OnWindow(SpinResult&, Play&) const {}
    // The last of the spin's cascades has been paid.
    virtual void OnCleared(SpinResult&, Clearing&, Play&) const {}
    // Lines and scatters are paid. A rule that finds its bonus won calls `WinBonus`.
    virtual void Trigger(SpinResult&, Play&) const {}
    // For rules that multiply wins, or pay a second window. Bonuses that come only if no other is won are won
    // here.
    virtual void AfterLines(SpinResult&, Play&) const {}
    // Plays a bonus that the spin has won. Bonuses are measured by themselves, so the mean win of one on a
    // paid spin may depend only on its kind. For the rule of a choice, the kind is the chosen index.
    virtual void PlayBonus(SpinResult&, int /*kind*/, Play&) const {}

    // ---- What a bonus tells the machine ----

    // The name of the bonus in notes and measured figures.
    virtual std::string_view Name() const { return "Bonus"; }
    virtual int Choices() const { return 0; }
    // True if jackpots are won within this bonus. The reels are then drawn until they start it.
    virtual bool ShowsJackpots() const { return false; }
    // The highest prize in bets that the client keeps in 32 bits. Limits the bets of the machine.
    virtual double HighestPrize() const { return 0; }
    // The total bets from which it has other prizes. Their mean has to stay the same.
    virtual std::vector<Coins> BetSteps() const { return {}; }

    // ---- What a rule knows exactly, and so need not be found by play. Play checks all of it ----

    // The mean win of the bonus in bets, if it can be calculated.
    virtual std::optional<double> Worth(int /*kind*/) const { return std::nullopt; }
    // The chance of each kind on a spin of this reel set, if it can be calculated. Kinds that are too rare to
    // be met are then measured on a spin that has won another kind.
    virtual std::optional<std::vector<double>> Chances(const ReelSet&) const { return std::nullopt; }
    // For rules that act on stops, window or lines: false for reel sets whose pay they don't change.
    virtual bool ChangesPay(const ReelSet&) const { return true; }
    // The mean win of the set's lines or ways after this rule has changed them, if no other rule does.
    virtual std::optional<double> ChangedLinesWorth(const ReelSet&) const { return std::nullopt; }
    // True if the rule changes how many of these symbols a spin shows.
    virtual bool ChangesCount(SymbolSet) const { return false; }

    template <class SomeRule>
    static constexpr Stages::Needed StagesOf() {
        return {IsOwn(&SomeRule::BeforeStops), IsOwn(&SomeRule::OnWindow),   IsOwn(&SomeRule::OnCleared),
                IsOwn(&SomeRule::Trigger),     IsOwn(&SomeRule::AfterLines), IsOwn(&SomeRule::PlayBonus)};
    }

private:
    template <class Function, class Owner>
    static constexpr bool IsOwn(Function Owner::*) {
        return !std::is_same_v<Owner, Rule>;
    }
};

// The arguments of a rule's constructor, which throws for values that the client could not show.
struct RuleSetup {
    const boost::json::object& record;
    const MathModel& model;
    const SlotMachine& machine;  // already has all models, but not their rules

    // Reads a member. Throws if the record does not have it.
    const boost::json::value& operator[](std::string_view member) const;
    int Number(std::string_view member) const;
    std::string Text(std::string_view member) const;
    Symbol SymbolIn(std::string_view member) const { return model.SymbolNamed(Text(member)); }
    SymbolSet TypeIn(std::string_view member) const { return model.SymbolsOfType(Text(member)); }
    int ReelIn(std::string_view member) const;
    std::vector<int> ReelsIn(std::string_view member) const;
    const MathModel& ModelIn(std::string_view member) const;

    bool Has(std::string_view member) const { return GivenMember(record, member); }
    bool IsBaseGame() const;
};

void Require(bool holds, std::string_view what);

struct RuleMaker {
    std::string_view type;
    std::string_view member;
    bool isSet;
    std::unique_ptr<const Rule> (*make)(const RuleSetup&);
    Stages::Needed stages;
};
std::vector<RuleMaker>& RuleMakers();

// Registers a rule, beside its class, for the records with that "$type":
//     const RuleFor<MysteryRule> mysteryRule("MysterySymbolEvaluation");
// If a member is named, the rule is made only for records in which it is set and not false; or, with a last
// argument of false, only for all others.
template <class SomeRule>
struct RuleFor {
    explicit RuleFor(std::string_view type, std::string_view member = {}, bool isSet = true) {
        const auto make = [](const RuleSetup& setup) -> std::unique_ptr<const Rule> {
            return std::make_unique<const SomeRule>(setup);
        };
        RuleMakers().push_back({type, member, isSet, make, Rule::StagesOf<SomeRule>()});
    }
};

}  // namespace Services

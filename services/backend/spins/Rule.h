#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "services/backend/spins/Play.h"

namespace Services {

class SlotMachine;

// The window between two steps of a cascade, before the rest sinks and the strips fill the gaps.
struct Clearing {
    Window& window;
    CellSet gone;  // a rule may take more away, or fill cells and remove them from here
};

// One feature or bonus of a machine, drawn from its record in the math model. A rule holds no state: what it
// keeps goes into the records of the spin or of its run. It overrides, in public, the stages that it needs;
// within a stage rules act in the order of the model's early, main and late lists.
class Rule {
public:
    virtual ~Rule() = default;

    // Holds reels, or changes the reel set.
    virtual void BeforeStops(SpinResult&, Play&) const {}
    // Changes cells, and gives them multipliers.
    virtual void OnWindow(SpinResult&, Play&) const {}
    // The last of the spin's cascades has been paid.
    virtual void OnCleared(SpinResult&, Clearing&, Play&) const {}
    // Lines and scatters are paid: does the spin win the bonus? Says so with `WinBonus`.
    virtual void Trigger(SpinResult&, Play&) const {}
    // Multiplies wins, or pays a second window. What must give way to other bonuses is won here.
    virtual void AfterLines(SpinResult&, Play&) const {}
    // Plays a bonus that the spin has won. On a paid spin its worth may depend on nothing but its kind, for
    // it is measured apart. For the rule of a model's choice the kind is the index chosen.
    virtual void PlayBonus(SpinResult&, int /*kind*/, Play&) const {}

    // ---- What a bonus tells the machine ----

    // In notes, and among the measured figures.
    virtual std::string_view Name() const { return "Bonus"; }
    virtual int Choices() const { return 0; }
    // A personal jackpot is won within this bonus: the reels of its spin are drawn until they start it.
    virtual bool ShowsJackpots() const { return false; }
    // In bets, of what the client holds in 32 bits.
    virtual double HighestPrize() const { return 0; }

    // ---- What a rule knows exactly, and so need not be found by play. Play checks all of it ----

    // The mean win of its bonus, in bets.
    virtual std::optional<double> Worth(int /*kind*/) const { return std::nullopt; }
    // The chance of each kind on a spin of that reel set. A kind that is too rare to turn up is then played
    // on a spin that has won another.
    virtual std::optional<std::vector<double>> Chances(const ReelSet&) const { return std::nullopt; }
    // Asked of a rule that acts on stops, window or lines: false for a reel set whose pay it leaves alone.
    virtual bool ChangesPay(const ReelSet&) const { return true; }
    // The mean win of that set's lines or ways, if no other rule has a hand in them.
    virtual std::optional<double> ChangedLinesWorth(const ReelSet&) const { return std::nullopt; }
    // True if the strips alone no longer tell how many of these symbols a spin shows.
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

// What a rule is built from. It throws for what the client could not present.
struct RuleSetup {
    const boost::json::object& record;
    const MathModel& model;
    const SlotMachine& machine;  // has all its models by now, but not yet their rules

    // Members that the record must have.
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
    std::unique_ptr<const Rule> (*make)(const RuleSetup&);
    Stages::Needed stages;
};
std::vector<RuleMaker>& RuleMakers();

// Registers a rule, beside its class, for the records with that "$type":
//     const RuleFor<MysteryRule> mysteryRule("MysterySymbolEvaluation");
// With a member, only for records that have it and don't set it to false.
template <class SomeRule>
struct RuleFor {
    explicit RuleFor(std::string_view type, std::string_view member = {}) {
        const auto make = [](const RuleSetup& setup) -> std::unique_ptr<const Rule> {
            return std::make_unique<const SomeRule>(setup);
        };
        RuleMakers().push_back({type, member, make, Rule::StagesOf<SomeRule>()});
    }
};

}  // namespace Services

#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

struct OpenChoiceRecord : RuleRecord {
    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        reply["choice"].emplace_object()["continueState"] = {{"mathModelId", spin.model->id},
                                                             {"betAmount", spin.bet}};
    }
};

// Symbols that let the player choose between bonuses. The spin ends here; `SlotMachine::Continue` plays the
// rest, by the rule of the model's "choiceEvaluation".
class ChoiceInitiationRule : public SymbolBonus {
public:
    explicit ChoiceInitiationRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("triggerSymbolCount")) {
        Require(setup.IsBaseGame() && Model().choice && Model().choice->Choices() > 0,
                "it needs a base game with something to choose from");
    }

    void PlayBonus(SpinResult& spin, int, Play&) const override {
        spin.opensChoice = true;
        spin.records.Keep<OpenChoiceRecord>();
    }

    std::string_view Name() const override { return "Choice"; }
    // All choices are worth the same on average. One that is left open is settled with the first.
    std::optional<double> Worth(int) const override { return Model().choice->Worth(0); }
    double HighestPrize() const override { return 1; }  // the bet itself
};
const RuleFor<ChoiceInitiationRule> choiceInitiationRule("ChoiceInitiationEvaluation");

}  // namespace
}  // namespace Services

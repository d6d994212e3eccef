/*
 * Covers whole reels with one symbol and records them for the reply. The rule passes the same
 * reels to StackReels on every spin, and its constructor checks them once against the model;
 * StackReels itself checks nothing, so its callers must pass reels that exist and may be covered.
 */
#include "services/backend/spins/rules/StackedReels.h"

#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

struct StackedReelsRecord : RuleRecord {
    Symbol symbol = 0;
    // Indexed by reel, so the reply lists each reel once and in rising order, whatever order the
    // reels were given in.
    std::array<bool, kMaxReels> isStacked{};

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        auto& result = reply["stackedReelResult"].emplace_object();
        result["symbolName"] = spin.model->symbols[symbol].name;
        auto& reels = result["stackedReels"].emplace_array();
        for (int reel = 0; reel < kMaxReels; ++reel)
            if (isStacked[reel]) reels.push_back(reel);
    }
};

// Fills the same reels on every spin.
class StackedReelsRule : public Rule {
public:
    explicit StackedReelsRule(const RuleSetup& setup)
        : _symbol(setup.SymbolIn("stackedSymbolName")), _reels(setup.ReelsIn("stackedReels")) {
        const MathModel& model = setup.model;
        Require(!model.specials.Has(_symbol), "only ordinary symbols and wilds fill a reel");
        for (const int reel : _reels) {
            // An ordinary symbol may still fill reel 0, and so may a wild if the model has no bet
            // interval.
            Require(reel > 0 || !model.betInterval || !model.wilds.Has(_symbol),
                    "a way cannot begin with a wild");
            // Any of the model's reel sets may be spun, so a special symbol in sight on one of
            // them is enough to refuse the setup.
            for (const ReelSet& set : model.reelSets)
                Require(model.MostOnShow(set, reel, model.specials) == 0,
                        "a stack would cover a special symbol");
        }
    }

    void OnWindow(SpinResult& spin, Play&) const override { StackReels(spin, _reels, _symbol); }

private:
    Symbol _symbol;
    std::vector<int> _reels;
};
const RuleFor<StackedReelsRule> stackedReelsRule("StackedReelEvaluation");

}  // namespace

void StackReels(SpinResult& spin, std::span<const int> reels, Symbol symbol) {
    auto& record = spin.records.Keep<StackedReelsRecord>();
    record.symbol = symbol;
    for (const int reel : reels) {
        spin.Cover(spin.model->WholeReel(reel), symbol);
        record.isStacked[reel] = true;
    }
}

}  // namespace Services

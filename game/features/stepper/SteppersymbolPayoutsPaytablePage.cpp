/*
 * Builds a paytable page from the pays in a math model. Load picks the model, walks through the
 * symbols in display order and copies one view from the prefab for each count that pays. It then
 * fills the view through its methods, which add symbols or text to one container and write the
 * payout into one label. The mixed bars get their view during the same walk, since its place
 * depends on the pays met so far.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/core/text/Parse.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Wins.h"
#include "game/ui/widgets/FormatUtils.h"
#include "game/wins/paytable/SymbolPayouts.h"

namespace Slots {

class StepperSymbolText : public Engine::Component {
public:
    void SetSymbolText(std::string text) { _symbolText->SetText(std::move(text)); }

private:
    Engine::Ref<Engine::Label> _symbolText;
    AUTHORED(StepperSymbolText, _symbolText)
};
DESCRIBED(StepperSymbolText, Engine::Component);

// Shows symbols side by side, as on the glass of a cabinet, and what they pay.
class StepperSymbolPayoutView : public BasePaytablePage {
public:
    // Nothing to load here: the page that copies this view fills it afterwards.
    void Load() override {}

    // Adds one more symbol to the row.
    void SetPayouts(const std::string& symbolName, const RecordMap<SpinModel::Int32>& argSymbolCountValues,
                    int argSymbolCount) {
        CreatePaytableSymbol(symbolName);
        // The counts are text keys in the model. If the count is not found, or has no pay, the
        // symbol is still added and the label keeps its text.
        if (const auto* pay = argSymbolCountValues.Find(std::to_string(argSymbolCount)); pay && *pay)
            SetPayoutText(FormatUtils::AbbreviateValue(**pay));
    }
    void SetPayoutText(std::string text) { PayoutText->SetText(std::move(text)); }
    void CreateSymbolText(std::string argText) {
        Engine::Content::Copy(*stepperSymbolTextPrefab, SymbolContainer).SetSymbolText(std::move(argText));
    }
    Symbol* CreatePaytableSymbol(const std::string& argSymbolName) {
        return CreateStepperSymbol(argSymbolName, SymbolContainer, SymbolScale);
    }

private:
    float SymbolScale = 1;
    Engine::Ref<Engine::Label> PayoutText;
    Engine::Ref<Engine::SceneObject> SymbolContainer;
    Engine::Ref<StepperSymbolText> stepperSymbolTextPrefab;
    AUTHORED(StepperSymbolPayoutView, SymbolScale, PayoutText, SymbolContainer, stepperSymbolTextPrefab)
};
DESCRIBED(StepperSymbolPayoutView, BasePaytablePage);

// Has a view for each symbol and count that pays, one for mixed wilds, and one for mixed bars.
class SteppersymbolPayoutsPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        // The view for mixed bars is placed after the first view that pays no more than this.
        constexpr int kAnyBarFollows = 5;
        const auto model = GetMathModel(Machine().MachineName());
        bool hasAnyBar = false;
        for (const auto& [name, detail] : SymbolsInDisplayOrder(Machine(), *model)) {
            if (!detail->SymbolCountValues) continue;
            const auto& pays = *detail->SymbolCountValues;
            for (const auto& [count, pay] : InOrderOfViews(pays)) {
                StepperSymbolPayoutView& view = AddView();
                // This symbol gets a text, one WILD1 and one WILD2 instead of a full row. The
                // continue also skips the test below, so its pay does not bring in the view for
                // mixed bars.
                if (name == "WILD2") {
                    view.CreateSymbolText("Any Combination of Three");
                    view.CreatePaytableSymbol("WILD1");
                    view.SetPayouts(name, pays, count);
                    continue;
                }
                // Each call adds one symbol and writes the same payout again, so a count of 3
                // gives three symbols and one text.
                for (int shown = 0; shown < count; ++shown) view.SetPayouts(name, pays, count);
                // With pays of 10, 5 and 2 in this order, the 10 fails the first test and leaves
                // the flag alone, the 5 sets it and adds the view, and the 2 finds it set. If no
                // pay is 5 or less, the view is not made.
                if (pay <= kAnyBarFollows && !std::exchange(hasAnyBar, true)) CreateAnyBarWin(*model);
            }
        }
    }

private:
    // The numbers of symbols, with what they pay. If the model lists its pays in ascending order, the highest
    // number comes first.
    static std::vector<std::pair<int, int>> InOrderOfViews(const RecordMap<SpinModel::Int32>& pays) {
        std::vector<std::pair<int, int>> views;
        for (const auto& [count, pay] : pays)
            if (pay > 0) views.emplace_back(ParseNumber<std::int32_t>(count).value_or(0), *pay);
        // Pairs are compared by count first, which gives 3, 4, 5, or 5, 4, 3 after the reversal.
        std::ranges::sort(views);
        if (ArePaysAscending(pays)) std::ranges::reverse(views);
        return views;
    }

    StepperSymbolPayoutView& AddView() const {
        return Engine::Content::Copy(*StepperSymbolPayoutViewPrefab, gridLayoutGrp);
    }

    void CreateAnyBarWin(const SpinModel::MathModel& model) const {
        StepperSymbolPayoutView& view = AddView();
        for (int shown = 0; shown < 3; ++shown) view.CreatePaytableSymbol("ANYBAR");
        const auto lines = MathModelExtensions::GetEvaluation<SpinModel::PaylineEvaluation>(model);
        const auto bars = lines ? lines->BarSymbolDetail : nullptr;
        // The first entry alone supplies the payout, so the list must be tested for being empty
        // before begin() is read.
        const bool pays = bars && bars->SymbolCountValues && !bars->SymbolCountValues->empty();
        view.SetPayoutText(pays ? Decimal(bars->SymbolCountValues->begin()->second) : "");
    }

    std::shared_ptr<SpinModel::MathModel> GetMathModel(const std::string& machineName) const {
        const auto& current = Machine().MathModel();
        const auto freeSpins = MathModelExtensions::GetEvaluation<SpinModel::FreeSpinsEvaluation>(*current);
        if (!IsSecondaryPaytable || !freeSpins) return current;
        const auto spun =
            MathModelRepository::GetMathModel(machineName, freeSpins->MathModelIdToSpin.value_or(""));
        // If the model for the free spins is not found, the page falls back to the current one and
        // still has pays to show.
        return spun ? spun : current;
    }

    Engine::Ref<StepperSymbolPayoutView> StepperSymbolPayoutViewPrefab;
    Engine::Ref<Engine::SceneObject> gridLayoutGrp;
    bool IsSecondaryPaytable = false;  // if true, the page shows the pays of the free spins
    AUTHORED(SteppersymbolPayoutsPaytablePage, StepperSymbolPayoutViewPrefab, gridLayoutGrp,
             IsSecondaryPaytable)
};
DESCRIBED(SteppersymbolPayoutsPaytablePage, BasePaytablePage);

}  // namespace Slots

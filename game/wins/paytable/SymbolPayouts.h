#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "game/spin_service/model/MathModel.h"
#include "game/wins/paytable/BasePaytablePage.h"

// Shows the payouts of the symbols, as defined by the math model: in units of the bet.
namespace Slots {

using SymbolList = std::vector<std::pair<std::string, std::shared_ptr<SpinModel::SymbolDetail>>>;
SymbolList SymbolsInDisplayOrder(const SlotGame& machine, const SpinModel::MathModel& model);
bool ArePaysAscending(const RecordMap<SpinModel::Int32>& pays);

// A symbol and its payouts: a row for each number of symbols that wins.
class SymbolPayoutView : public BasePaytablePage {
public:
    void Load() override {}
    void SetPayouts(const std::string& symbolName, const SpinModel::SymbolDetail* symbolMathData,
                    bool special);

private:
    float SymbolScale = 1, SpecialScale = 1.25f;
    Labels SymbolCounts, PayoutText;  // beginning with the smallest payout
    Placeholders PayoutContainer;
    Engine::Ref<Engine::SceneObject> SymbolContainer;
    AUTHORED(SymbolPayoutView, SymbolScale, SpecialScale, SymbolCounts, PayoutText, PayoutContainer,
             SymbolContainer)
};

// The page of all symbols that pay. Special symbols have a row of their own, the others stand in rows of
// five.
class SymbolPayoutsPaytablePage : public BasePaytablePage {
public:
    void Load() override;

private:
    std::shared_ptr<SpinModel::MathModel> GetMathModel(const std::string& machineName) const;
    static bool IsSpecial(const SpinModel::Text& type) { return type != "default"; }
    Engine::SceneObject& RowOfBasicSymbol(int index) const;

    Engine::Ref<Engine::Label> DescriptionText;
    Engine::Ref<SymbolPayoutView> SymbolPayoutViewPrefab;
    Engine::Ref<Engine::SceneObject> SpecialsRow, UpperBasicRow, LowerBasicRow;
    Engine::OptionalRef<Engine::SceneObject> OverflowBasicRow;
    bool IsSecondaryPaytable = false;  // true if the page shows the payouts in the free spins of the wheel
    AUTHORED(SymbolPayoutsPaytablePage, DescriptionText, SymbolPayoutViewPrefab, SpecialsRow, UpperBasicRow,
             LowerBasicRow, OverflowBasicRow, IsSecondaryPaytable)
};

}  // namespace Slots

/*
 * Lists the machine's paying symbols with their payouts, in the display order of the machine's
 * configuration. SymbolPayoutsPaytablePage picks the math model, asks SymbolsInDisplayOrder for
 * the symbols, chooses a row for each, and copies a SymbolPayoutView into it. The view then
 * creates the symbol and writes one line for each number of symbols that pays.
 */
#include "game/wins/paytable/SymbolPayouts.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/core/text/Parse.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Wheels.h"
#include "game/ui/widgets/FormatUtils.h"

namespace Slots {

DESCRIBED(SymbolPayoutView, BasePaytablePage);
DESCRIBED(SymbolPayoutsPaytablePage, BasePaytablePage);

constexpr int kSymbolsInARow = 5;

// Without a display order the list is empty. Names for which the model has no details are logged
// and left out, so the details in the result are not null.
SymbolList SymbolsInDisplayOrder(const SlotGame& machine, const SpinModel::MathModel& model) {
    SymbolList symbols;
    const auto& order = machine.Config()->SymbolDisplayOrder();
    if (!order) {
        Engine::LogError("SymbolDisplayOrder in SlotGameConfig cannot be found.");
        return symbols;
    }
    for (const std::string& name : order->DisplayOrder()) {
        const auto* detail = model.SymbolDetails ? model.SymbolDetails->Find(name) : nullptr;
        if (detail && *detail)
            symbols.emplace_back(name, *detail);
        else
            Engine::LogError("Unable to find: " + name);
    }
    return symbols;
}

// Compares the later pays with the first one that is set and not negative: 5, 20, 100 is
// ascending, 100, 20, 5 is not. Without such a pay the result is false.
bool ArePaysAscending(const RecordMap<SpinModel::Int32>& pays) {
    const auto first = std::ranges::find_if(pays, [](const auto& entry) { return entry.second >= 0; });
    return std::any_of(first, pays.end(), [&](const auto& entry) { return entry.second > first->second; });
}

// ---- A symbol ----

void SymbolPayoutView::SetPayouts(const std::string& symbolName,
                                  const SpinModel::SymbolDetail* symbolMathData, bool special) {
    if (!symbolMathData || !symbolMathData->SymbolCountValues)
        return Engine::Log(
            Engine::LogLevel::Info, "Paytable",
            (symbolMathData ? "NULL ref _symbolMathData.pays : " : "NULL ref _symbolMathData : ") +
                symbolName);
    const float scale = special ? SpecialScale : 1;
    // Multiplies the scale that the copy already has, so a special symbol must be set up only once
    // per copy.
    Host().SetScale(Host().place.scale * scale);
    CreateSymbol(symbolName, SymbolContainer, SymbolScale * scale);
    // Hides the rows of the prefab first; the loop below shows those it fills.
    for (const auto& row : PayoutContainer) row->SetActive(false);

    auto pays = symbolMathData->SymbolCountValues->Entries();
    // Entries without a value have to go, because the loop dereferences each pay.
    std::erase_if(pays, [](const auto& entry) { return !entry.second; });
    // Puts the lowest pay first: 100, 20, 5 is reversed to 5, 20, 100.
    if (!ArePaysAscending(*symbolMathData->SymbolCountValues)) std::ranges::reverse(pays);
    // The lists come from the content and may differ in length. The shortest one decides, and pays
    // beyond it are not shown.
    const auto rows = std::min({pays.size(), SymbolCounts.size(), PayoutText.size(), PayoutContainer.size()});
    for (std::size_t row = 0; row < rows; ++row) {
        SymbolCounts[row]->SetText(std::to_string(ParseNumber<std::int32_t>(pays[row].first).value_or(0)) +
                                   " =");
        PayoutText[row]->SetText(FormatUtils::AbbreviateValue(*pays[row].second));
        PayoutContainer[row]->SetActive(true);
    }
}

// ---- The page ----

void SymbolPayoutsPaytablePage::Load() {
    // Counts basic symbols only, so that specials in between leave no gaps in the basic rows.
    int basics = 0;
    bool hasSpecials = false;
    for (const auto& [name, detail] :
         SymbolsInDisplayOrder(Machine(), *GetMathModel(Machine().MachineName()))) {
        // Symbols that do not pay by themselves get no view and do not count for the layout.
        if (!detail->SymbolCountValues || detail->SymbolCountValues->empty()) continue;
        const bool special = IsSpecial(detail->SymbolType);
        hasSpecials |= special;
        Engine::SceneObject& row = special ? *SpecialsRow : RowOfBasicSymbol(basics++);
        row.SetActive(true);
        Engine::Content::Copy(*SymbolPayoutViewPrefab, &row).SetPayouts(name, detail.get(), special);
    }
    FillIn(DescriptionText, {BuildSymbolExceptionPhrase()});
    SpecialsRow->SetActive(hasSpecials);
}

// Indices 0 to 4 go to the upper row and 5 to 9 to the lower one. From 10 on they go to the
// overflow row, or also to the lower one if there is no overflow row.
Engine::SceneObject& SymbolPayoutsPaytablePage::RowOfBasicSymbol(int index) const {
    if (index < kSymbolsInARow) return *UpperBasicRow;
    return index >= 2 * kSymbolsInARow && OverflowBasicRow ? *OverflowBasicRow : *LowerBasicRow;
}

std::shared_ptr<SpinModel::MathModel> SymbolPayoutsPaytablePage::GetMathModel(
    const std::string& machineName) const {
    // The machine's main model is the fallback whenever the search for a secondary one leads
    // nowhere.
    auto model = Machine().MathModel();
    if (!IsSecondaryPaytable) return model;
    const auto wheel = MathModelExtensions::GetEvaluation<SpinModel::WeightedTieredBonusEvaluation>(*model);
    // Only the first tier is searched.
    const auto tier = wheel && SpinModel::HasAny(wheel->BonusTiers) ? wheel->BonusTiers->front() : nullptr;
    if (!tier || !tier->Bonuses) return model;
    for (const auto& bonus : *tier->Bonuses) {
        const auto* spins = dynamic_cast<const SpinModel::WeightedFreeSpinBonusWithRetrigger*>(bonus.get());
        if (!spins || !spins->MathModelIdToSpin) continue;
        // The loop does not stop at a match, so the last bonus whose model is found decides.
        if (auto spun = MathModelRepository::GetMathModel(machineName, *spins->MathModelIdToSpin))
            model = spun;
    }
    return model;
}

}  // namespace Slots

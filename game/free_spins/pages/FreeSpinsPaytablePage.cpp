/*
 * Reads the free spin awards and the highest drawn multiplier of a machine, and builds the texts
 * of a paytable page from them. The two free functions also serve other pages and turn a missing
 * bonus or feature into an empty list or 0, so callers need no checks of their own for these.
 */
#include "game/free_spins/pages/FreeSpinsPaytablePage.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/IFreeSpinsMultiplierFeature.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(FreeSpinsPaytablePage, BasePaytablePage);

FreeSpinAwards FreeSpinAwardsOf(const SlotGame& machine) {
    const auto* bonus = machine.BonusFactory().GetAnyBonusAs<FreeSpinBonus>();
    if (!bonus || !bonus->FreeSpinsEvaluation()) return {};
    // Works on a copy of the list, so removing the null entries does not change the evaluation
    // itself. Callers rely on the removal and use the entries without a check.
    auto awards = bonus->FreeSpinsEvaluation()->FreeSpinBonuses.value_or(FreeSpinAwards());
    std::erase(awards, nullptr);
    return awards;
}

std::uint32_t HighestDrawnMultiplier(const SlotGame& machine) {
    const auto* feature = machine.FeatureFactory().GetFeatureAs<IFreeSpinsMultiplierFeature>();
    return feature ? feature->HighestMultiplier() : 0;
}

void FreeSpinsPaytablePage::Load() {
    const FreeSpinAwards awards = FreeSpinAwardsOf(Machine());
    // The number of symbols is dereferenced below. Without it, the page keeps its texts and gets
    // no scatters.
    if (awards.empty() || !awards[0]->SymbolCount) return;
    const SpinModel::FreeSpinBonus& award = *awards[0];
    MultiplierAmountText->SetText(Decimal(award.SpinsAwarded));

    const std::uint32_t highest = HighestDrawnMultiplier(Machine());
    // A drawn multiplier takes precedence over the fixed one of the award. If neither exists, the
    // result is 0 and `times` stays empty.
    const float multiplier = highest > 0 ? float(highest) : float(award.Multiplier.value_or(0));
    const std::string times = multiplier > 0 ? SlotsUtils::MultiplierText(multiplier) : "";
    MultiplierDescriptionText->SetText((highest > 0 ? "Up to " : "") + times + " MULTIPLIER");
    // A multiplier of 1 or less changes no payout, so its label is not shown.
    ShowLabel(MultiplierDescriptionText, multiplier > 1);

    const std::string prize =
        highest > 0 ? "FREE Spins! More symbols = MORE Spins! Each payout will be multiplied by "
                      "a random number, up to " +
                          times + "."
                    : "FREE spins!";
    // Each variant of the prize ends its own sentence, which is why the template has no
    // punctuation after the second placeholder.
    DescriptionText->SetText(Format(
        "Earn {0} or more Scatter symbols to win {1} Scatter can be retriggered to keep the streak going!",
        *award.SymbolCount, prize));
    PlaceScatters();
}

void FreeSpinsPaytablePage::PlaceScatters() {
    for (const auto& placeholder : FreeSpinSymbols) {
        // A missing placeholder is logged and skipped, and the remaining ones still get their
        // symbol.
        if (placeholder)
            CreateSymbol("Scatter", placeholder, SymbolScale);
        else
            Engine::LogError(
                "Null FreeSpinSymbol container found when trying to add a scatter symbol into the paytable.");
    }
}

}  // namespace Slots

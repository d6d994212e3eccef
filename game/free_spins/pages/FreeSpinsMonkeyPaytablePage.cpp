/*
 * Fills a paytable page from the free spin awards of the machine, its profile and its multiplier
 * feature. `Load` begins with the texts that need no bonus, and stops there if the machine has
 * none for free spins. The awards then supply both the panels and the list of scatter counts in
 * the descriptions. Award, labels and panel belong together by their index.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/pages/FreeSpinsPaytablePage.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/wins/paytable/PaylinesPageManager.h"

namespace Slots {

// Shows each award of free spins on a panel of its own, and further rules of the machine below them.
class FreeSpinsMonkeyPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbols(FindSymbolDetail("SCATTER") ? "Scatter" : "Bonus", FreeSpinSymbols, SymbolScale);
        const auto& profile = TheGameState().CurrentMachineProfile;
        // Without a profile, or with an ante below 1, the description of the base scatter win is
        // shown.
        ShowLabel(profile && profile->ante >= 1 ? _anteDescription : _baseScatterWinDescription, true);
        // A highest multiplier of 0 means that none is drawn, so the label is neither shown nor
        // filled in here.
        if (const std::uint32_t highest = HighestDrawnMultiplier(Machine())) {
            ShowLabel(_crazyMultiplierDescription, true);
            FillIn(_crazyMultiplierDescription, {highest});
        }
        const auto* bonus = FindBonus<FreeSpinBonus>();
        if (!bonus) return;
        if (bonus->MathhModel())
            ShowLabel(_rightToLeftPaylineDescription, LinesOf(*bonus->MathhModel()).paysFromTheRight);

        const FreeSpinAwards awards = FreeSpinAwardsOf(Machine());
        FillPanels(awards);
        std::string counts;  // "3, 4, or 5"
        // One award gives "3", two give "3, or 4". Without awards the text stays empty, and the
        // retrigger description is not shown by the line below.
        for (std::size_t i = 0; i < awards.size(); ++i)
            counts += (i == 0                   ? ""
                       : i + 1 == awards.size() ? ", or "
                                                : ", ") +
                      Decimal(awards[i]->SymbolCount);
        if (!awards.empty()) ShowLabel(_retriggerDescription, true);
        FillIn(_retriggerDescription, {counts});
        FillIn(_baseScatterWinDescription, {counts});
    }

private:
    // Awards with the same number of spins as the first one share its panel.
    void FillPanels(const FreeSpinAwards& awards) {
        // Hides the panels for which there is no award.
        for (std::size_t i = awards.size(); i < _parentScatterObjects.size(); ++i)
            _parentScatterObjects[i]->SetActive(false);
        // For 3, 4 and 5 scatters with 10, 10 and 15 spins, panel 1 is hidden, panel 0 reads "3,
        // 4", and panel 2 keeps its own "5". The bounds are checked for each list, because a
        // machine may have more awards than the page has labels or panels.
        for (std::size_t i = 0; i < awards.size(); ++i) {
            const std::string count = Decimal(awards[i]->SymbolCount);
            if (i < _freeSpinValues.size()) FillIn(_freeSpinValues[i], {Decimal(awards[i]->SpinsAwarded)});
            if (i < _scatterTriggerValues.size()) _scatterTriggerValues[i]->SetText(count);
            if (i == 0 || awards[i]->SpinsAwarded != awards[0]->SpinsAwarded) continue;
            if (i < _parentScatterObjects.size()) _parentScatterObjects[i]->SetActive(false);
            // Relies on the first pass having overwritten this label. That also removes counts
            // appended by an earlier `Load`.
            if (!_scatterTriggerValues.empty())
                _scatterTriggerValues[0]->SetText(_scatterTriggerValues[0]->Text() + ", " + count);
        }
    }

    Placeholders FreeSpinSymbols, _parentScatterObjects;
    float SymbolScale = 1;
    Labels _freeSpinValues, _scatterTriggerValues;
    Engine::OptionalRef<Engine::Label> _anteDescription, _retriggerDescription,
        _rightToLeftPaylineDescription, _baseScatterWinDescription, _crazyMultiplierDescription;
    AUTHORED(FreeSpinsMonkeyPaytablePage, FreeSpinSymbols, SymbolScale, _freeSpinValues,
             _scatterTriggerValues, _parentScatterObjects, _anteDescription, _retriggerDescription,
             _rightToLeftPaylineDescription, _baseScatterWinDescription, _crazyMultiplierDescription)
};
DESCRIBED(FreeSpinsMonkeyPaytablePage, BasePaytablePage);

}  // namespace Slots

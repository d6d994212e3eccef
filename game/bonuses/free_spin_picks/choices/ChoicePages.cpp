/*
 * Fills two paytable pages from the ChoiceEvaluation of the machine's math model. Each page casts
 * it to the one kind of evaluation that it can show, and shows no choices if the cast fails or the
 * list is missing. The first page builds a view for each choice, while the second fills places and
 * text fields that were authored in advance. Since the lists can differ in length, each loop
 * checks its index against them.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/bonuses/free_spin_picks/pages/FreeSpinPickPaytablePage.h"
#include "game/bonuses/free_spin_picks/pages/PaytableFreeSpinPickSelection.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/FreeSpins.h"

// The paytable pages that show what the player may choose from.
namespace Slots {

// Shows each choice with its icon, its spins and its multiplier.
class FreeSpinPickPlayerAgencyPaytablePage : public FreeSpinPickPaytablePage {
public:
    void Load() override {
        LoadTexts();
        const auto* selection = LoadSelection("FreeSpinPickSelectionPaytable");
        const auto* evaluation = dynamic_cast<const SpinModel::FreeSpinChoiceEvaluation*>(
            Machine().MathModel()->ChoiceEvaluation.get());
        // LoadTexts has run by now, so the page keeps its texts even if it has no choices to show.
        if (!selection || !evaluation || !evaluation->Choices) return;
        for (std::size_t index = 0; index < evaluation->Choices->size(); ++index) {
            PaytableFreeSpinPickSelection& view = AddSelectionView();
            // The view is added before this test, so a choice without an icon still takes up a
            // place, but gets no data. With 5 choices and 3 icons, the choices 3 and 4 end up like
            // that.
            if (index >= selection->Icons.size()) continue;
            const SpinModel::FreeSpinBonus& choice = *(*evaluation->Choices)[index];
            // The first argument is true for each index before the last entry of
            // FreeSpinPickSymbols: with 4 entries for 0 to 2, and false from 3 on. Adding 1 to the
            // index, not taking it from the size, keeps an empty list from wrapping round. The
            // multiplier is left out if the machine has a stepping one.
            view.SetData(index + 1 < FreeSpinPickSymbols.size(), Decimal(choice.SpinsAwarded),
                         HasSteppingMultiplier() ? std::nullopt : std::optional(Decimal(choice.Multiplier)),
                         Engine::Content::Copy(*selection->Icons[index], &view.Host()), SymbolScale);
        }
    }
};
DESCRIBED(FreeSpinPickPlayerAgencyPaytablePage, FreeSpinPickPaytablePage);

// Shows each symbol that can be chosen, with its spins.
class FeatureMoreStackSymbolPaytablePage : public BasePaytablePage {
public:
    void Load() override {
        const auto* evaluation = dynamic_cast<const SpinModel::FreeSpinSymbolReplacementChoiceEvaluation*>(
            Machine().MathModel()->ChoiceEvaluation.get());
        if (!evaluation || !evaluation->Choices) return;
        const auto& choices = *evaluation->Choices;
        // The shorter list decides: of 5 choices with 3 places, the last 2 are not shown.
        for (std::size_t index = 0; index < std::min(choices.size(), symbolTargetTransforms.size());
             ++index) {
            CreateSymbol(choices[index]->Symbol.value_or(""), symbolTargetTransforms[index], 1);
            // There may be fewer text fields than places, and such a symbol appears without its
            // spins.
            if (index < _freeSpinsTextFields.size())
                _freeSpinsTextFields[index]->SetText(
                    Format(freeSpinsTemplateString, Decimal(choices[index]->SpinsAwarded)));
        }
    }

private:
    Placeholders symbolTargetTransforms;
    Labels _freeSpinsTextFields;
    // The number of spins takes the place of {0}, so 10 spins read "10", then "Free Spins!" on the
    // next line.
    std::string freeSpinsTemplateString = "{0} \n Free Spins!";
    AUTHORED(FeatureMoreStackSymbolPaytablePage, symbolTargetTransforms, _freeSpinsTextFields,
             freeSpinsTemplateString)
};
DESCRIBED(FeatureMoreStackSymbolPaytablePage, BasePaytablePage);

}  // namespace Slots

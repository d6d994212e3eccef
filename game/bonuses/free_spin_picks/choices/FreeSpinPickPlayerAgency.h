#pragma once

#include "game/bonuses/free_spin_picks/choices/FreeSpinChoiceBonus.h"

namespace Slots {

namespace SpinModel {
struct FreeSpinSymbolReplacementChoiceEvaluation;
struct MysterySymbolEvaluation;
}  // namespace SpinModel

// The player chooses the symbol that replaces a placeholder on the strips of the free spins. In the base game
// stacks of random symbols replace that placeholder.
class FreeSpinPickPlayerAgency : public FreeSpinChoiceBonus {
    bool TakeChoices(const SpinModel::MathModel& mathModel) override;
    void ShowChoices(FreeSpinPickPlayerAgencyDialog& dialog,
                     std::function<void(std::int32_t)> chosen) override;
    void OnChosen(std::int32_t index) override;
    void OnFreeSpinsEnded() override;
    void GivePoolToStacks() const;

    std::shared_ptr<SpinModel::FreeSpinSymbolReplacementChoiceEvaluation>
        _freeSpinSymbolReplacementChoiceEval;
    std::shared_ptr<SpinModel::MysterySymbolEvaluation> _mysterySymbolEvaluation;
};

}  // namespace Slots

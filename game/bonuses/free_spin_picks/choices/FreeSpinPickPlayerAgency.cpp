/*
 * Lets the player pick the symbol that stands in for a placeholder during the free spins, and
 * makes the reels show it. The base class drives the order: TakeChoices at set-up, ShowChoices
 * when the dialog opens, OnChosen at the pick and OnFreeSpinsEnded after the last spin. From the
 * pick to that end the reels use strip generators with the chosen symbol, and afterwards they get
 * stacked generators with the pool of the base game.
 */
#include "game/bonuses/free_spin_picks/choices/FreeSpinPickPlayerAgency.h"

#include "engine/object/Described.h"
#include "game/bonuses/free_spin_picks/choices/FreeSpinPickPlayerAgencyBonusConfig.h"
#include "game/bonuses/free_spin_picks/choices/FreeSpinPickPlayerAgencyDialog.h"
#include "game/free_spins/SymbolSpinPresentation.h"
#include "game/reels/IReel.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/RandomStackedSymbolReelBufferGenerator.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/SymbolReplacements.h"

namespace Slots {

DESCRIBED(FreeSpinPickPlayerAgency, FreeSpinChoiceBonus);

static const FeatureMappingAttribute<FreeSpinPickPlayerAgencyBonusConfig, FreeSpinPickPlayerAgency>
    playerAgencyMapping;
static const ClaimsBonus<FreeSpinPickPlayerAgency> playerAgencyClaim(
    BonusStep::FreeSpinPickPlayerAgency, &SpinModel::SpinResult::Choice,
    &FreeSpinPickPlayerAgency::SetSpinChoice);

bool FreeSpinPickPlayerAgency::TakeChoices(const SpinModel::MathModel& mathModel) {
    _freeSpinSymbolReplacementChoiceEval =
        std::dynamic_pointer_cast<SpinModel::FreeSpinSymbolReplacementChoiceEvaluation>(
            mathModel.ChoiceEvaluation);
    // This evaluation is optional. Without it the bonus still works, and the stacks are just given
    // no pool.
    _mysterySymbolEvaluation =
        MathModelExtensions::GetEvaluation<SpinModel::MysterySymbolEvaluation>(mathModel);
    GivePoolToStacks();
    return _freeSpinSymbolReplacementChoiceEval && _freeSpinSymbolReplacementChoiceEval->Choices;
}

void FreeSpinPickPlayerAgency::ShowChoices(FreeSpinPickPlayerAgencyDialog& dialog,
                                           std::function<void(std::int32_t)> chosen) {
    dialog.Show(*_freeSpinSymbolReplacementChoiceEval, std::move(chosen));
}

void FreeSpinPickPlayerAgency::OnChosen(std::int32_t index) {
    const auto& choices = *_freeSpinSymbolReplacementChoiceEval;
    // TakeChoices has made sure that the list exists, and at() throws if the index is outside it.
    // If the placeholder is "X" and the chosen entry holds "K", the map pairs X with K.
    const SymbolMap map(choices.SymbolToReplace.value_or(""),
                        choices.Choices->at(index)->Symbol.value_or(""));
    SymbolSpinPresentation::SetSymbolName(map.ReplacingSymbol);
    // Each reel gets a generator of its own, since a generator is built for one reel.
    for (IReel* reel : slotGame->ReelManager()->Children())
        reel->SetBufferGenerator(
            std::make_shared<ReelStripBufferGenerator>(*slotGame, *reel, std::vector{map}));
}

void FreeSpinPickPlayerAgency::OnFreeSpinsEnded() {
    for (IReel* reel : slotGame->ReelManager()->Children())
        reel->SetBufferGenerator(std::make_shared<RandomStackedSymbolReelBufferGenerator>(*slotGame, *reel));
    // The generators made above are new and have no pool yet, so this must come after the loop.
    GivePoolToStacks();
}

// Gives the reels the symbols that replace the placeholder, which would otherwise be seen itself.
void FreeSpinPickPlayerAgency::GivePoolToStacks() const {
    if (!_mysterySymbolEvaluation || !_mysterySymbolEvaluation->WeightedReplacementPool) return;
    // Reels with another kind of generator are passed over, so this can be called whatever the
    // reels are using.
    for (const IReel* reel : slotGame->ReelManager()->Children())
        if (auto* stacks =
                dynamic_cast<RandomStackedSymbolReelBufferGenerator*>(reel->BufferGenerator().get()))
            stacks->Initialize(*_mysterySymbolEvaluation->WeightedReplacementPool,
                               _mysterySymbolEvaluation->ReplaceSymbolName.value_or(""));
}

}  // namespace Slots

/*
 * Converts the many ways a math model can award free spins into a single `FreeSpinsEvaluation`:
 * the model to spin, the trigger symbol and the awards. `GetEvaluation` prefers a plain evaluation
 * and returns it as found. Otherwise it walks `kKinds`, where each `Find` looks up one kind and
 * passes it to the matching overload of `Adapt`. The first description that is not null ends the
 * search. A new kind therefore needs an entry in that table, and an overload if its members differ
 * from the default.
 */
#include "game/free_spins/FreeSpinBonusEvaluationAdapter.h"

#include "engine/object/Object.h"
#include "game/reels/MathModelExtensions.h"
#include "game/spin_service/model/ExpandingSymbols.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/GenieGateway.h"
#include "game/spin_service/model/HauntedBonus.h"
#include "game/spin_service/model/MysteryDoors.h"
#include "game/spin_service/model/RuvezIvuv.h"
#include "game/spin_service/model/ThemedFeatures.h"
#include "game/spin_service/model/VuzezezoDaVav.h"
#include "game/spin_service/model/Wheels.h"
#include "game/spin_service/model/ZandrelBonus.h"
#include "game/spin_service/model/ZaviruProgressive.h"

namespace Slots::FreeSpinBonusEvaluationAdapter {
namespace {

using namespace SpinModel;
using Description = std::shared_ptr<FreeSpinsEvaluation>;
using Awards = List<SpinModel::FreeSpinBonus>;

// With the default argument the awards stay unset, which differs from a list that is set but
// empty.
Description Describe(const Text& mathModelId, const Text& triggerSymbol, Awards awards = {}) {
    auto description = std::make_shared<FreeSpinsEvaluation>();
    description->MathModelIdToSpin = mathModelId;
    description->TriggerSymbolType = triggerSymbol;
    description->FreeSpinBonuses = std::move(awards);
    return description;
}

// A list with one award and a multiplier of 1: `OneAward(3, 10)` means that 3 symbols give 10
// spins.
Awards OneAward(Int32 symbolCount, Int32 spins) {
    return {{std::make_shared<SpinModel::FreeSpinBonus>(symbolCount, spins, 1)}};
}

// ---- The description of each kind. By default it names a math model and a trigger symbol ----

template <class Kind>
Description Adapt(const Kind& kind, const MathModel&) {
    return Describe(kind.MathModelIdToSpin, kind.TriggerSymbolType);
}

// The constraint makes this template win over the one above for kinds that have a member
// `FreeSpinBonuses`. The plain functions below win over both templates.
template <class Kind>
requires requires(const Kind& kind) { kind.FreeSpinBonuses; }
Description Adapt(const Kind& kind, const MathModel&) {
    return Describe(kind.MathModelIdToSpin, kind.TriggerSymbolType, kind.FreeSpinBonuses);
}

// The awards are in `ZandrelBonuses`, which neither template reads, so they would be lost without
// this overload.
Description Adapt(const ZandrelEvaluation& kind, const MathModel&) {
    return Describe(kind.MathModelIdToSpin, kind.TriggerSymbolType, kind.ZandrelBonuses);
}
// The count and the spins are two separate members here, so they are wrapped into a list of one
// award.
Description Adapt(const ZaviruProgressiveEvaluation& kind, const MathModel&) {
    return Describe(kind.MathModelIdToSpin, kind.TriggerSymbolType,
                    OneAward(kind.TriggerSymbolCount, kind.SpinsAwarded));
}
Description Adapt(const MysteryDoorBonusEvaluation& kind, const MathModel&) {
    return Describe(kind.MathModelIdToSpin, kind.TriggerSymbolType,
                    OneAward(kind.TriggerSymbolCount, kind.FreeSpinCount));
}
Description Adapt(const VuzezezoDaVavEvaluation& kind, const MathModel& mathModel) {
    // These free spins change symbols, but use the same math model.
    return Describe(mathModel.Id, kind.TriggerSymbolType);
}

// Each pick becomes an award with the shared trigger count. With a count of 3, picks of 10 spins
// at x2 and 5 spins at x4 give (3, 10, 2) and (3, 5, 4). A missing list stays missing.
Description Adapt(const FreeSpinPickEvaluation& kind, const MathModel&) {
    Awards awards;
    if (kind.FreeSpinPickBonuses) awards.emplace();
    for (const auto& pick :
         kind.FreeSpinPickBonuses.value_or(std::vector<std::shared_ptr<FreeSpinPickBonus>>()))
        awards->push_back(std::make_shared<SpinModel::FreeSpinBonus>(kind.TriggerCount, pick->SpinsAwarded,
                                                                     pick->Multiplier));
    // The trigger symbol of this kind is in `SymbolType`, and it is the one kind here that passes
    // on a stepping multiplier.
    auto description = Describe(kind.MathModelIdToSpin, kind.SymbolType, std::move(awards));
    description->SteppingMultiplier = kind.SteppingMultiplier;
    return description;
}

// Free spins are one of the prizes on a wheel.
Description Adapt(const WeightedTieredBonusEvaluation& kind, const MathModel&) {
    if (!kind.BonusTiers) return nullptr;
    // The first prize of free spins decides, in the order of the tiers, and later ones are
    // ignored. The trigger symbol stays empty, and the award uses the symbol count of the
    // retrigger.
    for (const auto& tier : *kind.BonusTiers)
        for (const auto& prize : tier->Bonuses.value_or(std::vector<std::shared_ptr<IWeighted>>()))
            if (const auto spins = std::dynamic_pointer_cast<WeightedFreeSpinBonusWithRetrigger>(prize))
                return Describe(spins->MathModelIdToSpin, {},
                                OneAward(spins->RetriggerSymbolCount, spins->SpinCount));
    // Null makes `GetEvaluation` go on to the next kind, so a wheel without free spins does not
    // end the search.
    return nullptr;
}

// The player chooses between free spins. The choices are not part of the evaluations, but a member of the
// model.
Description Adapt(const ChoiceInitiationEvaluation& kind, const MathModel& mathModel) {
    // This may be null. Each cast below then gives null too, and so does the function.
    const auto* choice = mathModel.ChoiceEvaluation.get();
    if (const auto* replacement = dynamic_cast<const FreeSpinSymbolReplacementChoiceEvaluation*>(choice))
        return Describe(replacement->MathModelIdToSpin, kind.TriggerSymbolType);
    if (const auto* pick = dynamic_cast<const RuvezIvuvChoiceEvaluation*>(choice))
        return Describe(pick->FreeSpinMathModelId, kind.TriggerSymbolType);
    if (const auto* spins = dynamic_cast<const FreeSpinChoiceEvaluation*>(choice))
        return Describe(spins->MathModelIdToSpin, kind.TriggerSymbolType);
    return nullptr;
}

// Wraps the lookup and the conversion in one signature, so that `kKinds` can hold plain function
// pointers.
template <class Kind>
Description Find(const MathModel& mathModel) {
    const auto kind = MathModelExtensions::GetEvaluation<Kind>(mathModel);
    return kind ? Adapt(*kind, mathModel) : nullptr;
}

// If a model contains several of these, the first one in this list counts.
constexpr Description (*kKinds[])(const MathModel&) = {
    Find<ZaviruProgressiveEvaluation>,
    Find<ExpandingStackingWildBonusEvaluation>,
    Find<FreeSpinPickEvaluation>,
    Find<ZandrelEvaluation>,
    Find<WeightedTieredBonusEvaluation>,
    Find<HauntedBonusEvaluation>,
    Find<VovaZuvaEvaluation>,
    Find<MysteryDoorBonusEvaluation>,
    Find<FireAndIceEvaluation>,
    Find<GenieGatewayEvaluation>,
    Find<ChoiceInitiationEvaluation>,
    Find<FreeSpinsRampingMultiplierEvaluation>,
    Find<VuzezezoDaVavEvaluation>,
};

}  // namespace

std::shared_ptr<FreeSpinsEvaluation> GetEvaluation(const MathModel& mathModel) {
    if (auto plain = MathModelExtensions::GetEvaluation<FreeSpinsEvaluation>(mathModel)) return plain;
    for (const auto find : kKinds)
        if (auto description = find(mathModel)) return description;
    return nullptr;
}

// An empty model is enough, because the overload for picks does not read it.
Description GenerateFreesSpinEvaluation(const FreeSpinPickEvaluation& pick) { return Adapt(pick, {}); }

}  // namespace Slots::FreeSpinBonusEvaluationAdapter

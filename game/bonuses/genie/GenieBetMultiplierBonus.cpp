/*
 * Turns a spin's multiplied bet into a bonus with a dialog. The claim at the end queues the
 * genie's chooser and then this bonus, and copies the result into it. BonusStart shows the
 * figures, and when the dialog has finished hiding, its callback runs BonusEnd, which finishes
 * with the total payout.
 */
#include "engine/object/Described.h"
#include "game/bonuses/SimpleBonus.h"
#include "game/bonuses/genie/GenieAwardDialog.h"
#include "game/bonuses/genie/GenieChooserBonus.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {

// Holds the dialog template that Initialize copies for the bonus.
class GenieBetMultiplierBonusConfig : public BaseMachineConfig {
public:
    Engine::Ref<GenieBetMultiplierDialog> DialogPrefab;
    AUTHORED(GenieBetMultiplierBonusConfig, DialogPrefab)
};
DESCRIBED(GenieBetMultiplierBonusConfig, BaseMachineConfig);

// Pays the multiple of the bet that was in the genie's lamp.
class GenieBetMultiplierBonus : public SimpleBonus {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        _slotGame = &slotGame;
        // The unchecked cast relies on genieBetMapping below, which pairs this bonus with this
        // config type.
        _dialogInst = &MakePart(*static_cast<const GenieBetMultiplierBonusConfig&>(*config).DialogPrefab);
        _dialogInst->Initialize(&slotGame);
    }
    void BonusStart() override {
        // Figures that the result lacks are shown as 0. The payout is the result's own, so it is
        // neither multiplied nor checked here.
        _dialogInst->Show(Result.TotalBetAmount.value_or(0), Result.Multiplier.value_or(0),
                          Result.TotalPayout.value_or(0), Tied(this, [this] { BonusEnd(); }));
    }
    void BonusEnd() override { Finish(Result.TotalPayout.value_or(0)); }

    // Set by the claim; BonusStart and BonusEnd both read it, so it must be filled in before the
    // bonus starts.
    SpinModel::MultipliedBetResult Result;

private:
    Engine::Ref<GenieBetMultiplierDialog> _dialogInst;
};
DESCRIBED(GenieBetMultiplierBonus, SimpleBonus);

static void ClaimGenieBetMultiplier(SlotGame& slotGame, const SpinModel::SpinResult& spin) {
    // A spin that also has a free spin result is left alone here, even if it holds a multiplied
    // bet.
    if (!spin.MultipliedBetResult || spin.FreeSpinBonusResult) return;
    // The chooser is queued first, ahead of the bonus that pays. Only the first of its three
    // results is set, because this spin won a multiplied bet.
    GenieChooserBonus::Queue(slotGame, {spin.MultipliedBetResult, {}, {}});
    QueueBonus(slotGame, typeid(GenieBetMultiplierBonus), [&](IBonus& bonus) {
        // The cast holds because the typeid above asks for exactly this type.
        static_cast<GenieBetMultiplierBonus&>(bonus).Result = *spin.MultipliedBetResult;
    });
}

static const FeatureMappingAttribute<GenieBetMultiplierBonusConfig, GenieBetMultiplierBonus> genieBetMapping;
static const BonusClaim genieBetClaim(BonusStep::GenieBetMultiplier, ClaimGenieBetMultiplier);

}  // namespace Slots

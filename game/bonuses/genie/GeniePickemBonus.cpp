/*
 * Claims the pickem result of a spin and plays it as a bonus. The claim queues the chooser and
 * then this bonus, which gets its own copy of the result. BonusStart passes that copy to the
 * dialog, and the dialog's callback leads to BonusEnd, which reports the payout.
 */
#include "game/bonuses/genie/GeniePickemBonus.h"

#include "engine/object/Described.h"
#include "game/bonuses/doors/MysteryDoorPickemIntroDialog.h"
#include "game/bonuses/genie/GenieAwardDialog.h"
#include "game/bonuses/genie/GenieChooserBonus.h"
#include "game/bonuses/genie/GeniePickemBonusPick.h"
#include "game/bonuses/genie/GeniePickemMultiplierScale.h"
#include "game/machine_view/BonusFrame.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(GeniePickemBonusConfig, BaseMachineConfig);
DESCRIBED(GeniePickemBonus, SimpleBonus);

static void ClaimGeniePickem(SlotGame& slotGame, const SpinModel::SpinResult& spin) {
    if (!spin.GeniePickemResult) return;
    // The chooser is queued first, with only the pickem slot set, so that its lamps can reveal
    // this bonus before the board is played.
    GenieChooserBonus::Queue(slotGame, {{}, spin.GeniePickemResult, {}});
    QueueBonus(slotGame, typeid(GeniePickemBonus), [&](IBonus& bonus) {
        static_cast<GeniePickemBonus&>(bonus).Result = *spin.GeniePickemResult;
    });
}

static const FeatureMappingAttribute<GeniePickemBonusConfig, GeniePickemBonus> geniePickemMapping;
static const BonusClaim geniePickemClaim(BonusStep::GeniePickem, ClaimGeniePickem);
static const FramesBonus<GeniePickemBonus> geniePickemFrame({.beginsItsMusic = true});

void GeniePickemBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                  std::shared_ptr<BaseMachineConfig> config) {
    const auto own = std::static_pointer_cast<const GeniePickemBonusConfig>(config);
    _slotGame = &slotGame;
    _dialogInst = &MakePart(*own->DialogPrefab);
    _dialogInst->Initialize(&slotGame, own);
}

void GeniePickemBonus::BonusStart() {
    // Show returns while the board is still being played; BonusEnd runs later, from the callback.
    _dialogInst->Show(Result, Tied(this, [this] { BonusEnd(); }));
    StateChanged(States::Intro);
}

void GeniePickemBonus::BonusEnd() {
    StateChanged(States::Outro);
    // Listeners hear of the outro before the bonus finishes. A result without a total pays 0.
    Finish(Result.TotalPayout.value_or(0));
}

}  // namespace Slots

/*
 * Runs the board of picks as a bonus of its own. Initialize makes the board and its two dialogs,
 * BonusStart shows the board with the result stored by the claim, and the board's callback leads
 * to BonusEnd. The spin result held in between also marks the bonus as running.
 */
#include "game/bonuses/doors/MysteryDoorPickemBonus.h"

#include "engine/object/Described.h"
#include "game/machine_view/BonusFrame.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/SpinResult.h"

namespace Slots {

DESCRIBED(MysteryDoorPickemBonusConfig, BaseMachineConfig);
DESCRIBED(MysteryDoorPickemBonus, SimpleBonus);

static const FeatureMappingAttribute<MysteryDoorPickemBonusConfig, MysteryDoorPickemBonus> doorPickemMapping;
static const FramesBonus<MysteryDoorPickemBonus> doorPickemFrame({.paysItsSpin = true,
                                                                  .beginsItsMusic = true});

void MysteryDoorPickemBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                        std::shared_ptr<BaseMachineConfig> config) {
    const auto own = std::static_pointer_cast<MysteryDoorPickemBonusConfig>(config);
    _slotGame = &slotGame;
    pickemGame = &MakePart(*own->PickemGamePrefab);  // made first, so that its dialogs lie above it
    pickemGame->Initialize(&slotGame, own, MakePart(*own->IntroDialogPrefab),
                           MakePart(*own->OutroDialogPrefab));
}

void MysteryDoorPickemBonus::BonusStart() {
    // Kept from the start, because BonusEnd reads the payout from this spin.
    _baseSpinResult = _slotGame->CurrentSpinResult();
    pickemGame->Host().SetActive(true);
    pickemGame->Show(Result, Tied(this, [this] {
                         pickemGame->Host().SetActive(false);
                         BonusEnd();
                     }));
    StateChanged(States::Intro);
}

void MysteryDoorPickemBonus::BonusEnd() {
    // Taking the result out makes a repeated call return below, so the outro state and the payout
    // are reported once for each start.
    const auto spin = std::exchange(_baseSpinResult, nullptr);
    if (!spin) return;
    StateChanged(States::Outro);
    // This is the total of the whole spin, not of the picks alone; a missing total counts as 0.
    Finish(spin->TotalPayout.value_or(0));
}

}  // namespace Slots

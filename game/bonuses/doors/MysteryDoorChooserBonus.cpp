/*
 * Connects the two prizes behind the doors, free spins and a board of picks, to one chooser. The
 * claims store the won result in the chooser and queue what has to follow; ShowChoices then
 * derives the winning outcome from the stored message. Initialize builds the dialog once, and it
 * is reused for later wins.
 */
#include "game/bonuses/doors/MysteryDoorChooserBonus.h"

#include "engine/object/Described.h"
#include "game/bonuses/doors/MysteryDoorPickemBonus.h"
#include "game/free_spins/FreeSpinBonusConfig.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/MysteryDoors.h"

namespace Slots {

DESCRIBED(MysteryDoorChooserBonusConfig, BaseMachineConfig);
DESCRIBED(MysteryDoorChooserBonus, ChooserBonus);

// Sets one message and clears the other, since the chooser may still hold the result of an earlier
// win.
static void ClaimDoorToFreeSpins(MysteryDoorChooserBonus& chooser,
                                 const std::shared_ptr<SpinModel::FreeSpinBonusResult>& freeSpins) {
    chooser.MessageFreeSpins = freeSpins;
    chooser.MessageMysteryDoorPickem = nullptr;
}

// A door is the only way to the board of picks: without a chooser the board is not queued either.
static void ClaimDoorToPicks(SlotGame& slotGame, const SpinModel::SpinResult& result) {
    const auto giveChooser = [&](IBonus& bonus) {
        // ShowChoices looks only at this message, so a leftover one would put free spins behind
        // the door instead of the picks.
        static_cast<MysteryDoorChooserBonus&>(bonus).MessageFreeSpins = nullptr;
        static_cast<MysteryDoorChooserBonus&>(bonus).MessageMysteryDoorPickem = result.MysteryDoorPickResult;
    };
    // The chooser is queued before the board, and the board only if that succeeded. Both receive
    // the same result.
    if (result.MysteryDoorPickResult && QueueBonus(slotGame, typeid(MysteryDoorChooserBonus), giveChooser))
        QueueBonus(slotGame, typeid(MysteryDoorPickemBonus), [&](IBonus& bonus) {
            static_cast<MysteryDoorPickemBonus&>(bonus).Result = result.MysteryDoorPickResult;
        });
}

static const FeatureMappingAttribute<MysteryDoorChooserBonusConfig, MysteryDoorChooserBonus>
    doorChooserMapping;
static const PlaysFreeSpins<MysteryDoorChooserBonus> doorSpinsClaim(FreeSpinPlayer::MysteryDoorChooser,
                                                                    ClaimDoorToFreeSpins);
static const BonusClaim doorPicksClaim(BonusStep::MysteryDoor, ClaimDoorToPicks);

void MysteryDoorChooserBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                         std::shared_ptr<BaseMachineConfig> config) {
    // The cast is unchecked and relies on the mapping above, which pairs this bonus with its
    // config type.
    const auto& own = static_cast<const MysteryDoorChooserBonusConfig&>(*config);
    _slotGame = &slotGame;
    evaluation = MathModelExtensions::GetEvaluation<SpinModel::MysteryDoorBonusEvaluation>(*mathModel);
    // Checked before the dialog is made, so a machine without door weights fails here and leaves
    // no part behind.
    if (!evaluation) throw std::runtime_error("its math model has no doors");
    _bonusChooserDialog = &MakePart(*own.MysteryDoorChooserDialog);
    _bonusChooserDialog->Initialize(&slotGame, *own.MysteryDoorChooserPick);
}

void MysteryDoorChooserBonus::ShowChoices(std::function<void()> chosen) {
    // MakePart leaves the dialog switched off, and so does each finished hiding, so it is switched
    // on for every showing.
    _bonusChooserDialog->Host().SetActive(true);
    _bonusChooserDialog->Show(evaluation->BonusTypeWeights,
                              MessageFreeSpins ? Outcome_Freespins : Outcome_Pickem, std::move(chosen));
}

}  // namespace Slots

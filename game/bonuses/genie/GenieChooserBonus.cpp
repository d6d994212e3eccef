/*
 * Connects the chooser bonus to its config, takes in the award and passes it to the dialog. The
 * award arrives either through the free spins claim or through Queue, and both write it into the
 * bonus before ShowChoices runs. Initialize has to come first, because it makes the dialog that
 * ShowChoices uses.
 */
#include "game/bonuses/genie/GenieChooserBonus.h"

#include "engine/object/Described.h"
#include "game/bonuses/genie/GenieChooserBonusPick.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/GenieGateway.h"

namespace Slots {

DESCRIBED(GenieChooserBonusConfig, BaseMachineConfig);
DESCRIBED(GenieChooserBonus, ChooserBonus);

static const FeatureMappingAttribute<GenieChooserBonusConfig, GenieChooserBonus> genieChooserMapping;
// Fills only the free spins slot of the award, because GenieAward::Is tells the kinds apart by
// which pointer is set.
static const PlaysFreeSpins<GenieChooserBonus> genieChooserClaim(FreeSpinPlayer::GenieChooser,
                                                                 [](GenieChooserBonus& chooser,
                                                                    const auto& freeSpins) {
                                                                     chooser.Award = {{}, {}, freeSpins};
                                                                 });

void GenieChooserBonus::Queue(SlotGame& slotGame, GenieAward award) {
    // The cast relies on the type id passed here, which names the same class.
    QueueBonus(slotGame, typeid(GenieChooserBonus),
               [&](IBonus& chooser) { static_cast<GenieChooserBonus&>(chooser).Award = award; });
}

void GenieChooserBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                   std::shared_ptr<BaseMachineConfig> config) {
    const auto& own = static_cast<const GenieChooserBonusConfig&>(*config);
    _slotGame = &slotGame;
    _bonusChooserDialog = &MakePart(*own.DialogPrefab);
    _bonusChooserDialog->Initialize(
        &slotGame, *own.PickPrefab,
        MathModelExtensions::GetEvaluation<SpinModel::GenieGatewayEvaluation>(*mathModel));
}

void GenieChooserBonus::ShowChoices(std::function<void()> chosen) {
    _bonusChooserDialog->Host().SetActive(true);
    // The exchange leaves Award empty, so a won award is not carried over into the next showing.
    _bonusChooserDialog->Show(std::exchange(Award, {}), std::move(chosen));
}

}  // namespace Slots

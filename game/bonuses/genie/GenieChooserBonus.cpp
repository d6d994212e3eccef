#include "game/bonuses/genie/GenieChooserBonus.h"

#include "engine/object/Described.h"
#include "game/bonuses/genie/GenieChooserBonusPick.h"
#include "game/features/FeatureMappingAttribute.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/ResultClaims.h"
#include "game/spin_service/model/GenieGateway.h"

namespace Slots {

DESCRIBED(GenieChooserBonusConfig, BaseMachineConfig);
DESCRIBED(GenieChooserBonus, SimpleBonus);

static const FeatureMappingAttribute<GenieChooserBonusConfig, GenieChooserBonus> genieChooserMapping;
static const PlaysFreeSpins<GenieChooserBonus> genieChooserClaim(FreeSpinPlayer::GenieChooser,
                                                                 [](GenieChooserBonus& chooser,
                                                                    const auto& freeSpins) {
                                                                     chooser.Award = {{}, {}, freeSpins};
                                                                 });
static const FramesBonus<GenieChooserBonus> genieChooserFrame({
    .holdsNextBonus = true,
    .atSetUp = [](GameViewUIController& view, GenieChooserBonus&) { view.StartThemeMusic("Scatter"); },
});

void GenieChooserBonus::Queue(SlotGame& slotGame, GenieAward award) {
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

void GenieChooserBonus::BonusStart() {
    Started();
    _states.Change(States::Intro);
}

void GenieChooserBonus::EnterState(States state) {
    switch (state) {
        case States::None:
        case States::Idle: return;
        case States::Intro:
            _bonusChooserDialog->Host().SetActive(true);
            return _bonusChooserDialog->Show(Award, Tied(this, [this] { _states.Change(States::Outro); }));
        case States::Outro: _states.Change(States::Reset); return BonusEnd();
        case States::Reset: Award = {}; return _states.Change(States::Idle);
    }
}

}  // namespace Slots

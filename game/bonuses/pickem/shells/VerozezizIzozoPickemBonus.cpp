/*
 * Ties a pick'em to a machine whose scene reacts to two authored events. The base class runs the
 * game, and this one listens to its state changes: `Picking` sends the event that hides the reels,
 * `Outro` the one that shows them again, and other states send nothing. The two static objects at
 * the end register the class with its config and its part of the spin result.
 */
#include "engine/object/Described.h"
#include "game/bonuses/pickem/PickemBonus.h"
#include "game/core/events/EventChannels.h"
#include "game/machine_view/BottomBarController.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"

namespace Slots {

class VerozezizIzozoPickemBonusConfig : public PickemBonusConfig {
public:
    std::shared_ptr<EventIdentifier> HideReelsEvent, ShowReelsEvent;
    AUTHORED(VerozezizIzozoPickemBonusConfig, HideReelsEvent, ShowReelsEvent)
};
DESCRIBED(VerozezizIzozoPickemBonusConfig, PickemBonusConfig);

// A pick'em during which the machine's scene hides the reels.
class VerozezizIzozoPickemBonus : public PickemBonus {
public:
    void Initialize(SlotGame& argSlotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override {
        // `config` is copied here and not moved, because the listener below still needs it. The
        // unchecked cast relies on the mapping below, which pairs this bonus with its own config
        // class.
        PickemBonus::Initialize(argSlotGame, std::move(mathModel), config);
        StateChanged.Add(this, [events = std::static_pointer_cast<VerozezizIzozoPickemBonusConfig>(config)](
                                   PickemStates state) {
            if (state == PickemStates::Picking) SendTo(events->HideReelsEvent);
            if (state == PickemStates::Outro) SendTo(events->ShowReelsEvent);
        });
    }

    void BonusStart() override {
        // The spin button is put back to its normal look and locked before the base class starts
        // the game. Without a bar the bonus starts all the same.
        if (const auto bar = BottomBarController::Instance()) {
            bar->SetSpinButtonState(SpinButtonState::Normal);
            bar->SetSpinButtonEnabled(false);
        }
        PickemBonus::BonusStart();
    }
};
DESCRIBED(VerozezizIzozoPickemBonus, PickemBonus);

static const FeatureMappingAttribute<VerozezizIzozoPickemBonusConfig, VerozezizIzozoPickemBonus>
    stagedPickemMapping;
static const ClaimsBonus<VerozezizIzozoPickemBonus> stagedPickemClaim(BonusStep::VerozezizIzozoPickem,
                                                                      &SpinModel::SpinResult::PickemResult,
                                                                      &VerozezizIzozoPickemBonus::SetMessage);

}  // namespace Slots

#pragma once

#include <limits>
#include <string>

#include "game/bonuses/SimpleBonus.h"
#include "game/bonuses/genie/GenieChooserBonusDialog.h"
#include "game/slot/BaseMachineConfig.h"
#include "game/slot/PausableStates.h"

namespace Slots {

class GenieChooserBonusConfig : public BaseMachineConfig {
public:
    Engine::Ref<GenieChooserBonusDialog> DialogPrefab;
    Engine::Ref<GenieChooserBonusPick> PickPrefab;

    std::string PaytableTitle, PaytablePickNameSingular, PaytablePickNamePlural;
    Engine::Ref<Engine::SceneObject> PaytablePrefabPick;

    AUTHORED(GenieChooserBonusConfig, DialogPrefab, PickPrefab, PaytableTitle, PaytablePickNameSingular,
             PaytablePickNamePlural, PaytablePrefabPick)
};

// Lets the player find out which of the genie's bonuses he has won. It plays before that one, and pays
// nothing.
class GenieChooserBonus : public SimpleBonus {
public:
    enum class States { None, Idle, Intro, Outro, Reset };

    std::int32_t Priority() const override { return std::numeric_limits<std::int32_t>::max(); }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    GenieAward Award;
    static void Queue(SlotGame& slotGame, GenieAward award);  // if the machine has one

    void BonusStart() override;
    void BonusEnd() override { Finish(0); }
    Engine::Event<> Started;
    Engine::Event<States> StateChanged;
    States CurrentState() const { return _states.Current(); }

    void Pause() override { _states.Pause(); }
    void Resume() override { _states.ResumeHeld(); }  // a dialog that is up does not begin anew
    bool IsPaused() const override { return _states.IsPaused(); }

private:
    void EnterState(States state);

    Engine::Event<States> _stateAssigned;
    PausableStates<States> _states{this, _stateAssigned, StateChanged, &GenieChooserBonus::EnterState};
    Engine::Ref<GenieChooserBonusDialog> _bonusChooserDialog;
};

}  // namespace Slots

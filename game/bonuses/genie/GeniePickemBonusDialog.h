#pragma once

#include <functional>
#include <vector>

#include "game/bonuses/doors/PickemBoardRecords.h"
#include "game/slot/dialogs/BaseDialog.h"
#include "game/spin_service/model/GenieGateway.h"

namespace Slots {

class GeniePickemBonusConfig;
class GeniePickemBonusPick;
class GeniePickemMultiplierScale;
class GeniePickemOutroDialog;
class MysteryDoorPickemIntroDialog;

// The genie's board. The result says how many picks lead up the ladder, whichever tiles the player presses;
// the next pick is a stop. Only the first of the authored levels is played.
class GeniePickemBonusDialog : public BaseDialog {
public:
    enum class State { Idle, Intro, Picking, Outro };

    using BaseDialog::Initialize;
    void Initialize(SlotGame* slotGame, std::shared_ptr<const GeniePickemBonusConfig> config);
    using BaseDialog::Show;
    void Show(SpinModel::GeniePickemResult result, std::function<void()> finished);
    State CurrentState() const { return _state; }

private:
    Engine::Routine Play();
    Engine::Routine SeqIntroState();
    Engine::Routine SeqPickingState();
    Engine::Routine SeqPick_Select(Engine::Ref<GeniePickemBonusPick> tile, bool stop);
    Engine::Routine SeqPicks_Reveal();
    Engine::Routine SeqOutroState();
    void Picks_Enable(bool enable);
    void HidingFinished() override;

    std::vector<MysteryDoorPickemGameLevel> PickLevels;
    Engine::Ref<GeniePickemMultiplierScale> MultiplierScaleController;
    AUTHORED(GeniePickemBonusDialog, PickLevels, MultiplierScaleController)

    std::shared_ptr<const GeniePickemBonusConfig> _bonusConfig;
    Engine::Ref<MysteryDoorPickemIntroDialog> _introDialog;
    Engine::Ref<GeniePickemOutroDialog> _outroDialog;
    std::vector<std::vector<Engine::Ref<GeniePickemBonusPick>>> _pickInstList;  // by level

    State _state = State::Idle;
    SpinModel::GeniePickemResult _result;
    std::vector<int> _availablePickIdxList;
    int _selectedPickIdx = -1;
    std::function<void()> _actionFinished;
};

}  // namespace Slots

#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "game/slot/IBonus.h"

namespace Slots {

// Plays the bonuses that a spin has won, one after another, and adds up what they pay. A bonus can be held
// while another one plays in its middle.
class BonusController : public Engine::Object {
public:
    explicit BonusController(SlotGame& slotGame) : _slotGame(slotGame) {}

    Engine::Event<IBonus*> StartNewBonus;           // it is the active one, and about to start
    Engine::Event<IBonus*> BonusEnded;              // before the next one starts
    Engine::Event<std::uint64_t> PlayedAllBonuses;  // the total win of the chain

    // Offers the result to every bonus of the machine.
    void ActivateBonuses(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult);
    void AddBonus(IBonus* bonus);  // one that is queued already keeps its place

    void StartNextBonus();
    void PauseActiveBonus();
    void ResumeLastPausedBonus();

    Engine::Ref<IBonus> ActiveBonus() const { return _activeBonus; }
    Engine::Ref<IBonus> NextOrActiveBonus() const;
    // The next one first; the one paused last at the end.
    const std::deque<Engine::Ref<IBonus>>& TriggeredBonuses() const { return _triggeredBonuses; }
    const std::vector<Engine::Ref<IBonus>>& PausedStack() const { return _pausedStack; }

    std::int32_t BonusesCompleted = 0;  // of the running chain

private:
    void SortByPriority();
    void HandleEnded(std::uint64_t totalReward);
    void FinishChain();

    SlotGame& _slotGame;
    Engine::Ref<IBonus> _activeBonus;
    std::deque<Engine::Ref<IBonus>> _triggeredBonuses;
    std::vector<Engine::Ref<IBonus>> _pausedStack;
    std::uint64_t _totalReward = 0;
};

}  // namespace Slots

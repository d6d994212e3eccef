#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "game/slot/Hold.h"
#include "game/slot/IBonus.h"

namespace Slots {

// Plays the bonuses that a spin has won, one after another, and adds up what they pay. A running bonus can be
// paused so that another one plays in between.
class BonusController : public Engine::Object {
public:
    explicit BonusController(SlotGame& slotGame) : _slotGame(slotGame) {}

    // Raised just before the bonus starts; it is the active one by then.
    Engine::Event<IBonus*> StartNewBonus;
    // Free spins begin, which may be the second part of the active bonus.
    Engine::Event<IBonus*> StartFreeSpins;
    Engine::Event<IBonus*> BonusEnded;              // raised before the next bonus starts
    Engine::Event<std::uint64_t> PlayedAllBonuses;  // total win of all bonuses of the spin

    // Offers the result to every bonus of the machine.
    void ActivateBonuses(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult);
    void AddBonus(IBonus* bonus);  // a bonus that is queued already keeps its place

    void StartNextBonus();
    void PauseActiveBonus();
    void ResumeLastPausedBonus();

    Engine::Ref<IBonus> ActiveBonus() const { return _activeBonus; }
    Engine::Ref<IBonus> NextOrActiveBonus() const;
    // The queue begins with the bonus that plays next; the stack ends with the one that was paused last.
    const std::deque<Engine::Ref<IBonus>>& TriggeredBonuses() const { return _triggeredBonuses; }
    const std::vector<Engine::Ref<IBonus>>& PausedStack() const { return _pausedStack; }

    std::int32_t BonusesCompleted = 0;  // bonuses that have ended since the first of this spin began

private:
    void SortByPriority();
    void HandleEnded(std::uint64_t totalReward);
    void FinishChain();

    SlotGame& _slotGame;
    Engine::Ref<IBonus> _activeBonus;
    std::deque<Engine::Ref<IBonus>> _triggeredBonuses;
    std::vector<Engine::Ref<IBonus>> _pausedStack;
    std::vector<std::unique_ptr<Hold>> _holdsOfPaused;  // for each in the stack
    std::uint64_t _totalReward = 0;
};

}  // namespace Slots

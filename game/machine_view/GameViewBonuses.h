#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "game/core/events/EventChannels.h"
#include "game/machine_view/GameViewPart.h"

namespace Slots {

class IBonus;

// How far the bonuses of the last spin are.
enum class BonusSequence { Starting, Evaluating, Finished, None };

// Leads a bonus from its trigger to its total: the machine pauses it, its `BonusFrame` prepares the screen,
// and its win is booked at the end.
class GameViewBonuses : public GameViewPart {
public:
    void InitializeBonusGameUIController();  // once, when the machine is ready
    void ForgetLastBonus();                  // when a spin begins

    // `finished` is called when the bonuses are over, or already with the first spin that one of them plays.
    void StartBonus(std::function<void()> finished);
    void TellStarter();
    void FinishUpdatingBonus();  // after the steps of a spin within a bonus

    bool CurrentlyInBonus() const { return currentBonus; }
    Engine::Ref<IBonus> CurrentBonus() const { return currentBonus; }
    bool HasBonus() const;            // a bonus plays or waits
    bool SpinTriggeredBonus() const;  // also true before the bonus has started, and after its end
    bool BonusPaysSpin() const;       // one of the bonuses includes the spin's own win in its total
    BonusSequence bonusSequence = BonusSequence::None;

    // With the name of the bonus, or an empty text when it has ended.
    static inline Engine::Event<const std::string&> CrashlyticsBonusStarted;

private:
    void BonusTriggered(IBonus* bonus);
    Engine::Routine BonusStarted();
    void BonusFinished(std::uint64_t payout);
    void ReturnToMachine(std::int64_t wonByLastBonus);
    void PlayedAllBonuses(std::uint64_t totalWin);

    Engine::Ref<IBonus> currentBonus;
    bool _bonusPaysSpin = false;
    std::function<void()> _finishedAllBonusesEvent;

    std::shared_ptr<EventIdentifier> _bonusFinished;
    AUTHORED(GameViewBonuses, _bonusFinished)
};

}  // namespace Slots

#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "game/machine_view/GameViewPart.h"
#include "game/slot/Hold.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

class FreeSpinBonus;
class IBonus;
class ISpinsBonus;
class PostSpinEvent;
enum class FreeSpinStates;
enum class SpinButtonState;
struct FreeSpinBonusState;

// Follows bonuses that play spins. The bars show how many are left, and each of these spins is shown
// completely before the next one begins. The bonus itself pays for all of them at its end.
class GameViewBonusSpins : public GameViewPart {
public:
    // ---- The bonus ----

    // Follows its spins until the current bonus ends. Called in `atSetUp` of the bonus's frame, or later: the
    // spins may be the second part of a bonus, or interrupt the spins of another bonus.
    void StartBonusSpins(ISpinsBonus& bonus);
    Engine::Ref<ISpinsBonus> SpinsBonus() const;  // the innermost one; null if there is none
    // Like `StartBonusSpins`, but bars and music also follow the states of the free spins.
    void StartFreeSpins(Slots::FreeSpinBonus& bonus);
    Engine::Ref<Slots::FreeSpinBonus> FreeSpinBonus() const;  // the free spins in play; may be null
    void EndBonusSpins(const IBonus* endedBonus);

    // ---- Its spins ----

    // Called after each. Pauses the bonus, reports the spin, and shows its events one after another; then the
    // bonus continues.
    void StartUpdateFromFreeSpinBonus();
    // Ends that pause. An event that is shown by the bonus itself, such as a cascade, does so earlier.
    void LetBonusGoOn() { _whileShown.Release(); }
    void ForceUpdateFreeSpinBonusState();
    // What the last of them has won. Stays when the spins are over, until their bonus is booked.
    const FreeSpinBonusState* State() const { return _state.get(); }
    void ForgetState() { _state = nullptr; }

    // ---- The bars ----

    bool IsFreeSpinning() const { return _isFreeSpinning; }
    void SetIsFreeSpinning(bool isFreeSpinning);
    // If set, the bars don't change when free spins begin or end.
    void SetFreeSpinUIControlOverride(bool overrides) { _freeSpinUIControlOverride = overrides; }
    void EnableFreeSpinUI(bool show);
    void RefreshFreeSpinCounter();  // at the end of the frame, with the multiplier of the current spin
    void ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState state);
    Engine::Event<bool> ShowFreeSpinUI;
    Engine::Event<int, int, float> FreeSpinsUpdated;  // spins left, total number of spins, multiplier

private:
    Engine::Routine UpdateFromBonusSpin(Engine::Ref<ISpinsBonus> bonus);
    void AddWinEvent(std::int64_t win);
    void AddSpinEvents();
    void ProcessSpinEvents();
    void ProcessPostSpinEventQueue();

    // Of free spins: `game/free_spins/GameViewFreeSpins.cpp`.
    void EndFreeSpins(const ISpinsBonus* bonus);  // does nothing if they belong to another bonus
    void FreeSpinBonusStateChanged(FreeSpinStates state);
    void StartFreeSpinMusic();
    Engine::Routine UpdateFreeSpinSpinning();

    struct Followed {
        Engine::Ref<ISpinsBonus> bonus;
        Engine::Ref<IBonus> endsWith;  // the bonus itself, or the one that has these spins as its second part
        PaylineManager::PaylineAnimationType animationBefore;
        bool overrideBefore;
    };
    std::vector<Followed> _followed;  // the innermost one is the last
    Engine::Ref<Slots::FreeSpinBonus> freeSpinBonus;
    Hold _whileShown;  // the bonus, while the view shows one of its spins
    std::shared_ptr<FreeSpinBonusState> _state;
    bool _isFreeSpinning = false, _freeSpinUIControlOverride = false, _startedUpdateFreeSpin = false;

    std::vector<std::shared_ptr<PostSpinEvent>> _postSpinEvents;
    std::vector<std::shared_ptr<PostSpinEvent>> _eventsInPlay;  // keeps events alive until they finish
};

}  // namespace Slots

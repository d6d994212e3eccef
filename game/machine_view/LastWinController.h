#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class AnimateTextCounting;

// Shows in the bar beneath the reels what the spin has won, or the bonus so far. Amounts are coins. The more
// it is against the bet, the grander it sounds while it is counted.
class LastWinController : public Engine::Component {
public:
    void UpdateLastWin(std::int64_t value);      // at once
    void CountLastWin(std::int64_t value);       // from 0
    void CountTotalWin(std::int64_t value);      // from what was shown
    void IncrementTotalWin(std::int64_t value);  // by so much
    void MultiplyTotalWin(int multiplier);
    std::int64_t ShownWin() const;  // or what it is being counted to
    bool IsCounting() const;

    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowFreeSpinMode(bool freeSpinning);
    void Count(std::int64_t from, std::int64_t to);
    void ShowNoWin();
    void PlayRollUp(std::int64_t win) const;
    void StopRollUps() const;

    Engine::Ref<Engine::Label> _titleText;
    Engine::Ref<AnimateTextCounting> _lastWinText;  // beside its label
    std::string _lastWinString = "WIN", _totalWinString = "TOTAL WIN";
    std::string _noWinText;  // instead of 0
    std::int64_t _prevValue = 0;
    bool _freeSpinning = false;

    AUTHORED(LastWinController, _titleText, _lastWinText, _lastWinString, _totalWinString, _noWinText)
};

}  // namespace Slots

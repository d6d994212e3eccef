#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class AnimateTextCounting;

// Shows the win of the spin, or of the bonus so far, in the bar below the reels. Amounts are in coins. The
// larger the win is compared with the bet, the grander is the sound of the count.
class LastWinController : public Engine::Component {
public:
    void UpdateLastWin(std::int64_t value);      // shows it at once
    void CountLastWin(std::int64_t value);       // counts up from 0
    void CountTotalWin(std::int64_t value);      // counts up from the last value
    void IncrementTotalWin(std::int64_t value);  // adds to the last value
    void MultiplyTotalWin(int multiplier);
    std::int64_t ShownWin() const;  // the final value, if it is still counting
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
    Engine::Ref<AnimateTextCounting> _lastWinText;  // on the same object as its label
    std::string _lastWinString = "WIN", _totalWinString = "TOTAL WIN";
    std::string _noWinText;  // shown instead of 0
    std::int64_t _prevValue = 0;
    bool _freeSpinning = false;

    AUTHORED(LastWinController, _titleText, _lastWinText, _lastWinString, _totalWinString, _noWinText)
};

}  // namespace Slots

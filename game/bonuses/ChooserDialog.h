#pragma once

#include <functional>
#include <vector>

#include "game/free_spins/AnimateSymbolsToPositions.h"
#include "game/slot/Hold.h"
#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

enum class SymbolEvaluationType;

// The base of a chooser's dialog. The bonus that was won starts when the dialog begins to hide, and is paused
// until the dialog has gone.
class ChooserDialog : public BaseDialog {
protected:
    // Plays the award animation of the symbols that have won the chooser, before they fly to the dialog.
    Engine::Routine AwardSymbols(SymbolEvaluationType type);
    std::vector<AnimatingSymbol> AwardedSymbols(SymbolEvaluationType type) const;

    void HandOver();
    void HidingFinished() override;

    std::function<void()> _finished;

private:
    int _countAnimatingSymbols = 0;
    Hold _untilHidden;  // the bonus that was won
};

}  // namespace Slots

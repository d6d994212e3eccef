#pragma once

#include <functional>
#include <vector>

#include "game/free_spins/AnimateSymbolsToPositions.h"
#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

enum class SymbolEvaluationType;

// The base of a chooser's dialog. The bonus that was chosen begins, held, while it hides.
class ChooserDialog : public BaseDialog {
protected:
    // The symbols that have won it have their moment on the reels, before they fly.
    Engine::Routine AwardSymbols(SymbolEvaluationType type);
    std::vector<AnimatingSymbol> AwardedSymbols(SymbolEvaluationType type) const;

    void HandOver();
    void HidingFinished() override;

    std::function<void()> _finished;

private:
    int _countAnimatingSymbols = 0;
};

}  // namespace Slots

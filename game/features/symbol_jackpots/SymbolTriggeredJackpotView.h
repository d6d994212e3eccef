#pragma once

#include "engine/object/Event.h"
#include "game/features/symbol_jackpots/JackpotDisplay.h"
#include "game/features/symbol_jackpots/SymbolTriggeredJackpotReelOverlay.h"
#include "game/spin_service/model/ZaviruProgressive.h"

namespace Slots {

// The displays of jackpots that symbols can win, and the frame around the cell that decides about them.
class SymbolTriggeredJackpotView : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame, std::shared_ptr<SpinModel::ZaviruProgressiveEvaluation> evaluation);
    // The starting amount of each jackpot, for the current bet.
    static std::uint64_t StartValue(SlotGame& slotGame);
    const std::vector<Engine::Ref<JackpotDisplay>>& Displays() const { return _displays; }
    void Show();
    void Hide();
    void CleanUp();

    // The symbol names in `result` have to be in capitals.
    Engine::Routine AwardJackpots(SpinModel::ZaviruProgressiveResult result);
    Engine::Event<std::uint64_t> JackpotAwarded;  // when an amount has reached its target
    Engine::Event<> FinishedAllJackpotAnimations;

private:
    Engine::Routine Award(Engine::Ref<JackpotDisplay> display, SpinModel::ZaviruProgressiveResult result,
                          bool withAudio);

    std::vector<Engine::Ref<JackpotDisplay>> _displays;
    float _delayBetweenAwardCollection = 0, _delayAfterWinningAllJackpots = 0;  // seconds
    AUTHORED(SymbolTriggeredJackpotView, _displays, _delayBetweenAwardCollection,
             _delayAfterWinningAllJackpots)

    Engine::Ref<SymbolTriggeredJackpotReelOverlay> _reelOverlay;
    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<SpinModel::ZaviruProgressiveEvaluation> _evaluation;
};

}  // namespace Slots

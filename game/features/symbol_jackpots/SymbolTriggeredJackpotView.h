#pragma once

#include "engine/object/Event.h"
#include "game/features/symbol_jackpots/JackpotDisplay.h"
#include "game/features/symbol_jackpots/SymbolTriggeredJackpotReelOverlay.h"
#include "game/spin_service/model/ZaviruProgressive.h"

namespace Slots {

// The displays of the jackpots that symbols win, and the frame around their cell.
class SymbolTriggeredJackpotView : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame, std::shared_ptr<SpinModel::ZaviruProgressiveEvaluation> evaluation);
    static std::uint64_t StartValue(SlotGame& slotGame);  // of each jackpot, at the present bet
    const std::vector<Engine::Ref<JackpotDisplay>>& Displays() const { return _displays; }
    void Show();
    void Hide();
    void CleanUp();

    Engine::Routine AwardJackpots(SpinModel::ZaviruProgressiveResult result);  // its names are in capitals
    Engine::Event<std::uint64_t> JackpotAwarded;                               // an amount has arrived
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

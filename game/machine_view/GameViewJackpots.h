#pragma once

#include <memory>

#include "game/machine_view/GameViewPart.h"

namespace Slots {

class ProgressiveJackpotController;
class ScriptMessage_ProgressiveJackpot;
struct SpinResultEnvelope;
struct SpinResultProgressiveJackpot;

// The panel of jackpots, for machines that have them, and the jackpot that a spin has won.
class GameViewJackpots : public GameViewPart {
public:
    void ShowNormalMachineWelcomePrompt();  // the panel, once the machine is ready
    void FeedJackpots();                    // when a spin begins
    void TakeAward(const SpinResultEnvelope& reply);

    void OnStarted() override;

    // The jackpot that the last paid spin has won. `JackpotToShow` returns the same one until it has been
    // shown.
    const std::shared_ptr<SpinResultProgressiveJackpot>& ProgressiveJackpot() const {
        return progressiveJackpot;
    }
    const std::shared_ptr<SpinResultProgressiveJackpot>& JackpotToShow() const { return _jackpotToShow; }
    void ClearJackpotToShow() { _jackpotToShow = nullptr; }

    // Null on a machine without jackpots.
    Engine::Ref<ProgressiveJackpotController> JackpotPanel() const { return progressiveJackpotController; }

private:
    void OnSharedJackpotWon(const ScriptMessage_ProgressiveJackpot& message);
    Engine::Routine FallAfterSpin();
    void RefreshPanel();

    std::shared_ptr<SpinResultProgressiveJackpot> progressiveJackpot, _jackpotToShow;
    Engine::Ref<ProgressiveJackpotController> progressiveJackpotController;
    Engine::RoutineHandle _fall;
};

}  // namespace Slots

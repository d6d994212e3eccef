#pragma once

#include "engine/input/Input.h"
#include "game/bonuses/pickem/filmed/FilmedSceneController.h"

namespace Engine {
BOOST_DESCRIBE_ENUM(TouchPhase, Began, Moved, Stationary, Ended, Cancelled)
}

namespace Slots {

class PickemElementController;

// A filmed scene in which the player picks some of the elements. The first element that is touched gets slot
// 0, the next one slot 1. After the last pick the other elements take the slots that are left.
class PickemMasterController : public FilmedSceneController {
public:
    int TotalPicksRemaining() const { return remainingPicks; }
    int GetCurrentPickIndex() const { return currentPickIndex; }
    int AdvancePickIndex();  // both return the new value
    int ReducePicksRemaining() { return --remainingPicks; }

    // The elements that the player could pick now, and the pixel where one has to be touched.
    std::vector<PickemElementController*> FreeElements() const;
    Engine::Vector PixelOf(const PickemElementController& element) const;

    // ---- Called by animation clips ----
    void StartPostPick() override;
    void EVENT_ShowMissedBonuses();

private:
    void Init() override;
    void ResetState() override;
    void UpdatePromptText() const;
    void ScreenPoke() override;
    Engine::Routine StartPostPickSequence();
    int GrandTotal() const override;
    std::vector<PickemElementController*> Elements() const;

    int currentPickIndex = 0, remainingPicks = 0;
    std::vector<int> prizeTargets;

    int totalPicks = 3, maxValues = 8;
    std::vector<std::string> promptsPerPickem;
    Engine::TouchPhase touchPhase = Engine::TouchPhase::Began;  // the phase that counts as a tap
    AUTHORED(PickemMasterController, totalPicks, maxValues, promptsPerPickem, touchPhase,
             EVENT_ShowMissedBonuses)
};

}  // namespace Slots

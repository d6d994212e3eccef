#pragma once

#include "game/bonuses/pickem/filmed/FilmedSceneController.h"

namespace Slots {

// A filmed scene without picks. Its animation clips count a single prize up, in as many steps as they like.
class GimmeMasterController : public FilmedSceneController {
public:
    static constexpr const char *tallyID = "BONUS_TOTAL", *targetID = "BONUS_TARGET";

    void ResetCounter(int prizeIndex) override;
    void EVENT_AdvanceCounter(float target);  // counts on to this part of the prize

private:
    void Init() override;
    void ResetState() override;
    int GrandTotal() const override;
    Engine::Routine RunningTally(float target, float rate);

    float t = 0;  // the part of the prize that is counted

    AUTHORED(GimmeMasterController, EVENT_AdvanceCounter)
};

}  // namespace Slots

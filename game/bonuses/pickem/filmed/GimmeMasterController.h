#pragma once

#include "game/bonuses/pickem/filmed/FilmedSceneController.h"

namespace Slots {

// A filmed scene without picks: its clips count one prize up, in as many steps as they like.
class GimmeMasterController : public FilmedSceneController {
public:
    static constexpr const char *tallyID = "BONUS_TOTAL", *targetID = "BONUS_TARGET";

    void ResetCounter(int prizeIndex) override;
    void EVENT_AdvanceCounter(float target);  // up to that part of the prize, from where the last one ended

private:
    void Init() override;
    void ResetState() override;
    int GrandTotal() const override;
    Engine::Routine RunningTally(float target, float rate);

    float t = 0;  // how far it has counted

    AUTHORED(GimmeMasterController, EVENT_AdvanceCounter)
};

}  // namespace Slots

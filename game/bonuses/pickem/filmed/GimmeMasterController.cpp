/*
 * Counts one prize up in BONUS_TOTAL. ResetState clears this tally and reads the target; each
 * EVENT_AdvanceCounter starts a routine that moves the shared progress t on and writes the tally.
 */
#include "game/bonuses/pickem/filmed/GimmeMasterController.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"

namespace Slots {

DESCRIBED(GimmeMasterController, FilmedSceneController);

void GimmeMasterController::Init() {
    FilmedSceneController::Init();
    // Has to follow the base's Init, which creates the avatar's value and sets it to "Idle".
    EVENT_AvatarSetState("Gimme_Idle");
}

void GimmeMasterController::ResetState() {
    FilmedSceneController::ResetState();
    t = 0;
    SceneValues::Set(tallyID, 0);
    grandTotalTarget = SceneValues::Get(targetID);
}

// The scene's own tally, because no other value would ever reach the target.
int GimmeMasterController::GrandTotal() const { return SceneValues::Get(tallyID); }

void GimmeMasterController::ResetCounter(int prizeIndex) {
    Engine::Log(Engine::LogLevel::Info, "GimmeMasterController", Format("ResetCounter:{0}", prizeIndex));
    FilmedSceneController::ResetCounter(prizeIndex);
}

void GimmeMasterController::EVENT_AdvanceCounter(float target) {
    StartRoutine(RunningTally(target, 1 / 60.f));
}

Engine::Routine GimmeMasterController::RunningTally(float target, float rate) {
    const int start = SceneValues::Get(tallyID);
    // Ends only when t has passed the target. With a target of 1 the last progress is therefore
    // above 1, and SetTally writes the exact prize.
    do {
        t += rate;
        co_await Engine::Seconds(rate);
        SceneValues::SetTally(tallyID, start, targetID, t);
    } while (t <= target);
}

}  // namespace Slots

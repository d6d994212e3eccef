/*
 * Puts "X" and a number on a dialog, opens it and closes it again after `_autoDismissTime`
 * seconds, unless a newer call restarts that wait first.
 */
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

// A dialog that shows a multiplier for a moment.
class CrazyMultiplierOverlay : public BaseDialog {
public:
    void ShowMultiplierOverlay(std::optional<int> argMult) {
        if (!argMult) return;
        // The wait of an earlier call has to end here, or it would hide the new multiplier before
        // its full time has passed.
        _wait.Stop();
        _multiplierText->SetText("X" + std::to_string(*argMult));
        Show();
        _wait = StartRoutine(Wait());
    }
    void HideMultiplierOverlay() {
        Engine::Log(Engine::LogLevel::Debug, "CrazyMultiplierOverlay", "HIDING OVERLAY");
        Hide();
    }

private:
    Engine::Routine Wait() {
        co_await Engine::Seconds(_autoDismissTime);
        HideMultiplierOverlay();
    }

    Engine::Ref<Engine::Label> _multiplierText;
    float _autoDismissTime = 1.5f;
    AUTHORED(CrazyMultiplierOverlay, _multiplierText, _autoDismissTime)
    Engine::RoutineHandle _wait;
};
DESCRIBED(CrazyMultiplierOverlay, BaseDialog);

}  // namespace Slots

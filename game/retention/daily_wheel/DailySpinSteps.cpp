#include "engine/app/Driver.h"
#include "engine/object/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/core/DriverAdditions.h"
#include "game/retention/daily_wheel/DailySpinController.h"
#include "game/ui/dialogs/OverlayManager.h"

// In scripts, `wait idle` spins the daily wheel, collects its coins, and declines the premium wheel.
namespace Slots {
namespace {

std::string PlayDailyWheel() {
    constexpr std::uint64_t kFramesBetweenLooks = 45;  // gives the last press time to take effect
    const auto* scene = Engine::TheWorld().FindComponent<DailySpinController>();
    if (!scene || OverlayManager::Instance()->TopOverlay()) return "";
    if (Engine::Time().number % kFramesBetweenLooks == 0)
        for (const auto* button : Engine::TheWorld().Root().GetAllInChildren<Engine::Button>()) {
            const Engine::SceneObject& object = button->Host();
            // The screen of another service, such as the support desk, may still be open above the wheel.
            const bool leadsOn = object.GetInParents<DailySpinController>() ? object.Name() != "BuyButton"
                                                                            : object.Name() == "BackButton";
            if (!leadsOn || !button->IsInteractable() || !Engine::Driver::CanBePressed(object)) continue;
            if (object.Name() == "SpinButton") {
                Engine::Driver::NotePress("DailySpin");
                Engine::Driver::NoteProgress();
            }
            Engine::Driver::Tap(object);
            break;
        }
    return "the daily wheel is open";
}

const DriverSteps::Addition dailyWheelSteps([] { Engine::Driver::AddBusyCheck(PlayDailyWheel); });

}  // namespace
}  // namespace Slots

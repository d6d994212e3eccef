/*
 * Shows a level as a number, and its progress on a slider and an optional text.
 */
#include "game/ui/widgets/LobbyXPController.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"

namespace Slots {

DESCRIBED(LobbyXPController, Engine::Component);

void LobbyXPController::UpdateXP() { SetXP(TheGameState().Level(), TheGameState().PercentToNextLevel()); }

void LobbyXPController::SetXP(int level, float percent) {
    slider->SetValue(percent);
    LevelText->SetText(ToText(level, "n0"));
    // A share of 0.125 shows 12%, and 0.996 already shows 100%.
    if (XPPercentText)
        XPPercentText->SetText(std::to_string(std::lrint(percent * 100)) + "%");  // rounds halves to even
}

}  // namespace Slots

/*
 * Writes the payline count on the labels once the starting machine is ready, because the lines are
 * read from the current game. The listener is added on creation and removes itself when it runs,
 * so the text is set at most once for each time the component is created.
 */
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/Wins.h"

namespace Slots {

// Writes the number of lines on the frame of the reels, one digit below the other.
class FrameController : public Engine::Component {
public:
    void OnCreated() override {
        if (const auto god = SlotGod::Instance())
            god->StartingMachineIsReady.Add(this, &FrameController::SetPaylineNumbers);
    }

private:
    void SetPaylineNumbers() {
        SlotGod::Instance()->StartingMachineIsReady.Remove(this, &FrameController::SetPaylineNumbers);
        const auto& evaluation =
            SlotGod::Instance()->CurrentSlotGame()->PaylineManager()->PaylineEvaluation();
        if (!evaluation)
            return Engine::LogWarning(
                "This is not a paylines game, does this component need to exist in this machine?");
        // Without lines the labels keep their text.
        if (!SpinModel::HasAny(evaluation->Paylines)) return;
        std::string digits;
        // The first digit gets no line break before it, so 25 becomes "2", a break and "5".
        for (const char digit : std::to_string(evaluation->Paylines->size()))
            digits += (digits.empty() ? "" : "\n") + std::string(1, digit);
        for (const auto& label : PaylineIndicators)
            if (label) label->SetText(digits);
    }

    std::vector<Engine::Ref<Engine::Label>> PaylineIndicators;
    AUTHORED(FrameController, PaylineIndicators)
};
DESCRIBED(FrameController, Engine::Component);

}  // namespace Slots

#include "engine/object/Described.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Multipliers.h"

namespace Slots {

// Hoists a flag while a machine shows the lines that it multiplies. Each child is a flag, and is named after
// its multiplier: "x3".
class WindowMultiplierFlags : public Engine::Component {
public:
    void OnStarted() override {
        GetInParents<SlotGame>()->StateChanged.Add(this, &WindowMultiplierFlags::HandleState);
    }

private:
    void HandleState(SlotGame::SlotStates state) {
        const auto& spin = GetInParents<SlotGame>()->CurrentSpinResult();
        const auto result = spin && state == SlotGame::SlotStates::RewardingPaylines
                                ? spin->WeightedWindowMultiplierResult
                                : nullptr;
        const std::string shown = "x" + std::to_string(result ? result->TotalMultiplier.value_or(1) : 1);
        for (const auto& flag : Host().Children()) flag->SetActive(flag->Name() == shown);
    }
    AUTHORED(WindowMultiplierFlags)
};
DESCRIBED(WindowMultiplierFlags, Engine::Component);

}  // namespace Slots

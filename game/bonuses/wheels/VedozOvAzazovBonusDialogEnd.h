#pragma once

#include <cstdint>

#include "game/slot/dialogs/BaseDialog.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

// Shows what the wheel above the reels has won, until the player collects it. The dialog activates and
// deactivates its own object.
class VedozOvAzazovBonusDialogEnd : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    void SetRewardValue(std::uint64_t rewardValue);
    void Show() override;

    Engine::Event<> StartingToShow, CollectButtonClicked;

private:
    Engine::Ref<Engine::Label> _text;
    Engine::Ref<Engine::Button> _collectButton;
    AUTHORED(VedozOvAzazovBonusDialogEnd, _text, _collectButton)
};

}  // namespace Slots

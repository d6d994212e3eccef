#include "game/machine_view/InsufficientFundsPrompt.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"

namespace Slots {

DESCRIBED(InsufficientFundsPrompt, Overlay);

void InsufficientFundsPrompt::OverlayAwake() {
    CloseButton->OnClick().Add(this, &InsufficientFundsPrompt::CloseButtonPressed);
    BuyButton->OnClick().Add(this, &InsufficientFundsPrompt::BuyButtonPressed);
    BuyButton->Host().SetActive(Engine::Content::HasTemplate("StoreViewController"));
}

void InsufficientFundsPrompt::Show() {
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
}

}  // namespace Slots

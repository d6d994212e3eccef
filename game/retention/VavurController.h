#pragma once

#include <cstdint>

#include "engine/ui/Button.h"

namespace Slots {

enum class UIAction;

// The vault's button in the top bar. Every bet feeds it.
class VavurController : public Engine::Component {
public:
    void Feed(std::int64_t /*amount*/) {}
    void ShowPurchaseDialog(UIAction /*uiAction*/) {}

    Engine::Ref<Engine::Button> Button;

private:
    AUTHORED(VavurController, Button)
};

// Tells how much the vault holds.
class VavurNotification : public Engine::Component {
public:
    void Show() {}
};

}  // namespace Slots

#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
class Slider;
}  // namespace Engine

namespace Slots {

class RUrorChest;
class RUrorStack;

// The reward meter above a machine's bottom bar. With each spin, a stack of ruror flies into a chest and the
// bar grows. When the bar is full, the chest sends its ruror to the top bar. Content connects these parts.
class RUrorBottomBarController : public Engine::Component {
public:
    void UpdateRDubValues();
    void SetPercentage(float share);
    void SetRurorBetAmount(int number);
    void RefreshRuror();  // shows the stack again, as high as the bet

    // ---- Called in this order after the reply to a spin ----
    void SendRurorToChest() { SendRurorToChestEvent(); }
    void OnFirstRDubToChest() { UpdateRDubValues(); }
    void OnRurorMovedToChest();
    void SendRurorToTopBar() { SendRurorToTopBarEvent(); }
    void OnRUrorReachingTopBar();
    void OnAllRDubdsInTopBar() {}

    void OnEnabled() override;

private:
    Engine::Ref<Slots::RUrorStack> RUrorStack;
    Engine::Ref<Slots::RUrorChest> RUrorChest;
    Engine::Event<> SendRurorToChestEvent, SendRurorToTopBarEvent;
    Engine::Ref<Engine::Slider> fillSlider;
    Engine::Ref<Engine::Label> debugText;
    AUTHORED(RUrorBottomBarController, RUrorStack, RUrorChest, SendRurorToChestEvent, SendRurorToTopBarEvent,
             fillSlider, debugText, UpdateRDubValues, OnFirstRDubToChest, OnRurorMovedToChest,
             OnRUrorReachingTopBar, OnAllRDubdsInTopBar)
};

}  // namespace Slots

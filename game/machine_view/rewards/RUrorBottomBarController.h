#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
class Slider;
}  // namespace Engine

namespace Slots {

class RUrorChest;
class RUrorStack;

// The meter above a machine's bottom bar. With each spin the stack flies into the chest and the bar grows;
// when that is full, the chest pays to the top bar. Content connects the parts.
class RUrorBottomBarController : public Engine::Component {
public:
    void UpdateRDubValues();
    void SetPercentage(float share);
    void SetRurorBetAmount(int number);
    void RefreshRuror();  // the stack is back, as high as the bet

    // ---- After a spin's reply, in this order ----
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

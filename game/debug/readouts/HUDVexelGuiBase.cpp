/*
 * Lays out a readout's window, moves it by dragging and runs the routine that calls Read, which
 * derived classes override to pass their text to Display. The layout is redone only when the
 * screen size changes, which also undoes a drag.
 */
#include "game/debug/readouts/HUDVexelGuiBase.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "game/debug/readouts/HUDManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(HUDVexelGuiBase, Component);

void HUDVexelGuiBase::OnCreated() {
    _button->OnClick().Add(this, [] { HUDManager::Instance()->NextHUD(); });
}

void HUDVexelGuiBase::OnEnabled() {
    // The qualified call bypasses overrides, so a readout that counts frames in OnFrame does not
    // count this one.
    HUDVexelGuiBase::OnFrame();
    StartRoutine(TakeReadings());
}

Engine::Routine HUDVexelGuiBase::TakeReadings() {
    for (;; co_await Engine::Seconds(frequency)) Read();
}

void HUDVexelGuiBase::Display(std::string displayText, Verdict verdict) {
    static constexpr Engine::Color kColors[] = {
        {255, 255, 255}, {110, 240, 120}, {255, 230, 80}, {255, 100, 90}};
    _text->SetText(std::move(displayText));
    _text->SetColor(kColors[int(verdict)]);
}

void HUDVexelGuiBase::OnFrame() {
    if (std::exchange(_screen, Engine::TheWorld().Size()) != Engine::TheWorld().Size()) CalculateScale();
}

void HUDVexelGuiBase::CalculateScale() {
    // On a screen of 2048 by 1536 the scale is 2: the default 100 by 50 becomes 200 by 100, the
    // button is 140 wide and the font size is 60.
    const float curScale = _screen.x > _screen.y ? _screen.x / 1024 : _screen.y / 768;
    Engine::Placement& place = Host().place;
    Engine::SetAnchors(place, "top left");
    place.size = {startRect.width * curScale, startRect.height * curScale};
    place.position = {startRect.x, -startRect.y};
    if (forceToLowerLeft)
        place.position = {0, place.size.y + curScale * offsetFromBottomWhenForcedToLowerLeft - _screen.y};
    _button->Host().place.size.x = place.size.x - (allowDrag ? DragWidth * curScale : 0);
    _text->SetFontSize(std::trunc(place.size.y * 0.6f));
}

void HUDVexelGuiBase::OnInitializePotentialDrag(const Engine::PointerEvent& event) {
    _grip = event.PositionIn(Host());
}

void HUDVexelGuiBase::OnDrag(const Engine::PointerEvent& event) {
    // The position is relative to the moving window, so _grip stays fixed during a drag.
    if (allowDrag) Host().place.position = Host().place.position + event.PositionIn(Host()) - _grip;
}

}  // namespace Slots

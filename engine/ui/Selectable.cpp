/*
 * Turns pointer events and the interactable state into one of three looks, shown through animator
 * triggers, tints or pictures. The pointer handlers record whether a finger is down and inside,
 * then call Refresh, which derives the look and calls Show only when it differs. OnDisabled and
 * SetAlphaOfTints call Show directly.
 */
#include "engine/ui/Selectable.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/CanvasGroup.h"

namespace Engine {

DESCRIBED(Selectable, Component);

bool Selectable::IsInteractable() const { return _interactable && CanvasGroup::LetsInteract(Host()); }

Graphic* Selectable::TargetGraphic() const { return _targetGraphic ? _targetGraphic.Get() : Get<Graphic>(); }

void Selectable::OnPointerEnter(const PointerEvent&) {
    _isInside = true;
    Refresh();
}
void Selectable::OnPointerDown(const PointerEvent&) {
    _isPressed = true;
    Refresh();
}
void Selectable::OnPointerUp(const PointerEvent&) {
    _isPressed = false;
    Refresh();
}
void Selectable::OnPointerExit(const PointerEvent&) {
    _isInside = false;
    Refresh();
}

void Selectable::OnEnabled() { Refresh(); }

// Clips, content and groups write `_interactable` directly, so the look is compared in each frame.
void Selectable::OnLateFrame() { Refresh(); }

void Selectable::OnDisabled() {
    // Both flags are cleared so that Refresh in OnEnabled doesn't find an old press.
    _isPressed = _isInside = false;
    if (_look == Look::Pressed) Show(Look::Normal);
    // An animator that is off would keep the trigger and play it later, at the wrong moment.
    Animator* animator = Host().IsActiveInHierarchy() ? nullptr : Get<Animator>();
    if (animator && animator->HasParameter("Release")) animator->ResetTrigger("Release");
}

// ---- Looks ----

void Selectable::SetAlphaOfTints(float alpha) {
    // Only the alpha changes. Show is called directly because Refresh would skip a look that stays
    // the same.
    for (Color* tint : {&_normalColor, &_pressedColor, &_disabledColor}) tint->a = Color().WithAlpha(alpha).a;
    Show(_look);
}

void Selectable::Refresh() {
    // A finger that slides off while down gives Normal, and Pressed again when it comes back.
    const Look look = !IsInteractable()         ? Look::Disabled
                      : _isPressed && _isInside ? Look::Pressed
                                                : Look::Normal;
    if (look != _look) Show(look);
}

void Selectable::Show(Look look) {
    const Look before = std::exchange(_look, look);
    Animator* animator = Get<Animator>();
    const bool isAnimated = animator && animator->HasParameter("Press");
    // Triggers fire only on a change of look, so repainting a pressed control doesn't play the
    // press again. Going from Pressed to Disabled also sends "Release".
    if (isAnimated && look == Look::Pressed && look != before) animator->SetTrigger("Press");
    if (isAnimated && before == Look::Pressed && look != before) animator->SetTrigger("Release");

    Graphic* graphic = TargetGraphic();
    if (!graphic) return;
    graphic->SetTint(look == Look::Disabled                 ? _disabledColor
                     : look == Look::Pressed && !isAnimated ? _pressedColor
                                                            : _normalColor);
    auto* image = dynamic_cast<Image*>(graphic);
    // Without pictures of its own, the control leaves the image's override alone.
    if (image && (_pressedPicture || _disabledPicture))
        image->SetOverridePicture(look == Look::Disabled  ? _disabledPicture
                                  : look == Look::Pressed ? _pressedPicture
                                                          : nullptr);
}

}  // namespace Engine

#pragma once

#include <functional>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"
#include "game/state/GameLocation.h"

namespace Engine {
class Animator;
class Button;
class Image;
class Label;
}  // namespace Engine

namespace Slots {

class BasePaytablePage;
class PageIndicatorsManager;
class PaytableOverlayConfig;

// The paytable of a machine: a row of pages in front of a background that covers the whole screen. It is
// created whenever the player opens it. It is not part of the stack of dialogs, and dialogs open above it.
class PaytableOverlay : public Engine::Component {
public:
    void Initialize(const PaytableOverlayConfig& config, std::function<void()> argOnHideAction);
    void Show();
    void Hide();

    void OnFrame() override;
    void CheckContent() override;

private:
    void BuildPage(const Engine::SceneObject& pageTemplate);
    void UpdatePageVisibility();
    void UpdateTitle();

    void CyclePreviousPage() { CycleTo(_currentPageIndex - 1); }
    void CycleNextPage() { CycleTo(_currentPageIndex + 1); }
    void CycleTo(int target);
    Engine::Routine Slide();
    bool HasPage(int index) const { return index >= 0 && index < int(_pages.size()); }
    bool HasButtons() const { return _buttonPageLeft && _buttonPageRight && _buttonClose; }
    void SetButtonsInteractable(bool interactable);

    Engine::Routine WaitUntilHidden();

    Engine::OptionalRef<Engine::Label> _pageTitle;
    Engine::OptionalRef<Engine::Image> _machineTitle, _machineBackground;
    Engine::OptionalRef<Engine::Button> _buttonPageLeft, _buttonPageRight, _buttonClose;
    Engine::Ref<Engine::SceneObject> _pagesParent;  // the object that slides
    Engine::OptionalRef<PageIndicatorsManager> _pageIndicators;
    Engine::Ref<Engine::Animator> _animator;
    float _cyclePageTime = 0;  // seconds
    Engine::Curve _cyclePageAnimationCurve;
    AUTHORED(PaytableOverlay, _pageTitle, _machineTitle, _machineBackground, _buttonPageLeft,
             _buttonPageRight, _buttonClose, _pagesParent, _pageIndicators, _animator, _cyclePageTime,
             _cyclePageAnimationCurve)

    int _currentPageIndex = 0;
    float _pageWidth = 0;
    std::vector<Engine::Ref<BasePaytablePage>> _pages;  // null if the template has no page
    GameLocation _lastLocation = GameLocation::GameView;
    std::function<void()> _onHideAction;
    bool _isClosing = false;
};

}  // namespace Slots

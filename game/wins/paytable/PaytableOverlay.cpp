/*
 * Builds the pages side by side under one parent, moves that parent to turn them, and destroys the
 * overlay after its closing animation. Initialize has to run first, because it measures the page
 * width and creates the pages that everything else refers to. Show and Hide drive the animator and
 * switch the game location there and back. Slide and WaitUntilHidden do the work that takes
 * several frames; _currentPageIndex tells them the target, and _isClosing keeps a slide from
 * interfering once the overlay is closing.
 */
#include "game/wins/paytable/PaytableOverlay.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/slot/PaytableOverlayConfig.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/PageIndicatorsManager.h"
#include "game/wins/jackpots/JackpotsPaytablePage.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

DESCRIBED(PaytableOverlay, Engine::Component);

namespace {

// The animator's integer parameter that Show and Hide set, and the state for which WaitUntilHidden
// waits.
constexpr const char *kPromptState = "PromptState", *kHiddenState = "PromptHidden";
constexpr int kZoomIn = 1, kZoomOut = 3;
// In seconds; after that the paytable closes even if its animator has not finished.
constexpr double kLongestZoom = 2;

}  // namespace

// ---- Opening ----

void PaytableOverlay::Initialize(const PaytableOverlayConfig& config, std::function<void()> argOnHideAction) {
    if (const auto canvas = OverlayManager::Instance()->OverlayCanvas())
        Host().SetParent(&canvas->Host(), Engine::Reparent::KeepLocalPlace);
    Host().SetPosition({});
    _onHideAction = std::move(argOnHideAction);
    // Measured only after the change of parent, since page positions and sliding distances are
    // multiples of this width.
    _pageWidth = SizeOf(Host()).x;

    if (_machineTitle && config.MachineTitle()) _machineTitle->SetPicture(config.MachineTitle());
    if (_machineBackground && config.MachineBackground())
        _machineBackground->SetPicture(config.MachineBackground());
    if (_machineBackground && config.MachineBackgroundObject())
        Engine::Content::Copy(*config.MachineBackgroundObject(), &_machineBackground->Host());

    // The template of the jackpots page is left out unless it is needed, so it takes up no place
    // in the row.
    for (const auto& pageTemplate : config.PaytablePages())
        if (JackpotsPaytablePage::IsNeeded() || !pageTemplate->Get<JackpotsPaytablePage>())
            BuildPage(*pageTemplate);
    if (_pageIndicators) _pageIndicators->CreatePageIndicators(int(_pages.size()));
    // BuildPage has activated each page it copied; this leaves just the first two active.
    UpdatePageVisibility();
    UpdateTitle();

    // The buttons are wired together or not at all: if one is missing, none gets a handler.
    if (!HasButtons()) return;
    SetButtonsInteractable(true);
    for (const auto& [button, action] : {std::pair(_buttonPageLeft, &PaytableOverlay::CyclePreviousPage),
                                         std::pair(_buttonPageRight, &PaytableOverlay::CycleNextPage),
                                         std::pair(_buttonClose, &PaytableOverlay::Hide)})
        button->OnClick().Add(this, [this, action] {
            (this->*action)();
            AudioManager::Instance()->TriggerOneShot("button_press_event");
        });
}

// An error on one page does not affect the others.
void PaytableOverlay::BuildPage(const Engine::SceneObject& pageTemplate) try {
    // The slot is added before anything can fail, so a template that has no page or throws still
    // keeps its place and its indicator. With a width of 1000, the third page lies 2000 to the
    // right of the first.
    const auto place = float(_pages.size());
    auto& page = _pages.emplace_back();
    if (!pageTemplate.Get<BasePaytablePage>()) return;
    Engine::SceneObject& copy = Engine::Content::Copy(pageTemplate, _pagesParent);
    // Stored before the page loads, so a page whose Load throws remains in the row with what it
    // has built so far.
    page = copy.Get<BasePaytablePage>();
    copy.SetPosition({copy.place.position.x + _pageWidth * place, 0});
    copy.SetActive(true);
    page->FillInFigures();
    page->Load();
} catch (...) {
    Engine::LogCurrentException("The paytable page " + pageTemplate.Name());
}

void PaytableOverlay::UpdatePageVisibility() {
    for (int i = 0; i < int(_pages.size()); ++i) {
        if (!_pages[i]) continue;
        // The neighbours stay active so that they can be seen as soon as a slide begins. On page
        // 2, pages 1 to 3 are active.
        _pages[i]->Host().SetActive(std::abs(i - _currentPageIndex) <= 1);
        // Hidden pages are told as well, which lets them stop what they run while shown.
        _pages[i]->OnPageChange(i == _currentPageIndex);
    }
}

void PaytableOverlay::UpdateTitle() {
    if (_pageTitle && !_pages.empty() && _pages[_currentPageIndex])
        _pageTitle->SetText(_pages[_currentPageIndex]->Title());
}

void PaytableOverlay::Show() {
    _animator->SetInteger(kPromptState, kZoomIn);
    AudioManager::Instance()->TriggerOneShot("minmax_06_up_event");
    // Has to be read before the location changes, because Hide returns to it.
    _lastLocation = TheGameState().CurrentLocation;
    TheGameState().ChangeLocation(GameLocation::PaytableView, UIAction::Unknown);
}

// ---- Turning pages ----

void PaytableOverlay::CycleTo(int target) {
    // A target beyond either end is ignored; the pages do not wrap around.
    if (_isClosing || !HasPage(target)) return;
    _currentPageIndex = target;
    if (_pageIndicators) _pageIndicators->SetIndex(target);
    UpdateTitle();
    // Prevents a second slide from starting during the first. Slide enables the buttons again.
    SetButtonsInteractable(false);
    StartRoutine(Slide());
}

Engine::Routine PaytableOverlay::Slide() {
    const Engine::Vector start = _pagesParent->place.position;
    // With a width of 1000, page 2 is reached at x = -2000.
    const float finalX = -_pageWidth * float(_currentPageIndex);
    const auto moveBy = [this, start, finalX](float progress) {
        // The clamp keeps a curve that overshoots from moving the row past its target.
        _pagesParent->SetPosition({std::lerp(start.x, finalX, std::clamp(progress, 0.f, 1.f)), start.y});
    };
    co_await Engine::Tween(_cyclePageTime, _cyclePageAnimationCurve, moveBy);
    // Lands exactly on the page, whatever progress the tween reported last.
    moveBy(1);
    // Hide has already deactivated the neighbours, and updating the visibility would bring them
    // back.
    if (_isClosing) co_return;
    UpdatePageVisibility();
    SetButtonsInteractable(true);
}

// An arrow is dimmed if there is no further page. While the pages slide, the arrows are disabled but not
// dimmed.
void PaytableOverlay::SetButtonsInteractable(bool interactable) {
    if (!HasButtons()) return;
    _buttonClose->SetInteractable(interactable);
    for (const auto& [arrow, way] : {std::pair(_buttonPageLeft, -1), std::pair(_buttonPageRight, 1)}) {
        const bool leadsOn = HasPage(_currentPageIndex + way);
        arrow->SetInteractable(interactable && leadsOn);
        // Depends on the position alone, so the arrows do not flicker when a slide disables them.
        if (auto* handler = arrow->Get<ButtonDisableHandler>()) handler->SetDim(!leadsOn);
    }
}

// ---- Closing ----

void PaytableOverlay::OnFrame() {
    if (OverlayManager::Instance()->TakeBackKey()) Hide();
}

void PaytableOverlay::Hide() {
    // Only the first call gets through, so the closing routine and its callback run once even if
    // the back key follows the button.
    if (std::exchange(_isClosing, true)) return;
    // The neighbours would otherwise come into view while the overlay zooms out.
    for (int i = 0; i < int(_pages.size()); ++i)
        if (_pages[i]) _pages[i]->Host().SetActive(i == _currentPageIndex);
    _animator->SetInteger(kPromptState, kZoomOut);
    AudioManager::Instance()->TriggerOneShot("minmax_06_down_event");
    TheGameState().ChangeLocation(_lastLocation, UIAction::Unknown);
    StartRoutine(WaitUntilHidden());
}

Engine::Routine PaytableOverlay::WaitUntilHidden() {
    const double latest = Engine::Time().game + kLongestZoom;
    while (_animator->StateName() != kHiddenState && Engine::Time().game < latest)
        co_await Engine::NextFrame();
    // Called before the destruction, as the callback is a member of this component.
    if (_onHideAction) _onHideAction();
    Engine::Destroy(&Host());
}

// Without the state, WaitUntilHidden would always wait for its full time limit. An overlay with no
// animator assigned is not checked here.
void PaytableOverlay::CheckContent() {
    if (_animator && !(_animator->HasParameter(kPromptState) && _animator->HasState(kHiddenState)))
        throw std::runtime_error("its animator needs the parameter PromptState and the state PromptHidden");
}

}  // namespace Slots

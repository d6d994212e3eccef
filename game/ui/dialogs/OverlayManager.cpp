/*
 * Keeps the stack of open dialogs and the canvas they live on. ShowOverlay moves a dialog into the
 * views, pushes it and gives it the shared protocol; when the dialog reports that it is dismissed,
 * that protocol leads to RemoveCurrentOverlay, which takes it off the stack and destroys it. The
 * stack holds references that can turn null, so its readers skip such entries. The rest answers
 * whether the game behind is covered, hands out the back key and fades objects that outlive their
 * dialog.
 */
#include "game/ui/dialogs/OverlayManager.h"

#include "engine/animation/Tween.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/checks/KVNAssert.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/device/DeviceSheet.h"
#include "services/stores/PurchaseSheet.h"
#include "services/support/SupportSdk.h"

namespace Slots {

DESCRIBED(OverlayManager, Engine::Component);

constexpr const char* kTemplate = "OverlayManager";

// If content has no such template, an empty manager is made, which shows nothing.
const Engine::Ref<OverlayManager>& OverlayManager::Instance() {
    if (!_instance) _instance = Engine::TheWorld().FindComponent<OverlayManager>();
    if (!_instance) {
        Engine::SceneObject& home = Engine::TheScenes().Persistent();
        const bool isAuthored = Engine::Content::HasTemplate(kTemplate);
        Engine::SceneObject& made =
            isAuthored ? Engine::Content::Place(kTemplate, &home) : home.AddChild(kTemplate);
        if (!isAuthored) made.Add<OverlayManager>();
        _instance = made.Get<OverlayManager>();
    }
    return _instance;
}

// The manager's callback runs first, so the dialog has left the stack when the others are called.
OverlayManager::OverlayManager()
    : _overlayProtocol(std::make_shared<OverlayProtocol>(OverlayProtocolNode{
          .DidDismissOverlay = [this](Overlay& overlay, auto) { RemoveCurrentOverlay(overlay); }})) {}

void OverlayManager::OnCreated() { Engine::TheScenes().Unloaded.Add(this, &OverlayManager::SceneHasGone); }

void OverlayManager::SceneHasGone(const std::string&) {
    Overlays::LeaveScene();
    const bool wasOnlyAdded = !Engine::TheScenes().ActiveName().empty();
    // While another scene is still active, only an additional one has gone, and nothing is cleared
    // here.
    if (wasOnlyAdded || !_overlayCanvas || !_views) return;
    // Gathered before destroying, which changes the lists being walked; one object may also take
    // another with it, hence the check below.
    std::vector<Engine::Ref<Engine::SceneObject>> leftBehind;
    for (const Engine::SceneObject* surface : {&_overlayCanvas->Host(), _views.Get()})
        for (const auto& child : surface->Children())
            if (child.get() != _views) leftBehind.emplace_back(child.get());
    for (const auto& object : leftBehind)
        if (object) Engine::TheWorld().DestroyNow(*object);
}

// ---- Open dialogs ----

Engine::Ref<Overlay> OverlayManager::TopOverlay() const {
    // Searches from the newest down and passes over entries whose dialog is gone.
    const auto top = std::ranges::find_if(_overlayStack.rbegin(), _overlayStack.rend(),
                                          [](const auto& overlay) { return overlay.Get(); });
    return top == _overlayStack.rend() ? nullptr : top->Get();
}

// ---- The game behind them ----

bool OverlayManager::IsCovering() const {
    return std::ranges::any_of(_overlayStack,
                               [](const auto& overlay) { return overlay && !overlay->IsInNobodysWay(); });
}

bool OverlayManager::TakeBackKey() const {
    return !IsCovering() && TakeBackKeyBelowSheets(Engine::Time().real);
}

// The sheets of the device, the app store and the support desk lie above everything, and take the key
// themselves.
bool OverlayManager::TakeBackKeyBelowSheets(double openSince) {
    // The input comes last, so that no press is taken while a sheet is open.
    return !Services::DeviceSheet::IsOpen() && !Services::PurchaseSheet::IsOpen() &&
           !Services::SupportSdk::IsOpen() && Engine::TheInput().TakeBackKey(openSince);
}

static Engine::Routine CallInView(std::function<void()> goOn) {
    co_await Engine::While([] { return OverlayManager::Instance()->IsCovering(); });
    goOn();
}
void OverlayManager::GoOnInView(Engine::Component& who, std::function<void()> goOn) {
    // With nothing in the way, the callback runs before this returns; otherwise it waits in a
    // routine of the given component.
    if (!IsCovering()) return goOn();
    who.StartRoutine(CallInView(std::move(goOn)));
}

// ---- Opening and closing ----

static std::string ClassNameOf(const Overlay& overlay) {
    const std::string name = Engine::NameOf(typeid(overlay));
    // "Slots::LevelUpScript" becomes "LevelUpScript"; without a colon, npos + 1 is 0 and the whole
    // name stays.
    return name.substr(name.rfind(':') + 1);
}

void OverlayManager::ShowOverlay(Overlay& overlay) {
    Engine::SceneObject& dialog = overlay.Host();
    dialog.SetName(ClassNameOf(overlay));
    if (KVNAssert::MustNotBeNull(Views(), "Overlays: Views is null")) {
        dialog.SetParent(Views(), Engine::Reparent::KeepLocalPlace);
        Views()->SetAsLastSibling();  // in front of what a machine has on the canvas
    }
    dialog.SetAsLastSibling();

    _overlayStack.emplace_back(&overlay);
    dialog.SetActive(true);
    // The dialogs shown here share this one object, and it replaces a protocol set before.
    overlay.SetOverlayProtocol(_overlayProtocol);
    OnOverlaysShowing(dialog.Name());
}

void OverlayManager::RemoveCurrentOverlay() {
    if (const auto top = TopOverlay()) RemoveCurrentOverlay(*top);
}

void OverlayManager::RemoveCurrentOverlay(Overlay& overlay) {
    if (!KVNAssert::MustBeFalse(_overlayStack.empty(), "Overlay stack is empty!")) return;
    // Also sweeps out dead entries, so that the stack is empty as soon as no live dialog is left.
    std::erase_if(_overlayStack, [&](const auto& shown) { return !shown || shown == &overlay; });
    Engine::Destroy(&overlay.Host());
    if (_overlayStack.empty()) OnOverlaysShowing("false");
}

// Destroys the dialogs without dismissing them, so their protocol hears nothing.
void OverlayManager::HideAllOverlays() {
    while (ShowingOverlay()) RemoveCurrentOverlay();
}

static Engine::Routine Fade(Engine::Ref<Engine::CanvasGroup> group) {
    constexpr float kSeconds = 0.25f;
    co_await Engine::Tween(kSeconds, [group](float t) {
        if (group) group->SetAlpha(1 - t);
    });
    // Destroying the group's object takes the faded one with it, as its child.
    if (group) Engine::Destroy(&group->Host());
}

// The object may have an animator that sets its own opacity, so a group above it fades.
void OverlayManager::FadeAway(Engine::SceneObject& object) {
    Engine::SceneObject& fading = object.Holder()->AddChild("Fading");
    Engine::SetAnchors(fading.place, "fill");
    // Has to happen while the object is still a sibling, because the next line moves it below the
    // group.
    fading.SetSiblingIndex(object.SiblingIndex());
    object.SetParent(&fading, Engine::Reparent::KeepLocalPlace);
    auto& group = fading.Add<Engine::CanvasGroup>();
    // Touches reach the game behind during the quarter of a second that the fade lasts.
    group.SetBlocksTouches(false);
    StartRoutine(Fade(&group));
}

}  // namespace Slots

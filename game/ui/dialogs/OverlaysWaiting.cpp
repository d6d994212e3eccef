/*
 * Holds the loading indicators, the curtain and the fireworks in variables that outlast a call, so
 * that showing one again reuses or replaces the one before. `LeaveScene` takes away all dialogs
 * and all of these except the curtain, which lives in the persistent scene and so can cover a
 * change of scene.
 */
#include "engine/object/Class.h"
#include "engine/object/OfThisRun.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/ui/dialogs/LoadingIndicator.h"
#include "game/ui/dialogs/NamedDialog.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/dialogs/UICoverController.h"

// Loading indicators, the curtain between scenes, and the fireworks.
namespace Slots::Overlays {
namespace {

// Each becomes null as soon as its object is gone.
Engine::Ref<LoadingIndicator> loadingIndicator;
Engine::Ref<UICoverController> coverController;
Engine::Ref<Engine::SceneObject> currentFireworks;
auto& vavurLoadingIndicator = Engine::OfThisRun<std::optional<NamedDialog>>();

}  // namespace

void LeaveScene() {
    RemoveAllOverlays();
    HideLoadingIndicatorOverlay();
    HideVavurLoadingIndicator();
    HideFireworks();
}

// ---- The loading indicators ----

void ShowLoadingIndicatorOverlay() {
    if (loadingIndicator) return loadingIndicator->Show();  // it may be fading out
    NamedDialog dialog("LoadingIndicator");
    // The cast gives null if there is no dialog or it is of another class; the next call then
    // tries again.
    loadingIndicator = dynamic_cast<LoadingIndicator*>(dialog.Show().Dialog().Get());
    if (loadingIndicator) loadingIndicator->Show();
}
void HideLoadingIndicatorOverlay() {
    if (loadingIndicator) loadingIndicator->Hide();
}
// Stays true while the indicator fades out, until its object is gone.
bool ShowingLoadingIndicator() { return loadingIndicator; }

void ShowVavurLoadingIndicator(bool invite) {
    HideVavurLoadingIndicator();
    vavurLoadingIndicator.emplace("VavurLoadingIndicator").Show().Call("Show", invite);
}
void HideVavurLoadingIndicator(Action didHide) {
    if (!vavurLoadingIndicator) return;
    // The variable is emptied before the old indicator hides, so a new one can be shown meanwhile.
    NamedDialog indicator = *std::exchange(vavurLoadingIndicator, std::nullopt);
    if (indicator.IsMissing()) return NamedDialog::AnswerInNextFrame(std::move(didHide));
    indicator.Call("Hide", didHide);
}

// ---- The curtain ----

Engine::Ref<UICoverController> GetCoverController(const UICoverController* customController) {
    if (customController && coverController)
        Engine::Destroy(&std::exchange(coverController, nullptr)->Host());
    // A curtain that has opened counts as gone even before its object is destroyed, so a new one
    // is made instead of reusing it.
    if (coverController && !coverController->IsGone()) return coverController;
    constexpr const char* kTemplate = "UICoverController";
    // Without a template there is no curtain, and both callers below run their callback at once.
    if (!customController && !Engine::Content::HasTemplate(kTemplate)) return {};
    Engine::SceneObject& home = Engine::TheScenes().Persistent();
    coverController = customController ? &Engine::Content::Copy(*customController, &home)
                                       : Engine::Content::Place(kTemplate, &home).Get<UICoverController>();
    return coverController;
}
void ShowCoverController(Action finished, const UICoverController* customController) {
    if (const auto cover = GetCoverController(customController)) return cover->Show(std::move(finished));
    if (finished) finished();
}
void HideCoverController(Action finished) {
    if (const auto cover = GetCoverController()) return cover->Hide(std::move(finished));
    if (finished) finished();
}
bool CoverControllerIsShowing() { return coverController; }

// ---- Fireworks ----

void ShowFireworks() {
    constexpr const char* kTemplate = "Fireworks";
    if (!Engine::Content::HasTemplate(kTemplate)) return;
    OverlayManager& manager = *OverlayManager::Instance();
    const auto top = manager.TopOverlay();
    HideFireworks();
    currentFireworks = &Engine::Content::Place(kTemplate, manager.Views());
    currentFireworks->SetName(kTemplate);
    // Taking the top dialog's place among the siblings puts the fireworks beneath it instead of
    // over it.
    if (top) currentFireworks->SetSiblingIndex(top->Host().SiblingIndex());
}
void HideFireworks() {
    // The variable is cleared first, so new fireworks can start while the old ones still fade.
    if (const auto fireworks = std::exchange(currentFireworks, nullptr))
        OverlayManager::Instance()->FadeAway(*fireworks);
}

}  // namespace Slots::Overlays

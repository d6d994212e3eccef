/*
 * Keeps a list of readouts and steps through it, hiding the current one and activating the next.
 * The first manager survives scene changes, and a later one destroys itself. OnStarted fills the
 * list; a ShowOne that comes earlier is remembered until then.
 */
#include "game/debug/readouts/HUDManager.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/debug/readouts/HUDVexelGuiBase.h"
#include "game/state/SlotsGlobals.h"

namespace Slots {

using Engine::Component;
DESCRIBED(HUDManager, Component);

void HUDManager::OnCreated() {
    if (_instance) return Engine::Destroy(&Host());
    _instance = this;
    Engine::TheScenes().KeepAcrossScenes(Host());
}

void HUDManager::OnStarted() {
    for (auto* hud : Host().GetAllInChildren<HUDVexelGuiBase>()) {
        hud->Host().SetActive(false);
        AllHuds.emplace_back(hud);
    }
    _hasStarted = true;
    if (_showsOneAtStart) NextHUD();
}

void HUDManager::ShowOne() {
    _showsOneAtStart = true;
    if (_hasStarted && !GetInChildren<HUDVexelGuiBase>()) NextHUD();
}

HUDVexelGuiBase* HUDManager::NextHUD() {
    if (AllHuds.empty()) return nullptr;
    AllHuds[CurHUDIdx]->Host().SetActive(false);
    // With three readouts, the first call shows index 1, then 2, then 0. A single one is hidden
    // and shown again.
    CurHUDIdx = (CurHUDIdx + 1) % AllHuds.size();
    AllHuds[CurHUDIdx]->Host().SetActive(true);
    return AllHuds[CurHUDIdx].Get();
}

HUDVexelGuiBase* HUDManager::GetHUD(std::string_view hudname) const {
    for (const auto& hud : AllHuds)
        if (hud->GetHUDName() == hudname) return hud.Get();
    return nullptr;
}

void HUDManager::RemoveHUD(const HUDVexelGuiBase* hud) {
    std::erase_if(AllHuds, [hud](const auto& known) { return known.Get() == hud; });
    // Erasing shortens the list, so the old index could lie past its end. Index 0 is valid unless
    // the list is empty, which NextHUD checks.
    CurHUDIdx = 0;
}

void SlotsGlobals::EnableHUD() {
    constexpr const char* kTemplate = "Debug/Prefabs/HUDManager";
    if (const auto readouts = HUDManager::Instance())
        readouts->Host().SetActive(true);
    else if (Engine::Content::HasTemplate(kTemplate))
        Engine::Content::Place(kTemplate);
}

}  // namespace Slots

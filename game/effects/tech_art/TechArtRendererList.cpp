/*
 * Switches and draws a list of renderers as one, and keeps a separate record of which count as
 * active or inactive. SwitchAll and SwitchOne change renderers and record together, while Switch
 * and ToggleRenderers touch only the renderers. UpdateAllRenderLists goes the other way and adapts
 * the record to the renderers. References in the lists can be null, so the loops either go through
 * Living or check each one.
 */
#include "game/effects/tech_art/TechArtRendererList.h"

#include "game/effects/EffectTools.h"

namespace Slots {

using Engine::RendererComponent;

void TechArtRendererList::Load(const Engine::SceneObject& from) {
    // Appends without looking for duplicates, so loading the same object twice lists its renderers
    // twice.
    for (RendererComponent* renderer : from.GetAllInChildren<RendererComponent>()) AddRenderer(renderer);
}

std::vector<RendererComponent*> TechArtRendererList::Living() const {
    std::vector<RendererComponent*> living(_renderers.begin(), _renderers.end());
    // Positions can shift here, so an index into this result may not fit RendererOn or
    // RendererOff, which count null entries too.
    std::erase(living, nullptr);
    return living;
}

void TechArtRendererList::Remove(std::vector<Renderer>& renderers, Renderer renderer) {
    // Removes only the first match, and does nothing if there is none.
    if (const auto first = std::ranges::find(renderers, renderer); first != renderers.end())
        renderers.erase(first);
}

// ---- Switching ----

bool TechArtRendererList::IsOn() const {
    return std::ranges::any_of(Living(), &RendererComponent::IsEnabled);
}

void TechArtRendererList::SwitchAll(bool on) {
    (on ? activeRenderers : inactiveRenderers) = _renderers;
    (on ? inactiveRenderers : activeRenderers).clear();
    Switch(_renderers, on);
}

TechArtRendererList::Renderer TechArtRendererList::SwitchOne(Renderer renderer, bool on) {
    if (renderer) renderer->SetEnabled(on);
    std::vector<Renderer>& counted = on ? activeRenderers : inactiveRenderers;
    // UpdateAllRenderLists passes renderers that may already be recorded, so this check keeps them
    // from being added again.
    if (!std::ranges::count(counted, renderer)) counted.push_back(renderer);
    Remove(on ? inactiveRenderers : activeRenderers, renderer);
    return renderer;
}

void TechArtRendererList::Switch(const std::vector<Renderer>& renderers, bool on) {
    for (RendererComponent* renderer : renderers)
        if (renderer) renderer->SetEnabled(on);
}

void TechArtRendererList::ToggleRenderers() const {
    for (RendererComponent* renderer : Living()) renderer->SetEnabled(!renderer->IsEnabled());
}

void TechArtRendererList::UpdateAllRenderLists() {
    // Each renderer is set to the state it already has, so only the record changes.
    for (RendererComponent* renderer : Living()) SwitchOne(renderer, renderer->IsEnabled());
}

// ---- Drawing ----

void TechArtRendererList::SetSortingLayer(const std::string& layerName) const {
    for (RendererComponent* renderer : Living()) renderer->SetSortingLayerName(layerName);
}

void TechArtRendererList::SetSortingOrder(int startingOrder) const {
    // Starting at 10, three living renderers get 10, 11 and 12. Null entries use up no number.
    for (RendererComponent* renderer : Living()) renderer->SetSortingOrder(startingOrder++);
}

void TechArtRendererList::SetFloat(const std::string& property, float value, bool onSharedMaterials) const {
    for (RendererComponent* renderer : Living())
        Effects::MaterialOf(*renderer, onSharedMaterials).SetFloat(property, value);
}

}  // namespace Slots

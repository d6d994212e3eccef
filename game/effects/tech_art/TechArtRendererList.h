#pragma once

#include <string>
#include <vector>

#include "engine/render/RendererComponent.h"

namespace Slots {

// A list of renderers that an effect handles together: `{"renderers": ["LeftEye", "RightEye"]}`. The list
// records which of them count as active, independent of the renderers' own switches.
struct TechArtRendererList {
    using Renderer = Engine::Ref<Engine::RendererComponent>;

    // Adds the renderers on `from` and on the active objects below it.
    void Load(const Engine::SceneObject& from);
    void AddRenderer(Renderer renderer) { _renderers.push_back(renderer); }
    void RemoveRenderer(Renderer renderer) { Remove(_renderers, renderer); }
    std::vector<Engine::RendererComponent*> Living() const;

    // ---- Switching ----

    bool IsOn() const;  // true if at least one renderer is on
    void On() { SwitchAll(true); }
    void Off() { SwitchAll(false); }
    Renderer RendererOn(std::size_t index) { return SwitchOne(_renderers.at(index), true); }
    Renderer RendererOff(std::size_t index) { return SwitchOne(_renderers.at(index), false); }

    // These functions do not change the record.
    void ActiveRenderersOn() const { Switch(activeRenderers, true); }
    void ActiveRenderersOff() const { Switch(activeRenderers, false); }
    void InactiveRenderersOn() const { Switch(inactiveRenderers, true); }
    void InactiveRenderersOff() const { Switch(inactiveRenderers, false); }
    void ToggleRenderers() const;

    // ---- The record of active renderers ----

    void UpdateAllRenderLists();  // reads the current state of all renderers
    void AddActiveRenderer(Renderer renderer) { activeRenderers.push_back(renderer); }
    void RemoveActiveRenderer(Renderer renderer) { Remove(activeRenderers, renderer); }
    void ClearActiveRenderers() { activeRenderers.clear(); }
    void AddInactiveRenderer(Renderer renderer) { inactiveRenderers.push_back(renderer); }
    void RemoveInactiveRenderer(Renderer renderer) { Remove(inactiveRenderers, renderer); }
    void ClearInactiveRenderers() { inactiveRenderers.clear(); }

    // ---- Drawing ----

    void SetSortingLayer(const std::string& layerName) const;
    void SetSortingOrder(int startingOrder) const;  // draws each renderer above the previous one
    void SetFloat(const std::string& property, float value, bool onSharedMaterials) const;

    std::string name;
    std::vector<Renderer> _renderers, activeRenderers, inactiveRenderers;

private:
    void SwitchAll(bool on);
    Renderer SwitchOne(Renderer renderer, bool on);
    static void Switch(const std::vector<Renderer>& renderers, bool on);
    static void Remove(std::vector<Renderer>& renderers, Renderer renderer);
};
BOOST_DESCRIBE_STRUCT(TechArtRendererList, (), (name, _renderers))

}  // namespace Slots

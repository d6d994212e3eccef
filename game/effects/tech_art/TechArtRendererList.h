#pragma once

#include <string>
#include <vector>

#include "engine/render/RendererComponent.h"

namespace Slots {

// Renderers that an effect treats alike: `{"renderers": ["LeftEye", "RightEye"]}`. It keeps book of which of
// them count as on, whatever others do with their switches.
struct TechArtRendererList {
    using Renderer = Engine::Ref<Engine::RendererComponent>;

    void Load(const Engine::SceneObject& from);  // adds those on it and on what is active below it
    void AddRenderer(Renderer renderer) { _renderers.push_back(renderer); }
    void RemoveRenderer(Renderer renderer) { Remove(_renderers, renderer); }
    std::vector<Engine::RendererComponent*> Living() const;

    // ---- Switching ----

    bool IsOn() const;  // one of them at least
    void On() { SwitchAll(true); }
    void Off() { SwitchAll(false); }
    Renderer RendererOn(std::size_t index) { return SwitchOne(_renderers.at(index), true); }
    Renderer RendererOff(std::size_t index) { return SwitchOne(_renderers.at(index), false); }

    // These leave the book as it is.
    void ActiveRenderersOn() const { Switch(activeRenderers, true); }
    void ActiveRenderersOff() const { Switch(activeRenderers, false); }
    void InactiveRenderersOn() const { Switch(inactiveRenderers, true); }
    void InactiveRenderersOff() const { Switch(inactiveRenderers, false); }
    void ToggleRenderers() const;

    // ---- The book ----

    void UpdateAllRenderLists();  // from their switches
    void AddActiveRenderer(Renderer renderer) { activeRenderers.push_back(renderer); }
    void RemoveActiveRenderer(Renderer renderer) { Remove(activeRenderers, renderer); }
    void ClearActiveRenderers() { activeRenderers.clear(); }
    void AddInactiveRenderer(Renderer renderer) { inactiveRenderers.push_back(renderer); }
    void RemoveInactiveRenderer(Renderer renderer) { Remove(inactiveRenderers, renderer); }
    void ClearInactiveRenderers() { inactiveRenderers.clear(); }

    // ---- Drawing ----

    void SetSortingLayer(const std::string& layerName) const;
    void SetSortingOrder(int startingOrder) const;  // each one above the one before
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

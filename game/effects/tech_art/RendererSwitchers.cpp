// Effects that sort groups of renderers, or switch them on and off. Used by content only.
#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/effects/tech_art/TechArtRendererList.h"

namespace Slots {

using Engine::Component;

// Draws each renderer of its list above the previous one.
class TechArtRenderSorter : public Component {
public:
    void Load() { _renderList.Load(Host()); }
    void OnCreated() override { _renderList.SetSortingOrder(_startingOrder); }

private:
    int _startingOrder = 0;
    TechArtRendererList _renderList;
    AUTHORED(TechArtRenderSorter, _startingOrder, _renderList, Load)
};
DESCRIBED(TechArtRenderSorter, Component);

// Moves the renderers of its list into a sorting layer.
class TechArtSortingLayer : public Component {
public:
    void Load() { _renderList.Load(Host()); }
    void OnCreated() override { _renderList.SetSortingLayer(_sortingLayer.Name()); }

private:
    Engine::SortingLayer _sortingLayer;
    TechArtRendererList _renderList;
    AUTHORED(TechArtSortingLayer, _sortingLayer, _renderList, Load)
};
DESCRIBED(TechArtSortingLayer, Component);

// Shows a random one of its sets. Unless it waits for a trigger, it chooses when it is enabled and when it
// starts.
class TechArtRandomRenderSet : public Component {
public:
    enum class EnableBehaviors { OnEnable, Trigger, TriggerOnce };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger, TriggerOnce)

    void Trigger() {
        if (_renderSets.empty()) return;
        const int chosen = Engine::RandomInteger(0, int(_renderSets.size()));
        for (TechArtRendererList& set : _renderSets) set.Off();
        _renderSets[std::size_t(chosen)].On();
        _onEnd();
    }
    void Init() { Trigger(); }
    void TriggerOnce() {
        if (!std::exchange(triggered, true)) Trigger();
    }

    void OnEnabled() override { PickAfter(_onEnable); }
    void OnStarted() override { PickAfter(_onStart); }

private:
    void PickAfter(Engine::Event<>& event) {
        if (enableBehavior == EnableBehaviors::Trigger) return;
        event();
        Trigger();
    }

    std::vector<TechArtRendererList> _renderSets;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    Engine::Event<> _onStart, _onEnable, _onEnd;
    bool triggered = false;
    AUTHORED(TechArtRandomRenderSet, _renderSets, enableBehavior, _onStart, _onEnable, _onEnd, Trigger, Init,
             TriggerOnce)
};
DESCRIBED(TechArtRandomRenderSet, Component);

struct TechArtMaterialMap {
    std::string floatProperty = "_Opacity";      // a parameter of the animator
    std::string shaderProperty = "_Visibility";  // a property of the materials
    TechArtRendererList _renderSet;
};
BOOST_DESCRIBE_STRUCT(TechArtMaterialMap, (), (floatProperty, shaderProperty, _renderSet))

// Sets the visibility of renderers from the parameters of an animator. Renderers that would be nearly
// invisible are switched off.
class TechArtOpacityAnimator : public Component {
public:
    enum class MaterialBehavior { Shared, Individual };
    BOOST_DESCRIBE_NESTED_ENUM(MaterialBehavior, Shared, Individual)

    void OnLateFrame() override {
        if (!_animator) return;
        for (TechArtMaterialMap& element : animatedElements) {
            const float value = _animator->GetFloat(element.floatProperty);
            if (value > 0.01f)
                element._renderSet.On();
            else
                element._renderSet.Off();
            element._renderSet.SetFloat(element.shaderProperty, value,
                                        materialBehavior == MaterialBehavior::Shared);
        }
    }

private:
    std::vector<TechArtMaterialMap> animatedElements;
    Engine::OptionalRef<Engine::Animator> _animator;
    MaterialBehavior materialBehavior = MaterialBehavior::Shared;
    AUTHORED(TechArtOpacityAnimator, animatedElements, _animator, materialBehavior)
};
DESCRIBED(TechArtOpacityAnimator, Component);

}  // namespace Slots

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Component.h"

namespace Engine {

class AnimatorController;
class AnimatorLayer;
class AnimatorRun;

// Plays an artist's state machine on its object and the objects below. Code sets parameters, or names the
// state to play, and learns from the states' behaviours how far the animator is.
//
// An animator begins in its first state when it is enabled, and again when its object has been switched off
// and on. If only the component is switched off, it stands still and goes on later. A state is current as
// soon as it is entered, and that frame shows its beginning. Behaviours are told later in the frame, between
// the routines and the late frame, so a listener that is added right after `Play` still hears of the state.
class Animator : public Component {
public:
    // ---- Parameters: kept while the animator is off ----

    bool HasParameter(NameHash parameter) const;
    bool GetBool(NameHash parameter) const { return GetFloat(parameter) != 0; }
    int GetInteger(NameHash parameter) const { return int(GetFloat(parameter)); }
    float GetFloat(NameHash parameter) const;
    void SetBool(NameHash parameter, bool value) { SetFloat(parameter, value); }
    void SetInteger(NameHash parameter, int value) { SetFloat(parameter, float(value)); }
    void SetFloat(NameHash parameter, float value);

    // A trigger stays set until a transition consumes it.
    void SetTrigger(std::string parameter) { SetFloat(parameter, 1); }
    void SetTrigger(std::size_t hash) { SetFloat(hash, 1); }
    void ResetTrigger(std::string parameter) { SetFloat(parameter, 0); }

    // ---- States: by name, or by "Layer.Name" ----

    static constexpr int kAnyLayer = -1;  // the first layer that has the state

    // Plays a state from its beginning, or from a share of its length. Does nothing while the object is
    // switched off.
    void Play(std::string state) { Play(state, kAnyLayer); }
    void Play(NameHash state, int layer, float normalizedTime = 0);
    void Rebind();  // returns to the first state, and to the authored values of parameters and layers

    bool HasState(NameHash state, int layer = 0) const;
    StateInfo CurrentState(int layer = 0) const;
    const std::string& StateName(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;  // while the clips of two states are blended

    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }  // 0 to stand still

    // ---- Behaviours: always the same ones, whether the animator has run or not ----

    template <class T>
    std::vector<T*> GetBehaviours() {
        std::vector<T*> found;
        for (StateBehaviour* behaviour : Behaviours())
            if (T* fitting = dynamic_cast<T*>(behaviour)) found.push_back(fitting);
        return found;
    }
    template <class T>
    T* GetBehaviour() {  // the first of that type, or null
        for (StateBehaviour* behaviour : Behaviours())
            if (T* fitting = dynamic_cast<T*>(behaviour)) return fitting;
        return nullptr;
    }

    // ---- Layers: each covers those below it with what its clips name, as far as it has weight ----

    int LayerCount() const;
    const std::string& LayerName(int layer) const;
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);

    // Another controller starts in its first state, with new behaviours. Without one the animator does
    // nothing.
    const std::shared_ptr<AnimatorController>& Controller() const { return _controller; }
    void SetController(std::shared_ptr<AnimatorController> controller);

    // The object that the clips change, and below which they find the objects that they name. By default it
    // is the animator's own. Another root starts the controller anew. Events are always called from the own
    // object.
    SceneObject& Root() const { return _root ? *_root : Host(); }
    void SetRoot(SceneObject* root);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnAnimate(float seconds) override;
    void CheckContent() override;

private:
    AnimatorRun* Run() const;
    AnimatorLayer* LayerAt(int layer) const;
    std::vector<StateBehaviour*> Behaviours();
    void Begin();
    void Enter(NameHash state, int layer, float normalizedTime, float blend);

    std::shared_ptr<AnimatorController> _controller;
    float _speed = 1;
    OptionalRef<SceneObject> _root;
    mutable std::shared_ptr<AnimatorRun> _run;  // the playing controller; made when it is first needed
    bool _hasBegun = false, _isAtRest = false;

    AUTHORED(Animator, _controller, _speed, _root, (void(std::string))SetTrigger,
             (void(std::string))ResetTrigger, (void(std::string))Play, SetSpeed, Rebind)
};

}  // namespace Engine

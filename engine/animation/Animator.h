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

// Plays an artist's state machine on its object and what lies below it. Code sets parameters, or names the
// state to play, and learns from the states' behaviours how far it is.
//
// It shows its first state from the moment it is enabled, and begins there again when its object has been
// switched off and on; switched off alone, it stands still and goes on later. A state is current from the
// moment it is entered, and the frame in which that happens shows its beginning. Behaviours hear of it when
// the animators are stepped, between the routines and the late frame, so whoever listens right after `Play`
// hears it.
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
    void ResetTrigger(std::size_t hash) { SetFloat(hash, 0); }

    // ---- States: by name, or by "Layer.Name" ----

    static constexpr int kAnyLayer = -1;  // the first that has the state

    // From its beginning, or from a part of its length. Nothing happens while the object is switched off.
    void Play(std::string state) { Play(state, kAnyLayer); }
    void Play(std::size_t hash) { Play(hash, kAnyLayer); }
    void Play(NameHash state, int layer, float normalizedTime = 0);
    void Rebind();  // back to the first state and to the parameters' and layers' authored values

    bool HasState(NameHash state, int layer = 0) const;
    StateInfo CurrentState(int layer = 0) const;
    const std::string& StateName(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;  // while the new state's clip takes over

    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }  // 0: it stands still

    // ---- Behaviours: always the same ones, whether the animator has run or not ----

    template <class T>
    std::vector<T*> GetBehaviours() {
        std::vector<T*> found;
        for (StateBehaviour* behaviour : Behaviours())
            if (T* fitting = dynamic_cast<T*>(behaviour)) found.push_back(fitting);
        return found;
    }
    template <class T>
    T* GetBehaviour() {  // the first; none: no state carries one
        for (StateBehaviour* behaviour : Behaviours())
            if (T* fitting = dynamic_cast<T*>(behaviour)) return fitting;
        return nullptr;
    }

    // ---- Layers: each covers those below it with what its clips name, as far as it has weight ----

    int LayerCount() const;
    const std::string& LayerName(int layer) const;
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);

    // Another one starts anew, with behaviours of its own. None: the animator does nothing.
    const std::shared_ptr<AnimatorController>& Controller() const { return _controller; }
    void SetController(std::shared_ptr<AnimatorController> controller);

    // The object that its clips change, and below which they look their names up: its own, unless another is
    // named. It starts anew there, as with another controller. Events are still called from its own object.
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
    mutable std::shared_ptr<AnimatorRun> _run;  // what belongs to the controller, from the first question on
    bool _hasBegun = false, _isAtRest = false;

    AUTHORED(Animator, _controller, _speed, _root, (void(std::string))SetTrigger,
             (void(std::string))ResetTrigger, (void(std::string))Play, SetSpeed, Rebind)
};

}  // namespace Engine

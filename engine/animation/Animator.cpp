/*
 * Plays a controller on a scene object through an AnimatorRun, which holds the current parameter
 * values and layers. Run() makes that run when it is first needed and replaces it when the
 * controller or root differs, so a pointer into a run is good only until then. Changes to
 * parameters, weights or states go into the run and clear `_isAtRest`; OnAnimate steps the run
 * until a step leaves nothing more to do. `_hasBegun` decides whether enabling starts in the first
 * state or goes on. The last part checks content, both the names that calls pass and the faults
 * that a run finds.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimatorRun.h"
#include "engine/object/Described.h"
#include "engine/scene/ContentChecks.h"

namespace Engine {

DESCRIBED(Animator, Component);
DESCRIBED(StateBehaviour, Object);

// Content may have written another controller into `_controller` since the last call.
AnimatorRun* Animator::Run() const {
    if (_run && _run->controller == _controller && _run->root == &Root()) return _run.get();
    // A caller further up the stack may still hold the old run, so it is marked as stopped before
    // it is replaced.
    if (_run) _run->isPlaying = false;
    _run = _controller ? std::make_shared<AnimatorRun>(const_cast<Animator&>(*this), Host(), _controller)
                       : nullptr;
    return _run.get();
}

// Null without a controller and for an index out of range, kAnyLayer included. The callers turn
// that into an empty answer.
AnimatorLayer* Animator::LayerAt(int layer) const {
    AnimatorRun* run = Run();
    return run && layer >= 0 && std::size_t(layer) < run->layers.size() ? &run->layers[std::size_t(layer)]
                                                                        : nullptr;
}

std::vector<StateBehaviour*> Animator::Behaviours() {
    return Run() ? Run()->Behaviours() : std::vector<StateBehaviour*>();
}

// Before the animator has begun, the controller is only stored. Afterwards Begin starts it at
// once, even if it is the same one.
void Animator::SetController(std::shared_ptr<AnimatorController> controller) {
    _controller = std::move(controller);
    if (_hasBegun) Begin();
}

void Animator::SetRoot(SceneObject* root) {
    _root = root;
    if (_hasBegun) Begin();
}

// ---- Parameters ----

bool Animator::HasParameter(NameHash parameter) const {
    return _controller && _controller->FindParameter(parameter.hash) >= 0;
}

float Animator::GetFloat(NameHash parameter) const {
    const int index = _controller ? _controller->FindParameter(parameter.hash) : -1;
    // `values` has the same order as the controller's parameters, so an index from FindParameter
    // fits both.
    return index < 0 ? 0 : Run()->values[std::size_t(index)];
}

void Animator::SetFloat(NameHash parameter, float value) {
    if (!_controller) return;
    const int index = _controller->FindParameter(parameter.hash);
    if (index < 0) return _controller->WarnOnce("has no parameter \"" + std::string(parameter.text) + "\"");
    float& current = Run()->values[std::size_t(index)];
    // Writing the value that is already there does not wake a resting animator.
    if (std::exchange(current, value) != value) _isAtRest = false;
}

// ---- States ----

void Animator::Begin() {
    _isAtRest = false;
    _hasBegun = true;
    if (!Run()) return;
    // Keeps the run alive: an object that a clip switches on may set another controller.
    const std::shared_ptr<AnimatorRun> run = _run;
    // If only the component is off, the run enters its first state but stands still until
    // OnEnabled sets this flag.
    run->isPlaying = IsActiveAndEnabled();
    run->Begin();
}

void Animator::Play(NameHash state, int layer, float normalizedTime) {
    Enter(state, layer, normalizedTime, 0);
}

void Animator::Enter(NameHash state, int layer, float normalizedTime, float blend) {
    if (!_controller || !Host().IsActiveInHierarchy()) return;
    // A component that was enabled earlier may call this before `OnEnabled`.
    if (!_hasBegun) Begin();
    // Begin may have led to another controller, so the run is looked up again before it is copied
    // and held.
    Run();
    const std::shared_ptr<AnimatorRun> run = _run;
    for (AnimatorLayer& playing : run->layers) {
        // With a layer given, only that one is searched. An index out of range matches none, which
        // ends in the warning below.
        if (layer != kAnyLayer && LayerAt(layer) != &playing) continue;
        const int index = _controller->FindState(playing.Authored(), state.hash);
        if (index < 0) continue;
        _isAtRest = false;
        return playing.Enter(std::size_t(index), normalizedTime, blend);
    }
    _controller->WarnOnce("has no state \"" + std::string(state.text) + "\"");
}

void Animator::Rebind() {
    if (!Run()) return;
    // Written directly, without clearing `_isAtRest`; the Begin below does that.
    for (std::size_t i = 0; i < _run->values.size(); ++i)
        _run->values[i] = _controller->parameters[i].initial;
    for (AnimatorLayer& layer : _run->layers) layer.weight = layer.Authored().weight;
    if (_hasBegun) Begin();
}

bool Animator::HasState(NameHash state, int layer) const {
    const AnimatorLayer* asked = LayerAt(layer);
    // A layer exists only in a run, and a run only with a controller, so `_controller` is not null
    // here.
    return asked && _controller->FindState(asked->Authored(), state.hash) >= 0;
}

StateInfo Animator::CurrentState(int layer) const {
    const AnimatorLayer* asked = LayerAt(layer);
    return asked ? asked->Info() : StateInfo();
}

const std::string& Animator::StateName(int layer) const {
    static const std::string none;
    const AnimatorLayer* asked = LayerAt(layer);
    return asked ? asked->State().name : none;
}

bool Animator::IsInTransition(int layer) const {
    const AnimatorLayer* asked = LayerAt(layer);
    return asked && asked->IsBlending();
}

// ---- Layers ----

int Animator::LayerCount() const { return Run() ? int(_run->layers.size()) : 0; }

const std::string& Animator::LayerName(int layer) const {
    static const std::string none;
    const AnimatorLayer* asked = LayerAt(layer);
    return asked ? asked->Authored().name : none;
}

float Animator::LayerWeight(int layer) const {
    const AnimatorLayer* asked = LayerAt(layer);
    return asked ? asked->weight : 0;
}

void Animator::SetLayerWeight(int layer, float weight) {
    AnimatorLayer* changed = LayerAt(layer);
    if (!changed || changed->weight == weight) return;
    changed->weight = weight;
    _isAtRest = false;
}

// ---- In the scene ----

void Animator::OnEnabled() {
    if (!_hasBegun) return Begin();
    _isAtRest = false;
    if (Run()) _run->isPlaying = true;
}

void Animator::OnDisabled() {
    if (_run) _run->isPlaying = false;
    // With its object still active, the animator keeps its place. Otherwise the next OnEnabled
    // starts in the first state, while the parameter values stay in the run.
    if (!Host().IsActiveInHierarchy()) _hasBegun = false;
}

void Animator::OnAnimate(float seconds) {
    if (_isAtRest) return;
    // Set before the step, because a listener may call SetFloat or Play during it. Set afterwards,
    // it would wipe out that wish for another step.
    _isAtRest = true;  // until a layer or a listener finds more to do
    if (!Run()) return;
    if (!_run->isPlaying) Begin();
    // Keeps the run alive if a listener sets another controller during the step.
    const std::shared_ptr<AnimatorRun> run = _run;
    if (run->Step(seconds)) _isAtRest = false;
}

// Unknown triggers and states are ignored at run time, so a misspelt one would only show as something that
// never happens. The content check finds it.
const Content::CallCheck animatorCalls(typeid(Animator), [](const Object& target, std::string_view operation,
                                                            const std::string& name) {
    const auto& controller = static_cast<const Animator&>(target).Controller();
    if (!controller) return;
    const auto hasState = [&](const AnimatorController::Layer& layer) {
        return controller->FindState(layer, HashOf(name)) >= 0;
    };
    // "Play" names a state, in whichever layer and also as "Layer.Name"; the other operations name
    // a parameter.
    if (operation == "Play" ? std::ranges::any_of(controller->layers, hasState)
                            : controller->FindParameter(HashOf(name)) >= 0)
        return;
    throw std::runtime_error("the animator has no '" + name + "'");
});

void Animator::CheckContent() {
    if (!Run()) return;
    std::string faults;
    for (const std::string& fault : _run->Check()) faults += (faults.empty() ? "" : "; ") + fault;
    // Dropped before the throw, so that the run made for the check is not the one that plays
    // later.
    _run = nullptr;
    if (!faults.empty()) throw std::runtime_error(faults);
}

}  // namespace Engine

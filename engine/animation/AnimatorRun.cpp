/*
 * Holds what the layers of one playing controller share: parameter values, bound properties and
 * behaviours. Step runs the layers from the first to the last, then CoverWithLayers mixes the
 * upper ones over the first and sets the results. Properties are bound as states are entered, and
 * behaviours are made when first needed. Check does both at once for the whole controller, and
 * collects the faults that Report would otherwise pass on as warnings.
 */
#include "engine/animation/AnimatorRun.h"

#include "engine/animation/Animator.h"
#include "engine/object/Value.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

namespace json = boost::json;

// The layers keep the address of this run and pointers into the controller, so the run must stay
// where it is. Values follow the order of the parameters, whose indexes conditions and speeds use.
AnimatorRun::AnimatorRun(Animator& animator, SceneObject& host, std::shared_ptr<AnimatorController> played)
    : animator(animator), host(host), root(&animator.Root()), controller(std::move(played)) {
    for (const auto& parameter : controller->parameters) values.push_back(parameter.initial);
    layers.reserve(controller->layers.size());
    for (const auto& layer : controller->layers) layers.emplace_back(*this, layer, int(layers.size()));
}

void AnimatorRun::Begin() {
    // Behaviours hear nothing yet; each layer announces its first state in its next Step.
    for (AnimatorLayer& layer : layers) layer.Begin();
}

bool AnimatorRun::Step(float seconds) {
    bool goesOn = false;
    for (AnimatorLayer& layer : layers) {
        goesOn |= layer.Step(seconds);
        // A listener has stopped this run, so the remaining layers must not move anything.
        if (!isPlaying) return true;
    }
    if (layers.size() > 1) CoverWithLayers();
    return goesOn;
}

// Sets the properties to what the upper layers make of them. Properties that no layer covers any more get
// back the value of the first one.
void AnimatorRun::CoverWithLayers() {
    for (std::size_t i = 1; i < layers.size(); ++i)
        if (layers[i].weight > 0) layers[i].Cover();
    const std::uint64_t pass = ++_coverings;
    for (std::size_t i = 0; i < properties.size(); ++i) {
        Property& property = properties[i];
        // Taking the value out leaves the property empty for the next pass, where Cover reads an
        // empty one as untouched by any upper layer.
        const std::optional<float> cover = std::exchange(property.cover, std::nullopt);
        const bool wasCovered = std::exchange(property.isCovered, cover.has_value());
        if (cover || wasCovered) property.own.Set(cover.value_or(property.base));
        if (_coverings != pass)
            return;  // setting it has made the animator play another state, which has done all this
    }
}

// Clips and layers that move the same property get the same entry, which is how they share its
// base and cover. Entries are only added at the end, so the indexes in the tracks stay valid.
std::size_t AnimatorRun::IndexOf(AnimatedProperty property) {
    const auto known = std::ranges::find_if(properties, [&](auto& p) { return p.own.IsSame(property); });
    if (known != properties.end()) return std::size_t(known - properties.begin());
    properties.push_back({std::move(property)});
    return properties.size() - 1;
}

// ---- Behaviours ----

void AnimatorRun::MakeBehaviours() {
    // Set first, so the behaviours are made once, even if some can't be read in full.
    if (std::exchange(_hasBehaviours, true)) return;
    for (AnimatorLayer& layer : layers)
        for (std::size_t state = 0; state < layer.behaviours.size(); ++state) AddBehaviours(layer, state);
}

std::vector<StateBehaviour*> AnimatorRun::Behaviours() {
    MakeBehaviours();
    std::vector<StateBehaviour*> all;
    for (const AnimatorLayer& layer : layers)
        for (const auto& state : layer.behaviours)
            for (const auto& behaviour : state) all.push_back(behaviour.get());
    return all;
}

void AnimatorRun::AddBehaviours(AnimatorLayer& layer, std::size_t state) {
    for (const auto& [type, written] : layer.Authored().states[state].behaviours) {
        // The layer owns the new behaviour from here on. The cast relies on the type being derived
        // from StateBehaviour.
        std::unique_ptr<Object> made = type->create();
        auto& behaviour = layer.behaviours[state].emplace_back(static_cast<StateBehaviour*>(made.release()));
        Reading reading{&host};
        const auto read = [&](std::string_view name, const json::value& value) {
            const Field* field = type->FindField(name);
            if (!field) ThrowNoSuchMember(name);
            field->type->read(field->at(*behaviour), value, reading);
        };
        // The first fault ends the reading of this behaviour, which stays in place with the fields
        // read so far. The next ones are still made.
        try {
            // A value that is not an object is short for the main field alone.
            if (!written->is_object())
                read(type->MainField() ? type->MainField()->name : "", *written);
            else
                for (const auto& [name, value] : written->as_object()) read(name, value);
        } catch (const std::exception& e) {
            Report(layer.Authored().states[state].name + "." + type->name + ": " + e.what());
        }
    }
}

// ---- Faults ----

void AnimatorRun::Report(const std::string& fault) {
    if (_faults)
        _faults->push_back(fault);
    else
        controller->WarnOnce("does not fit \"" + host.Path() + "\": " + fault);
}

std::vector<std::string> AnimatorRun::Check() {
    std::vector<std::string> faults;
    _faults = &faults;
    // Binds states that were never entered, too. States already bound are skipped, so the list is
    // complete only for a run that has not played.
    for (AnimatorLayer& layer : layers)
        for (std::size_t state = 0; state < layer.Authored().states.size(); ++state) layer.Bind(state);
    MakeBehaviours();
    // The list is local, so Report must not keep its address beyond this call.
    _faults = nullptr;
    return faults;
}

}  // namespace Engine

/*
 * Checks the texts that content passes to `SpineEventHandler`, and the names in the
 * `SpineObjectConfig` beside it, against the rig, the configuration and the templates. Each check
 * ends in `NeedInRig`, which throws at the first missing part, so one run reports one mistake.
 * `CheckCall` judges a single operation with its text and is registered below for calls in
 * content; `CheckContent` goes through the configured lists and uses `CheckCall` for slots and
 * awaited events.
 */
#include "engine/rigs/Rig.h"
#include "engine/scene/Content.h"
#include "engine/scene/ContentChecks.h"
#include "game/core/text/Parse.h"
#include "game/effects/skeletal/SpineEventHandler.h"

// In the running game a missing slot, bone or template only means that an effect is not shown. So that such
// mistakes are noticed, the content check reports them as errors.
namespace Slots {

static void NeedInRig(bool isThere, std::string_view kind, std::string_view name) {
    if (!isThere) throw std::runtime_error(fmt::format("there is no {} '{}'", kind, name));
}

// Constructing this static object registers the check. The cast below relies on the target being
// of the type that is given here.
static const Engine::Content::CallCheck rigHandlerCalls(
    typeid(SpineEventHandler),
    [](const Engine::Object& target, std::string_view operation, const std::string& text) {
        static_cast<const SpineEventHandler&>(target).CheckCall(operation, text);
    });

void SpineEventHandler::CheckCall(std::string_view operation, const std::string& text) const {
    const auto is = [&](std::initializer_list<std::string_view> names) {
        return std::ranges::count(names, operation);
    };
    const auto* config = Get<SpineObjectConfig>();
    // Without a configuration, every event counts as missing.
    const auto needEvent = [&](const std::string& name) {
        NeedInRig(config && std::ranges::count(config->Events, name, &SpineObjectEvent::EventName), "event",
                  name);
    };
    // Either returns a slot or throws, so callers may use the result without a null test.
    const auto slot = [&](std::string_view name) {
        const Engine::RigSlot* found = Get<Engine::Rig>() ? Get<Engine::Rig>()->FindSlot(name) : nullptr;
        NeedInRig(found, "slot", name);
        return found;
    };

    if (is({"HidePart", "ShowPart", "HideParts", "ShowParts"})) {
        for (const std::string_view name : Split(text, "+")) slot(name);
    } else if (is({"ShowAttachment"})) {
        // Exactly two parts are required, as in "Eye+Shut", although `ShowAttachment` itself
        // ignores further parts.
        const auto parts = Split(text, "+");
        NeedInRig(parts.size() == 2 && slot(parts[0])->HasAttachment(std::string(parts[1])), "attachment",
                  text);
    } else if (is({"SetBoneRandomAngle"})) {
        // A range that cannot be parsed and an unknown bone give the same error.
        const auto range = AngleRange::From(text);
        NeedInRig(range && Host().FindBelow(range->bone), "bone with a range", text);
    } else if (is({"SetShader"})) {
        NeedInRig(text == "default" || Engine::Material::FindShader(text), "shader", text);
    } else if (is({"SetState"})) {
        NeedInRig(config && std::ranges::count(config->States, text, &SpineObjectState::StateName), "state",
                  text);
    } else if (operation.ends_with("Event") || is({"SetTrigger", "OnParentActive"})) {
        // Only the name is checked; the event may still have no entries in the list that the
        // operation runs.
        needEvent(text);
    } else if (!is({"RegisteredCall", "PlayParticle", "PauseParticle", "StopParticle", "DestroyAttached"})) {
        const auto placed = Placed::From(text);
        // This has to come first, since the lines below use both halves.
        NeedInRig(placed.has_value(), "single * in", text);
        // These three need a bone with exactly this name; for the group and random functions, one
        // bone whose name contains the text is enough.
        const bool isWhole = is({"ParticleBurst", "ParticleFlow", "SpawnPrefab"});
        NeedInRig(isWhole ? Host().FindBelow(placed->bone) != nullptr
                          : !FindChildrenContainingName(placed->bone).empty(),
                  "bone", placed->bone);
        if (is({"RandomPrefabAttachment"}))
            needEvent(placed->what);
        else
            NeedInRig(Engine::Content::HasTemplate(placed->what), "template", placed->what);
    }
}

void SpineEventHandler::CheckContent() {
    const auto* config = Get<SpineObjectConfig>();
    if (!config) return;
    // Takes the base type, so that the same check serves events and states.
    const auto check = [this](const SpineItemLists& items) {
        for (const auto* slots : {&items.HideLayers, &items.ShowLayers})
            for (const std::string& slot : *slots) CheckCall("ShowPart", slot);
        for (const auto& effect : items.ParticleAttachment)
            NeedInRig(Host().FindBelow(effect.BoneName), "bone", effect.BoneName);
        for (const GameObjectWaitEvent& wait : items.WaitEvents)
            if (wait.Type != GameObjectWaitEvent::Types::None) CheckCall("WaitEvent", wait.name);
    };
    std::ranges::for_each(config->Events, check);
    for (const SpineObjectState& state : config->States) {
        check(state);
        for (const auto& pose : state.BoneTransforms)
            NeedInRig(Host().FindBelow(pose.BoneName), "bone", pose.BoneName);
    }
}

}  // namespace Slots

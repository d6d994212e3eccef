/*
 * Changes the look of the rig itself: which attachment each slot shows, the angle and scale of
 * bones, and the renderer's shader. The functions for parts all go through `ShowInSlot`, and both
 * bone functions through `SetBoneTransform`. `HideAllParts` fills `_slots`, from which
 * `ShowAllParts` restores the rig, so the second has an effect only after the first.
 */
#include "engine/object/Clock.h"
#include "engine/rigs/Rig.h"
#include "game/core/text/Parse.h"
#include "game/effects/skeletal/SpineEventHandler.h"

namespace Slots {

using Engine::Rig, Engine::RigSlot;

// ---- Slots ----

void SpineEventHandler::HidePart(const std::string& name) { ShowInSlot(name, ""); }
// Expects the attachment to have the slot's name: "Hat" shows "Hat" in the slot "Hat". Other
// attachments need `ShowAttachment`.
void SpineEventHandler::ShowPart(const std::string& name) { ShowInSlot(name, name); }

void SpineEventHandler::ShowInSlot(const std::string& name, const std::string& attachment) {
    auto* rig = Get<Rig>();
    if (!rig) return;
    if (RigSlot* slot = rig->FindSlot(name))
        slot->SetAttachment(attachment);
    else
        Effects::Tell("Slot: " + name + " doesnt exist in the spine object.");
}

void SpineEventHandler::HideParts(const std::string& names) {
    for (const std::string_view name : Split(names, "+")) HidePart(std::string(name));
}

void SpineEventHandler::ShowParts(const std::string& names) {
    for (const std::string_view name : Split(names, "+")) ShowPart(std::string(name));
}

void SpineEventHandler::ShowAttachment(const std::string& names) {
    const auto parts = Split(names, "+");
    // Without a second part nothing happens, so this function cannot be used to empty a slot.
    if (parts.size() > 1 && !parts[1].empty()) ShowInSlot(std::string(parts[0]), std::string(parts[1]));
}

void SpineEventHandler::HideAllParts() {
    auto* rig = Get<Rig>();
    if (!rig) return;
    _slots.clear();
    for (RigSlot* slot : rig->Slots()) {
        if (!slot) continue;
        // Stores the attachment of the setup, not the current one. So a second call does not store
        // empty slots, but a change by `ShowAttachment` is not restored.
        _slots[slot->Name()] = rig->SetupAttachment(*slot);
        slot->SetAttachment("");
    }
}

void SpineEventHandler::ShowAllParts() {
    for (const auto& [slot, attachment] : _slots) ShowInSlot(slot, attachment);
}

// ---- Bones ----

void SpineEventHandler::SetBoneTransform(const std::string& name, const SpineBoneTransform& transf) {
    auto* rig = Get<Rig>();
    Engine::SceneObject* bone = rig ? rig->FindBone(name) : nullptr;
    if (!bone) return;
    bone->SetTurn(transf.angle);
    bone->SetScale(transf.scale);
}

std::optional<SpineEventHandler::AngleRange> SpineEventHandler::AngleRange::From(std::string_view data) {
    // "Neck(10&30)" gives "Neck", "10" and "30".
    const auto parts = Split(data, "(&)");
    if (parts.size() < 3) return std::nullopt;
    const auto first = ParseNumber<float>(parts[1]), second = ParseNumber<float>(parts[2]);
    if (!first || !second) return std::nullopt;
    return AngleRange{std::string(parts[0]), *first, *second};
}

// If the range includes 0, the angle may be up to the positive end in both directions.
void SpineEventHandler::SetBoneRandomAngle(const std::string& data) {
    const auto range = AngleRange::From(data);
    if (!range) return;
    const auto [low, high] = std::minmax(range->first, range->second);
    // "Neck(-10&30)" draws from 0 to 30 and then may flip the sign, so -25 is possible and -10 is
    // no limit. 0 counts as positive: "Neck(0&30)" never gives a negative angle.
    const bool isAcross = std::signbit(range->first) != std::signbit(range->second);
    float angle = std::trunc(Engine::RandomNumber(isAcross ? 0 : low, high));
    if (isAcross && Engine::RandomInteger(0, 100) <= 50) angle = -angle;
    // This also sets the bone's scale to 1.
    SetBoneTransform(range->bone, {range->bone, angle, {1, 1, 1}});
}

// ---- The shader ----

void SpineEventHandler::SetShader(const std::string& path) {
    auto* renderer = Get<Engine::RendererComponent>();
    // `OnDisabled` comes here too, so a default that has not been stored yet must be tolerated.
    if (!renderer || !defaultShader) return;
    const auto shader = path == "default" ? defaultShader : Engine::Material::FindShader(path);
    if (!shader) return Effects::Tell("Shader: " + path + " could not be found.");
    const auto& material = renderer->SharedMaterial();
    // `OwnMaterial` is requested only if the shader really changes; without a material, the sprite
    // shader counts as the current one.
    if (shader != (material ? material->GetShader() : Engine::Shader::Sprite))
        renderer->OwnMaterial().SetShader(*shader);
}

}  // namespace Slots

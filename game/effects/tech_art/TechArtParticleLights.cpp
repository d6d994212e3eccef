/*
 * Spawns copies of _lightObject under groups of anchors in repeated passes. StartLights runs
 * DelayStartLights, which starts one HandleLights routine per group, each with its own rhythm. The
 * routines share _isOn and read it only at the end of a pass.
 */
#include "game/effects/tech_art/TechArtParticleLights.h"

#include "engine/object/Described.h"
#include "game/core/objects/ObjectTools.h"
#include "game/effects/EffectTools.h"
#include "game/effects/tech_art/StartMoments.h"

namespace Slots {

using Engine::Component, Engine::SceneObject;
DESCRIBED(TechArtParticleLights, Component);

void TechArtParticleLights::OnEnabled() {
    if (StartsAt(enableBehavior, Moment::Enabled)) StartLights();
}

void TechArtParticleLights::OnStarted() {
    if (StartsAt(enableBehavior, Moment::Started)) StartLights();
}

void TechArtParticleLights::OnDisabled() {
    StopRoutines();
    for (const TransformSet& group : _lightGroups)
        for (SceneObject* anchor : group._transforms)
            if (anchor) GameUtils::DestroyAllChildren(*anchor);
}

void TechArtParticleLights::CheckContent() {
    // HandleLights dereferences the object without a check of its own.
    if (!_lightObject) throw std::runtime_error("its lightObject is missing");
}

void TechArtParticleLights::StartLights() {
    _isOn = true;
    Effects::Start(*this, DelayStartLights());
}

Engine::Routine TechArtParticleLights::DelayStartLights() {
    co_await Engine::Seconds(_delay);
    for (const TransformSet& group : _lightGroups) {
        // The waits add up, also for empty groups: with _delay 1 and _offset 0.5 the groups start
        // after 1.5, 2 and 2.5 seconds.
        co_await Engine::Seconds(_offset);
        // With `Chase`, an empty group would loop without ever waiting and block the game.
        if (!group._transforms.empty()) StartRoutine(HandleLights(group));
    }
}

Engine::Routine TechArtParticleLights::HandleLights(TransformSet group) {
    do {
        // With four anchors and an offset of 0.25, a `Blink` pass takes 0.25 seconds and a `Chase`
        // pass one second.
        if (_lightBehavior == LightBehavior::Blink) co_await Engine::Seconds(group._offset);
        for (const auto& anchor : group._transforms) {
            if (_lightBehavior == LightBehavior::Chase) co_await Engine::Seconds(group._offset);
            if (anchor) Effects::PutUnder(Effects::Spawn(*_lightObject, *anchor), anchor);
        }
    } while (_isOn);
}

}  // namespace Slots

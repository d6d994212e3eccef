/*
 * Counts the event systems that exist and those that are enabled, so that touches are blocked
 * while some exist but none is enabled, or while a scene is leaving.
 */
#include "engine/input/EventSystem.h"

#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"

namespace Engine {

DESCRIBED(EventSystem, Component);

static int created = 0, running = 0;

void EventSystem::OnCreated() { ++created; }
void EventSystem::OnEnabled() { ++running; }
void EventSystem::OnDisabled() { --running; }
void EventSystem::OnDestroyed() { --created; }

bool EventSystem::BlocksTouches() { return (created > 0 && running == 0) || TheScenes().IsLeaving(); }

}  // namespace Engine

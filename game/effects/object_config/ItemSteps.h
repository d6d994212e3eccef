#pragma once

#include "game/effects/object_config/GameObjectConfig.h"

// The steps of states and events that are the same for objects and for rigs.
namespace Slots::ItemSteps {

void SetActive(const std::vector<ObjectRef>& objects, bool active);
void Show(const std::vector<ObjectRef>& objects);  // also plays "OnShow" on their animators
// Stops at the first target without an animator: the rest of its list is skipped.
void FireTriggers(const GameObjectConfigEvent& event, bool isTold);
// An event of the type `SetState` also sets a state on its target.
void PassOn(const GameObjectConfigEvent& event);

// ---- Fades, which run as routines of `owner` ----

enum class FadeRules { OfObjects, OfRigs };
void Fade(Engine::Component& owner, GameObjectFade& fade, FadeRules rules);
void FadeBack(Engine::Component& owner, GameObjectFade& fade);  // works only for the fade of a group

// The ramp is not started yet.
std::shared_ptr<AnimFloat> CreateAnimFloat(float start, float goal, float duration);

// States and events can call each other, and content may contain a circle of such calls. Create one of these
// objects for each call. If more than 16 of them are nested, they convert to false until the outermost call
// has ended.
class Nesting {
public:
    explicit Nesting(std::string_view name);
    ~Nesting();
    Nesting(const Nesting&) = delete;
    explicit operator bool() const { return !_isTooDeep; }

private:
    static inline int _depth = 0;
    static inline bool _isTooDeep = false;
};

}  // namespace Slots::ItemSteps

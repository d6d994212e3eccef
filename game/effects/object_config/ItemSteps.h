#pragma once

#include "game/effects/object_config/GameObjectConfig.h"

// The steps of a state or an event that the handlers of objects and of rigs share.
namespace Slots::ItemSteps {

void SetActive(const std::vector<ObjectRef>& objects, bool active);
void Show(const std::vector<ObjectRef>& objects);  // and plays "OnShow"
// The rest of a list is passed over from the first target without an animator on.
void FireTriggers(const GameObjectConfigEvent& event, bool isTold);
void PassOn(const GameObjectConfigEvent& event);  // to the handler of its target, if it is of that type

// ---- Fades: they run as routines of `owner` ----

enum class FadeRules { OfObjects, OfRigs };
void Fade(Engine::Component& owner, GameObjectFade& fade, FadeRules rules);
void FadeBack(Engine::Component& owner, GameObjectFade& fade);  // only that of a group

std::shared_ptr<AnimFloat> CreateAnimFloat(float start, float goal, float duration);  // not yet started

// States and events may call each other, and content can close a circle. While one of these lives, a call is
// going on; from the 17th within another on they are false, until the first has ended.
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

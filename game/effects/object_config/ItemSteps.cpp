/*
 * Switches lists of objects, fires their animator triggers, hands events on to other handlers and
 * runs fades. A fade first gets a started ramp, which is stored in the fade itself. Then the rules
 * of its handler decide what it changes: a float, the alpha or color of materials, or the alpha of
 * a canvas group. A routine of the owner advances the ramp and writes its value once a frame until
 * the transition ends. The nesting guard at the end keeps one depth counter for the whole program.
 */
#include "game/effects/object_config/ItemSteps.h"

#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/rigs/Rig.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/core/objects/ObjectTools.h"
#include "game/effects/object_config/GameObjectConfigHandler.h"

namespace Slots::ItemSteps {

using Engine::Animator, Engine::Material, Engine::SceneObject;

void SetActive(const std::vector<ObjectRef>& objects, bool active) {
    for (SceneObject* object : objects)
        if (object) object->SetActive(active);
}

void Show(const std::vector<ObjectRef>& objects) {
    for (SceneObject* object : objects) {
        if (!object) continue;
        object->SetActive(true);
        auto* animator = object->Get<Animator>();
        // Objects without such a state are still switched on, just without an animation.
        if (animator && animator->HasState("OnShow")) animator->Play("OnShow");
    }
}

void FireTriggers(const GameObjectConfigEvent& event, bool isTold) {
    for (const GameObjectTrigger& trigger : event.TriggerObjects)
        for (SceneObject* target : trigger.targets) {
            auto* animator = target ? target->Get<Animator>() : nullptr;
            // A null target counts as one without an animator. The break leaves this trigger's
            // targets only; the next trigger still gets its turn.
            if (!animator) break;
            // The trigger's name is also compared with the name of the current state, so an
            // animator that is already in that state is not triggered again.
            if (animator->CurrentState().IsName(trigger.name)) continue;
            if (isTold) Effects::Tell(target->Name() + " firing trigger: " + event.EventName);
            animator->SetTrigger(trigger.name);
        }
}

void PassOn(const GameObjectConfigEvent& event) {
    if (event.Type != GameObjectConfigEvent::Types::SetState || !event.Target) return;
    if (auto* handler = event.Target->Get<GameObjectConfigHandler>())
        handler->SetState(event.EventName, event.Target);
}

// ---- Fades ----

namespace {

using Way = GameObjectFade::Types;
using What = GameObjectFade::FadeTypes;
using Where = GameObjectFade::RenderTypes;

// Returns what a fade changes under the rules of its handler. Here `Canvas` means the alpha of a group.
std::optional<What> Chosen(const GameObjectFade& fade, FadeRules rules) {
    // The two sets of rules differ twice: a material's float fades only for objects, and a group
    // is recognised by `RenderType` for objects but by `FadeType` for rigs. For example, `Alpha`
    // with the render type `Canvas` fades the group of an object but changes nothing on a rig.
    const bool isOfObjects = rules == FadeRules::OfObjects;
    if (fade.FadeType == What::Float && fade.RenderType == Where::Material)
        return isOfObjects ? std::optional(What::Float) : std::nullopt;
    // From here on `FadeTarget` is excluded, so its free start and target values can reach nothing
    // but a material's float.
    if (fade.Type == Way::FadeTarget) return std::nullopt;
    if (isOfObjects ? fade.RenderType == Where::Canvas : fade.FadeType == What::Canvas) return What::Canvas;
    const bool isOfColor = fade.FadeType == What::Alpha || fade.FadeType == What::Color;
    return isOfColor && fade.RenderType != Where::Canvas ? std::optional(fade.FadeType) : std::nullopt;
}

using Materials = std::vector<std::shared_ptr<Material>>;

Materials MaterialsOf(const GameObjectFade& fade) {
    if (fade.RenderType == Where::Image) {
        const auto* image = fade.target->Get<Engine::Image>();
        return image && image->SharedMaterial() ? Materials{image->SharedMaterial()} : Materials();
    }
    auto* renderer = fade.target->Get<Engine::RendererComponent>();
    if (!renderer) return {};
    // Sharing needs a float fade that is not a `FadeIn`. Alpha and color fades ignore a
    // `MaterialType` of `Shared`.
    const bool isShared = fade.FadeType == What::Float && fade.Type != Way::FadeIn &&
                          fade.MaterialType == GameObjectFade::MaterialTypes::Shared;
    Effects::MaterialOf(*renderer, isShared);
    Materials materials{renderer->SharedMaterial()};
    // Each custom material of a slot is replaced by a copy, which also joins the list. The fade
    // then changes the copies and leaves the materials that the slots had before as they were.
    if (auto* rig = dynamic_cast<Engine::Rig*>(renderer); rig && !isShared)
        for (Engine::RigSlot* slot : rig->Slots())
            if (slot && slot->CustomMaterial())
                slot->SetCustomMaterial(
                    materials.emplace_back(std::make_shared<Material>(*slot->CustomMaterial())));
    return materials;
}

template <class Ramp, class Write>
Engine::Routine Follow(std::shared_ptr<Ramp> ramp, Write write) {
    // The value is written after the update and before the next check, so the last value of the
    // transition still arrives. The routine holds its own pointer, which keeps the ramp alive even
    // if the fade gets another one meanwhile.
    while (ramp->inTransition) {
        ramp->Update();
        write(ramp->value);
        co_await Engine::EndOfFrame();
    }
}

std::shared_ptr<AnimFloat> StartRamp(GameObjectFade& fade, float start, float goal) {
    fade.SetAnimFloat(CreateAnimFloat(start, goal, fade.duration));
    fade.GetAnimFloat()->StartLerp();
    return fade.GetAnimFloat();
}

// Takes the ramp from the fade, so `StartRamp` has to run first.
void FadeGroup(Engine::Component& owner, const GameObjectFade& fade) {
    auto* group = fade.target->Get<Engine::CanvasGroup>();
    if (!group) return;
    Effects::Start(
        owner, Follow(fade.GetAnimFloat(), Tied(group, [group](float alpha) { group->SetAlpha(alpha); })));
}

}  // namespace

void Fade(Engine::Component& owner, GameObjectFade& fade, FadeRules rules) {
    if (!fade.target) return;
    const float goal = fade.Type == Way::FadeIn ? 1 : 0;
    // `FadeIn` runs from 0 to 1 and a fade out from 1 to 0; `FadeTarget` uses its own two values.
    // The ramp is stored before the choice below, so even a fade that changes nothing has one.
    const auto ramp = fade.Type == Way::FadeTarget ? StartRamp(fade, fade.floatStart, fade.floatTarget)
                                                   : StartRamp(fade, 1 - goal, goal);
    const std::optional<What> what = Chosen(fade, rules);
    if (!what) return;
    if (what == What::Canvas) return FadeGroup(owner, fade);

    const Materials materials = MaterialsOf(fade);
    const std::string property = fade.animColor.shaderProp.empty() ? "_Color" : fade.animColor.shaderProp;
    const auto setColor = [materials, property](Engine::Color color) {
        for (const auto& material : materials) material->SetColor(property, color);
    };
    if (what != What::Alpha) setColor(fade.animColor.start);
    if (what == What::Color) {
        // A color fade follows its own ramp, a copy of the one in the fade. The float ramp started
        // above is not followed in this case.
        const auto colors = std::make_shared<AnimColor>(fade.animColor);
        colors->StartLerp();
        Effects::Start(owner, Follow(colors, setColor));
        return;
    }
    // For an alpha fade the color is read back from each material in every frame, so changes that
    // others make to it during the fade are taken up.
    Effects::Start(owner, Follow(ramp, [materials, property, what](float value) {
                       for (const auto& material : materials)
                           if (what == What::Float)
                               material->SetFloat(property, value);
                           else
                               material->SetColor("_Color",
                                                  GameUtils::SetAlpha(material->GetColor("_Color"), value));
                   }));
}

void FadeBack(Engine::Component& owner, GameObjectFade& fade) {
    if (!fade.target || Chosen(fade, FadeRules::OfObjects) != What::Canvas) return;
    // Swaps the ends of the fade: after a `FadeIn` it runs from 1 to 0. It starts at that end
    // value, not at the present alpha of the group.
    const float start = fade.Type == Way::FadeIn ? 1 : 0;
    StartRamp(fade, start, 1 - start);
    FadeGroup(owner, fade);
}

std::shared_ptr<AnimFloat> CreateAnimFloat(float start, float goal, float duration) {
    const auto ramp = std::make_shared<AnimFloat>();
    // With `value` set as well, a ramp that is read before its start already gives the start
    // value.
    ramp->start = ramp->value = start;
    ramp->goal = goal;
    ramp->duration = duration;
    return ramp;
}

// ---- Circular calls ----

Nesting::Nesting(std::string_view name) {
    constexpr int kDeepest = 16;
    // The 17th nested call sets the flag and logs the error; deeper ones find the flag set and
    // stay silent, so a circle is logged once per outermost call.
    if (++_depth > kDeepest && !std::exchange(_isTooDeep, true))
        Engine::LogError(fmt::format("States and events call each other without end, at \"{}\"", name));
}

Nesting::~Nesting() {
    // The flag stays set until the depth is back at 0. If it were cleared as soon as the depth
    // fell to 16, the calls still open could enter the circle again.
    if (--_depth == 0) _isTooDeep = false;
}

}  // namespace Slots::ItemSteps

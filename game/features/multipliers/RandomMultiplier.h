#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/render/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Image;
class Label;
class Picture;
class SpriteRenderer;
}  // namespace Engine

namespace Slots {

// The badge that reveals a spin's multiplier, in the state of its animator that carries a
// `SimpleStateMachineBehavior`. Each tier begins at twice the multiplier of the one before: 1, 2, 4 and so
// on. All higher tiers share the last look.
class RandomMultiplier : public Engine::Component {
public:
    static int TierOf(int multiplier);

    void ShowMultiplier();
    void ShowMultiplierFx();
    void HideMultiplier();
    bool IsShowing() const { return isShowing; }

    void SetMultiplier(std::optional<int> multiplier);
    void SetTextColorTier(int tier);
    void SetMultiplierTierSprite(int tier);

    Engine::Animator& MultiplierAnimator() const { return *_animator; }
    void CheckContent() override;

private:
    void TintBackground(int tier);

    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<Engine::SceneObject> _amount;
    Engine::Ref<Engine::SpriteRenderer> _background;
    Engine::OptionalRef<Engine::Label> _amountText;
    std::vector<Engine::Color> _tierColors;
    Engine::OptionalRef<Engine::Image> _tierImage;
    std::vector<std::shared_ptr<Engine::Picture>> _tierSprites;
    std::string MultiplierActivate = "TriggerActivate", MultiplierDeactivate = "TriggerDeactivate";
    std::string MultiplierFx = "TriggerMultiplierFx", OnTextChange = "TriggerOnTextChange";
    AUTHORED(RandomMultiplier, _animator, _amount, _background, _amountText, _tierColors, _tierImage,
             _tierSprites, MultiplierActivate, MultiplierDeactivate, MultiplierFx, OnTextChange)

    bool isShowing = false;
};

}  // namespace Slots

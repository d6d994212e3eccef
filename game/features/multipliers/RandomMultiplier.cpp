/*
 * Runs a badge through triggers of its animator and dresses it by the tier of its multiplier.
 * `ShowMultiplier` brings it in without a number. The caller then sets the text and passes a tier
 * from `TierOf` to the two tier setters, and `HideMultiplier` takes all of it away. The label, the
 * tier image and the lists of looks may be missing, in which case the setters skip them.
 */
#include "game/features/multipliers/RandomMultiplier.h"

#include <bit>

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(RandomMultiplier, Engine::Component);

// Reports that the badge's animator has entered the state that carries this behaviour.
class RandomMultiplierActivateBehavior : public Engine::StateBehaviour {
public:
    Engine::Event<> Finished;
    void OnStateEnter(Engine::Animator&, const Engine::StateInfo&) override { Finished(); }
};
DESCRIBED(RandomMultiplierActivateBehavior, Engine::StateBehaviour);

template <class Look>
static const Look& LookOfTier(const std::vector<Look>& looks, int tier) {
    // With three looks, tier 5 uses index 2. The list must not be empty, because its size less one
    // would wrap around, so the callers check that first.
    return looks[std::min(std::size_t(tier), looks.size() - 1)];
}

int RandomMultiplier::TierOf(int multiplier) {
    // The position of the highest set bit: 5 is 101 in binary, three bits wide, and gives tier 2.
    // Values below 1 count as 1 and give tier 0.
    return int(std::bit_width(unsigned(std::max(multiplier, 1)))) - 1;
}

void RandomMultiplier::CheckContent() {
    if (!_animator || !_animator->GetBehaviour<Engine::SimpleStateMachineBehavior>())
        throw std::runtime_error("its animator has no state that reveals the multiplier");
}

// ---- Coming and going ----

void RandomMultiplier::ShowMultiplier() {
    _background->Host().SetActive(false);  // switched off first, so that its animation starts again
    // A deactivation still pending from `HideMultiplier` could otherwise send the badge away
    // again.
    _animator->ResetTrigger(MultiplierDeactivate);
    if (!std::exchange(isShowing, true)) _animator->SetTrigger(MultiplierActivate);
    _background->Host().SetActive(true);
}

void RandomMultiplier::ShowMultiplierFx() { _animator->SetTrigger(MultiplierFx); }

void RandomMultiplier::HideMultiplier() {
    _animator->SetTrigger(MultiplierDeactivate);
    // Hides the old number, so that the next showing starts without it until `SetMultiplier`
    // switches it on.
    _amount->SetActive(false);
    _background->Host().SetActive(false);
    isShowing = false;
}

// ---- The multiplier ----

void RandomMultiplier::SetMultiplier(std::optional<int> multiplier) {
    // Without a multiplier the label reads just "x".
    if (_amountText) _amountText->SetText("x" + (multiplier ? std::to_string(*multiplier) : ""));
    _amount->SetActive(true);
    _animator->SetTrigger(OnTextChange);
}

void RandomMultiplier::SetTextColorTier(int tier) {
    if (!_amountText || _tierColors.empty()) return;
    _amountText->SetColor(LookOfTier(_tierColors, tier));
    TintBackground(tier);
}

void RandomMultiplier::SetMultiplierTierSprite(int tier) {
    if (!_tierImage || _tierSprites.empty()) return;
    _tierImage->SetPicture(LookOfTier(_tierSprites, tier));
    TintBackground(tier);
    _background->Host().SetActive(true);
}

void RandomMultiplier::TintBackground(int tier) {
    if (_tierColors.empty()) return;
    // The colour goes to both spellings, so that a material with either property name is tinted.
    for (const char* property : {"_Colour", "_Color"})
        _background->OwnMaterial().SetColor(property, LookOfTier(_tierColors, tier));
}

}  // namespace Slots

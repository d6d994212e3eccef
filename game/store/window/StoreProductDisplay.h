/*
 * Declares the two components that the store's templates carry, one for a product's cell and one
 * for its banner. The code that builds a cell copies the template, calls `Initialize`, and puts
 * decorations under the parents offered here. Button presses come back through `PurchaseAction` or
 * `OnGoToPurchase`.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Label;
class Picture;
}  // namespace Engine

namespace Slots {

struct StoreProduct;

// The cell of a product: the places for its decorations, its animation, and the start of the purchase.
class StoreProductDisplay : public Engine::Component {
public:
    // Call this once the cell is in the scene; it starts a routine and does not wait for the
    // animation.
    void Initialize(const StoreProduct& product);

    void OnGoToPurchase(const std::string& shortCode);
    // Returns an action that leads to `OnGoToPurchase` with the short code it is given.
    std::function<void(const std::string&)> PurchaseAction();
    std::shared_ptr<Engine::Picture> BundleImage() const;  // may be null

    void PlayStrikeoutSound();

    // These six parents return references, so a template must have them all set.
    Engine::SceneObject& BackgroundParent() const { return *backgroundParent; }
    Engine::SceneObject& BundleImageParent() const { return *bundleImageParent; }
    Engine::SceneObject& CoinValueParent() const { return *coinValueParent; }
    Engine::SceneObject& BannerParent() const { return *bannerParent; }
    Engine::SceneObject& PriceParent() const { return *priceParent; }
    Engine::SceneObject& BadgeParent() const { return *badgeParent; }
    // These two are optional in a template, so check the result before use.
    Engine::Ref<Engine::SceneObject> BoostersParent() const { return boostersParent; }
    Engine::Ref<Engine::SceneObject> StampCardParent() const { return stampCardParent; }

private:
    Engine::Routine TriggerAnimation(bool hasBonus);

    Engine::OptionalRef<Engine::Animator> _animator;
    // Counted from `Initialize`, and waited out before the animator is touched.
    float _animationDelay = 1;  // seconds
    // Just one of the two is set, depending on the product's bonuses.
    std::string storeBonusTrigger = "Trigger_Store_Sale_Bonus", storeBaseTrigger = "Trigger_Store_Base";
    Engine::Ref<Engine::SceneObject> backgroundParent, bundleImageParent, coinValueParent, bannerParent,
        priceParent, badgeParent;
    Engine::OptionalRef<Engine::SceneObject> boostersParent, stampCardParent;
    AUTHORED(StoreProductDisplay, _animator, _animationDelay, storeBonusTrigger, storeBaseTrigger,
             backgroundParent, bundleImageParent, coinValueParent, bannerParent, priceParent, badgeParent,
             boostersParent, stampCardParent, PlayStrikeoutSound)
};

// The banner of a product that has more coins than usual.
class BannerDisplay : public Engine::Component {
public:
    void Setup(float percent);

private:
    Engine::Ref<Engine::Label> bannerPercent;
    AUTHORED(BannerDisplay, bannerPercent)
};

}  // namespace Slots

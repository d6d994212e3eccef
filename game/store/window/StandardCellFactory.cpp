/*
 * Builds the standard decorations of a store cell. Each method makes a creator, has it place its
 * piece under the given parent at once, and hands the creator to the caller, who then owns it. The
 * factory keeps no state, so one instance can serve many cells. The real choices are few: which
 * kind of coin value to use, and which default name to give each piece.
 */
#include "game/store/window/StandardCellFactory.h"

#include <algorithm>

#include "game/state/store/StoreProduct.h"

namespace Slots {

using Engine::SceneObject;

std::unique_ptr<IStoreCellBackground> StandardCellFactory::AddBackground(
    const StoreProduct& product, SceneObject& backgroundParent) const {
    auto creator = std::make_unique<StandardStoreCellBackground>();
    creator->CreateStoreBackground(product, backgroundParent);
    return creator;
}

std::unique_ptr<IBundleImage> StandardCellFactory::AddBundleImage(const StoreProduct& product,
                                                                  SceneObject& bundleImageParent,
                                                                  const std::string& defaultItemName) const {
    // The default name comes from the caller here, while the coin values and buttons below get
    // theirs from this factory.
    auto creator = std::make_unique<StandardBundleImage>();
    creator->CreateBundleImage(product, bundleImageParent, defaultItemName);
    return creator;
}

std::unique_ptr<ICoinValue> StandardCellFactory::AddCoinValue(const StoreProduct& product,
                                                              SceneObject& coinValueParent) const {
    // A missing, zero or negative amount counts as not struck out: 500 gives the struck-out value,
    // while 0 or no amount gives the standard one.
    const bool isStruck = product.strikethrough.value_or(0) > 0;
    // The two branches have different pointer types, which compiles only while one of the two
    // classes derives from the other.
    std::unique_ptr<ICoinValue> creator =
        isStruck ? std::make_unique<StrikethroughCoinValue>() : std::make_unique<StandardCoinValue>();
    // The same test picks the default name, so the class and its piece must be changed together.
    creator->CreateCoinValue(
        product, coinValueParent,
        isStruck ? "Store_Item_Price_Strikethrough" : StandardCoinValue::DEFAULT_ITEM_NAME);
    return creator;
}

std::unique_ptr<ICoinValue> StandardCellFactory::AddCoinValue(const CustomizeProduct& customizeProduct,
                                                              std::int64_t coins,
                                                              SceneObject& coinValueParent) const {
    // There is no product here, only a number of coins, so nothing can be struck out and the
    // standard value is used.
    auto creator = std::make_unique<StandardCoinValue>();
    creator->CreateCoinValue(customizeProduct, coins, coinValueParent, StandardCoinValue::DEFAULT_ITEM_NAME);
    return creator;
}

std::unique_ptr<IStoreButton> StandardCellFactory::AddStoreButton(const CustomizeProduct& customizeProduct,
                                                                  SceneObject& priceParent,
                                                                  std::function<void()> action) const {
    auto creator = std::make_unique<PriceButton>();
    // Both kinds of button use `PriceButton`; the default name and the type of the action tell
    // them apart. The action is moved, since the creator's method takes it over.
    creator->CreateButton(customizeProduct, priceParent, std::move(action), "Store_Bonus_Collect_Button");
    return creator;
}

std::unique_ptr<IStoreButton> StandardCellFactory::AddStoreButton(const StoreProduct& product,
                                                                  SceneObject& priceParent,
                                                                  IStoreButton::Purchase action) const {
    auto creator = std::make_unique<PriceButton>();
    creator->CreateButton(product, priceParent, std::move(action), "Price_Button");
    return creator;
}

std::unique_ptr<IBanner> StandardCellFactory::AddBanner(const StoreProduct& product,
                                                        SceneObject& bannerParent) const {
    auto creator = std::make_unique<StandardBanner>();
    creator->CreateBanner(product, bannerParent);
    return creator;
}

std::unique_ptr<IBoosters> StandardCellFactory::AddBoosters(const StoreProduct& product,
                                                            SceneObject& boostersParent) const {
    auto creator = std::make_unique<StandardBooster>();
    creator->CreateBoosters(product, boostersParent);
    return creator;
}

std::unique_ptr<IBadge> StandardCellFactory::AddBadge(const StoreProduct& product,
                                                      SceneObject& badgeParent) const {
    auto creator = std::make_unique<StandardBadge>();
    creator->CreateBadge(product, badgeParent);
    return creator;
}

std::unique_ptr<IStamps> StandardCellFactory::AddStamps(const StoreProduct& product,
                                                        SceneObject& stampsParent) const {
    auto creator = std::make_unique<StandardStamps>();
    creator->CreateStamps(product, stampsParent);
    return creator;
}

const Bonus* StandardCellFactory::FindBonus(const std::vector<Bonus>& bonuses, const std::string& name) {
    // Returns the first match if several bonuses share a name. The result points into the caller's
    // vector, so it is valid only while that vector lives and isn't changed; don't pass a
    // temporary one.
    const auto found = std::ranges::find(bonuses, name, &Bonus::name);
    return found == bonuses.end() ? nullptr : &*found;
}

}  // namespace Slots

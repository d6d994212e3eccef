/*
 * Declares the interface through which a store cell gets its decorations, and its standard
 * implementation. A caller picks a factory once and then asks it for each piece, passing the
 * product and the scene object that is to hold the piece. Another look for the cells needs only
 * another implementation, because the caller sees nothing but interfaces. The methods are const
 * and independent of each other, so the factory itself demands no order of calls.
 */
#pragma once

#include <vector>

#include "game/store/window/StoreCellCreators.h"

namespace Slots {

// A declaration is enough, since the header uses `Bonus` only through a pointer and a reference to
// a vector. Code that looks inside a bonus needs the full type.
struct Bonus;

// Decorates a store cell. Each function chooses a creator, lets it place the decoration, and returns it.
class IStoreCellFactory {
public:
    // Virtual, so that a factory can be deleted through a pointer to this interface.
    virtual ~IStoreCellFactory() = default;

    // The parent must be a live object, as it is passed by reference; the returned creator belongs
    // to the caller.
    virtual std::unique_ptr<IStoreCellBackground> AddBackground(
        const StoreProduct& product, Engine::SceneObject& backgroundParent) const = 0;
    // `defaultItemName` lets the caller choose the fallback for each cell.
    virtual std::unique_ptr<IBundleImage> AddBundleImage(const StoreProduct& product,
                                                         Engine::SceneObject& bundleImageParent,
                                                         const std::string& defaultItemName) const = 0;
    // Takes the amounts from the product, including one to strike out.
    virtual std::unique_ptr<ICoinValue> AddCoinValue(const StoreProduct& product,
                                                     Engine::SceneObject& coinValueParent) const = 0;
    // For a cell with a plain number of coins and no product behind it.
    virtual std::unique_ptr<ICoinValue> AddCoinValue(const CustomizeProduct& customizeProduct,
                                                     std::int64_t coins,
                                                     Engine::SceneObject& coinValueParent) const = 0;
    // For a button that runs an action without a product, such as collecting free coins.
    virtual std::unique_ptr<IStoreButton> AddStoreButton(const CustomizeProduct& customizeProduct,
                                                         Engine::SceneObject& priceParent,
                                                         std::function<void()> action) const = 0;
    // For a button that sells the product. The first argument selects the overload, so the action
    // must fit it: `IStoreButton::Purchase` here, a function without arguments above.
    virtual std::unique_ptr<IStoreButton> AddStoreButton(const StoreProduct& product,
                                                         Engine::SceneObject& priceParent,
                                                         IStoreButton::Purchase action) const = 0;
    // This and the methods below pass the whole product on, so the creator can decide from it what
    // to place.
    virtual std::unique_ptr<IBanner> AddBanner(const StoreProduct& product,
                                               Engine::SceneObject& bannerParent) const = 0;
    virtual std::unique_ptr<IBoosters> AddBoosters(const StoreProduct& product,
                                                   Engine::SceneObject& boostersParent) const = 0;
    virtual std::unique_ptr<IBadge> AddBadge(const StoreProduct& product,
                                             Engine::SceneObject& badgeParent) const = 0;
    virtual std::unique_ptr<IStamps> AddStamps(const StoreProduct& product,
                                               Engine::SceneObject& stampsParent) const = 0;
};

// Has no fields; an implementation with another look can derive from it and override just the
// pieces that differ.
class StandardCellFactory : public IStoreCellFactory {
public:
    // Ends with a slash, so a piece's name can be appended directly.
    static constexpr const char* DEFAULT_PATH = "Store/Standard_Asset_Bundle/Cell/";

    std::unique_ptr<IStoreCellBackground> AddBackground(const StoreProduct& product,
                                                        Engine::SceneObject& backgroundParent) const override;
    std::unique_ptr<IBundleImage> AddBundleImage(const StoreProduct& product,
                                                 Engine::SceneObject& bundleImageParent,
                                                 const std::string& defaultItemName) const override;
    std::unique_ptr<ICoinValue> AddCoinValue(const StoreProduct& product,
                                             Engine::SceneObject& coinValueParent) const override;
    std::unique_ptr<ICoinValue> AddCoinValue(const CustomizeProduct& customizeProduct, std::int64_t coins,
                                             Engine::SceneObject& coinValueParent) const override;
    std::unique_ptr<IStoreButton> AddStoreButton(const CustomizeProduct& customizeProduct,
                                                 Engine::SceneObject& priceParent,
                                                 std::function<void()> action) const override;
    std::unique_ptr<IStoreButton> AddStoreButton(const StoreProduct& product,
                                                 Engine::SceneObject& priceParent,
                                                 IStoreButton::Purchase action) const override;
    std::unique_ptr<IBanner> AddBanner(const StoreProduct& product,
                                       Engine::SceneObject& bannerParent) const override;
    std::unique_ptr<IBoosters> AddBoosters(const StoreProduct& product,
                                           Engine::SceneObject& boostersParent) const override;
    std::unique_ptr<IBadge> AddBadge(const StoreProduct& product,
                                     Engine::SceneObject& badgeParent) const override;
    std::unique_ptr<IStamps> AddStamps(const StoreProduct& product,
                                       Engine::SceneObject& stampsParent) const override;

    // Null if there is no such bonus.
    static const Bonus* FindBonus(const std::vector<Bonus>& bonuses, const std::string& name);
};

}  // namespace Slots

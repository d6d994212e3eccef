#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"

namespace Engine {
class Picture;
}

// Each creator places one kind of decoration in a cell and fills it in. It uses the template that the layout
// names, or else the default. If no bundle has either of them, the decoration is left out.
namespace Slots {

struct CustomizeProduct;
struct StoreProduct;

// ---- Pictures ----

struct IStoreCellBackground {
    virtual ~IStoreCellBackground() = default;
    virtual void CreateStoreBackground(const StoreProduct& product, Engine::SceneObject& parent) const = 0;
};

struct StandardStoreCellBackground : IStoreCellBackground {
    void CreateStoreBackground(const StoreProduct& product, Engine::SceneObject& parent) const override;
};

struct IBundleImage {
    virtual ~IBundleImage() = default;
    virtual void CreateBundleImage(const StoreProduct& product, Engine::SceneObject& parent,
                                   const std::string& defaultItemName) const = 0;
    // Returns only the picture; may be null.
    virtual std::shared_ptr<Engine::Picture> RetrieveBundleImage(
        const CustomizeProduct& customizeProduct, const std::string& defaultItemName) const = 0;
};

struct StandardBundleImage : IBundleImage {
    static constexpr const char* kCoinStack = "Store_Item_BundleImage_S_Coin_Stack";

    void CreateBundleImage(const StoreProduct& product, Engine::SceneObject& parent,
                           const std::string& defaultItemName) const override;
    std::shared_ptr<Engine::Picture> RetrieveBundleImage(const CustomizeProduct& customizeProduct,
                                                         const std::string& defaultItemName) const override;
};

// ---- Coins ----

struct ICoinValue {
    virtual ~ICoinValue() = default;
    virtual Engine::Ref<Engine::SceneObject> CreateCoinValue(const StoreProduct& product,
                                                             Engine::SceneObject& parent,
                                                             const std::string& defaultItemName) const = 0;
};

// Begins with the smallest amount of the product; an animation leads to the larger ones.
struct StandardCoinValue : ICoinValue {
    static constexpr const char *PATH_FOLDER = "Coin_Value/", *DEFAULT_ITEM_NAME = "Store_Item_Price";

    Engine::Ref<Engine::SceneObject> CreateCoinValue(const StoreProduct& product, Engine::SceneObject& parent,
                                                     const std::string& defaultItemName) const override;
    // For free coins, whose amount does not change.
    void CreateCoinValue(const CustomizeProduct& customizeProduct, std::int64_t coins,
                         Engine::SceneObject& parent, const std::string& defaultItemName) const;
};

// Also shows the earlier amount, struck out, and returns the object that shows it.
struct StrikethroughCoinValue : StandardCoinValue {
    Engine::Ref<Engine::SceneObject> CreateCoinValue(const StoreProduct& product, Engine::SceneObject& parent,
                                                     const std::string& defaultItemName) const override;
};

// ---- Buttons ----

struct IStoreButton {
    using Purchase = std::function<void(const std::string& shortCode)>;

    virtual ~IStoreButton() = default;
    virtual void CreateButton(const StoreProduct& product, Engine::SceneObject& parent, Purchase clickAction,
                              const std::string& defaultItemName) const = 0;
};

struct PriceButton : IStoreButton {
    static constexpr const char* BUTTON_FOLDER = "Button/";

    // Shows the app store's price. If the app store does not sell the product, the button has no price and
    // cannot be pressed.
    void CreateButton(const StoreProduct& product, Engine::SceneObject& parent, Purchase clickAction,
                      const std::string& defaultItemName) const override;
    // For free offers.
    void CreateButton(const CustomizeProduct& customizeProduct, Engine::SceneObject& parent,
                      std::function<void()> clickAction, const std::string& defaultItemName) const;
};

// ---- Decorations of some products ----

struct IBanner {
    virtual ~IBanner() = default;
    virtual void CreateBanner(const StoreProduct& product, Engine::SceneObject& parent) const = 0;
};

struct StandardBanner : IBanner {
    void CreateBanner(const StoreProduct& product, Engine::SceneObject& parent) const override;
};

struct IBoosters {
    virtual ~IBoosters() = default;
    virtual void CreateBoosters(const StoreProduct& product, Engine::SceneObject& parent) const = 0;
};

struct StandardBooster : IBoosters {
    void CreateBoosters(const StoreProduct& product, Engine::SceneObject& parent) const override;
};

struct IBadge {
    virtual ~IBadge() = default;
    virtual void CreateBadge(const StoreProduct& product, Engine::SceneObject& parent) const = 0;
};

struct StandardBadge : IBadge {  // has no default template
    void CreateBadge(const StoreProduct& product, Engine::SceneObject& parent) const override;
};

struct IStamps {
    virtual ~IStamps() = default;
    virtual void CreateStamps(const StoreProduct& product, Engine::SceneObject& parent) const = 0;
};

struct StandardStamps : IStamps {
    void CreateStamps(const StoreProduct& product, Engine::SceneObject& parent) const override;
};

}  // namespace Slots

#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Picture;
class SceneObject;
}  // namespace Engine

namespace Slots {

struct Bonus;
struct CustomizeProduct;
struct StoreProduct;

// The decorations of a store cell. One that no bundle has is left out.
namespace StandardCellFactory {

inline constexpr const char* kDefaultBundleImage = "Store_Item_BundleImage_S_Coin_Stack";

void AddBackground(const StoreProduct& product, Engine::SceneObject& backgroundParent);
void AddBundleImage(const StoreProduct& product, Engine::SceneObject& bundleImageParent,
                    const std::string& defaultItemName);
std::shared_ptr<Engine::Picture> RetrieveBundleImage(const CustomizeProduct& customizeProduct,
                                                     const std::string& defaultItemName);

void AddCoinValue(const StoreProduct& product, Engine::SceneObject& coinValueParent);
void AddCoinValue(const CustomizeProduct& customizeProduct, std::int64_t coins,
                  Engine::SceneObject& coinValueParent);

void AddStoreButton(const CustomizeProduct& customizeProduct, Engine::SceneObject& priceParent,
                    std::function<void()> action);
// With the app store's price. For a product that it does not sell there is none, and nothing can be pressed.
void AddStoreButton(const StoreProduct& product, Engine::SceneObject& priceParent,
                    std::function<void(const std::string& shortCode)> action);

// Each only if the product has such a thing.
void AddBanner(const StoreProduct& product, Engine::SceneObject& bannerParent);
void AddBoosters(const StoreProduct& product, Engine::SceneObject& boostersParent);
void AddBadge(const StoreProduct& product, Engine::SceneObject& badgeParent);
void AddStamps(const StoreProduct& product, Engine::SceneObject& stampsParent);

const Bonus* FindBonus(const std::vector<Bonus>& bonuses, const std::string& name);  // the first; may be none

}  // namespace StandardCellFactory
}  // namespace Slots

/*
 * Turns store products into visible cells. `OrderStoreCell` asks the subclass for the kind of cell
 * and has that cell build itself under the given parent. Building copies a template that carries a
 * display component, and the factory then fills the places which that component offers. Clicks go
 * the other way: the display component supplies the action that the button runs.
 */
#include "game/store/window/StoreCellBuilding.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/state/store/CustomizeStore.h"
#include "game/store/window/BonusCollect.h"
#include "game/store/window/StorePieces.h"
#include "game/store/window/StoreProductDisplay.h"
#include "game/store/window/StoreSounds.h"

namespace Slots {

using Engine::SceneObject;

// ---- Ordering ----

std::unique_ptr<StoreCell> StoreCellBuilding::OrderStoreCell(const StoreProduct& product,
                                                             SceneObject& cellsParent) const {
    auto cell = CreateStoreCell(product);
    // The visible objects end up under `cellsParent`. The returned cell only holds the factory
    // that decorated them.
    cell->CreateCell(product, cellsParent);
    return cell;
}

std::unique_ptr<StoreCell> StandardStoreCellBuilding::CreateStoreCell(const StoreProduct& product) const {
    constexpr const char* kAppears = "store_sale_new_02items_appear_event";
    // Plays once, although many cells appear together.
    if (!AudioManager::Instance()->IsOneShotPlaying(kAppears)) PlayStoreSound(kAppears);
    auto factory = std::make_unique<StandardCellFactory>();
    // The bonus has to be told apart here, because `BonusCollectCell::CreateCell` casts the
    // product to `StoreBonusCollect` and would throw `std::bad_cast` for another type.
    if (Engine::IsExactly<StoreBonusCollect>(product))
        return std::make_unique<BonusCollectCell>(std::move(factory));
    return std::make_unique<StandardStoreCell>(std::move(factory));
}

// ---- The kinds of cell ----

template <class Display>
static Display* PlaceCell(const StoreProduct& product, const char* defaultName, SceneObject& parent,
                          const char* missing) {
    const CustomizeProduct& looks = product.CustomizeProduct;
    const auto cell =
        StorePieces::Find(StandardCellFactory::DEFAULT_PATH, looks.assetBundle, looks.cell, defaultName);
    // The component is looked up on the template before anything is copied, so a template without
    // it leaves no stray object under the parent. The same message is logged whether the template
    // or its component is absent.
    if (const Display* display = cell ? cell->Get<Display>() : nullptr)
        return &Engine::Content::Copy(*display, &parent);
    Engine::LogError(missing);
    return nullptr;
}

// Each decoration is placed on its own, so that one that fails does not affect the others.
void StoreCell::CreateProductCell(const StoreProduct& product, const char* defaultName,
                                  SceneObject& cellParent) const {
    auto* display = PlaceCell<StoreProductDisplay>(product, defaultName, cellParent,
                                                   "Missing Store Cell Product Display");
    if (!display) return;
    display->Host().SetName(product.shortCode + "(Clone)");
    // This only starts the delayed animation. With the default delay of one second, the
    // decorations below are in place before the trigger is set.
    display->Initialize(product);

    const auto step = [](const char* name, const auto& add) {
        try {
            // An exception derived from `std::exception` ends just this decoration. The log names
            // the step, and the next step still runs.
            add();
        } catch (const std::exception& error) {
            Engine::LogError(name + std::string(" Exception = ") + error.what());
        }
    };
    const IStoreCellFactory& factory = *storeCellFactory;
    step("AddBackground", [&] { factory.AddBackground(product, display->BackgroundParent()); });
    step("AddBundleImage", [&] {
        factory.AddBundleImage(product, display->BundleImageParent(), StandardBundleImage::kCoinStack);
    });
    step("AddCoinValue", [&] { factory.AddCoinValue(product, display->CoinValueParent()); });
    step("AddStoreButton",
         [&] { factory.AddStoreButton(product, display->PriceParent(), display->PurchaseAction()); });
    step("AddBadge", [&] { factory.AddBadge(product, display->BadgeParent()); });
    step("AddBanner", [&] { factory.AddBanner(product, display->BannerParent()); });

    // The whole cell may also be a button.
    if (auto* whole = display->Get<Engine::Button>())
        whole->OnClick().Add(
            display, [display, shortCode = product.shortCode] { display->OnGoToPurchase(shortCode); });
}

void StandardStoreCell::CreateCell(const StoreProduct& product, SceneObject& cellParent) const {
    CreateProductCell(product, "Store_Item_Cell", cellParent);
}

void AnnuityStoreCell::CreateCell(const StoreProduct& product, SceneObject& cellParent) const {
    // With an empty default, a layout that names no cell template gives no cell, only the logged
    // error.
    CreateProductCell(product, "", cellParent);
}

void BonusCollectCell::CreateCell(const StoreProduct& product, SceneObject& cellParent) const {
    // A disabled bonus is a normal case, so it leaves no cell and logs nothing.
    if (!product.enabled) return;
    const std::int32_t coins = dynamic_cast<const StoreBonusCollect&>(product).NextBonusCollectCoins;
    auto* bonus = PlaceCell<BonusCollect>(product, "Store_Bonus_Collect_Cell", cellParent,
                                          "Missing Bonus Collect (Display)");
    if (!bonus) return;
    // Moves the bonus ahead of the cells already under this parent, whatever its place among the
    // products.
    bonus->Host().SetAsFirstSibling();

    storeCellFactory->AddBackground(product, bonus->Host());
    storeCellFactory->AddBundleImage(product, bonus->Host(), "Store_Bonus_Collect_BundleImage");
    // The amount comes from `NextBonusCollectCoins`, not from the product's `totalCoinAmount`.
    storeCellFactory->AddCoinValue(product.CustomizeProduct, coins, bonus->CoinParent());
    storeCellFactory->AddStoreButton(product.CustomizeProduct, bonus->Host(), bonus->CollectAction());
    bonus->SetupStoreBonusCollect();
}

}  // namespace Slots

#include "game/store/window/StoreBuilding.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "game/effects/object_config/GameObjectRetrieval.h"
#include "game/lobby/content/BundleManager.h"
#include "game/store/CustomizeStore.h"
#include "game/store/StoreData.h"
#include "game/store/window/BonusCollect.h"
#include "game/store/window/StandardCellFactory.h"
#include "game/store/window/StoreProductDisplay.h"
#include "game/store/window/StoreSounds.h"
#include "game/store/window/StoreWindowSetup.h"

namespace Slots {

using Engine::SceneObject;

const SceneObject* FindStorePiece(const std::string& folder, const std::string& bundle,
                                  const std::string& name, const std::string& defaultName) {
    constexpr const char* DEFAULT_ASSET_BUNDLE = "store";
    const std::string path = "Store/Standard_Asset_Bundle/" + folder;
    const auto standard = defaultName.empty() ? std::nullopt : std::optional(path + defaultName);
    if (!name.empty())
        return GameObjectRetrieval::RetrieveCustomGameObject(bundle, path + name, DEFAULT_ASSET_BUNDLE,
                                                             standard);
    return standard ? BundleManager::Instance()->LoadTemplate(DEFAULT_ASSET_BUNDLE, *standard) : nullptr;
}

// ---- The window ----

void StandardStoreBuilding::OrderStoreWindow(const CustomizeStoreWindow& windowCustomizer) const {
    const auto add = [&](const std::string& name, const char* defaultName, SceneObject& parent) {
        const SceneObject* piece = FindStorePiece("Window/", windowCustomizer.assetBundle, name, defaultName);
        return piece ? &Engine::Content::Copy(*piece, &parent) : nullptr;
    };
    add(windowCustomizer.background, "Store_Window_Background", storeWindowSetup.BackgroundParent());
    add(windowCustomizer.frame, "Store_Window_Frame", storeWindowSetup.BackgroundParent());
    if (SceneObject* header =
            add(windowCustomizer.header, "Store_Window_Header", storeWindowSetup.HeaderParent()))
        header->SetAsFirstSibling();
}

// ---- The cells ----

void StandardStoreCellBuilding::OrderStoreCell(const StoreProduct& product, SceneObject& cellsParent) {
    PlayStoreSound("store_sale_new_02items_appear_event");
    if (Engine::IsExactly<StoreBonusCollect>(product))
        BonusCollectCell::CreateCell(static_cast<const StoreBonusCollect&>(product), cellsParent);
    else
        StandardStoreCell::CreateCell(product, cellsParent);
}

template <class Display>
static Display* PlaceCell(const StoreProduct& product, const char* defaultName, SceneObject& parent,
                          const char* missing) {
    const CustomizeProduct& looks = product.CustomizeProduct;
    const SceneObject* cell = FindStorePiece("Cell/", looks.assetBundle, looks.cell, defaultName);
    if (const Display* display = cell ? cell->Get<Display>() : nullptr)
        return &Engine::Content::Copy(*display, &parent);
    Engine::LogError(missing);
    return nullptr;
}

// A decoration that fails takes no other with it.
static void CreateProductCell(const StoreProduct& product, const char* defaultName, SceneObject& parent) {
    using namespace StandardCellFactory;
    auto* display =
        PlaceCell<StoreProductDisplay>(product, defaultName, parent, "Missing Store Cell Product Display");
    if (!display) return;
    display->Host().SetName(product.shortCode + "(Clone)");
    display->Initialize(product);

    const auto step = [](const char* name, const auto& add) {
        try {
            add();
        } catch (const std::exception& error) {
            Engine::LogError(name + std::string(" Exception = ") + error.what());
        }
    };
    step("AddBackground", [&] { AddBackground(product, display->BackgroundParent()); });
    step("AddBundleImage",
         [&] { AddBundleImage(product, display->BundleImageParent(), kDefaultBundleImage); });
    step("AddCoinValue", [&] { AddCoinValue(product, display->CoinValueParent()); });
    step("AddStoreButton",
         [&] { AddStoreButton(product, display->PriceParent(), display->PurchaseAction()); });
    step("AddBadge", [&] { AddBadge(product, display->BadgeParent()); });
    step("AddBanner", [&] { AddBanner(product, display->BannerParent()); });

    // All of the cell may be a button, too.
    if (auto* whole = display->Get<Engine::Button>()) {
        whole->SetInteractable(StoreData::Instance().SlotsProductForShortCode(product.shortCode, false) !=
                               nullptr);
        whole->OnClick().Add(
            display, [display, shortCode = product.shortCode] { display->OnGoToPurchase(shortCode); });
    }
}

void StandardStoreCell::CreateCell(const StoreProduct& product, SceneObject& cellParent) {
    CreateProductCell(product, "Store_Item_Cell", cellParent);
}

void AnnuityStoreCell::CreateCell(const StoreProduct& product, SceneObject& cellParent) {
    CreateProductCell(product, "", cellParent);
}

void BonusCollectCell::CreateCell(const StoreBonusCollect& product, SceneObject& cellParent) {
    using namespace StandardCellFactory;
    if (!product.enabled) return;
    auto* bonus = PlaceCell<BonusCollect>(product, "Store_Bonus_Collect_Cell", cellParent,
                                          "Missing Bonus Collect (Display)");
    if (!bonus) return;
    bonus->Host().SetAsFirstSibling();

    AddBackground(product, bonus->Host());
    AddBundleImage(product, bonus->Host(), "Store_Bonus_Collect_BundleImage");
    AddCoinValue(product.CustomizeProduct, product.NextBonusCollectCoins, bonus->CoinParent());
    AddStoreButton(product.CustomizeProduct, bonus->Host(), bonus->CollectAction());
    bonus->SetupStoreBonusCollect();
}

}  // namespace Slots

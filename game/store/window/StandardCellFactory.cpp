#include "game/store/window/StandardCellFactory.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/startup/state/GlobalData.h"
#include "game/store/Product.h"
#include "game/store/StoreData.h"
#include "game/store/window/CoinSequence.h"
#include "game/store/window/StoreBuilding.h"
#include "game/store/window/StoreProductDisplay.h"

namespace Slots::StandardCellFactory {
namespace {

using Engine::SceneObject;

// Where a kind of decoration lies, and which member of the layout names it.
struct Decoration {
    const SceneObject* Find(const CustomizeProduct& looks, const std::string& defaultName) const {
        return FindStorePiece(std::string("Cell/") + folder, looks.assetBundle, looks.*name, defaultName);
    }
    SceneObject* Add(const CustomizeProduct& looks, const std::string& defaultName,
                     SceneObject& parent) const {
        const SceneObject* piece = Find(looks, defaultName);
        return piece ? &Engine::Content::Copy(*piece, &parent) : nullptr;
    }

    const char* folder;
    std::string CustomizeProduct::* name;
};

constexpr Decoration kBackground{"Background/", &CustomizeProduct::background},
    kBundleImage{"Bundle_Image/", &CustomizeProduct::bundleImage},
    kCoinValue{"Coin_Value/", &CustomizeProduct::coinValue},
    kStrikethrough{"Coin_Value/", &CustomizeProduct::strikethrough},
    kButton{"Button/", &CustomizeProduct::button}, kBanner{"Banner/", &CustomizeProduct::banner},
    kBoosters{"Boosters/", &CustomizeProduct::booster}, kBadge{"Badge/", &CustomizeProduct::badge},
    kStamps{"Stamps/", &CustomizeProduct::stamp};

constexpr const char* kDefaultCoinValue = "Store_Item_Price";

void Write(const SceneObject* piece, std::string text) {
    if (auto* label = piece ? piece->GetInChildren<Engine::Label>() : nullptr)
        label->SetText(std::move(text));
}

Engine::Button* Listen(const SceneObject* piece, std::function<void()> action) {
    auto* button = piece ? piece->GetInChildren<Engine::Button>() : nullptr;
    if (button) button->OnClick().Add(button, std::move(action));
    return button;
}

}  // namespace

// ---- Pictures ----

void AddBackground(const StoreProduct& product, SceneObject& backgroundParent) {
    kBackground.Add(product.CustomizeProduct, "Store_Item_Background", backgroundParent);
}

void AddBundleImage(const StoreProduct& product, SceneObject& bundleImageParent,
                    const std::string& defaultItemName) {
    kBundleImage.Add(product.CustomizeProduct, defaultItemName, bundleImageParent);
}

std::shared_ptr<Engine::Picture> RetrieveBundleImage(const CustomizeProduct& customizeProduct,
                                                     const std::string& defaultItemName) {
    const SceneObject* piece = kBundleImage.Find(customizeProduct, defaultItemName);
    const auto* image = piece ? piece->GetInChildren<Engine::Image>(true) : nullptr;
    return image ? image->Picture() : nullptr;
}

// ---- Coins ----

// It begins with the smallest of its amounts, and its animation leads to the others.
void AddCoinValue(const StoreProduct& product, SceneObject& coinValueParent) {
    SceneObject* value = kCoinValue.Add(product.CustomizeProduct, kDefaultCoinValue, coinValueParent);
    if (!value) return;
    const std::int64_t struck = product.strikethrough.value_or(0);
    const std::int64_t withoutLeague = product.totalCoinAmount - product.GetLeagueBonus();

    if (auto* sequence = value->Get<StoreProductEventHandler>()) {
        Write(value, ToText(struck > 0 ? struck : withoutLeague, "n0"));
        if (struck > 0) sequence->SetStrikeThruValue(struck);
        sequence->SetTotalValue(withoutLeague);
        sequence->SetLeagueValue(product.totalCoinAmount);
    } else {
        Write(value, ToText(product.totalCoinAmount, "n0"));
    }
    if (struck > 0)
        Write(kStrikethrough.Add(product.CustomizeProduct, "Store_Item_Price_Strikethrough", *value),
              ToText(struck, "n0"));
}

void AddCoinValue(const CustomizeProduct& customizeProduct, std::int64_t coins,
                  SceneObject& coinValueParent) {
    Write(kCoinValue.Add(customizeProduct, kDefaultCoinValue, coinValueParent), ToText(coins));
}

// ---- Buttons ----

void AddStoreButton(const CustomizeProduct& customizeProduct, SceneObject& priceParent,
                    std::function<void()> action) {
    Listen(kButton.Add(customizeProduct, "Store_Bonus_Collect_Button", priceParent), std::move(action));
}

void AddStoreButton(const StoreProduct& product, SceneObject& priceParent,
                    std::function<void(const std::string&)> action) {
    const SceneObject* piece = kButton.Add(product.CustomizeProduct, "Price_Button", priceParent);
    const auto sold = StoreData::Instance().SlotsProductForShortCode(product.shortCode, false);
    if (!sold)
        Engine::LogError("Cannot find the associated slot product metadata and definition! " +
                         product.shortCode);

    Write(piece, sold ? GlobalData::Instance()->GetProductPriceString(sold->Product.get(),
                                                                      sold->IAPStoreItem->PriceNumber)
                      : "");
    if (auto* button = Listen(piece, [action, shortCode = product.shortCode] { action(shortCode); }))
        button->SetInteractable(sold != nullptr);
}

// ---- What only some have ----

void AddBanner(const StoreProduct& product, SceneObject& bannerParent) {
    const Bonus* bonus = FindBonus(product.bonuses, "Banner Coin Bonus");
    if (!bonus || bonus->percent <= 0) return;
    const SceneObject* banner = kBanner.Add(product.CustomizeProduct, "Store_Item_Banner_01", bannerParent);
    if (auto* display = banner ? banner->Get<BannerDisplay>() : nullptr) display->Setup(bonus->percent);
}

void AddBoosters(const StoreProduct& product, SceneObject& boostersParent) {
    if (product.Boosters) kBoosters.Add(product.CustomizeProduct, "Store_Item_Boosters", boostersParent);
}

void AddBadge(const StoreProduct& product, SceneObject& badgeParent) {
    kBadge.Add(product.CustomizeProduct, "", badgeParent);
}

void AddStamps(const StoreProduct& product, SceneObject& stampsParent) {
    if (product.Stamps) kStamps.Add(product.CustomizeProduct, "Store_Item_Stampcards", stampsParent);
}

const Bonus* FindBonus(const std::vector<Bonus>& bonuses, const std::string& name) {
    const auto found = std::ranges::find(bonuses, name, &Bonus::name);
    return found == bonuses.end() ? nullptr : &*found;
}

}  // namespace Slots::StandardCellFactory

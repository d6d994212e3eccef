/*
 * Places the decorations of a store cell and fills them with the product's data. A
 * `CellDecoration` pairs a template folder with the layout field that names the template, and the
 * creators share this table to find and copy their pieces. A missing template yields null, which
 * the two helpers for labels and buttons accept, so creators can pass on a result without checking
 * it. Coin amounts, prices and click actions are set on the copy, never on the template.
 */
#include "game/store/window/StoreCellCreators.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/core/text/Format.h"
#include "game/state/GlobalData.h"
#include "game/state/store/Product.h"
#include "game/store/window/CoinSequence.h"
#include "game/store/window/StandardCellFactory.h"
#include "game/store/window/StorePieces.h"
#include "game/store/window/StoreProductDisplay.h"

namespace Slots {
namespace {

using Engine::SceneObject;

// The folder of a kind of decoration, and the member of the layout that names the template.
struct CellDecoration {
    const SceneObject* Find(const CustomizeProduct& looks, const std::string& defaultName) const {
        // `looks.*name` reads whichever layout field this entry points to, so one function serves
        // all the decorations. An entry with the folder "Badge/" searches `DEFAULT_PATH` followed
        // by "Badge/".
        return StorePieces::Find(std::string(StandardCellFactory::DEFAULT_PATH) + folder, looks.assetBundle,
                                 looks.*name, defaultName);
    }
    SceneObject* Add(const CustomizeProduct& looks, const std::string& defaultName,
                     SceneObject& parent) const {
        const SceneObject* piece = Find(looks, defaultName);
        // The copy belongs to the scene under `parent`; the pointer is only for filling it in.
        return piece ? &Engine::Content::Copy(*piece, &parent) : nullptr;
    }

    const char* folder;
    std::string CustomizeProduct::* name;
};

// The two coin entries share a folder but read different layout fields, so a layout can name the
// normal and the struck amount separately.
constexpr CellDecoration kCellBackground{"Background/", &CustomizeProduct::background},
    kCellImage{"Bundle_Image/", &CustomizeProduct::bundleImage},
    kCellCoins{StandardCoinValue::PATH_FOLDER, &CustomizeProduct::coinValue},
    kCellStruckCoins{StandardCoinValue::PATH_FOLDER, &CustomizeProduct::strikethrough},
    kCellButton{PriceButton::BUTTON_FOLDER, &CustomizeProduct::button},
    kCellBanner{"Banner/", &CustomizeProduct::banner}, kCellBoosters{"Boosters/", &CustomizeProduct::booster},
    kCellBadge{"Badge/", &CustomizeProduct::badge}, kCellStamps{"Stamps/", &CustomizeProduct::stamp};

// Does nothing if the piece is null or has no label, so a template without text is allowed.
void WriteOnPiece(const SceneObject* piece, std::string text) {
    if (auto* label = piece ? piece->GetInChildren<Engine::Label>() : nullptr)
        label->SetText(std::move(text));
}

// A piece without a button stays as mere decoration, and the action is dropped.
void ListenToPiece(const SceneObject* piece, std::function<void()> action) {
    if (auto* button = piece ? piece->GetInChildren<Engine::Button>() : nullptr)
        button->OnClick().Add(button, std::move(action));
}

}  // namespace

// ---- Pictures ----

void StandardStoreCellBackground::CreateStoreBackground(const StoreProduct& product,
                                                        SceneObject& parent) const {
    kCellBackground.Add(product.CustomizeProduct, "Store_Item_Background", parent);
}

void StandardBundleImage::CreateBundleImage(const StoreProduct& product, SceneObject& parent,
                                            const std::string& defaultItemName) const {
    kCellImage.Add(product.CustomizeProduct, defaultItemName, parent);
}

std::shared_ptr<Engine::Picture> StandardBundleImage::RetrieveBundleImage(
    const CustomizeProduct& customizeProduct, const std::string& defaultItemName) const {
    // Reads the picture straight from the template, so nothing is added to the scene.
    const SceneObject* piece = kCellImage.Find(customizeProduct, defaultItemName);
    const auto* image = piece ? piece->GetInChildren<Engine::Image>(true) : nullptr;
    return image ? image->Picture() : nullptr;
}

// ---- Coins ----

Engine::Ref<SceneObject> StandardCoinValue::CreateCoinValue(const StoreProduct& product, SceneObject& parent,
                                                            const std::string& defaultItemName) const {
    SceneObject* value = kCellCoins.Add(product.CustomizeProduct, defaultItemName, parent);
    auto* sequence = value ? value->Get<StoreProductEventHandler>() : nullptr;
    // Without an event handler there is no sequence to reach the larger amounts, so the label gets
    // the full total at once. A null `value` also comes this way and is returned as null.
    if (!sequence) {
        WriteOnPiece(value, ToText(product.totalCoinAmount, "n0"));
        return value;
    }
    // A product without an earlier amount counts as 0, and only a positive amount is treated as
    // struck out.
    const std::int64_t struck = product.strikethrough.value_or(0);
    // The total already includes the league bonus. With a total of 1200, a league bonus of 200 and
    // a struck amount of 800, this is 1000: the label starts at 800, and the sequence gets 800,
    // 1000 and 1200. Without a struck amount, the label starts at 1000.
    const std::int64_t withoutLeague = product.totalCoinAmount - product.GetLeagueBonus();
    WriteOnPiece(value, ToText(struck > 0 ? struck : withoutLeague, "n0"));
    if (struck > 0) sequence->SetStrikeThruValue(struck);
    sequence->SetTotalValue(withoutLeague);
    sequence->SetLeagueValue(product.totalCoinAmount);
    return value;
}

void StandardCoinValue::CreateCoinValue(const CustomizeProduct& customizeProduct, std::int64_t coins,
                                        SceneObject& parent, const std::string& defaultItemName) const {
    // The amount is written once, and no sequence is given any values.
    WriteOnPiece(kCellCoins.Add(customizeProduct, defaultItemName, parent), ToText(coins, "n0"));
}

Engine::Ref<SceneObject> StrikethroughCoinValue::CreateCoinValue(const StoreProduct& product,
                                                                 SceneObject& parent,
                                                                 const std::string& defaultItemName) const {
    // `defaultItemName` names the struck piece here, so the normal coin value has to be given its
    // own default.
    const auto value = StandardCoinValue::CreateCoinValue(product, parent, DEFAULT_ITEM_NAME);
    SceneObject* struck =
        value ? kCellStruckCoins.Add(product.CustomizeProduct, defaultItemName, *value) : nullptr;
    WriteOnPiece(struck, ToText(product.strikethrough.value_or(0), "n0"));
    // Null if either of the two pieces has no template. The coin value itself may still have been
    // placed.
    return struck;
}

// ---- Buttons ----

void PriceButton::CreateButton(const StoreProduct& product, SceneObject& parent, Purchase clickAction,
                               const std::string& defaultItemName) const {
    // The button is placed before the product is looked up, so a product that is not found still
    // gets one, with other text.
    const SceneObject* piece = kCellButton.Add(product.CustomizeProduct, defaultItemName, parent);
    const auto sold = StoreData::Instance().SlotsProductForShortCode(product.shortCode, false);
    if (!sold)
        Engine::LogError("Cannot find the associated slot product metadata and definition! " +
                         product.shortCode);

    WriteOnPiece(piece, sold ? GlobalData::Instance()->GetProductPriceString(sold->Product.get(),
                                                                             sold->IAPStoreItem->PriceNumber)
                             : "Sold Out");  // a press tells more
    // `std::bind_front` keeps its own copy of the short code, so the action does not depend on
    // `product` once the cell is built. It also turns the one-argument purchase action into one
    // without arguments, as a click needs.
    ListenToPiece(piece, std::bind_front(std::move(clickAction), product.shortCode));
}

void PriceButton::CreateButton(const CustomizeProduct& customizeProduct, SceneObject& parent,
                               std::function<void()> clickAction, const std::string& defaultItemName) const {
    // The action is passed on as it is, and the label keeps the template's text, since there is no
    // price to look up.
    ListenToPiece(kCellButton.Add(customizeProduct, defaultItemName, parent), std::move(clickAction));
}

// ---- Decorations of some products ----

void StandardBanner::CreateBanner(const StoreProduct& product, SceneObject& parent) const {
    const Bonus* bonus = StandardCellFactory::FindBonus(product.bonuses, "Banner Coin Bonus");
    // Checked before the copy is made, so a product with no bonus, or one of zero percent or less,
    // gets no banner at all.
    if (!bonus || bonus->percent <= 0) return;
    const SceneObject* banner = kCellBanner.Add(product.CustomizeProduct, "Store_Item_Banner_01", parent);
    // A banner without a `BannerDisplay` still appears, with the text of its template.
    if (auto* display = banner ? banner->Get<BannerDisplay>() : nullptr) display->Setup(bonus->percent);
}

void StandardBooster::CreateBoosters(const StoreProduct& product, SceneObject& parent) const {
    // The default template would be found for any product, so this check is what keeps boosters
    // off products that have none.
    if (product.Boosters) kCellBoosters.Add(product.CustomizeProduct, "Store_Item_Boosters", parent);
}

void StandardBadge::CreateBadge(const StoreProduct& product, SceneObject& parent) const {
    // The empty default means that a badge appears only when the layout names one.
    kCellBadge.Add(product.CustomizeProduct, "", parent);
}

void StandardStamps::CreateStamps(const StoreProduct& product, SceneObject& parent) const {
    if (product.Stamps) kCellStamps.Add(product.CustomizeProduct, "Store_Item_Stampcards", parent);
}

}  // namespace Slots

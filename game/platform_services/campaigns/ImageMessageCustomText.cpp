/*
 * Puts a custom text from the campaign's JSON on an image message, either in a free area or on one
 * of its buttons. `Init` parses the style, fills in the product's coins, price and bonus, and
 * places the text. The timer's placeholder stays in `_customTextString`, because `OnFrame`
 * replaces it again whenever the remaining time changes.
 */
#include "game/platform_services/campaigns/ImageMessageCustomText.h"

#include <boost/algorithm/string/replace.hpp>

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/core/json/JSON.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/state/ServerDateTime.h"

namespace Slots {

DESCRIBED(ImageMessageCustomText, Engine::Component);

// The names are the keys in the JSON, except that `ProductShortcode` is read from "product".
RECORD(ImageMessageCustomText::CustomTextData, (),
       (Text, ButtonIndex, BGColor, Top, Bottom, Left, Right, Color, ProductShortcode, Bonus, Timer))
    .Named("ProductShortcode", "product");

// The search is case-sensitive, so a campaign has to write them exactly like this. The brackets
// keep "[COINS]" from matching inside "[BASECOINS]".
constexpr const char *TimerPlaceholder = "[TIMER]", *CoinsPlaceholder = "[COINS]",
                     *BaseCoinsPlaceholder = "[BASECOINS]", *PricePlaceholder = "[PRICE]",
                     *BonusPlaceholder = "[BONUS]";

// A missing graphic, an empty text or one that cannot be parsed leaves the present color as it is.
static void PaintIfNamed(Engine::Graphic* graphic, const std::string& colorText) {
    Engine::Color color;
    if (graphic && !colorText.empty() && GameUtils::ParseColor(colorText, color, color))
        graphic->SetColor(color);
}

void ImageMessageCustomText::Init(const std::string& styleJson, Engine::SceneObject* imageMessage) {
    // JSON that cannot be read gives the default data instead of stopping.
    _textData = JSON::GetTemplatedTypeForJson<CustomTextData>(styleJson).value_or(CustomTextData());
    if (!TextComponent) TextComponent = Get<Engine::Label>();
    // Leaves before the text is stored. On a new object `ShowTimer` then stays false, and
    // `OnFrame` does not touch the missing label.
    if (!TextComponent) return;

    _customTextString = GetCustomTextString();
    TextComponent->SetText(_customTextString);
    PaintIfNamed(TextComponent, _textData.Color);
    Place(*imageMessage);
    // Fills in the time at once, so the placeholder does not stay visible until the next frame.
    OnFrame();
}

void ImageMessageCustomText::Place(Engine::SceneObject& imageMessage) {
    // Button numbers start at 1; anything lower means a free area. Its edges become the anchors:
    // Left 0.1 and Right 0.9 let them run from 0.1 to 0.9 horizontally.
    if (_textData.ButtonIndex < 1) {
        Engine::Placement& place = Host().place;
        place.anchorMin = {_textData.Left, _textData.Bottom};
        place.anchorMax = {_textData.Right, _textData.Top};
        // Clears the offsets that the object had before, so that the anchors alone set the area.
        place.position = place.size = {};
    } else if (Engine::SceneObject* button = GetButton(imageMessage, _textData.ButtonIndex)) {
        // If the message has no button with this number, the text stays where it is.
        Host().SetParent(button, Engine::Reparent::KeepLocalPlace);
        PaintIfNamed(button->Get<Engine::Graphic>(), _textData.BGColor);
    }
    // Must follow `SetParent`, because the order is meant among the children of the new parent.
    Host().SetAsLastSibling();
}

// Looks at direct children only. The name is tested first, so other children do not lower the
// index: with 2, the first "Button" brings it to 1 and the second to 0, which is the result. Too
// few buttons give null.
Engine::SceneObject* ImageMessageCustomText::GetButton(const Engine::SceneObject& searchObject, int index) {
    for (const auto& child : searchObject.Children())
        if (child->Name() == "Button" && --index == 0) return child.get();
    return nullptr;
}

// ---- The product ----

std::string ImageMessageCustomText::GetCustomTextString() const {
    std::string text = _textData.Text;
    boost::algorithm::replace_all(text, BaseCoinsPlaceholder, GetCoinsStringFromProduct(false));
    boost::algorithm::replace_all(text, CoinsPlaceholder, GetCoinsStringFromProduct(true));
    boost::algorithm::replace_all(text, PricePlaceholder, GetPriceStringFromProduct());
    // The bonus is a fraction, so 0.25 means 25 percent.
    boost::algorithm::replace_all(text, BonusPlaceholder, ToText(_textData.Bonus, "p0"));
    return text;
}

// Null without a short code; the coins and the price then become empty texts.
std::shared_ptr<IAPStoreItem> ImageMessageCustomText::Item() const {
    const std::string& shortCode = _textData.ProductShortcode;
    return shortCode.empty() ? nullptr : StoreData::Instance().StoreItemForShortCode(shortCode, true);
}

std::string ImageMessageCustomText::GetCoinsStringFromProduct(bool includeBonus) const {
    const auto item = Item();
    if (!item) return {};
    // The item's total already includes the bonus. For the base amount it is divided by one plus
    // the bonus, and a fraction is cut off: 1250 coins with a bonus of 0.25 give 1000.
    const bool isWhole = includeBonus || _textData.Bonus <= 0;
    return ToText(
        isWhole ? item->totalCoinAmount : std::int64_t(float(item->totalCoinAmount) / (_textData.Bonus + 1)),
        "n0");
}

std::string ImageMessageCustomText::GetPriceStringFromProduct() const {
    const auto item = Item();
    return item ? item->Price : "";
}

// ---- The timer ----

bool ImageMessageCustomText::ShowTimer() const {
    return _customTextString.find(TimerPlaceholder) != std::string::npos;
}

// A text without a timer is never over, whatever `Timer` holds.
bool ImageMessageCustomText::IsOver() const {
    return ShowTimer() && _textData.Timer <= ServerDateTime::Instance().Now();
}

std::string ImageMessageCustomText::TimeRemainingText() const {
    using namespace std::chrono;
    // Cuts to whole seconds and stops at zero, so a timer that has run out shows 0:00:00.
    const auto left = std::max(0s, floor<seconds>(_textData.Timer - ServerDateTime::Instance().Now()));
    // From two days on only whole days are shown: 50 hours give "2 Days Left". Below that the
    // hours run past 24, so 47 hours give "47:00:00".
    if (left >= days(2)) return Format("{0} Days Left", left / days(1));
    return Format("{0:0}:{1:00}:{2:00}", left / 1h, left / 1min % 60, left.count() % 60);
}

void ImageMessageCustomText::OnFrame() {
    if (!ShowTimer()) return;
    const std::string time = TimeRemainingText();
    // Stores the new text and compares it with the old one, so the label is not set again in
    // frames where the time reads the same.
    if (std::exchange(_currentTimeRemaining, time) != time)
        TextComponent->SetText(boost::algorithm::replace_all_copy(_customTextString, TimerPlaceholder, time));
}

}  // namespace Slots

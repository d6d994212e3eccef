#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/object/Clock.h"
#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

struct IAPStoreItem;

// A text on the picture of a message that is kept up to date. It can contain [COINS], [BASECOINS], [PRICE]
// and [BONUS] of a product, and a [TIMER].
class ImageMessageCustomText : public Engine::Component {
public:
    struct CustomTextData {
        std::string Text;
        // From 1 on: the button that shows the text; 0 places it between the four edges below.
        std::int32_t ButtonIndex = 0;
        std::string BGColor;                             // the colour of that button
        float Top = 0, Bottom = 0, Left = 0, Right = 0;  // distances as fractions of the picture's size
        std::string Color;
        std::string ProductShortcode;
        float Bonus = 0;  // 0.5 if the product has half as many coins again as its base
        Engine::Instant Timer;
    };

    void Init(const std::string& styleJson, Engine::SceneObject* imageMessage);

    std::string GetCustomTextString() const;  // the text without the timer
    std::string TimeRemainingText() const;    // "3 Days Left", "29:00:00"
    bool ShowTimer() const;
    bool IsOver() const;  // the timer has run out

    void OnFrame() override;

private:
    std::shared_ptr<IAPStoreItem> Item() const;
    std::string GetCoinsStringFromProduct(bool includeBonus) const;
    std::string GetPriceStringFromProduct() const;
    void Place(Engine::SceneObject& imageMessage);
    static Engine::SceneObject* GetButton(const Engine::SceneObject& searchObject, int index);

    Engine::OptionalRef<Engine::Label> TextComponent;  // if not set, the label on the same object is used
    AUTHORED(ImageMessageCustomText, TextComponent)

    CustomTextData _textData;
    std::string _customTextString, _currentTimeRemaining;
};

}  // namespace Slots

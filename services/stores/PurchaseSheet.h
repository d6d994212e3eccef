#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Services {

struct AppStoreProduct;

// The app store's own question, above everything that the game shows: pay, or cancel?
class PurchaseSheet : public Engine::Component {
public:
    // Answers false if the sheet cannot be shown now; `answered` is then never called.
    static bool Show(const AppStoreProduct& product, std::function<void(bool pays)> answered);
    static bool IsOpen();

    void OnPayPressed() { Answer(true); }
    void OnCancelPressed() { Answer(false); }

    void OnFrame() override;

private:
    void Answer(bool pays);

    Engine::Ref<Engine::Label> _productText, _descriptionText, _priceText;
    AUTHORED(PurchaseSheet, _productText, _descriptionText, _priceText, OnPayPressed, OnCancelPressed)

    std::function<void(bool)> _answered;
};

}  // namespace Services

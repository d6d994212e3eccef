#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Image;
class Label;
}  // namespace Engine

namespace Slots {

class RetrievalIdentifier;
struct StoreProduct;

// Tells the player how many coins were bought, or earned with a video. The coins are credited already; when
// the prompt closes, they fly to the top bar.
class PurchasePrompt : public Overlay {
public:
    void Show(std::shared_ptr<StoreProduct> storeItem, std::function<void()> onFinished);

    std::int64_t Value() const { return _value; }
    bool IsIAP() const { return _isIAP; }

    void CloseButtonPressed() { HidePrompt(RightOrCenter); }
    void PlayCollectSound();

    void OverlayAwake() override;
    void DidFinishShowingPrompt() override;
    void DidFinishHidingPrompt() override;

private:
    Engine::Ref<Engine::Button> CenterButton;
    Engine::Ref<Engine::Image> Icon;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    Engine::Ref<Engine::Label> CoinsText, EarnedText;
    std::shared_ptr<RetrievalIdentifier> _topBarControllerRetrievalIdentifier;
    Engine::OptionalRef<Engine::SceneObject> _storeLeagueBonusObject, _v4vcLeagueBonusObject;
    AUTHORED(PurchasePrompt, CenterButton, Icon, DarkBackdrop, CoinsText, EarnedText,
             _topBarControllerRetrievalIdentifier, _storeLeagueBonusObject, _v4vcLeagueBonusObject, Show,
             CloseButtonPressed, PlayCollectSound)

    std::function<void()> finished;
    std::int64_t _value = 0;
    bool _isIAP = false;
};

}  // namespace Slots

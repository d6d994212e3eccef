#pragma once

#include <memory>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Engine {
class Picture;
class SpriteRenderer;
}  // namespace Engine

namespace Slots {

class IReel;

// Shows a blurred picture of the symbol while its reel spins.
class SymbolSpinBlurPresentation : public BaseSymbolPresentation {
public:
    void Initialize(IMachine& argSlotGame) override;
    void OnDisabled() override { ShowDefault(); }

private:
    void ShowBlurred();
    void ShowDefault();

    std::shared_ptr<Engine::Picture> _blurredSprite, _defaultSprite;
    Engine::OptionalRef<Engine::SpriteRenderer> _symbolRenderer;  // if null, the one of its own object

    AUTHORED(SymbolSpinBlurPresentation, _blurredSprite, _symbolRenderer)
};

}  // namespace Slots

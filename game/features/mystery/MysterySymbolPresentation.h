#pragma once

#include <string>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

// The presentation of "MYSTERY". It shows the revealed symbol inside itself first, and is then replaced by
// that symbol on the reel.
class MysterySymbolPresentation : public PaylineSymbolPresentation {
public:
    std::string SymbolToRevealName;

    void Reveal();
    Engine::Event<MysterySymbolPresentation*> MysteryRevealingSymbolComplete;
    void ReplaceSymbol();

    void CheckContent() override;

private:
    Engine::Ref<Engine::SceneObject> RevealingSymbolParentTransform;
    AUTHORED(MysterySymbolPresentation, RevealingSymbolParentTransform)

    Engine::Ref<Symbol> revealedSymbol;
};

}  // namespace Slots

#pragma once

#include <string>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

// Of the symbol "MYSTERY": it shows what it stands for within itself, and then gives its place to that.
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

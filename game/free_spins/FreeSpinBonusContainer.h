#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "engine/scene/Component.h"

namespace Slots {

class AnimateSymbolsToPositions;
class SlotGame;

// Moves symbols when free spins begin or are won again: the scatters of the reels to places where they are
// out of the way, and the symbol of a dialog into the counter of free spins.
class FreeSpinBonusContainer : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame);

    Engine::Routine AnimateSymbolsHiding();
    void ResetAnimatedSymbols();
    // If true, the scatters stay on their reels.
    bool SkipIntroAnimation() const { return _skipIntroAnimation; }

    // The position of the counter, and a flight that starts or ends there.
    Engine::Vector SymbolEndpoint() const;
    Engine::Routine AnimateFreeSpinCounterSymbol(Engine::Ref<Engine::SceneObject> movingSymbol,
                                                 Engine::Vector startingPoint, Engine::Vector endPoint,
                                                 float bendingDirection, float startScale, float endScale);

private:
    Engine::Ref<Engine::SceneObject> SymbolTranslationEndpoint;
    float SymbolTranslationDuration = 0.5f;  // seconds
    Engine::Curve SymbolTranslationCurve{{0, 0}, {1, 1}};
    float SymbolTranslationBendingValue = 0.03f;
    Engine::Ref<Slots::AnimateSymbolsToPositions> AnimateSymbolsToPositions;
    bool _skipIntroAnimation = false;
    AUTHORED(FreeSpinBonusContainer, SymbolTranslationEndpoint, SymbolTranslationDuration,
             SymbolTranslationCurve, SymbolTranslationBendingValue, AnimateSymbolsToPositions,
             _skipIntroAnimation)

    Engine::Ref<SlotGame> _slotGame;
};

}  // namespace Slots

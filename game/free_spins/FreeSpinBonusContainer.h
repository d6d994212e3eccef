#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "engine/scene/Component.h"

namespace Slots {

class AnimateSymbolsToPositions;
class SlotGame;

// How symbols fly when a machine's free spins begin and are won again: the scatters on the reels to a place
// where they are out of the way, and the dialogs' symbol into the counter of free spins.
class FreeSpinBonusContainer : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame);

    Engine::Routine AnimateSymbolsHiding();
    void ResetAnimatedSymbols();
    bool SkipIntroAnimation() const { return _skipIntroAnimation; }  // the scatters stay where they are

    // The counter's place, and a flight from there or to there.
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

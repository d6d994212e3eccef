#include "engine/object/Described.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// A wild at either edge of the window, from where it pulls its stack in.
class NudgeFeaturePaytablePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbol("Wild", _symbolLeft, _symbolScaleLeft);
        CreateSymbol("Wild", _symbolRight, _symbolScaleRight);
    }

private:
    Engine::Ref<Engine::SceneObject> _symbolLeft, _symbolRight;
    float _symbolScaleLeft = 1, _symbolScaleRight = 1;
    AUTHORED(NudgeFeaturePaytablePage, _symbolLeft, _symbolRight, _symbolScaleLeft, _symbolScaleRight)
};
DESCRIBED(NudgeFeaturePaytablePage, BasePaytablePage);

// Wilds as they land, and the tall ones that they become.
class NudgingReelWildsFeaturePage : public BasePaytablePage {
public:
    void Load() override {
        CreateSymbols("Wild", _symbolsLeft, _symbolScaleLeft);
        CreateSymbols("Wild_Tall", _symbolsRight, _symbolScaleRight);
    }

private:
    Placeholders _symbolsLeft, _symbolsRight;
    float _symbolScaleLeft = 1, _symbolScaleRight = 1;
    AUTHORED(NudgingReelWildsFeaturePage, _symbolsLeft, _symbolsRight, _symbolScaleLeft, _symbolScaleRight)
};
DESCRIBED(NudgingReelWildsFeaturePage, BasePaytablePage);

}  // namespace Slots

#include "engine/object/Described.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Shows a wild at the upper and the lower edge of the window, from where it pulls its stack into view.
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

// Shows wilds as they land, and the tall wilds that they become.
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

#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

namespace SpinModel {
struct SpinResult;
}

// An object that may appear behind the door of a tall wild.
class DozuzozuvMysterySymbol : public Engine::Component {
public:
    // Shows or hides the object for this spin, and returns whether it is shown.
    bool Initialize(const SpinModel::SpinResult& result);
    virtual bool ShouldReveal(const SpinModel::SpinResult& result) const = 0;

private:
    Engine::Ref<Engine::SceneObject> _bonusSymbolObject;
    AUTHORED(DozuzozuvMysterySymbol, _bonusSymbolObject)
};

class DozuzozuvArrowMysterySymbol : public DozuzozuvMysterySymbol {
public:
    bool ShouldReveal(const SpinModel::SpinResult& result) const override;
};

// The multiplier of one floor, which is recognised by its reel set. It is hidden if there is an arrow.
class DozuzozuvMultiplierMysterySymbol : public DozuzozuvMysterySymbol {
public:
    bool ShouldReveal(const SpinModel::SpinResult& result) const override;

private:
    std::string _reelSetName;
    AUTHORED(DozuzozuvMultiplierMysterySymbol, _reelSetName)
};

class DozuzozuvMysterySymbolGroup : public Engine::Component {
public:
    void Initialize(const SpinModel::SpinResult& result);

private:
    std::vector<Engine::Ref<DozuzozuvMysterySymbol>> _dozuzozuvMysterySymbols;
    AUTHORED(DozuzozuvMysterySymbolGroup, _dozuzozuvMysterySymbols)
};

bool PointsUp(const SpinModel::SpinResult* result);  // whether the spin has an arrow; false for null

}  // namespace Slots

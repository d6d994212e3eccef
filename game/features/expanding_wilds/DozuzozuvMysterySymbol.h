#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

namespace SpinModel {
struct SpinResult;
}

// Something that may stand behind the door of a tall wild.
class DozuzozuvMysterySymbol : public Engine::Component {
public:
    bool Initialize(const SpinModel::SpinResult& result);  // shows or hides it, and answers which
    virtual bool ShouldReveal(const SpinModel::SpinResult& result) const = 0;

private:
    Engine::Ref<Engine::SceneObject> _bonusSymbolObject;
    AUTHORED(DozuzozuvMysterySymbol, _bonusSymbolObject)
};

class DozuzozuvArrowMysterySymbol : public DozuzozuvMysterySymbol {
public:
    bool ShouldReveal(const SpinModel::SpinResult& result) const override;
};

// The multiplier of one floor, which is known by its reel set. An arrow takes its place.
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

bool PointsUp(const SpinModel::SpinResult* result);  // its arrow; none does not

}  // namespace Slots

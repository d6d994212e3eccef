#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "game/reels/IReelManagerOwner.h"
#include "game/spin_service/model/Wins.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

class IAssetLoader;
class IMaskManager;
class SymbolMapCollection;
namespace SpinModel {
struct MathModel;
}

// A machine, as its reels and symbols know it. It owns its main reels; a feature or bonus game may own
// further ones beside them.
class IMachine : public IReelManagerOwner {
public:
    virtual Engine::SceneObject& Host() const = 0;

    virtual const std::string& MachineName() const = 0;  // also of the bundle with its content
    virtual Engine::Ref<IAssetLoader> AssetLoader() const = 0;
    virtual const std::shared_ptr<SpinModel::MathModel>& MathModel() const = 0;

    virtual const std::shared_ptr<SymbolMapCollection>& SymbolMaps() const = 0;  // or none
    virtual std::int32_t SymbolSortingDelta() const = 0;                         // from one row to the next
    virtual const Engine::Ref<IMaskManager>& MaskManager() const = 0;

    virtual const SpinModel::List<SpinModel::PaylineResult>& PaylineResults() const = 0;  // of the last spin
};

}  // namespace Slots

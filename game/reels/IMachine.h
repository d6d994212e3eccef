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

// The interface through which reels and symbols use their machine. A machine owns its main reels. Features
// and bonus games may own further ones.
class IMachine : public IReelManagerOwner {
public:
    virtual Engine::SceneObject& Host() const = 0;

    virtual const std::string& MachineName() const = 0;  // also the name of the bundle with its content
    virtual Engine::Ref<IAssetLoader> AssetLoader() const = 0;
    virtual const std::shared_ptr<SpinModel::MathModel>& MathModel() const = 0;

    virtual const std::shared_ptr<SymbolMapCollection>& SymbolMaps() const = 0;  // may be null
    virtual std::int32_t SymbolSortingDelta() const = 0;  // between two neighbouring rows
    virtual const Engine::Ref<IMaskManager>& MaskManager() const = 0;

    virtual const SpinModel::List<SpinModel::PaylineResult>& PaylineResults() const = 0;  // of the last spin
};

}  // namespace Slots

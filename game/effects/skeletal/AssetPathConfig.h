#pragma once

#include <boost/describe/enum.hpp>

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class SlotGame;

// Tells the effects beside it where to find their files: in the folder of the current machine, or among the
// game's own.
class AssetPathConfig : public Engine::Component {
public:
    enum class Paths { SlotGod, Resources };
    BOOST_DESCRIBE_NESTED_ENUM(Paths, SlotGod, Resources)

    void Initialize();  // waits until there is a machine; later calls do nothing
    bool Initialized() const { return _initialized; }

    Paths Path = Paths::SlotGod;
    std::string GetGamePath();  // "PearlDivers/"; empty without a machine
    const std::string& GetResourcesPath() const { return _resourcesPath; }
    Engine::Ref<SlotGame> GetSlotGame();  // the current or the last machine; may be null

    void OnStarted() override { Initialize(); }

private:
    Engine::Ref<SlotGame> _slotGame;
    std::string _resourcesPath;
    bool _initialized = false;

    AUTHORED(AssetPathConfig, Path, _resourcesPath)
};

}  // namespace Slots

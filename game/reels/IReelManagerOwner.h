#pragma once

#include <memory>

#include "engine/object/Object.h"

namespace Slots {

class IMachine;
class IReelManager;
class ReelConfig;
class ReelWindowConfig;
class SymbolDisplayOrder;
class SymbolPool;

// The owner of a set of reels: a machine, or a feature or bonus game that has reels of its own.
class IReelManagerOwner {
public:
    virtual ~IReelManagerOwner() = default;

    // The timing of the reels. A bonus may replace it while it is played.
    virtual const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const = 0;
    virtual void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) = 0;

    virtual const std::shared_ptr<Slots::ReelWindowConfig>& ReelWindowConfig() const = 0;
    virtual const std::shared_ptr<Slots::SymbolDisplayOrder>& SymbolDisplayOrder() const = 0;
    virtual IMachine& Machine() = 0;
    virtual Slots::SymbolPool& SymbolPool() const = 0;
    virtual const Engine::Ref<IReelManager>& ReelManager() const = 0;
};

}  // namespace Slots

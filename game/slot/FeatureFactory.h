#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Object.h"
#include "game/slot/IFeature.h"

namespace Slots {

// Builds a machine's reel features from their configurations, and finds them by class.
class FeatureFactory {
public:
    explicit FeatureFactory(SlotGame& slotGame) : _slotGame(slotGame) {}

    // A faulty configuration is logged, and the others are still built.
    void BuildFeatures(const std::vector<std::shared_ptr<BaseMachineConfig>>& featureConfigs);
    const std::vector<Engine::Ref<IFeature>>& AvalibleFeatures() const { return _avalibleFeatures; }

    // The first feature of exactly this class; null if there is none.
    template <class T>
    T* GetFeature() const {
        for (IFeature* feature : _avalibleFeatures)
            if (feature && Engine::IsExactly<T>(*feature)) return static_cast<T*>(feature);
        return nullptr;
    }
    // The first feature of this class or a derived one. `T` may be an interface.
    template <class T>
    T* GetFeatureAs() const {
        for (IFeature* feature : _avalibleFeatures)
            if (T* found = dynamic_cast<T*>(feature)) return found;
        return nullptr;
    }

    // The machine's math model with this name, or the current one if the name is empty.
    static std::shared_ptr<SpinModel::MathModel> GetMathModel(const SlotGame& slotGame,
                                                              const std::string& mathModelName);

private:
    IFeature* CreateFeature(const Engine::Class& featureType,
                            const std::shared_ptr<BaseMachineConfig>& config);

    SlotGame& _slotGame;
    std::vector<Engine::Ref<IFeature>> _avalibleFeatures;
};

}  // namespace Slots

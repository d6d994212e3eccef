#pragma once

#include <typeindex>

#include "engine/object/Class.h"

namespace Slots {

class BaseMachineConfig;

// Says which bonus or feature a configuration builds, beside the class of that one. A configuration class
// without a mapping builds what its nearest base class does.
//
//     static const FeatureMappingAttribute<FreeSpinBonusConfig, FreeSpinBonus> mapping;
template <class Config, class Feature>
struct FeatureMappingAttribute {
    FeatureMappingAttribute();
};

// The component class that is built from a configuration; none, with an error logged, if nothing says which.
const Engine::Class* FeatureType(const BaseMachineConfig& config);

// ---- Behind it ----
void MapFeature(std::type_index config, std::type_index feature);

template <class Config, class Feature>
FeatureMappingAttribute<Config, Feature>::FeatureMappingAttribute() {
    MapFeature(typeid(Config), typeid(Feature));
}

}  // namespace Slots

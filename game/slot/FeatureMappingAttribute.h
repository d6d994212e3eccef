#pragma once

#include <typeindex>

#include "engine/object/Class.h"

namespace Slots {

class BaseMachineConfig;

// Tells which bonus or feature class a configuration class builds. It is written beside the bonus or feature.
// A configuration class without a mapping uses that of its nearest base class.
//
//     static const FeatureMappingAttribute<FreeSpinBonusConfig, FreeSpinBonus> mapping;
template <class Config, class Feature>
struct FeatureMappingAttribute {
    FeatureMappingAttribute();
};

// The component class to build for a configuration. Null, with an error logged, if the mapping is missing or
// ambiguous.
const Engine::Class* FeatureType(const BaseMachineConfig& config);

// ---- Implementation ----
void MapFeature(std::type_index config, std::type_index feature);

template <class Config, class Feature>
FeatureMappingAttribute<Config, Feature>::FeatureMappingAttribute() {
    MapFeature(typeid(Config), typeid(Feature));
}

}  // namespace Slots

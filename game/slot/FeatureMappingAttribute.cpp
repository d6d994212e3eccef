/*
 * Records which feature class belongs to which configuration class, and finds the feature for a
 * given configuration. `MapFeature` adds the pairs that `FeatureType` searches later, so mapping
 * has to come first.
 */
#include "game/slot/FeatureMappingAttribute.h"

#include <unordered_map>

#include "engine/object/Log.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {
namespace {

// Created at the first call, so `MapFeature` also works from the static initializers of other
// source files.
std::unordered_multimap<std::type_index, std::type_index>& Mappings() {
    static std::unordered_multimap<std::type_index, std::type_index> mappings;
    return mappings;
}

}  // namespace

void MapFeature(std::type_index config, std::type_index feature) { Mappings().emplace(config, feature); }

const Engine::Class* FeatureType(const BaseMachineConfig& config) {
    // Goes from the real class of the configuration up through its bases, and the nearest class
    // with a mapping decides. A derived configuration without its own mapping thus inherits that
    // of its base.
    for (const auto* type = &Engine::ClassOf(config); type; type = Engine::FindClass(type->base)) {
        const auto [first, last] = Mappings().equal_range(type->type);
        if (first == last) continue;
        // Exactly one mapping is accepted. Two for the same class are an error, and the search
        // doesn't go on to the base.
        if (std::next(first) == last) return Engine::FindClass(first->second);
        Engine::LogError(config.Name() + " has too many mapped features.");
        return nullptr;
    }
    Engine::LogError("No mapping attribute found for " + Engine::NameOf(typeid(config)));
    return nullptr;
}

}  // namespace Slots

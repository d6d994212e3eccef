/*
 * Turns each feature configuration into a component on its own child object of the machine. The
 * mapping gives the class, `CreateFeature` builds and initializes it and makes it retrievable by
 * identifier, and the result joins the list that the getters search. The lookup of math models is
 * static, so that the bonus factory can use it as well.
 */
#include "game/slot/FeatureFactory.h"

#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"
#include "game/ui/retrieval/RetrievalComponent.h"

namespace Slots {

void FeatureFactory::BuildFeatures(const std::vector<std::shared_ptr<BaseMachineConfig>>& featureConfigs) {
    for (const auto& config : featureConfigs) {
        if (!config) {
            Engine::LogError("Trying to build null feature config");
            continue;
        }
        // A configuration without a usable mapping, or whose class is no feature, adds nothing, so
        // the list can be shorter than the input and its indexes need not match.
        if (const Engine::Class* featureType = FeatureType(*config))
            if (IFeature* feature = CreateFeature(*featureType, config))
                _avalibleFeatures.emplace_back(feature);
    }
}

IFeature* FeatureFactory::CreateFeature(const Engine::Class& featureType,
                                        const std::shared_ptr<BaseMachineConfig>& config) {
    // The object joins the machine before its component is known to be a feature, so the failing
    // branch below has to destroy it explicitly.
    Engine::SceneObject& object = _slotGame.Host().AddChild(featureType.name);
    Engine::Component& component = object.Add(featureType);
    auto* feature = dynamic_cast<IFeature*>(&component);
    if (!feature) {
        Engine::LogError(featureType.name + " is no feature");
        Engine::Destroy(&object);
        return nullptr;
    }
    // Initialized before it is registered for retrieval, so what others retrieve is already set
    // up.
    feature->Initialize(_slotGame, GetMathModel(_slotGame, ""), config);

    auto& retrieval = object.Add<RetrievalComponent>();
    retrieval.AddComponentToBeRetrievedByObject(component);
    // The identifier comes from the configuration, which is why `config` must not be null here;
    // `BuildFeatures` has filtered that out.
    retrieval.AssignIdentifier(config->FeatureRetrievalIdentifier());
    return feature;
}

std::shared_ptr<SpinModel::MathModel> FeatureFactory::GetMathModel(const SlotGame& slotGame,
                                                                   const std::string& mathModelName) {
    // The empty name avoids the repository and gives the model that the machine uses now. Other
    // names are looked up under the machine's own name.
    if (mathModelName.empty()) return slotGame.MathModel();
    return MathModelRepository::GetMathModel(slotGame.MachineName(), mathModelName);
}

}  // namespace Slots

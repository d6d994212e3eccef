/*
 * Creates the machine's genie from the template in its config and keeps him for the bonuses and
 * dialogs that use him.
 */
#include "game/bonuses/genie/GenieCharacterFeature.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/slot/FeatureMappingAttribute.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GenieCharacterFeatureConfig, BaseMachineConfig);
DESCRIBED(GenieCharacterFeature, Component);

static const FeatureMappingAttribute<GenieCharacterFeatureConfig, GenieCharacterFeature>
    genieCharacterMapping;

void GenieCharacterFeature::Initialize(SlotGame&, std::shared_ptr<SpinModel::MathModel>,
                                       std::shared_ptr<BaseMachineConfig> config) {
    // The mapping above pairs this feature with its config type, which the unchecked cast relies
    // on.
    const auto& own = static_cast<const GenieCharacterFeatureConfig&>(*config);
    _genieCharacter = &Engine::Content::Copy(*own.CharacterControllerPrefab);
    // He starts switched off; the Play methods of his controller switch him on when he is needed.
    _genieCharacter->Host().SetActive(false);
    Activate();
}

}  // namespace Slots

/*
 * Looks up templates, trying the layout's choice first and handing the default along as the
 * fallback.
 */
#include "game/store/window/StorePieces.h"

#include "game/core/content/BundleManager.h"
#include "game/effects/object_config/GameObjectRetrieval.h"

namespace Slots::StorePieces {

Engine::Ref<const Engine::SceneObject> Find(const std::string& folder, const std::string& bundle,
                                            const std::string& name, const std::string& defaultName) {
    // An empty default must stay absent: the folder alone would look like a path. With both names
    // empty, the result is null.
    const auto standard = defaultName.empty() ? std::nullopt : std::optional(folder + defaultName);
    if (!name.empty())
        return GameObjectRetrieval::RetrieveCustomGameObject(bundle, folder + name, DEFAULT_ASSET_BUNDLE,
                                                             standard);
    return standard ? BundleManager::Instance()->LoadTemplate(DEFAULT_ASSET_BUNDLE, *standard) : nullptr;
}

}  // namespace Slots::StorePieces

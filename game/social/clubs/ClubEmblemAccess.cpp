/*
 * Loads emblem pictures by name from the clubs' bundle, singly or as a list.
 */
#include "game/social/clubs/ClubEmblemAccess.h"

#include "engine/object/Log.h"
#include "engine/render/Picture.h"
#include "game/core/content/BundleManager.h"
#include "game/ui/SlotsUtils.h"

namespace Slots::ClubEmblemAccess {

std::shared_ptr<Engine::Picture> GetEmblemByName(const std::string& emblemName) {
    const BundleManager& content = *BundleManager::Instance();
    auto emblem =
        content.LoadAsset<Engine::Picture>(SlotsUtils::CLUBS_BUNDLE, "Clubs/Club Emblems/" + emblemName);
    // Logs only if the whole bundle is absent. An unknown name in a loaded bundle gives null
    // without a message, so callers must expect null.
    if (!emblem && !content.IsBundleLoadedRightNow(SlotsUtils::CLUBS_BUNDLE))
        Engine::LogError("The club emblem atlas was not found! Can not access any emblem images.");
    return emblem;
}

std::vector<std::shared_ptr<Engine::Picture>> GetEmblemsByName(const std::vector<std::string>& emblemNames) {
    std::vector<std::shared_ptr<Engine::Picture>> emblems;
    // Pictures that weren't found stay in the result as null, so entry i always belongs to name i.
    for (const std::string& name : emblemNames) emblems.push_back(GetEmblemByName(name));
    return emblems;
}

}  // namespace Slots::ClubEmblemAccess

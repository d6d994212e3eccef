/*
 * Looks up the settings asset and keeps it once found, so later calls return the same object. A
 * miss is not remembered: the next call searches again and logs the error again.
 */
#include "game/core/facebook/FacebookOptions.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "engine/scene/Content.h"
#include "engine/storage/Resources.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(FacebookOptions, Asset);

const FacebookOptions* FacebookOptions::Options() {
    static auto& options = Engine::OfThisRun<std::shared_ptr<FacebookOptions>>();
    constexpr const char* kName = "Facebook Options";
    // `FindData` runs only if `Find` has located the asset; otherwise the pointer stays null and
    // the error follows.
    if (!options && Engine::Resources::Find("data", kName))
        options = Engine::Content::FindData<FacebookOptions>(kName);
    if (!options)
        Engine::LogError(
            "[FACEBOOK LIBRARY]: We couldn't find the facebook settings file! Generate the facebook settings "
            "file for Facebook to function properly.");
    return options.get();
}

}  // namespace Slots

/*
 * Gathers the texts of the listed files into one map, keyed by the names as listed.
 */
#include "game/reels/LoadContainer.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/core/files/TextAssets.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(LoadContainer, Asset);

std::map<std::string, std::string> LoadContainer::GenerateBlobCollection() const {
    std::map<std::string, std::string> texts;
    for (const std::string& name : m_machineJSONFiles) {
        const auto text = GameUtils::LoadTextAsset(name, false);
        // A file without a text is skipped silently; for a repeated name the first text stays.
        if (text && !texts.emplace(name, *text).second)
            Engine::LogError("The key " + name + " already exists.");
    }
    return texts;
}

}  // namespace Slots

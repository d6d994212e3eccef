/*
 * Looks up a text among the game's resources and reads it at each call; LoadJson parses what this
 * returns.
 */
#include "game/core/files/TextAssets.h"

#include "engine/object/Log.h"
#include "engine/storage/Resources.h"

namespace Slots {

std::optional<std::string> GameUtils::LoadTextAsset(std::string_view path, bool errorMessage) {
    if (const Engine::ResourceFile* file = Engine::Resources::Find("texts", path)) return file->Read();
    if (errorMessage) Engine::LogError("Unable to find: " + std::string(path));
    return std::nullopt;
}

}  // namespace Slots

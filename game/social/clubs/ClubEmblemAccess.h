#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Picture;
}

// The emblems of clubs. They come with the clubs' bundle; a name that it lacks has none.
namespace Slots::ClubEmblemAccess {

std::shared_ptr<Engine::Picture> GetEmblemByName(const std::string& emblemName);
std::vector<std::shared_ptr<Engine::Picture>> GetEmblemsByName(const std::vector<std::string>& emblemNames);

}  // namespace Slots::ClubEmblemAccess

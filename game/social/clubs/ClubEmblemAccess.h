#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Picture;
}

// The pictures of club emblems, from the bundle of the clubs. A name without a picture gives null.
namespace Slots::ClubEmblemAccess {

std::shared_ptr<Engine::Picture> GetEmblemByName(const std::string& emblemName);
std::vector<std::shared_ptr<Engine::Picture>> GetEmblemsByName(const std::vector<std::string>& emblemNames);

}  // namespace Slots::ClubEmblemAccess

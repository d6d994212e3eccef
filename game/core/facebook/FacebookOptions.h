#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

// What the game asks of Facebook. Content has them under the name "Facebook Options".
class FacebookOptions : public Engine::Asset {
public:
    static const FacebookOptions* Options();  // none, with an error in the log, if content has none

    std::vector<std::string> Permissions;  // to read, asked for at the login
    int ProfilePictureSaveQuality = 100;   // of JPEG files, in percent
    int ProfilePictureSize = 128;          // pixels, both ways

private:
    AUTHORED(FacebookOptions, Permissions, ProfilePictureSaveQuality, ProfilePictureSize)
};

}  // namespace Slots

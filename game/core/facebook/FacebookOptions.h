#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

// Settings for Facebook, from the data asset "Facebook Options".
class FacebookOptions : public Engine::Asset {
public:
    static const FacebookOptions* Options();  // null, with an error in the log, if content has none

    std::vector<std::string> Permissions;  // permissions to read, asked for at the login
    int ProfilePictureSaveQuality = 100;   // of JPEG files, in percent
    int ProfilePictureSize = 128;          // width and height in pixels

private:
    AUTHORED(FacebookOptions, Permissions, ProfilePictureSaveQuality, ProfilePictureSize)
};

}  // namespace Slots

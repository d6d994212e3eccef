#pragma once

#include <string_view>

#include "game/backend/KorvanePlatform.h"

// Describes the player's device for the backend.
namespace Slots {

KvnOs TranslatePlatform(std::string_view platform);  // for a name such as "Mac OS X"
Services::GSData DescribeDevice(KvnOs os);

}  // namespace Slots

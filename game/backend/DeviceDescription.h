#pragma once

#include <string_view>

#include "game/backend/KorvanePlatform.h"

// What the backend is told about the device that the game runs on.
namespace Slots {

KvnOs TranslatePlatform(std::string_view platform);  // "Mac OS X"
Services::GSData DescribeDevice(KvnOs os);

}  // namespace Slots

#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Each byte that belongs to no valid letter becomes a replacement character.
std::u32string FromUtf8(std::string_view text);
std::string ToUtf8(std::u32string_view letters);

}  // namespace Engine

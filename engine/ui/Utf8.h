#pragma once

#include <string>
#include <string_view>

namespace Engine {

// What is no valid letter reads as the replacement character, a byte at a time.
std::u32string FromUtf8(std::string_view text);
std::string ToUtf8(std::u32string_view letters);

}  // namespace Engine

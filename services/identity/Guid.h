#pragma once

#include <string>
#include <string_view>

namespace Services {

// Ids of 36 characters: "6f9c2f0e-3a4b-4c5d-8e6f-7a8b9c0d1e2f".
std::string NewGuid();
bool IsGuid(std::string_view text);  // only in lower case, as ids are sent

}  // namespace Services

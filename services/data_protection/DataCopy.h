#pragma once

#include <string>

#include "services/backend/Errand.h"

namespace Services {

// Writes down for a player what the book knows about them, as a text that anybody can read. Records that a
// feature adds are in it by themselves. What gives access to something, or tells of future luck, is left out.
std::string CopyOfData(const Errand& errand, const std::string& player);

}  // namespace Services

#pragma once

// Helpers that every subsystem reaches for.
namespace Slots::SlotsUtils {

bool SkipIAP();  // whether this build sells without the app store

}  // namespace Slots::SlotsUtils

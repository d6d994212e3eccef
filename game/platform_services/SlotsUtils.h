#pragma once

#include <string>

#include "engine/object/Routine.h"

namespace Slots {

// What a mail to the support is about.
enum class EmailType { Settings, DisabledAccount, Debug, LowRating };

// Helpers that every subsystem reaches for.
namespace SlotsUtils {

bool SkipIAP();  // whether this build sells without the app store

std::string FacebookURL();  // of the game's page

// Asked once a frame: true once a finger has been down for so many seconds, and then not before the next
// press.
bool CheckLongPress(float longPressTime);

// ---- The support ----

void OpenEmailToSupport(EmailType type);  // in the player's mail program
Engine::Routine LoadHelpshift();          // the conversation with the support

}  // namespace SlotsUtils
}  // namespace Slots

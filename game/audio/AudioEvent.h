#pragma once

#include "engine/object/Object.h"

namespace Slots {

// A sound by its meaning: what is heard, how and how loud, is authored.
class AudioEvent : public Engine::Asset {};

}  // namespace Slots

#pragma once

namespace Services {
class GSData;
}

namespace Slots {

struct RequestSpinMessage;

// The outcome that a developer forces for a spin, in the form that the backend expects.
Services::GSData DebugSpinObject(const RequestSpinMessage& message);

}  // namespace Slots

#pragma once

namespace Services {
class GSData;
}

namespace Slots {

struct RequestSpinMessage;

// What a test spin forces, in the backend's own form.
Services::GSData DebugSpinObject(const RequestSpinMessage& message);

}  // namespace Slots

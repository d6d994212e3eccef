#pragma once

namespace Engine {
class InputField;
}

namespace Slots::SlotsUtils {

// For developers: shows in a field how the highest count of unread answers looks.
void TestHelpshiftNotifications(Engine::InputField& inp);

}  // namespace Slots::SlotsUtils

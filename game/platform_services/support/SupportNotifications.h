#pragma once

namespace Engine {
class InputField;
}

namespace Slots::SlotsUtils {

// For developers: writes into a field how the largest possible number of unread answers is displayed.
void TestHelpshiftNotifications(Engine::InputField& inp);

}  // namespace Slots::SlotsUtils

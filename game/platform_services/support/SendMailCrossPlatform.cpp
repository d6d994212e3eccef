/*
 * Hands a mail to the support SDK and then opens it as a "mailto:" link.
 */
#include "game/platform_services/support/SendMailCrossPlatform.h"

#include "engine/http/HttpExchange.h"
#include "game/core/device/DeviceManager.h"
#include "services/support/SupportSdk.h"

namespace Slots::SendMailCrossPlatform {

void SendEmail(const std::string& subject, const std::string& body, const std::string& email) {
    // The SDK gets the plain texts. Only the link needs them escaped: in "Coins & gems", a bare
    // "&" would end the subject and start a new parameter.
    Services::SupportSdk::KeepMail(email, subject, body);
    DeviceManager::LaunchApp("mailto:" + email + "?subject=" + MyEscapeURL(subject) +
                             "&body=" + MyEscapeURL(body));
}

std::string MyEscapeURL(const std::string& url) { return Engine::EscapeUrl(url); }

}  // namespace Slots::SendMailCrossPlatform

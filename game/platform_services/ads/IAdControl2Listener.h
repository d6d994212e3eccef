/*
 * Lets a client report to the game without knowing the class that receives the reports.
 * `AdControl` implements the interface, and the Android client calls it through a reference that
 * it does not own.
 */
#pragma once

#include <string>

namespace Slots {

// Receives the events of the advertisement library.
class IAdControl2Listener {
public:
    virtual ~IAdControl2Listener() = default;

    virtual void FireAdDismissed() = 0;
    virtual void FireAdRewarded() = 0;
    virtual void FireAdParamsReady() = 0;
    virtual void FireAdDisplayTimeout() = 0;
    // Both arguments are strings, so an implementation has to keep this order.
    virtual void FireAdCrashData(const std::string& value, const std::string& key) = 0;
    virtual void FireLogAdData(const std::string& json) = 0;
    virtual void FireLogEvent(const std::string& eventName, const std::string& json) = 0;
    virtual void FireAdClick(const std::string& adSource, const std::string& adNet,
                             const std::string& placement) = 0;
    virtual void FireRequestError() = 0;
    virtual void FireRequestSuccess() = 0;
};

}  // namespace Slots

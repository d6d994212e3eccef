#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Engine {

enum class Reachability { kNone, kCarrierData, kLocalNetwork };
enum class DeviceOrientation {
    kUnknown,
    kPortrait,
    kPortraitUpsideDown,
    kLandscapeLeft,
    kLandscapeRight,
    kFaceUp,
    kFaceDown
};

// The computer on which the program runs. Tests may replace it.
class Device {
public:
    virtual ~Device() = default;

    virtual std::string Name() const;             // "Anna's laptop": what its owner has called it
    virtual std::string Model() const;            // "ThinkPad X1"
    virtual std::string Type() const;             // "Desktop"
    virtual std::string Platform() const;         // "Linux", "Windows", "Mac OS X", "Android", "iOS"
    virtual std::string OperatingSystem() const;  // "Linux 6.1.0"
    virtual std::string UniqueId() const;         // the same at every start
    virtual std::string AdvertisingId() const;    // empty if there is none
    virtual std::string Language() const;         // "de", "zh-Hans"
    virtual std::string Country() const;          // "DE"
    virtual int MemoryMegabytes() const;
    virtual std::string Processor() const;  // "Cortex-A76"
    virtual int ProcessorMegahertz() const;
    virtual int ProcessorCount() const;
    // How much the program uses. The load is in percent of all processors, since the last call.
    virtual float ProcessorLoad() const;
    virtual std::int64_t MemoryUsedBytes() const;
    virtual Reachability Network() const;
    virtual DeviceOrientation Orientation() const;

    virtual bool OpenAddress(const std::string& address);  // in the browser, or in the program for its kind

    // Notifications for who looks at another program. Whether there are any is known soon after the first
    // question.
    virtual bool ShowsNotices() const;
    virtual void ShowNotice(const std::string& title, const std::string& text);
};
Device& TheDevice();
void ReplaceDevice(std::unique_ptr<Device> device);  // null restores this computer

}  // namespace Engine

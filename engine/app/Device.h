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

// The computer that the program runs on. A test may put another one in its place.
class Device {
public:
    virtual ~Device() = default;

    virtual std::string Model() const;            // "ThinkPad X1"
    virtual std::string Type() const;             // "Desktop"
    virtual std::string Platform() const;         // "Linux", "Windows", "Mac OS X", "Android", "iOS"
    virtual std::string OperatingSystem() const;  // "Linux 6.1.0"
    virtual std::string UniqueId() const;         // the same at every start
    virtual std::string AdvertisingId() const;    // empty: the player has none
    virtual std::string Language() const;         // "de", "zh-Hans"
    virtual std::string Country() const;          // "DE"
    virtual int MemoryMegabytes() const;
    virtual std::string Processor() const;  // "Cortex-A76"
    virtual int ProcessorMegahertz() const;
    virtual int ProcessorCount() const;
    // What this program takes of it. The load is in percent of all processors, since it was last asked for.
    virtual float ProcessorLoad() const;
    virtual std::int64_t MemoryUsedBytes() const;
    virtual Reachability Network() const;
    virtual DeviceOrientation Orientation() const;

    virtual bool OpenAddress(const std::string& address);  // in the program that it belongs to
};
Device& TheDevice();
void ReplaceDevice(std::unique_ptr<Device> device);  // none: this computer again

}  // namespace Engine

/*
 * Answers questions about the computer and its user from the environment, from system files of
 * Linux and from SDL. TheDevice gives the computer itself or the replacement set by ReplaceDevice,
 * so callers do better to ask it anew than to keep the reference. Several values that cannot be
 * read fall back to a plain word, a zero or American English. In a headless run the name is fixed,
 * and neither addresses nor notices reach the desktop. The unique id is kept in the persistent
 * files and made at the first need.
 */
#include "engine/app/Device.h"

#include <SDL.h>
#include <sys/utsname.h>
#include <fstream>

#include <cstdlib>

#include "engine/app/Application.h"
#include "engine/app/DesktopNotices.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"

namespace Engine {
namespace {

constexpr const char* kIdFile = "device-id";

std::unique_ptr<Device> replaced;

// The locale of the user, such as "de_DE.UTF-8". Without one, programs use American English.
std::string Locale() {
    // A locale set in the application wins and is taken as it is, without the test for an
    // underscore below.
    if (const std::string& chosen = TheApplication().Locale(); !chosen.empty()) return chosen;
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* const value = std::getenv(name);
        const std::string locale = value ? value : "";
        // Language and Country split at the underscore, so a value such as "C" or "POSIX" is
        // passed over and the next variable gets its turn.
        if (locale.find('_') != locale.npos) return locale;
    }
    return "en_US";
}

// Reads a value from the description of the processor, whose lines are like "model name\t: Cortex-A76".
std::string OfProcessor(std::string_view name, std::string_view otherwise) {
    const std::string description = ReadFile("/proc/cpuinfo").value_or("");
    const auto line = description.find(name);
    // If the name is missing, line is npos and this search fails too, so one test after both is
    // enough.
    const auto value = description.find(": ", line);
    if (line == description.npos || value == description.npos) return std::string(otherwise);
    return description.substr(value + 2, description.find('\n', value) - value - 2);
}

}  // namespace

Device& TheDevice() {
    static Device computer;
    return replaced ? *replaced : computer;
}
// Destroys the previous replacement, so references to it that TheDevice gave out end with this
// call.
void ReplaceDevice(std::unique_ptr<Device> device) { replaced = std::move(device); }

// The name that the owner has chosen, or else the one in the network.
std::string Device::Name() const {
    constexpr const char* kNameless = "Sailor";
    if (TheApplication().IsHeadless()) return kNameless;  // the same on every computer
    const std::string description = ReadFile("/etc/machine-info").value_or("");
    constexpr std::string_view kChosen = "PRETTY_HOSTNAME=";
    if (const auto start = description.find(kChosen); start != description.npos) {
        std::string chosen = description.substr(start + kChosen.size());
        // The line PRETTY_HOSTNAME="Blue Box" gives Blue Box. Without a line end, find answers
        // npos and min keeps the whole length. If nothing remains, the network's name is used.
        chosen.resize(std::min(chosen.size(), chosen.find('\n')));
        std::erase(chosen, '"');
        if (!chosen.empty()) return chosen;
    }
    // Zeroed first, so that a failing uname leaves an empty name, which ends as kNameless.
    utsname system{};
    uname(&system);
    std::string name = system.nodename;
    name.resize(std::min(name.size(), name.find('.')));
    return name.empty() || name == "localhost" || name == "(none)" ? kNameless : name;
}

std::string Device::Model() const {
    std::string name = ReadFile("/sys/devices/virtual/dmi/id/product_name").value_or("");
    while (name.ends_with('\n')) name.pop_back();
    return name.empty() ? "Computer" : name;
}
std::string Device::Type() const { return "Desktop"; }

std::string Device::Platform() const { return SDL_GetPlatform(); }

std::string Device::OperatingSystem() const {
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + " " + system.release;
}

std::string Device::UniqueId() const {
    std::string id;
    ReadKeptFile(Files::Persistent().PathOf(kIdFile), [&](const std::string& kept) {
        const auto isText = [](char letter) { return letter > ' ' && letter <= '~'; };
        // The test comes before the assignment, so rejected content never gets into id.
        if (kept.empty() || !std::ranges::all_of(kept, isText)) throw std::runtime_error("this is no id");
        id = kept;
    });
    if (!id.empty()) return id;
    id = Hexadecimal(RandomBytes(16));
    Files::Persistent().WriteLater(kIdFile, id);
    return id;
}
std::string Device::AdvertisingId() const { return ""; }

std::string Device::Language() const {
    const std::string locale = Locale();
    const std::string language = locale.substr(0, locale.find('_'));
    // Chinese needs its script instead of the bare language: "zh_TW" gives "zh-Hant", "zh_CN"
    // gives "zh-Hans".
    if (language != "zh") return language;
    const std::string country = Country();
    return country == "TW" || country == "HK" || country == "MO" ? "zh-Hant" : "zh-Hans";
}
std::string Device::Country() const {
    const std::string locale = Locale();
    return locale.substr(locale.find('_') + 1, 2);
}

int Device::MemoryMegabytes() const { return SDL_GetSystemRAM(); }
std::string Device::Processor() const { return OfProcessor("model name", "Processor"); }
// atoi stops at the decimal point, so "2400.000" gives 2400.
int Device::ProcessorMegahertz() const { return std::atoi(OfProcessor("cpu MHz", "0").c_str()); }
int Device::ProcessorCount() const { return SDL_GetCPUCount(); }

float Device::ProcessorLoad() const {
    static std::clock_t lastWork = 0;
    static Uint64 lastTicks = 0;
    const std::clock_t work = std::clock();
    const Uint64 ticks = SDL_GetTicks64();
    // std::clock counts the processor time of all threads, so the quotient can exceed one
    // processor. Half a second of work within one second on 4 processors gives 100 * 0.5 / 1 / 4 =
    // 12.5 percent. The last values are shared, so two callers shorten each other's interval.
    const double worked = double(work - std::exchange(lastWork, work)) / CLOCKS_PER_SEC;
    const double passed = double(ticks - std::exchange(lastTicks, ticks)) / 1000;
    // Two calls within one millisecond have no time between them; the answer is then 0 instead of
    // a division by zero.
    return passed > 0 ? float(std::min(100., 100 * worked / passed / ProcessorCount())) : 0;
}

std::int64_t Device::MemoryUsedBytes() const {
    std::int64_t mapped = 0, resident = 0;  // pages
    // The second number is the resident part; 25600 pages of 4096 bytes make 104857600 bytes. If
    // the file cannot be read, the answer is 0.
    std::ifstream("/proc/self/statm") >> mapped >> resident;
    return resident * sysconf(_SC_PAGESIZE);
}

// All services of the game run on this computer.
Reachability Device::Network() const { return Reachability::kLocalNetwork; }

DeviceOrientation Device::Orientation() const {
    const Vector screen = TheWorld().Size();
    return screen.x < screen.y ? DeviceOrientation::kPortrait : DeviceOrientation::kLandscapeLeft;
}

bool Device::OpenAddress(const std::string& address) {
    // Only the host is logged, because the rest may have secrets of the player.
    const auto host = address.find("//");
    // The search for the host's end begins behind the "//", whose own slashes would otherwise end
    // it at once.
    Log(LogLevel::Info, "Device",
        "opens " + address.substr(0, address.find_first_of("/?", host == address.npos ? 0 : host + 2)));
    return TheApplication().IsHeadless() || SDL_OpenURL(address.c_str()) == 0;
}

// A scripted player has a desktop like that of most, but nobody looks at it.
bool Device::ShowsNotices() const { return TheApplication().IsHeadless() || DesktopNotices::AreThere(); }
void Device::ShowNotice(const std::string& title, const std::string& text) {
    if (!TheApplication().IsHeadless()) DesktopNotices::Show(title, text);
}

}  // namespace Engine

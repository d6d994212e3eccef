/*
 * Describes the device and its system as a flat JSON object of texts. DescribeDevice fills a
 * Description with the raw values from the engine, then Refine rewrites them in place by the rules
 * of the given system. What Refine leaves alone is reported as the engine gave it.
 * TranslatePlatform turns a platform name into the KvnOs value that selects those rules.
 */
#include "game/backend/DeviceDescription.h"

#include <algorithm>
#include <cctype>
#include <initializer_list>

#include "engine/app/Device.h"
#include "engine/render/Renderer.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "services/backend/client/GS.h"

namespace Slots {
namespace {

using Words = std::vector<std::string_view>;

// Each of these characters separates words, and neighbouring separators leave empty words between
// them, which count when words are numbered.
Words WordsOf(std::string_view text) { return Split(text, " ,.:-_()"); }

// Joins words by their numbers, which start at 1. A number without a word adds an empty text.
std::string Join(const Words& words, std::initializer_list<std::size_t> numbers, std::string_view separator) {
    std::string text;
    for (const std::size_t number : numbers) {
        // A missing word still gets its separator: the words "a" and "b" joined by 1, 2, 3 with
        // "." give "a.b.". The first number must not occur twice, because its repeat would get no
        // separator.
        if (number != *numbers.begin()) text += separator;
        if (number <= words.size()) text += words[number - 1];
    }
    return text;
}

// DescribeDevice fills this by position, so the order of the fields matters.
struct Description {
    std::string manufacturer, model, osName, osVersion, processor;
};

std::string WithoutMaker(std::string model, const std::string& maker) {
    // An empty text is found at every position and erasing it changes nothing, so the loop below
    // would never end.
    if (maker.empty()) return model;
    for (auto at = model.find(maker); at != model.npos; at = model.find(maker, at))
        model.erase(at, maker.size());
    // "Maker X1" without "Maker" is " X1", and dropping the first character gives "X1". This
    // relies on the model beginning with the maker. An empty text has no position 1, so it is
    // returned as it is.
    return model.empty() ? model : model.substr(1);  // also removes the separator
}

std::string ProcessorWithSpeed() {
    const auto& device = Engine::TheDevice();
    return device.Processor() + " " + std::to_string(device.ProcessorMegahertz()) + "MHz";
}

// Each system writes its name, its version and the device's maker differently.
void Refine(Description& device, KvnOs os) {
    Words system = WordsOf(device.osName);
    switch (os) {
        // "Android OS 9.0.0 / API-28 (PPR1.180610.011)": the API number is used as the version.
        case KvnOs::ANDROID:
            // The maker is the first word of the model, so it must be read before the next line
            // removes it from there.
            device.manufacturer = WordsOf(device.model).front();
            device.model = WithoutMaker(device.model, device.manufacturer);
            device.osName = Join(system, {1, 2}, " ");
            device.osVersion = Join(system, {8}, "");
            device.processor = ProcessorWithSpeed();
            break;
        case KvnOs::WINDOWS: {  // "Windows 10  (10.0.0) 64bit"
            // The double blank and the brackets leave empty words, which would shift the numbers
            // used below. Without them the sample has "Windows" as word 1 and "64bit" as word 6.
            std::erase(system, "");
            device.manufacturer = "Microsoft";
            device.model = "PC";
            device.osName = Join(system, {1, 2}, " ");
            device.osVersion = Join(system, {3, 4, 5}, ".");
            device.processor = ProcessorWithSpeed();
            const auto isSecondBlank = [](char a, char b) { return a == ' ' && b == ' '; };
            // Shrinks each run of blanks to one. `std::unique` only moves the kept characters
            // forward, so the rest must be erased.
            device.processor.erase(
                std::unique(device.processor.begin(), device.processor.end(), isSecondBlank),
                device.processor.end());
            break;
        }
        case KvnOs::MACOS:  // "Mac OS X 10.14.6"
            device.manufacturer = "Apple";
            device.osName = Join(system, {1, 2, 3}, " ");
            device.osVersion = Join(system, {4, 5, 6}, ".");
            break;
        case KvnOs::IOS:  // "iOS 12.1"
            device.manufacturer = "Apple";
            // A text in another form keeps its full wording as both name and version.
            if (system.front() != "iOS") break;
            device.osName = "iOS";
            device.osVersion = Join(system, {2, 3}, ".");
            break;
        case KvnOs::UNKNOWN: break;
    }
}

}  // namespace

// The whole name must match, including case: "iOS" is known, but "iOS 12.1" or "ios" gives
// UNKNOWN.
KvnOs TranslatePlatform(std::string_view platform) {
    static constexpr std::pair<std::string_view, KvnOs> kPlatforms[] = {{"Mac OS X", KvnOs::MACOS},
                                                                        {"Windows", KvnOs::WINDOWS},
                                                                        {"iOS", KvnOs::IOS},
                                                                        {"Android", KvnOs::ANDROID}};
    const auto known = std::ranges::find(kPlatforms, platform, &std::pair<std::string_view, KvnOs>::first);
    return known == std::end(kPlatforms) ? KvnOs::UNKNOWN : known->second;
}

Services::GSData DescribeDevice(KvnOs os) {
    const auto& device = Engine::TheDevice();
    const auto* renderer = Engine::Renderer::Current();
    // Without a renderer the resolution is reported as 0x0.
    const SDL_Point screen = renderer ? renderer->Size() : SDL_Point{};
    const std::string system = device.OperatingSystem();
    // The full system text serves as both name and version until Refine replaces them, so an
    // unknown system still reports something useful.
    Description description{"Unknown", device.Model(), system, system, device.Processor()};
    Refine(description, os);
    return boost::json::object{{"manufacturer", description.manufacturer},
                               {"model", description.model},
                               {"memory", std::to_string(device.MemoryMegabytes()) + " MB"},
                               {"os.name", description.osName},
                               {"os.version", description.osVersion},
                               {"cpu.cores", std::to_string(device.ProcessorCount())},
                               {"cpu.vendor", description.processor},
                               {"resolution", Format("{0}x{1}", screen.x, screen.y)},
                               {"gssdk", Services::GS::Version()}};
}

}  // namespace Slots

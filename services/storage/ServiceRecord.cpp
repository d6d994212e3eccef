#include "services/storage/ServiceRecord.h"

#include <boost/json.hpp>

#include <atomic>
#include <filesystem>
#include <sstream>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"

namespace Services {

constexpr std::uintmax_t kMost = 4 << 20;  // bytes; a new file then begins, and only the last one is kept

static Engine::Folder Home() { return Engine::Files::Persistent().Below("services"); }

static void TellOnce(const std::exception& failure) {
    static std::atomic<bool> isTold = false;
    if (!isTold.exchange(true))
        Engine::Log(Engine::LogLevel::Info, "Services",
                    std::string("what the game tells is not written down: ") + failure.what());
}

void ServiceRecord::Add(const boost::json::object& entry) const try {
    const auto path = Home().PathOf(_file);
    std::error_code isMissing;
    if (const auto size = std::filesystem::file_size(path, isMissing); !isMissing && size > kMost)
        std::filesystem::rename(path, path.string() + ".old");
    Home().Append(_file, boost::json::serialize(entry) + "\n");
} catch (const std::exception& failure) {
    TellOnce(failure);
}

std::vector<boost::json::object> ServiceRecord::Read() const try {
    std::vector<boost::json::object> entries;
    std::istringstream lines(Home().Read(_file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        boost::system::error_code isDamaged;
        const auto entry = boost::json::parse(line, isDamaged);
        if (!isDamaged && entry.is_object()) entries.push_back(entry.get_object());
    }
    return entries;
} catch (const std::exception& failure) {
    TellOnce(failure);
    return {};
}

void ServiceRecord::Delete() const try { Home().Delete(_file); } catch (const std::exception& failure) {
    TellOnce(failure);
}

}  // namespace Services

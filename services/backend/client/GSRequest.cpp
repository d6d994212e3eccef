#include "services/backend/client/GSRequest.h"

#include <atomic>
#include <random>

namespace Services {
namespace {

// Unique for ever, because the backend remembers the requests that it has booked. Not seeded: nothing else
// depends on it.
std::string NewId() {
    static const std::string run = [] {
        std::random_device device;
        return fmt::format("{:08x}{:08x}", device(), device());
    }();
    static std::atomic<std::uint64_t> count = 0;
    return fmt::format("{}-{}", run, ++count);
}

}  // namespace

GSRequest::GSRequest(std::string_view type) : GSRequest({}, type) {}

GSRequest::GSRequest(boost::json::object data, std::string_view type) : _id(NewId()) {
    _data["@class"] = type.starts_with('.') ? std::string(type) : fmt::format(".{}", type);
    for (auto& [name, value] : data)
        if (name != "@class") _data[name] = std::move(value);
}

std::string GSRequest::Name() const {
    const GSData data(_data);
    return data.GetString("eventKey").value_or(data.GetString("@class").value_or(""));
}

}  // namespace Services

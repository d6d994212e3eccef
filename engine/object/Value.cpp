/*
 * Holds the parts of reading and copying that need no template: vectors, messages and the calls of
 * events.
 */
#include "engine/object/Value.h"

namespace Engine {

void ThrowNoSuchMember(std::string_view name) {
    throw std::runtime_error("no such member '" + std::string(name) + "'");
}

std::string Shown(const boost::json::value& json) {
    std::string text = boost::json::serialize(json);
    // A text of 81 characters becomes 77 and three dots, so 80 is the longest result.
    if (text.size() > 80) text = text.substr(0, 77) + "...";
    return text;
}

void Value<Vector>::Read(Vector& v, const boost::json::value& json, Reading&) {
    if (json.is_number())
        v.x = v.y = json.to_number<float>();
    else
        v = {json.as_array().at(0).to_number<float>(), json.as_array().at(1).to_number<float>()};
}

// [1, 2] leaves z at 0; `at` throws if there are fewer than two numbers.
void Value<Vector3>::Read(Vector3& v, const boost::json::value& json, Reading&) {
    const auto& parts = json.as_array();
    v = {parts.at(0).to_number<float>(), parts.at(1).to_number<float>(),
         parts.size() > 2 ? parts[2].to_number<float>() : 0};
}

void ReadCalls(EventBase& event, const boost::json::value& json, Reading& reading,
               const std::vector<const ValueType*>& passed) {
    event.Authored().clear();
    if (!json.is_array()) return event.Authored().push_back(reading.ReadCall(json, passed));
    for (const auto& call : json.as_array()) event.Authored().push_back(reading.ReadCall(call, passed));
}

void CopyCalls(EventBase& to, const EventBase& from, const Copying& copying) {
    to.Authored() = from.Authored();
    for (AuthoredCall& call : to.Authored()) {
        // A target outside the template has no copy and stays as it is.
        if (Object* copy = Copying::Of(call.target)) call.target = copy;
        if (!call.fixed) continue;
        const ValueType& type = *call.operation->arguments[0];
        // Assigning the list has only shared the fixed argument with the template. Each call gets
        // a value of its own here, copied from the shared one, so that references within it can
        // lead to the copied objects.
        const std::shared_ptr<void> shared = std::exchange(call.fixed, type.Make());
        type.copy(call.fixed.get(), shared.get(), copying);
    }
}

}  // namespace Engine

/*
 * Gives the installation a lasting id, answers an attribution built on this machine, and appends
 * events to a record. The id ties them together: it is in the attribution and in each event.
 */
#include "services/attribution/AttributionSdk.h"

#include <boost/json.hpp>

#include "engine/object/Clock.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/MainThread.h"
#include "services/storage/ServiceRecord.h"

namespace Services::AttributionSdk {
namespace {

constexpr ServiceRecord kEvents("attribution/events.jsonl");
constexpr const char* kDeviceId = "KOCHAVA_DEVICE_ID";

}  // namespace

std::string DeviceId() {
    // The first call makes the id, "KA" and 32 hexadecimal digits for 16 bytes, and later calls
    // read it back.
    std::string id = Engine::Preferences::GetText(kDeviceId);
    if (!id.empty()) return id;
    id = "KA" + Engine::Hexadecimal(Engine::RandomBytes(16));
    Engine::Preferences::SetText(kDeviceId, id);
    return id;
}

// The attribution of a player who has come without an advertisement.
std::string Attribution() {
    return boost::json::serialize(boost::json::object{
        {"attributionAction", "install"},
        {"network", "organic"},
        {"dateProcessed", std::to_string(Engine::SecondsNow())},
        {"install", boost::json::object{{"meta", boost::json::object{{"deviceId", DeviceId()}}}}}});
}

void SetAttributionCallback(std::function<void(const std::string&)> callback) {
    // The attribution is made when the posted work runs, not when the callback is set. An empty
    // callback is passed over.
    Engine::MainThread::Post([callback = std::move(callback)] {
        if (callback) callback(Attribution());
    });
}

void SendEvent(const std::string& name, const std::string& data) {
    // `data` is recorded as a text even if it holds JSON, unlike the links below, which are
    // recorded as an object.
    kEvents.Add({{"event", name}, {"time", Engine::SecondsNow()}, {"device", DeviceId()}, {"data", data}});
}

void SetIdentityLinks(const boost::json::object& links) {
    kEvents.Add({{"event", "identityLinks"},
                 {"time", Engine::SecondsNow()},
                 {"device", DeviceId()},
                 {"data", links}});
}

}  // namespace Services::AttributionSdk

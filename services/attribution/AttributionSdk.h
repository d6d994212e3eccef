#pragma once

#include <functional>
#include <string>

#include <boost/json/object.hpp>

// The client library of the attribution service, which knows which advertisement has brought a player to the
// game. On this machine there was none. Events are written to "services/attribution/events.jsonl" among the
// game's files.
namespace Services::AttributionSdk {

std::string DeviceId();     // identifies this installation
std::string Attribution();  // JSON; empty until the service has answered
void SetAttributionCallback(std::function<void(const std::string& attribution)> callback);

void SendEvent(const std::string& name, const std::string& data);  // `data` is JSON, or empty
void SetIdentityLinks(const boost::json::object& links);           // the player's ids in other services

}  // namespace Services::AttributionSdk

#pragma once

#include <functional>
#include <string>

#include <boost/json/object.hpp>

// The attribution service's client library: it knows which advertisement has brought a player to the game. On
// this machine there was none. What the game tells it lies in "services/attribution/events.jsonl" among the
// game's files.
namespace Services::AttributionSdk {

std::string DeviceId();     // by which the service knows this installation
std::string Attribution();  // JSON; empty while the service has not answered
void SetAttributionCallback(std::function<void(const std::string& attribution)> callback);

void SendEvent(const std::string& name, const std::string& data);  // JSON, or nothing
void SetIdentityLinks(const boost::json::object& links);           // the player's names in other services

}  // namespace Services::AttributionSdk

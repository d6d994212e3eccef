#pragma once

#include <functional>
#include <memory>
#include <string>

#include "services/backend/client/IGSPlatform.h"

namespace Services {

class GSMessage;
class GSRequest;

// The connection to the cloud backend. Requests may be sent from any thread; whatever comes back runs on the
// main thread, through the platform, and never inside the call that asks.
namespace GS {

void Initialise(IGSPlatform& platform);  // connects
bool HasPlatform();
void Reconnect();
void Disconnect();  // requests wait for a reconnection, or for their time-out
void ShutDown();    // forgets the platform; nobody is called back any more
std::string Version();

bool Authenticated();
int OpenRequests();  // sent, or to be sent, and not answered yet

// Answers exactly once: with the backend's reply, or with {"error": {"error": "timeout"}} after the time that
// the request or the platform allows. A request keeps its id when it is sent again, and the backend then
// answers as it did the first time.
void Send(const GSRequest& request, std::function<void(GSData reply)> answer);

// Messages that the backend pushes are made by the factory of their class (".ScriptMessage_SpecialOffer")
// and tell their listeners.
using MessageFactory = std::function<std::unique_ptr<GSMessage>(GSData message)>;
bool RegisterMessage(std::string className, MessageFactory factory);

// Who makes the lines to the backend. Without a maker every line fails.
using SocketMaker = std::function<std::unique_ptr<IGSSocket>(
    const std::string& url, std::function<void(std::string)> messageReceived, std::function<void()> closed,
    std::function<void()> opened, std::function<void(std::string)> error)>;
void ConnectThrough(SocketMaker maker);

// For the platform to hand out.
std::unique_ptr<IGSTimer> NewTimer(IGSPlatform& platform);
std::unique_ptr<IGSSocket> NewSocket(const std::string& url, std::function<void(std::string)> messageReceived,
                                     std::function<void()> closed, std::function<void()> opened,
                                     std::function<void(std::string)> error);
std::string Hmac(const std::string& text, const std::string& secret);  // SHA-256, in Base64

}  // namespace GS
}  // namespace Services

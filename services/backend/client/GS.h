#pragma once

#include <functional>
#include <memory>
#include <string>

#include "services/backend/client/IGSPlatform.h"

namespace Services {

class GSMessage;
class GSRequest;

// The connection to the cloud backend. Requests may be sent from any thread. Callbacks run on the main
// thread, through the platform, and never inside the call that sends.
namespace GS {

void Initialise(IGSPlatform& platform);  // connects
bool HasPlatform();
void Reconnect();
void Disconnect();  // requests wait for a reconnection, or for their time-out
void ShutDown();    // forgets the platform; there are no more callbacks
std::string Version();

bool Authenticated();
int OpenRequests();  // all that are not answered yet

// Answers exactly once: with the backend's reply, or with {"error": {"error": "timeout"}} after the time that
// the request or the platform allows. A request keeps its id when it is sent again, and the backend then
// answers as it did the first time.
void Send(const GSRequest& request, std::function<void(GSData reply)> answer);

// Makes the object for a message that the backend pushes. There is a factory for each class, such as
// ".ScriptMessage_SpecialOffer"; the object then tells its listeners.
using MessageFactory = std::function<std::unique_ptr<GSMessage>(GSData message)>;
bool RegisterMessage(std::string className, MessageFactory factory);

// Makes the connections to the backend. Without a maker each attempt to connect fails.
using SocketMaker = std::function<std::unique_ptr<IGSSocket>(
    const std::string& url, std::function<void(std::string)> messageReceived, std::function<void()> closed,
    std::function<void()> opened, std::function<void(std::string)> error)>;
void ConnectThrough(SocketMaker maker);

// Used by platforms to implement `IGSPlatform`.
std::unique_ptr<IGSTimer> NewTimer(IGSPlatform& platform);
std::unique_ptr<IGSSocket> NewSocket(const std::string& url, std::function<void(std::string)> messageReceived,
                                     std::function<void()> closed, std::function<void()> opened,
                                     std::function<void(std::string)> error);
std::string Hmac(const std::string& text, const std::string& secret);  // SHA-256, in Base64

}  // namespace GS
}  // namespace Services

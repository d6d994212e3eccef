#pragma once

#include <memory>
#include <string>

#include "engine/http/HttpExchange.h"
#include "engine/tasks/Task.h"

// Where the game sends its requests: to the service that answers for their address on this machine, else to
// the network.
namespace Engine::Http {

Task<HttpReply> Start(HttpRequest request);  // on a worker
HttpReply Send(const HttpRequest& request);  // returns with the reply, so it is for workers alone

// From now on `service` answers all requests whose address begins with `address`. Null returns them to the
// network.
void Serve(std::string address, std::shared_ptr<HttpExchange> service);

}  // namespace Engine::Http

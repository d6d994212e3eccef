#pragma once

#include <boost/json/object.hpp>

#include <functional>
#include <string>

#include "engine/tasks/Task.h"
#include "services/backend/book/Records.h"

namespace Services {

class Offers;
class Player;
class PlayerBook;

// What a service that keeps no book of its own does in the backend's: one piece of its ordered work, which is
// kept as a whole, or not at all if it throws.
struct Errand {
    PlayerBook& book;
    const Offers& offers;
    Seconds now;
    Player* player;  // whom the person token proves; none without a good one
};

// The task has the errand's answer, or fails with what it throws.
using ErrandRunner = std::function<Engine::Task<boost::json::object>(
    std::string personToken, std::function<boost::json::object(Errand&)> errand)>;

}  // namespace Services

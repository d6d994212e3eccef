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

// Lets another service use the backend's book. An errand is a piece of the backend's ordered work; its
// changes are written together, or not at all if it throws.
struct Errand {
    PlayerBook& book;
    const Offers& offers;
    Seconds now;
    Player* player;  // the owner of the person token; null if that is missing or wrong
};

// The task has the errand's answer, or fails with what it throws.
using ErrandRunner = std::function<Engine::Task<boost::json::object>(
    std::string personToken, std::function<boost::json::object(Errand&)> errand)>;

}  // namespace Services

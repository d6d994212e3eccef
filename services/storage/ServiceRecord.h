#pragma once

#include <string>
#include <vector>

#include <boost/json/object.hpp>

namespace Services {

// Writes down what the game tells a remote service, for developers and tests. Each message is a line of JSON,
// in a file of this service below the folder "services" among the game's files.
//
//     constexpr ServiceRecord events("analytics/events.jsonl");
//     events.Add({{"eventName", "spinEvent"}});
//
// Keeps a few megabytes. Never throws; the first failure is logged.
class ServiceRecord {
public:
    explicit constexpr ServiceRecord(const char* file) : _file(file) {}

    void Add(const boost::json::object& entry) const;
    std::vector<boost::json::object> Read() const;  // the oldest first
    void Delete() const;

private:
    const char* _file;
};

}  // namespace Services

#pragma once

#include <string>
#include <vector>

#include <boost/json/object.hpp>

namespace Services {

// What a service far away would get, written down on this machine: a line of JSON for each thing that the
// game tells it, in a file of its own below the folder "services" among the game's files. There developers
// and tests read it.
//
//     constexpr ServiceRecord events("analytics/events.jsonl");
//     events.Add({{"eventName", "spinEvent"}});
//
// It keeps a few megabytes, and never disturbs the game: what cannot be written is told to the log once.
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

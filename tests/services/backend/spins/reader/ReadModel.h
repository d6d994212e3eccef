#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include <boost/json.hpp>

// The second reader shares no code with the backend, and knows models and replies only as JSON.
namespace Reading {

namespace json = boost::json;
using Coins = std::int64_t;

// A missing number counts as 0, and a missing list as empty.
std::int64_t Number(const json::value& record, std::string_view name);
const json::array& List(const json::value& record, std::string_view name);
Coins Sum(const json::array& list, std::string_view member);

struct Face {
    std::string name;
    std::string type;
    bool isWild = false, isOrdinary = false, isBar = false;
    int multiplier = 1;
    Coins pays[40] = {};  // by the number of symbols
};

// The reader uses plain arrays, because it also has to be fast in builds without optimisation.
constexpr int kMostReels = 8, kMostRows = 8;
struct Line {
    int rows[kMostReels] = {};
};

// A math model, converted once.
class ReadModel {
public:
    explicit ReadModel(json::value json);

    // Throws if the name is unknown.
    const Face* Symbol(const json::value& name) const;
    const Face* Symbol(const char* name) const { return Symbol(json::value(name)); }
    // The first record of this type in any of the model's lists, or its choice; null if there is none.
    const json::value* Evaluation(std::string_view type) const;

    using Strips = std::vector<std::vector<const Face*>>;
    json::value source;
    std::map<std::string, Strips, std::less<>> reelSets;
    int reels = 0;
    int heights[kMostReels] = {};
    std::vector<Line> lines;  // empty if the machine pays ways
    bool fromLeft = true, fromRight = false, cascades = false;
    std::vector<const Face*> ordinary;
    Face mixedBars;
    Coins lineBets = 0;

private:
    std::map<std::string, Face, std::less<>> _faces;
};

}  // namespace Reading

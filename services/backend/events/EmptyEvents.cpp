#include "services/backend/events/Event.h"

// Events whose features don't run here. Each has the answer of a player to whom nothing has happened yet; a
// feature that comes alive adds its own answer and takes its line away.
namespace Services {
namespace {

struct EmptyAnswer {
    const char* event;
    const char* scriptData;
};

constexpr EmptyAnswer kAnswers[] = {
    // Only that they have arrived counts.
    {"SetMachineSessionData", "{}"},
    {"SetPriceData", "{}"},

    // Nothing to collect, nobody to meet.
    {"SetRWRFTUEComplete", R"({"result": {"progress": 0, "bonus": 0, "qbucks": 0}})"},
};

// What cannot be given is refused.
constexpr const char* kRefused[] = {
    "RedeemReward",
};

}  // namespace

std::optional<boost::json::object> FindEmptyAnswer(std::string_view event) {
    for (const auto& [name, scriptData] : kAnswers)
        if (event == name) return boost::json::parse(scriptData).as_object();
    for (const char* name : kRefused)
        if (event == name) throw Refusal("event", "NOT_AVAILABLE");
    return std::nullopt;
}

}  // namespace Services

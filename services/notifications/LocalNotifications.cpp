#include "services/notifications/LocalNotifications.h"

#include <boost/json.hpp>

#include "engine/storage/Files.h"

namespace Services {
namespace {

namespace json = boost::json;

constexpr const char* kFile = "notifications.json";

json::value Written(const LocalNotification& notification) {
    return {{"id", notification.id},
            {"time", notification.time.time_since_epoch().count()},
            {"title", notification.title},
            {"message", notification.message},
            {"ticker", notification.ticker},
            {"sound", notification.sound},
            {"vibration", notification.vibration},
            {"light", notification.light},
            {"largeIcon", notification.largeIcon}};
}

LocalNotification Read(const json::value& kept) {
    const auto text = [&](const char* name) { return std::string(kept.at(name).as_string()); };
    return {.id = kept.at("id").to_number<int>(),
            .time = Engine::Instant(Engine::TimeSpan(kept.at("time").as_int64())),
            .title = text("title"),
            .message = text("message"),
            .ticker = text("ticker"),
            .sound = kept.at("sound").as_bool(),
            .vibration = kept.at("vibration").as_bool(),
            .light = kept.at("light").as_bool(),
            .largeIcon = text("largeIcon")};
}

}  // namespace

void LocalNotifications::Schedule(const LocalNotification& notification) {
    json::array all;
    for (const LocalNotification& kept : Scheduled()) all.push_back(Written(kept));
    all.push_back(Written(notification));
    Engine::Files::Persistent().WriteLater(kFile, json::serialize(all));
}

void LocalNotifications::CancelAll() { Engine::Files::Persistent().Delete(kFile); }

std::vector<LocalNotification> LocalNotifications::Scheduled() {
    std::vector<LocalNotification> all;
    Engine::ReadKeptFile(Engine::Files::Persistent().PathOf(kFile), [&](const std::string& text) {
        std::vector<LocalNotification> kept;
        const json::value written = json::parse(text);
        for (const json::value& each : written.as_array()) kept.push_back(Read(each));
        all = std::move(kept);
    });
    return all;
}

}  // namespace Services

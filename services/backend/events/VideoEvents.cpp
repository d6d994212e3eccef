/*
 * Tells whether a video may be watched at a place, and pays for one that was. Both handlers turn
 * the request's source into a key and count, through the same function, the views there that are
 * still within the waiting time.
 */
#include "services/backend/events/Event.h"

// Videos that are watched for coins.
namespace Services {
namespace {

using boost::json::object;

// Each place that offers videos has its own allowance within the time after which the next may be watched.
std::vector<Seconds> VideosWatched(const EventCall& call, const std::string& place) {
    const auto& all = call.player.Details().videosWatched;
    const auto found = all.find(place);
    std::vector<Seconds> counting;
    if (found == all.end()) return counting;
    // With a secondsToVideo of 3600, a view at 1000 still counts at 4599 and no longer at 4600.
    for (Seconds at : found->second)
        if (at + call.offers.Money().secondsToVideo > call.now) counting.push_back(at);
    return counting;
}

std::string PlaceOfVideo(const EventCall& call) {
    // Sources 0 to 5 pass. The check also bounds the keys that a request can create in the
    // player's details.
    constexpr std::int64_t kPlaces = 6;
    const auto place = call.Number("V4VCSource");
    if (place < 0 || place >= kPlaces) throw Refusal("V4VCSource", "UNKNOWN");
    return std::to_string(place);
}

object IsV4VCAvailable(EventCall& call) {
    const auto watched = VideosWatched(call, PlaceOfVideo(call));
    boost::json::array moments;
    for (Seconds at : watched) moments.emplace_back(MomentText(at));
    return {{"result",
             {{"isV4VCAvailable", int(watched.size()) < call.offers.Money().videoLimit},
              {"v4VCTimeStamps", std::move(moments)}}}};
}

object CollectV4VC(EventCall& call) {
    const auto place = PlaceOfVideo(call);
    auto watched = VideosWatched(call, place);
    if (int(watched.size()) >= call.offers.Money().videoLimit) throw Refusal("V4VCSource", "NOT_AVAILABLE");
    watched.push_back(call.now);
    // Stores only the views that still count plus this one, so the list stays within the limit.
    call.player.ChangeDetails().videosWatched[place] = std::move(watched);
    // Paid before the block is built, so that the block has the new balance.
    const Coins coins = Pay(call.player, call.offers.Money().coinsForVideo);
    return {{"coinsAwarded", coins}, {"player", PlayerBlock(call)}};
}

[[maybe_unused]] const bool videoEvents =
    AddEvents({{"IsV4VCAvailable", IsV4VCAvailable}, {"CollectV4VC", CollectV4VC}});

}  // namespace
}  // namespace Services

/*
 * Pays players coins for watched videos, within a limit. IsV4VCAvailable, CollectV4VC and the
 * player block all rely on HasVideoLeft, which counts the watched moments that are still recent;
 * CollectV4VC adds a moment and so uses up one video. Coins for the hourly source come from
 * OfferVideoForHourlyCoins, which leaves them in the player's record until a video collects them.
 */
#include "services/backend/videos/Videos.h"

#include "services/backend/events/Features.h"
#include "services/backend/store/LeagueBonus.h"

namespace Services {
namespace {

using boost::json::object;

struct VideoRecord {
    std::vector<Seconds> watched;  // the earliest first
    Coins hourlyCoins = 0;         // what a video adds to the last hourly coins; 0 when it has
};
BOOST_DESCRIBE_STRUCT(VideoRecord, (), (watched, hourlyCoins))
constexpr Mark<VideoRecord> kVideos{"videos"};

// The videos that still count against the limit.
std::vector<Seconds> RecentVideos(const Act& act) {
    // This is a copy, so asking changes nothing; only CollectV4VC drops old moments from the
    // record. With `secondsToVideo` at 3600, a video watched at 1000 counts until 4599 and no
    // longer at 4600.
    std::vector<Seconds> recent = act.player.Read(kVideos).watched;
    std::erase_if(recent, [&](Seconds at) { return at + act.offers.Money().secondsToVideo <= act.now; });
    return recent;
}

bool HasVideoLeft(const Act& act) { return std::ssize(RecentVideos(act)) < act.offers.Money().videoLimit; }

constexpr std::int64_t kSources = 6, kHourlyBonus = 1, kLink = 4;  // of videos

bool IsForHourlyCoins(const EventCall& call) {
    const auto source = call.Number("V4VCSource");
    if (source < 0 || source >= kSources) throw Refusal("V4VCSource", "UNKNOWN");
    return source == kHourlyBonus;
}

// A link may name a sum of its own. Anybody can write a link, so only sums of the configuration count.
Coins CoinsForVideo(const EventCall& call) {
    const auto promised = call.request.GetLong("Value");
    const auto sums = NumbersIn(call.offers.GameConfig("Store_NewData_V4VC"), "LinkValues");
    // A sum that is not listed is no error: the video then pays the usual coins.
    const bool counts =
        call.Number("V4VCSource") == kLink && promised && std::ranges::count(sums, *promised) > 0;
    return counts ? *promised : call.offers.Money().coinsForVideo;
}

bool IsVideoOnOffer(const EventCall& call) {
    return (!IsForHourlyCoins(call) || call.player.Read(kVideos).hourlyCoins > 0) && HasVideoLeft(call);
}

object IsV4VCAvailable(EventCall& call) {
    boost::json::array moments;
    for (Seconds at : RecentVideos(call)) moments.emplace_back(MomentText(at));
    return {{"result", {{"isV4VCAvailable", IsVideoOnOffer(call)}, {"v4VCTimeStamps", std::move(moments)}}}};
}

object CollectV4VC(EventCall& call) {
    // Must come before any change, as it also refuses an unknown source, by way of
    // IsForHourlyCoins.
    if (!IsVideoOnOffer(call)) throw Refusal("V4VCSource", "NOT_AVAILABLE");
    VideoRecord& record = call.player.Change(kVideos);
    record.watched = RecentVideos(call);
    record.watched.push_back(call.now);

    Coins coins = CoinsForVideo(call);
    coins += LeagueBonus(call, "videoAdBonus", coins);
    // The hourly sum replaces the one with the league bonus, and the 0 left behind keeps it from
    // being paid twice.
    if (IsForHourlyCoins(call)) coins = std::exchange(record.hourlyCoins, 0);
    Pay(call.player, coins);
    return {{"coinsAwarded", coins}, {"player", PlayerBlock(call)}};
}

void DescribeVideos(const Act& act, object& block) { block["v4vcAvailable"] = HasVideoLeft(act); }

[[maybe_unused]] const bool videos =
    AddEvents({{"IsV4VCAvailable", IsV4VCAvailable}, {"CollectV4VC", CollectV4VC}}) &&
    AddFeature("videos", {.describePlayer = DescribeVideos});

}  // namespace

// A new offer replaces an uncollected one instead of adding to it, and is kept even if the answer
// is false.
bool OfferVideoForHourlyCoins(Act& act, Coins coins) {
    act.player.Change(kVideos).hourlyCoins = coins;
    return HasVideoLeft(act);
}

}  // namespace Services

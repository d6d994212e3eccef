/*
 * Finds a picture for a challenge in steps, from the most specific to the most general. A
 * machine's banner comes from the asset bundle, a picture with an address from the shared store of
 * downloads, and the rest from a table that maps kinds to the authored icons. While a download
 * runs, the icon of the kind fills in, and the callback brings the better picture later.
 */
#include "game/retention/challenges/DailyChallengesImageController.h"

#include <cctype>
#include <map>

#include "engine/object/Described.h"
#include "game/core/content/BundleManager.h"
#include "game/core/objects/VexelSingleton.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(DailyChallengesImageController, Engine::Component);

namespace {

// Must match the position of the empty row in the table below, counted from 0. A row inserted
// before that one would shift it.
constexpr std::size_t kDefaultIcon = 13;

// The kinds of challenge that each icon stands for, in the order of `Icons`.
const std::vector<std::string_view> kKindsOfIcons[] = {
    {"SPINMACHINE", "SPIN"},
    {"WIN", "WINMACHINE", "WINCOINSMACHINE", "WINCOINS"},
    {"WININAROW", "WININAROWMACHINE"},
    {"COLLECTGIFTS"},
    {"BET"},
    {"MAXBETMACHINE", "MAXBET"},
    {"TRIGGERBIGWINS", "TRIGGERBIGWINSMACHINE"},
    {"TRIGGERMEGAWINS", "TRIGGERMEGAWINSMACHINE"},
    {"TRIGGEREPICWINS", "TRIGGEREPICWINSMACHINE"},
    {"TRIGGERFREESPIN", "TRIGGERFREESPINMACHINE"},
    {"LEVELUP"},
    {"FINDWILDSYMBOLS", "FINDWILDSYMBOLSMACHINE", "WIN WITH WILDS"},
    {"FINDBONUSSYMBOLS", "FINDBONUSSYMBOLSMACHINE", "TRIGGERBONUSGAMES", "TRIGGERBONUSGAMESMACHINE",
     "COLLECTLOBBYBONUS"},
    {},  // the last icon stands for all other kinds
    {"WINCOINS1SPIN"},
    {"SPIN1MBET", "SPIN100KBET"},
    {"WINCOINS100KBET", "WINCOINS1MBET", "WIN1MBET", "WIN100KBET"}};

// Downloaded icons are kept until the game ends, and shared by all `DailyChallengesImageController`s.
struct DownloadedIcons : VexelSingleton<DownloadedIcons> {
    // Keyed by short code and not by address, so challenges with the same code share one picture.
    std::map<std::string, DailyChallengesImageController::Icon> byShortCode;
};

}  // namespace

DailyChallengesImageController::Icon DailyChallengesImageController::GetImage(
    const std::string& machineName, const std::string& imageUrl, const std::string& challengeKey,
    const std::string& imgShortCode, std::function<void(Icon)> downloaded) {
    // For a machine called "Abc" the asset is "Abc/Lobby/DailyChallenges_Abc". If the bundle has
    // no such picture, the search goes on below.
    if (!machineName.empty())
        if (Icon banner = BundleManager::Instance()->LoadAsset<Engine::Picture>(
                "dailychallengebanners", machineName + "/Lobby/DailyChallenges_" + machineName))
            return banner;
    if (imageUrl.empty()) return GetLocalImage(challengeKey);

    const auto& known = DownloadedIcons::Instance()->byShortCode;
    if (const auto icon = known.find(imgShortCode); icon != known.end()) return icon->second;
    // The code and the callback are copied, because the arguments are references that may be gone
    // when the download ends. A second request for the same code before that starts another
    // download; `emplace` then keeps the first picture stored.
    StartRoutine(SlotsUtils::DownloadSprite(imageUrl, [imgShortCode, downloaded](Icon icon) {
        // A failed download stores nothing, so the next request for this code tries again, and the
        // icon of the kind stays.
        if (!icon) return;
        DownloadedIcons::Instance()->byShortCode.emplace(imgShortCode, icon);
        if (downloaded) downloaded(icon);
    }));
    return GetLocalImage(challengeKey);
}

DailyChallengesImageController::Icon DailyChallengesImageController::GetLocalImage(
    std::string challengeKey) const {
    // The table is in capitals, so "spinMachine" becomes "SPINMACHINE" and gets icon 0. The cast
    // is needed because `std::toupper` is undefined for negative values, which a plain `char` may
    // hold.
    for (char& letter : challengeKey) letter = char(std::toupper(std::uint8_t(letter)));
    std::size_t index = kDefaultIcon;
    // A key that is in no row keeps the default index.
    for (std::size_t icon = 0; icon < std::size(kKindsOfIcons); ++icon)
        if (std::ranges::count(kKindsOfIcons[icon], challengeKey) > 0) index = icon;
    return index < Icons.size() ? Icons[index] : nullptr;
}

}  // namespace Slots

/*
 * Answers what the lobby asks about a machine: whether it can be entered, whether its jackpot runs
 * and which banner it has. The answers are worked out anew at each call from the record, the
 * player's level, the tutorial and the backend's clock, so they can change between two calls.
 */
#include "game/state/machines/MachineProfile.h"

#include "game/core/json/RecordType.h"
#include "game/core/text/EnumByName.h"
#include "game/core/text/Parse.h"
#include "game/state/GameConfigs.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/FTUEManager.h"

namespace Slots {

RECORD(MachineProfile, (),
       (name, coinsPerLine, maxBetMultiplier, ante, unlockLevel, opensAtLevel, keyCost, expirationDate,
        displayName, machineDescription, isTall, newMachineText, topBannerText, topBannerType, isComingSoon,
        priorityIndex, isPremium, VIPTier, jackpotEnabled, autoSpinStopTiming, assetBundles, betOverrides,
        showInLobby, IsNew, BannerMin, BannerMax, BannerRateInc, BannerAccRate, MathModels));

bool MachineProfile::CanPlay() const {
    // Comes first because a running offer or a purchase outranks both the tutorial and the level.
    if (HasValidExpiration() || TheGameState().VirtualGoodMachines.contains(name)) return true;
    const FTUEManager& tutorial = FTUEManager::Instance();
    const std::string machine = tutorial.Enabled ? tutorial.FunnelMachineId() : "";
    // An empty name means that the tutorial leaves the choice free. The machine it leads to still
    // has to pass the level test below.
    if (!machine.empty() && machine != name) return false;
    return TheGameState().Level() >= unlockLevel;
}

bool MachineProfile::IsJackpotEnabled() const {
    if (!jackpotEnabled) return false;
    // The machine's own flag is not enough: the common configuration has to be there and enabled
    // too.
    const auto config = GlobalData::Instance()->GetData<JackpotConfig>(GlobalData::s_JackpotConfig);
    return config && config->enabled;
}

// At exactly zero time left the offer is already over.
bool MachineProfile::HasValidExpiration() const { return TimeUntilExpires() > Engine::TimeSpan(0); }
Engine::TimeSpan MachineProfile::TimeUntilExpires() const {
    return GetExpirationDate() - ServerDateTime::Instance().Now();
}
Engine::Instant MachineProfile::GetExpirationDate() const {
    return GameUtils::ParseDateTime(expirationDate, Engine::Instant());
}

TopBannerType MachineProfile::GetTopBannerType() const {
    const auto type = EnumByName<TopBannerType>(topBannerType);
    // An empty type is normal and stays silent, while an unknown one is logged. Both end up as
    // None.
    if (!type && !topBannerType.empty()) LogInvalidType(topBannerType);
    return type.value_or(TopBannerType::None);
}

bool MachineProfile::Same(const MachineProfile* machineProfile) const {
    return machineProfile && machineProfile->name == name;
}

}  // namespace Slots

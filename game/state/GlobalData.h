#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/json/LooseValue.h"
#include "game/core/json/RecordValue.h"
#include "game/core/objects/VexelSingleton.h"
#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

struct Product;
struct PurchaseReceipt;

// What the backend publishes for all players: its property sets, member by member, each read as the record
// that its reader needs. It also leads to the products of the app store.
//
//     if (const auto keys = GlobalData::Instance()->GetData<KeyConfig>(GlobalData::s_KeyConfig)) ...
class GlobalData : public VexelSingleton<GlobalData> {
public:
    static constexpr std::string_view PROPERTY_SET_MACHINES = "MachinesConfig",
                                      PROPERTY_SET_GAME_CONFIG = "GameConfig";

    static constexpr std::string_view
        s_BetMultipliers = "BetMultipliers",
        s_EconomyConfiguration = "EconomyConfiguration", s_EconomyLobbyCoin = "EconomyLobbyCoins",
        s_ExperiencePerLevel = "ExperiencePerLevel", s_CoinsAwardedPerLevel = "CoinsAwardedPerLevel",
        s_WinTypeRatios = "WinTypeRatios", s_ShowAllMachinesUnlocked = "ShowAllMachinesUnlocked",
        s_GameLoadingConfig = "GameLoadingConfig", s_LocalNotificationsConfig = "LocalNotificationsConfig",
        s_KillSwitchConfig = "KillSwitchConfig", s_PromptConfig = "PromptConfig",
        s_MachineEnteredConfig = "MachineEnteredConfig", s_PlayerProfileConfig = "PlayerProfileConfig",
        s_AutoSpinConfig = "AutoSpinConfiguration", s_DailyChallengesConfig = "DailyChallengesConfig",
        s_FavoritesConfig = "FavoritesConfig", s_JackpotConfig = "JackpotConfig", s_VavurData = "VavurData",
        s_LobbyPromoCarouselConfig = "LobbyPromoCarouselConfig",
        s_NormalDailySpinData_Values = "DailySpinConfiguration",
        s_PremiumDailySpinData_Values = "PremiumDailySpinConfiguration",
        s_Store_NewData_V4VC = "Store_NewData_V4VC", s_GiftingConfig = "GiftingConfig",
        s_FTUEClientConfiguration = "FTUEClientConfiguration", s_FTUEConfiguration = "FtueConfiguration",
        s_DailySpinFriendsConfig = "DailySpinFriendsConfig", s_FriendPickerConfig = "FriendPickerConfig",
        s_KeyConfig = "KeyConfig", s_LeaguesConfig = "LeaguesConfig", s_LeaguesSettings = "LeaguesSettings",
        s_SocialConfig = "SocialMenuConfig";

    // ---- Fetching: GlobalDataBackend.cpp ----

    // Once for each property set: whether it is there now. Sets that have arrived are not fetched again.
    void GetAllPropertySetData(std::function<void(bool)> doneCallBackAction);
    void GetPropertySetData(const std::string& propertySetName, std::function<void(bool)> donecallback);
    static std::vector<std::string> PropertySetList();

    // Only these members, of "GameConfig" or another set, as they are at the backend now.
    void UpdateData(const std::string& key, std::function<void(bool)> finished);
    void UpdateData(const std::string& propertySet, std::vector<std::string> keys,
                    std::function<void(bool)> finished);

    // ---- Reading ----

    // None, with a line in the log, for a member that is missing or is no such record. It is read anew each
    // time: who needs it often keeps it.
    template <class T>
    std::shared_ptr<T> GetData(std::string_view key) const;
    const std::string* GetJSON(std::string_view key) const;

    // ---- The app store: GlobalDataStore.cpp ----

    void FetchProducts(std::function<void(bool, const AggregateError*)> finished);  // no error: nullptr
    bool HasProducts() const { return Products && !Products->empty(); }
    std::string GetProductPriceString(const Product* product, std::optional<double> price = {}) const;
    void Purchase(std::shared_ptr<Product> product,
                  std::function<void(std::shared_ptr<PurchaseReceipt>, const AggregateError*)> finished);

    using Members = std::map<std::string, std::string, std::less<>>;
    std::optional<Members> MasterDictionary;  // JSON by member; none before the first answer
    std::optional<std::vector<std::shared_ptr<Product>>> Products;

private:
    bool Read(std::string_view key, void* record, const RecordValue& type) const;
    void Keep(const Dictionary& members);

    std::set<std::string> _arrived;  // names of property sets
};

template <class T>
std::shared_ptr<T> GlobalData::GetData(std::string_view key) const {
    auto record = std::make_shared<T>();
    return Read(key, record.get(), recordValue<T>) ? record : nullptr;
}

}  // namespace Slots

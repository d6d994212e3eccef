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

// Data that the backend publishes for all players. They come in property sets, whose members are read one by
// one as records. This class also reaches the products of the app store.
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

    // Calls back once for each property set, and tells whether it is there. Sets that are already there are
    // not fetched again.
    void GetAllPropertySetData(std::function<void(bool)> doneCallBackAction);
    void GetPropertySetData(const std::string& propertySetName, std::function<void(bool)> donecallback);
    static std::vector<std::string> PropertySetList();

    // Fetches only these members anew, from "GameConfig" or another property set.
    void UpdateData(const std::string& key, std::function<void(bool)> finished);
    void UpdateData(const std::string& propertySet, std::vector<std::string> keys,
                    std::function<void(bool)> finished);

    // ---- Reading ----

    // Null, with a line in the log, if the member is missing or doesn't fit the record. Every call parses the
    // JSON again, so keep the record if you need it often.
    template <class T>
    std::shared_ptr<T> GetData(std::string_view key) const;
    const std::string* GetJSON(std::string_view key) const;

    // ---- The app store: GlobalDataStore.cpp ----

    // The error is null on success.
    void FetchProducts(std::function<void(bool, const AggregateError*)> finished);
    bool HasProducts() const { return Products && !Products->empty(); }
    std::string GetProductPriceString(const Product* product, std::optional<double> price = {}) const;
    void Purchase(std::shared_ptr<Product> product,
                  std::function<void(std::shared_ptr<PurchaseReceipt>, const AggregateError*)> finished);

    using Members = std::map<std::string, std::string, std::less<>>;
    std::optional<Members> MasterDictionary;  // JSON texts by member; empty before the first reply
    std::optional<std::vector<std::shared_ptr<Product>>> Products;

private:
    bool Read(std::string_view key, void* record, const RecordValue& type) const;
    void Keep(const Dictionary& members);

    std::set<std::string> _arrived;  // names of the property sets that are there
};

template <class T>
std::shared_ptr<T> GlobalData::GetData(std::string_view key) const {
    auto record = std::make_shared<T>();
    return Read(key, record.get(), recordValue<T>) ? record : nullptr;
}

}  // namespace Slots

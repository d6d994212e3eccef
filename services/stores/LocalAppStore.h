#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/storage/Cryptography.h"
#include "services/backend/Fault.h"
#include "services/storage/Database.h"

namespace Services {

class GSData;

// Reads the "price" of a good, which is in the only member of its property set, whatever that is called.
std::int64_t PriceInCents(const GSData& good);

struct AppStoreProduct {
    std::string id, title, description;
    std::int64_t cents = 0;

    std::string Price() const;  // "$4.99"
};

// A payment in the ledger.
struct AppStoreOrder {
    std::int64_t number = 0;  // a running number
    std::string id{}, product{}, payer{};
    std::string token{};      // known only to the payer
    std::int64_t paidAt = 0;  // seconds since 1970
    // Data that the game has added, and the game's own id, which is part of them.
    std::string customData{}, payload{};
    std::string receipt{}, signature{};  // the purchase data, and the store's signature of them

    bool operator==(const AppStoreOrder&) const = default;
};

// The app store of this machine. It sells the backend's goods for play money, signs the receipts, and keeps a
// purchase until the game has consumed it. May be called on any thread; callbacks come on the main thread.
class LocalAppStore : public std::enable_shared_from_this<LocalAppStore> {
public:
    // `goods` is the backend's store.json.
    LocalAppStore(const std::filesystem::path& ledger, const std::filesystem::path& goods,
                  std::string application);

    static void Install(std::shared_ptr<LocalAppStore> store);  // null removes it from the device
    static bool IsInstalled();
    static std::shared_ptr<LocalAppStore> OnThisDevice();  // throws if there is none

    std::string PublicKey() const;  // as Base64
    const std::string& Payer() const { return _payer; }

    // ---- For the plugins ----

    enum class Trouble { kCancelled, kDeclined, kUnknownProduct, kUnreachable };
    using Failed = std::function<void(Trouble)>;

    // After so many seconds without an answer, the store is reported as unreachable. The answer may still
    // follow.
    static constexpr double kPatience = 20;

    void FindProducts(const std::vector<std::string>& ids,
                      std::function<void(const std::vector<AppStoreProduct>&)> found, Failed failed);

    // Asks the player with the purchase sheet. A payment is written to the ledger before `paid` is called.
    void Sell(std::string product, std::string customData, std::function<void(const AppStoreOrder&)> paid,
              Failed failed);

    struct Page {
        std::vector<AppStoreOrder> orders;
        bool hasMore = false;
    };
    Page HeldAfter(std::int64_t number);

    void Consume(const std::string& token);
    void HoldAgain(const AppStoreOrder& order);

    // Some orders may be missing: a part of the ledger could not be read, or it lacks orders that were
    // booked. It notes these, and misses them only once.
    bool MayHaveLostOrders(const std::vector<std::string>& booked);

    // ---- For those who check receipts: none if the store does not vouch for it ----

    std::optional<AppStoreOrder> FindOrder(const std::string& id);
    std::optional<AppStoreOrder> FindByToken(const std::string& token);
    std::optional<AppStoreOrder> FindByReceipt(const std::string& receipt);
    std::optional<AppStoreOrder> FindSigned(const std::string& receipt, const std::string& signature);

    // ---- For tests and scripts ----

    // Sets what goes wrong the next time at a certain step. A refused payment is declined. For a broken one
    // nothing is paid, and the answer is a forged order with a wrong signature.
    enum class Step { kProducts, kPayment, kConsuming, kVerification };
    void SetFault(Step step, Fault fault);
    std::optional<Fault> TakeFault(Step step);

    // Pays without asking and without calling anybody, like a purchase whose answer was lost.
    AppStoreOrder Pay(const std::string& product, const std::string& customData = {});

    std::vector<AppStoreOrder> Ledger() { return Select("1", {}); }
    std::size_t Held() { return Select("NOT consumed", {}).size(); }
    bool OwesAnswers() const { return _owedAnswers > 0; }

    // Runs `work` on the main thread after so many seconds.
    void After(double seconds, std::function<void()> work);

private:
    void BeginLedger();
    void MendOrders();
    AppStoreOrder Mended(AppStoreOrder order) const;
    void Write(const AppStoreOrder& order);
    void Charge(const std::string& product, const std::string& customData,
                std::function<void(const AppStoreOrder&)> paid, Failed failed);
    AppStoreOrder MakeOrder(const std::string& product, const std::string& customData) const;
    void Sign(AppStoreOrder& order) const;
    void Deliver(const std::optional<Fault>& fault, std::function<void()> answer, Failed failed);
    std::vector<AppStoreOrder> Select(const char* condition, std::optional<std::string> value);

    std::map<std::string, AppStoreProduct> _products;
    const std::string _application;
    Engine::SigningKey _key;
    std::string _payer;

    std::mutex _mutex;
    Database _ledger;
    std::multimap<Step, Fault> _faults;
    std::atomic<int> _owedAnswers = 0;
};

}  // namespace Services

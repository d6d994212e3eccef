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

// A good of the backend has its "price" in the one member of its property set, whatever that is called.
std::int64_t PriceInCents(const GSData& good);

struct AppStoreProduct {
    std::string id, title, description;
    std::int64_t cents = 0;

    std::string Price() const;  // "$4.99"
};

// A payment, as the ledger has it.
struct AppStoreOrder {
    std::int64_t number = 0;  // counts them
    std::string id{}, product{}, payer{};
    std::string token{};                  // known to the payer alone
    std::int64_t paidAt = 0;              // seconds since 1970
    std::string customData{}, payload{};  // what the game has said of it, and the game's own id in that
    std::string receipt{}, signature{};   // the purchase data, and the store's word for them
};

// The app store on this machine. It sells the backend's goods for play money, signs its receipts, and holds a
// purchase until the game has consumed it. May be asked by any thread; its callbacks come on the main one.
class LocalAppStore : public std::enable_shared_from_this<LocalAppStore> {
public:
    // `goods` is the backend's store.json.
    LocalAppStore(const std::filesystem::path& ledger, const std::filesystem::path& goods,
                  std::string application);

    static void Install(std::shared_ptr<LocalAppStore> store);  // none: the device has none any more
    static bool IsInstalled();
    static std::shared_ptr<LocalAppStore> OnThisDevice();  // throws if there is none

    std::string PublicKey() const;  // as Base64
    const std::string& Payer() const { return _payer; }

    // ---- For the plugins ----

    enum class Trouble { kCancelled, kDeclined, kUnknownProduct, kUnreachable };
    using Failed = std::function<void(Trouble)>;

    // An answer that has not come after so many seconds is given up as unreachable. It may still follow.
    static constexpr double kPatience = 20;

    void FindProducts(const std::vector<std::string>& ids,
                      std::function<void(const std::vector<AppStoreProduct>&)> found, Failed failed);

    // Shows the sheet. A payment is in the ledger before anybody hears of it.
    void Sell(std::string product, std::string customData, std::function<void(const AppStoreOrder&)> paid,
              Failed failed);

    struct Page {
        std::vector<AppStoreOrder> orders;
        bool hasMore = false;
    };
    Page HeldAfter(std::int64_t number);

    void Consume(const std::string& token);

    // ---- For those who check receipts: none if the store does not vouch for it ----

    std::optional<AppStoreOrder> FindOrder(const std::string& id);
    std::optional<AppStoreOrder> FindByToken(const std::string& token);
    std::optional<AppStoreOrder> FindByReceipt(const std::string& receipt);
    std::optional<AppStoreOrder> FindSigned(const std::string& receipt, const std::string& signature);

    // ---- For tests and scripts ----

    // Of the next time. A payment that is refused is declined; one that is broken is not made, and its answer
    // is a forgery whose signature does not fit.
    enum class Step { kProducts, kPayment, kConsuming, kVerification };
    void SetFault(Step step, Fault fault);
    std::optional<Fault> TakeFault(Step step);

    // Without the sheet and without an answer, as on another day.
    AppStoreOrder Pay(const std::string& product, const std::string& customData = {});

    std::vector<AppStoreOrder> Ledger() { return Select("1", {}); }
    std::size_t Held() { return Select("NOT consumed", {}).size(); }
    bool OwesAnswers() const { return _owedAnswers > 0; }

    // On the main thread, so many seconds from now.
    void After(double seconds, std::function<void()> work);

private:
    void BeginLedger();
    void Charge(const std::string& product, const std::string& customData,
                std::function<void(const AppStoreOrder&)> paid, Failed failed);
    AppStoreOrder MakeOrder(const std::string& product, const std::string& customData) const;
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

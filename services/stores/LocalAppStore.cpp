/*
 * Sells goods for play money and books payments as signed orders in a database ledger. A sale goes
 * from Sell through the purchase sheet to Charge; Pay then writes the order, and Deliver passes on
 * the answer, at once or as a planned fault demands. HeldAfter returns the order until Consume
 * marks its row. The key and payer are settled in the constructor and stay fixed; _mutex guards
 * the ledger and the faults. It is not recursive, so Select and TakeFault must not be called while
 * it is held.
 */
#include "services/stores/LocalAppStore.h"

#include <cmath>

#include <fmt/format.h>
#include <boost/json.hpp>

#include "engine/app/Device.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "engine/tasks/MainThread.h"
#include "services/backend/client/GSData.h"
#include "services/backend/spins/MachineModels.h"
#include "services/stores/PurchaseSheet.h"

namespace Services {
namespace {

constexpr std::size_t kOrdersOnAPage = 2;

// A null number lets the database choose one, as Write does for new orders. Several rows may have
// a null token although it is unique, which the notes of MayHaveLostOrders rely on.
constexpr const char* kLedgerSteps[] = {
    // 1: the first ledgers have these tables, but no version.
    R"(
    CREATE TABLE IF NOT EXISTS store (secret_key TEXT, public_key TEXT, payer TEXT);
    CREATE TABLE IF NOT EXISTS purchase (
        number INTEGER PRIMARY KEY, id TEXT UNIQUE, product TEXT, payer TEXT, token TEXT UNIQUE, paid_at INTEGER,
        custom_data TEXT, payload TEXT, receipt TEXT, signature TEXT, consumed INTEGER DEFAULT 0);
)",
};

std::mutex installedMutex;
std::shared_ptr<LocalAppStore> installed;

std::string RandomDigits(std::size_t bytes) { return Engine::Hexadecimal(Engine::RandomBytes(bytes)); }

std::optional<AppStoreOrder> FirstOf(const std::vector<AppStoreOrder>& orders) {
    return orders.empty() ? std::nullopt : std::optional(orders.front());
}

bool IsOffline() { return Engine::TheDevice().Network() == Engine::Reachability::kNone; }

}  // namespace

std::int64_t PriceInCents(const GSData& good) {
    const GSData properties = good.GetGSData("propertySet");
    // The first member with a price counts. Rounding matters: 0.29 * 100 is a little below 29 as a
    // double, and cutting it off would give 28.
    for (const std::string& name : properties.Keys())
        if (const auto price = properties.GetGSData(name).GetDouble("price"))
            return std::llround(*price * 100);
    return 0;
}

std::string AppStoreProduct::Price() const { return fmt::format("${}.{:02}", cents / 100, cents % 100); }

LocalAppStore::LocalAppStore(const std::filesystem::path& ledger, const std::filesystem::path& goods,
                             std::string application)
    : _application(std::move(application)), _ledger(ledger, kLedgerSteps) {
    for (const GSData& good :
         GSData(ReadJsonFile(goods)).GetGSDataList("virtualGoods").value_or(std::vector<GSData>()))
        for (const char* store : {"googlePlayProductId", "zaviruStoreProductId", "iosAppStoreProductId"})
            if (const auto id = good.GetString(store))
                _products[*id] = {*id, good.GetString("title").value_or(good.GetString("name").value_or("")),
                                  good.GetString("description").value_or(""), PriceInCents(good)};

    auto own = _ledger.Prepare("SELECT secret_key, public_key, payer FROM store");
    own.ForEachSound([&] {
        const Engine::SigningKey key{Engine::FromHexadecimal(own.Text(0)),
                                     Engine::FromHexadecimal(own.Text(1))};
        // A trial signature shows that both halves of the key match before either is kept. _payer
        // is set last, so it stays empty unless a usable row was read, which is the sign to begin
        // anew below.
        if (!Engine::Verify("receipt", Engine::Sign("receipt", key.secretKey), key.publicKey))
            throw std::runtime_error("the store's keys don't belong together");
        _key = key;
        _payer = own.Text(2);
    });
    // Mending checks signatures with _key and writes _payer into the orders, so both must be
    // settled first.
    if (_payer.empty()) BeginLedger();
    MendOrders();
}

void LocalAppStore::BeginLedger() {
    _key = Engine::MakeSigningKey();
    _payer = "payer/" + RandomDigits(8);
    // The new key and the new signatures are committed together; a stop in between would leave
    // orders that don't match the stored key.
    Transaction transaction(_ledger);
    _ledger.PutRowsAside("store", "1");
    _ledger
        .Prepare("INSERT INTO store VALUES (?, ?, ?)")(Engine::Hexadecimal(_key.secretKey),
                                                       Engine::Hexadecimal(_key.publicKey), _payer)
        .Run();
    // If the old key is lost, all earlier orders are signed again with the new one.
    for (const AppStoreOrder& order : Ledger())
        _ledger
            .Prepare("UPDATE purchase SET payer = ?, signature = ? WHERE number = ?")(
                _payer, Engine::Base64(Engine::Sign(order.receipt, _key.secretKey)), order.number)
            .Run();
    transaction.Commit();
}

// One damaged order must not keep back the others, which the game gets with it.
void LocalAppStore::MendOrders() {
    for (const AppStoreOrder& written : Select("NOT consumed", {})) {
        const AppStoreOrder order = Mended(written);
        if (order == written) continue;
        Engine::LogError("the order " + order.id + " was damaged");
        Transaction transaction(_ledger);
        // The old row must go before Write inserts the mended one with the same number, which is
        // the primary key. Write leaves consumed at 0, which is right because the loop selects
        // unconsumed orders.
        _ledger.PutRowsAside("purchase", "number = ?", written.number);
        Write(order);
        transaction.Commit();
    }
}

// What the game needs of an order is written down twice: in the receipt, and beside it. The signature tells
// whether it is the receipt that can be trusted.
AppStoreOrder LocalAppStore::Mended(AppStoreOrder order) const {
    order.payer = _payer;
    if (!order.customData.empty() && !GSData::Parse(order.customData)) order.customData.clear();
    const auto signature = Engine::FromBase64(order.signature);
    // If the signature fails, the columns count and a new receipt is made from them. If it holds,
    // the receipt overrides the columns below, and a field that it lacks keeps the column's value.
    if (!signature || !Engine::Verify(order.receipt, *signature, _key.publicKey)) {
        Sign(order);
        return order;
    }
    const GSData receipt = GSData::Parse(order.receipt);
    order.id = receipt.GetString("orderId").value_or(order.id);
    order.product = receipt.GetString("productId").value_or(order.product);
    order.token = receipt.GetString("purchaseToken").value_or(order.token);
    order.payload = receipt.GetString("developerPayload").value_or(order.payload);
    // The receipt has milliseconds: 1700000 gives 1700. The fallback is multiplied first, so that
    // the division returns it unchanged.
    order.paidAt = receipt.GetLong("purchaseTime").value_or(order.paidAt * 1000) / 1000;
    return order;
}

void LocalAppStore::Install(std::shared_ptr<LocalAppStore> store) {
    const std::scoped_lock lock(installedMutex);
    installed = std::move(store);
}

bool LocalAppStore::IsInstalled() {
    const std::scoped_lock lock(installedMutex);
    return installed != nullptr;
}

std::shared_ptr<LocalAppStore> LocalAppStore::OnThisDevice() {
    const std::scoped_lock lock(installedMutex);
    if (!installed) throw std::runtime_error("this device has no app store");
    return installed;
}

std::string LocalAppStore::PublicKey() const { return Engine::Base64(_key.publicKey); }

// ---- Selling ----

void LocalAppStore::FindProducts(const std::vector<std::string>& ids,
                                 std::function<void(const std::vector<AppStoreProduct>&)> found,
                                 Failed failed) {
    // Unknown ids are left out, so `found` may get fewer products than were asked for, or none.
    // _products doesn't change after the constructor and needs no lock.
    std::vector<AppStoreProduct> products;
    for (const std::string& id : ids)
        if (const auto known = _products.find(id); known != _products.end())
            products.push_back(known->second);
    Engine::MainThread::Post([self = shared_from_this(), products, found, failed] {
        // The fault is taken before the network is checked, so being offline uses it up. In Charge
        // it is the other way round, and the fault waits for the next payment.
        const auto fault = self->TakeFault(Step::kProducts);
        if (IsOffline() || (fault && (fault->kind == Fault::kRefuse || fault->kind == Fault::kBroken)))
            return failed(Trouble::kUnreachable);
        self->Deliver(
            fault, [found, products] { found(products); }, failed);
    });
}

void LocalAppStore::Sell(std::string product, std::string customData,
                         std::function<void(const AppStoreOrder&)> paid, Failed failed) {
    Engine::MainThread::Post([=, self = shared_from_this()] {
        const auto known = self->_products.find(product);
        if (known == self->_products.end()) return failed(Trouble::kUnknownProduct);
        const bool isShown = PurchaseSheet::Show(known->second, [=](bool pays) {
            if (!pays) return failed(Trouble::kCancelled);
            self->Charge(product, customData, paid, failed);
        });
        if (!isShown) failed(Trouble::kUnreachable);
    });
}

void LocalAppStore::Charge(const std::string& product, const std::string& customData,
                           std::function<void(const AppStoreOrder&)> paid, Failed failed) try {
    if (IsOffline()) return failed(Trouble::kUnreachable);
    const auto fault = TakeFault(Step::kPayment);
    if (fault && fault->kind == Fault::kRefuse) return failed(Trouble::kDeclined);
    if (fault && fault->kind == Fault::kBroken) {
        // The forged order is signed with a throwaway key and isn't written to the ledger, so
        // neither FindSigned nor FindByReceipt will find it.
        AppStoreOrder forged = MakeOrder(product, customData);
        forged.signature = Engine::Base64(Engine::Sign(forged.receipt, Engine::MakeSigningKey().secretKey));
        return paid(forged);
    }
    // Pay runs while the lambda is built, before Deliver looks at the fault. An order whose answer
    // is late or lost is therefore in the ledger already, and the game can get it through
    // HeldAfter.
    Deliver(
        fault, [paid, order = Pay(product, customData)] { paid(order); }, failed);
} catch (...) {
    Engine::LogCurrentException("the app store, taking a payment");
    failed(Trouble::kDeclined);
}

// The returned order still has number 0, because the ledger chooses the number on insertion.
// HoldAgain goes by number, so it needs an order read back by Select.
AppStoreOrder LocalAppStore::Pay(const std::string& product, const std::string& customData) {
    const AppStoreOrder order = MakeOrder(product, customData);
    const std::scoped_lock lock(_mutex);
    Write(order);
    return order;
}

void LocalAppStore::Write(const AppStoreOrder& order) {
    _ledger
        .Prepare(
            "INSERT INTO purchase (number, id, product, payer, token, paid_at, custom_data, payload, "
            "receipt, signature) VALUES (nullif(?, 0), ?, ?, ?, ?, ?, ?, ?, ?, ?)")(
            order.number, order.id, order.product, order.payer, order.token, order.paidAt, order.customData,
            order.payload, order.receipt, order.signature)
        .Run();
}

AppStoreOrder LocalAppStore::MakeOrder(const std::string& product, const std::string& customData) const {
    AppStoreOrder order{.id = "LQ." + RandomDigits(8),
                        .product = product,
                        .payer = _payer,
                        .token = RandomDigits(24),
                        .paidAt = Engine::Now().time_since_epoch() / std::chrono::seconds(1),
                        .customData = customData};
    // Custom data with the KVNTransactionId "T7" make the payload "T7"; without one it is the
    // order's id.
    order.payload = GSData::Parse(customData).GetString("KVNTransactionId").value_or(order.id);
    Sign(order);
    return order;
}

// Must be called again when a field used here changes: the signature covers the exact text, and
// FindByReceipt compares it as a whole. Mended reads the same member names back.
void LocalAppStore::Sign(AppStoreOrder& order) const {
    order.receipt = boost::json::serialize(boost::json::object{{"orderId", order.id},
                                                               {"packageName", _application},
                                                               {"productId", order.product},
                                                               {"purchaseTime", order.paidAt * 1000},
                                                               {"developerPayload", order.payload},
                                                               {"purchaseToken", order.token}});
    order.signature = Engine::Base64(Engine::Sign(order.receipt, _key.secretKey));
}

void LocalAppStore::Deliver(const std::optional<Fault>& fault, std::function<void()> answer, Failed failed) {
    if (!fault) return answer();
    // With kPatience at 20, a kLate of 5 seconds answers after 5. With 30 seconds both lines
    // apply: `failed` is called after 20 and the answer after 30, so callers must bear both.
    // kSilent brings only the failure. Callers deal with kRefuse and kBroken beforehand.
    if (fault->kind == Fault::kSilent || fault->seconds > kPatience)
        After(kPatience, [failed] { failed(Trouble::kUnreachable); });
    if (fault->kind == Fault::kLate) After(fault->seconds, std::move(answer));
}

void LocalAppStore::After(double seconds, std::function<void()> work) {
    // Counted at once on the calling thread, so OwesAnswers is true before the main thread reaches
    // the post. The count falls before `work` runs, so work that calls After again is counted
    // anew.
    ++_owedAnswers;
    Engine::MainThread::Post([self = shared_from_this(), seconds, work = std::move(work)] {
        RunAt(Engine::Time().real + seconds, [self, work] {
            --self->_owedAnswers;
            work();
        });
    });
}

// ---- The ledger ----

LocalAppStore::Page LocalAppStore::HeldAfter(std::int64_t number) {
    // The page starts after a number, not at an offset, so consuming orders between two pages
    // skips none. With 1, 2 and 3 held, HeldAfter(0) gives 1 and 2 with hasMore set, and
    // HeldAfter(2) gives 3 without it.
    Page page{Select("NOT consumed AND number > CAST(? AS INTEGER)", std::to_string(number))};
    page.hasMore = page.orders.size() > kOrdersOnAPage;
    if (page.hasMore) page.orders.resize(kOrdersOnAPage);
    return page;
}

void LocalAppStore::Consume(const std::string& token) {
    // TakeFault locks _mutex itself, so it must come before the lock. A fault of any kind throws
    // here, and the order stays held.
    if (TakeFault(Step::kConsuming)) throw std::runtime_error("the app store has not consumed the purchase");
    const std::scoped_lock lock(_mutex);
    _ledger.Prepare("UPDATE purchase SET consumed = 1 WHERE token = ?")(token).Run();
}

void LocalAppStore::HoldAgain(const AppStoreOrder& order) {
    const std::scoped_lock lock(_mutex);
    _ledger.Prepare("UPDATE purchase SET consumed = 0 WHERE number = ?")(order.number).Run();
}

bool LocalAppStore::MayHaveLostOrders(const std::vector<std::string>& booked) {
    const std::scoped_lock lock(_mutex);
    bool lacksAny = false;
    auto find = _ledger.Prepare("SELECT 1 FROM purchase WHERE id = ?");
    auto note = _ledger.Prepare("INSERT INTO purchase (id, consumed) VALUES (?, 1)");
    Transaction transaction(_ledger);
    for (const std::string& id : booked) {
        if (find(id).Next()) continue;
        // The missing id is noted as already consumed, so HeldAfter doesn't return it and the next
        // call finds it. An id that is twice in `booked` is noted once.
        note(id).Run();
        lacksAny = true;
    }
    transaction.Commit();
    return lacksAny || _ledger.HasLostRows();
}

std::optional<AppStoreOrder> LocalAppStore::FindOrder(const std::string& id) {
    return FirstOf(Select("id = ?", id));
}

std::optional<AppStoreOrder> LocalAppStore::FindByToken(const std::string& token) {
    return FirstOf(Select("token = ?", token));
}

std::optional<AppStoreOrder> LocalAppStore::FindByReceipt(const std::string& receipt) {
    return FirstOf(Select("receipt = ?", receipt));
}

std::optional<AppStoreOrder> LocalAppStore::FindSigned(const std::string& receipt,
                                                       const std::string& signature) {
    // A matching signature isn't enough: the order must be in the ledger too, consumed or not.
    const auto bytes = Engine::FromBase64(signature);
    return bytes && Engine::Verify(receipt, *bytes, _key.publicKey) ? FindByReceipt(receipt) : std::nullopt;
}

std::vector<AppStoreOrder> LocalAppStore::Select(const char* condition, std::optional<std::string> value) {
    const std::scoped_lock lock(_mutex);
    // The condition becomes part of the SQL text, so it must be a constant of the code; outside
    // values go through "?" and `value`.
    auto rows =
        _ledger.Prepare(fmt::format("SELECT number, id, product, payer, token, CAST(paid_at AS INTEGER), "
                                    "custom_data, payload, receipt, signature "
                                    "FROM purchase WHERE {} ORDER BY number",
                                    condition));
    if (value) rows(*value);
    std::vector<AppStoreOrder> orders;
    const auto text = [&](int column) { return std::string(rows.Text(column)); };
    rows.ForEachSound([&] {
        // The values fill AppStoreOrder by position, so the selected columns, this list and the
        // struct's members must keep the same order.
        orders.push_back({rows.Number(0), text(1), text(2), text(3), text(4), rows.Number(5), text(6),
                          text(7), text(8), text(9)});
    });
    return orders;
}

// ---- Faults ----

void LocalAppStore::SetFault(Step step, Fault fault) {
    const std::scoped_lock lock(_mutex);
    _faults.emplace(step, fault);
}

std::optional<Fault> LocalAppStore::TakeFault(Step step) {
    const std::scoped_lock lock(_mutex);
    // A multimap keeps equal keys in the order of insertion, so the oldest fault of a step comes
    // first. After kLate and then kRefuse for kPayment, the first payment is late and the second
    // is declined.
    const auto found = _faults.lower_bound(step);
    if (found == _faults.end() || found->first != step) return std::nullopt;
    return _faults.extract(found).mapped();
}

}  // namespace Services

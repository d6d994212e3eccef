/*
 * Adds each purchase it is told of to a file of records; failed ones are written too, so whoever
 * sums up prices has to look at `success`.
 */
#include "services/crash_reports/Answers.h"

#include "services/storage/ServiceRecord.h"

namespace Services {

constexpr ServiceRecord kPurchases("crash_reports/purchases.jsonl");

void Answers::LogPurchase(const Purchase& purchase) {
    kPurchases.Add({{"price", purchase.price},
                    {"currency", purchase.currency},
                    {"success", purchase.success},
                    {"itemName", purchase.itemName},
                    {"itemType", purchase.itemType},
                    {"itemId", purchase.itemId}});
}

}  // namespace Services

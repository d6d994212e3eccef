#pragma once

#include <string>

// Tells the crash-reporting service what players buy. On this machine this is written to
// "services/crash_reports/purchases.jsonl" among the game's files.
namespace Services::Answers {

struct Purchase {
    double price = 0;
    std::string currency;
    bool success = false;
    std::string itemName, itemType, itemId;
};
void LogPurchase(const Purchase& purchase);

}  // namespace Services::Answers

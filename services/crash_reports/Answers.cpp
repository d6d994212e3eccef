#include "services/crash_reports/Answers.h"

#include "engine/object/Log.h"

namespace Services {

// On this computer there is no such service: the log tells what it would get.
void Answers::LogPurchase(const Purchase& purchase) {
    Engine::Log(Engine::LogLevel::Info, "Answers",
                "purchase: " + purchase.itemName + " (" + purchase.itemType + " " + purchase.itemId +
                    ") for " + std::to_string(purchase.price) + " " + purchase.currency +
                    (purchase.success ? "" : ", failed"));
}

}  // namespace Services

/*
 * Answers questions about purchases and keeps no state. A task's failure can contain further
 * nested failures, so both functions that read one flatten it before they look at its causes.
 */
#include <boost/algorithm/string/join.hpp>

#include "engine/tasks/Task.h"
#include "engine/ui/Utf8.h"
#include "game/store/purchase/StoreErrors.h"
#include "game/store/purchase/StoreWiring.h"
#include "game/ui/SlotsUtils.h"

// Tells whether purchases need the app store, and why a purchase has failed.
namespace Slots::SlotsUtils {

bool SkipIAP() { return IsEnterprise() || StoreWiring::Chosen.store == StoreWiring::kEditor; }

bool HasCanceledIAP(const Engine::AggregateError* aggregateException) {
    if (!aggregateException) return false;
    const Engine::AggregateError flattened = aggregateException->Flattened();
    // One cancellation among several causes is enough, wherever it stands.
    return std::ranges::any_of(flattened.Causes(), [](const std::exception_ptr& cause) {
        try {
            std::rethrow_exception(cause);
        } catch (const StorePurchasePaymentCancelledException&) {
            return true;
        } catch (...) {
            return false;
        }
    });
}

std::string GetIAPExceptionString(const Engine::AggregateError* aggregateException, int stringLimit) {
    if (!aggregateException) return "";
    std::vector<std::string> texts;
    const Engine::AggregateError flattened = aggregateException->Flattened();
    for (const auto& cause : flattened.Causes()) texts.push_back(Engine::TextOf(cause));
    const std::string all = boost::algorithm::join(texts, ", ");
    // A negative limit means no limit. The cut is made in decoded text, because cutting bytes
    // could split a character: with a limit of 4, "Käse!" becomes "Käse", which has 5 bytes.
    return stringLimit < 0 ? all : Engine::ToUtf8(Engine::FromUtf8(all).substr(0, std::size_t(stringLimit)));
}

}  // namespace Slots::SlotsUtils

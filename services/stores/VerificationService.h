#pragma once

#include <memory>
#include <string>

#include "engine/http/HttpExchange.h"

namespace Services {

class LocalAppStore;

// Answers at the addresses where app stores confirm their receipts, from the ledger of the local store:
// ".../verifyReceipt" and ".../version/2.0/verify/developer/SECRET/user/PAYER/purchaseToken/TOKEN", also with
// "renew" in place of "verify".
class VerificationService : public Engine::HttpExchange {
public:
    VerificationService(std::shared_ptr<LocalAppStore> store, std::string sharedSecret)
        : _store(std::move(store)), _sharedSecret(std::move(sharedSecret)) {}

    Engine::HttpReply Send(const Engine::HttpRequest& request) override;

private:
    Engine::HttpReply VerifyReceipt(const std::string& body) const;
    Engine::HttpReply VerifyToken(const std::string& url) const;
    void Wait(double seconds) const;

    const std::shared_ptr<LocalAppStore> _store;
    const std::string _sharedSecret;
};

}  // namespace Services

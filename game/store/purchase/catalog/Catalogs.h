#pragma once

#include <optional>

#include "game/store/purchase/PurchaseContracts.h"

namespace Services {
class VirtualGood;
}

namespace Slots {

class IAuthorizationManager;

// The products that one app store sells, from the backend's list of virtual goods.
class GameSparksIAPCatalog : public IIAPCatalog {
public:
    Engine::Task<ProductDefinitions> RetrieveListOfProducts() override;

protected:
    using ProductId = std::optional<std::string> (Services::VirtualGood::*)() const;

    GameSparksIAPCatalog(std::shared_ptr<IAuthorizationManager> authorizationManager, ProductId productId,
                         std::string productsName);

private:
    const std::shared_ptr<IAuthorizationManager> _authorizationManager;
    const ProductId _productId;
    const std::string _productsName;  // used in log messages
};

struct GoogleGameSparksIAPCatalog : GameSparksIAPCatalog {
    explicit GoogleGameSparksIAPCatalog(std::shared_ptr<IAuthorizationManager> authorizationManager);
};

struct ZaviruGameSparksIAPCatalog : GameSparksIAPCatalog {
    explicit ZaviruGameSparksIAPCatalog(std::shared_ptr<IAuthorizationManager> authorizationManager);
};

struct IOSGameSparksIAPCatalog : GameSparksIAPCatalog {
    explicit IOSGameSparksIAPCatalog(std::shared_ptr<IAuthorizationManager> authorizationManager);
};

// A single invented product, for developers without a backend.
struct VexelEditorIAPCatalog : IIAPCatalog {
    Engine::Task<ProductDefinitions> RetrieveListOfProducts() override;
};

}  // namespace Slots

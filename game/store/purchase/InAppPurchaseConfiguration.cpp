/*
 * Stops the wiring of purchases at the first setting that contradicts another or is missing, by
 * throwing before the installer has bound anything from the configuration.
 */
#include "game/store/purchase/InAppPurchaseConfiguration.h"

#include "game/core/Errors.h"

namespace Slots {

void InAppPurchaseConfiguration::ValidateAtWireTime() const {
    // Inside the struct the plain name means the field, but in front of `::` only types count, so
    // `CatalogType::Custom` still finds the enum.
    const bool hasOwnCatalog = CatalogType == CatalogType::Custom;
    const bool hasOwnValidator = ReceiptValidatorType == ReceiptValidatorType::Custom;
    // Without this check, the installer would quietly take the platform's own catalogue, as it
    // does for a null override.
    if (hasOwnCatalog && !InAppPurchaseCatalogOverride)
        throw ArgumentNullError(
            "InAppPurchaseCatalogOverride",
            "InAppPurchaseCatalogOverride cannot be null if the CatalogType specified is set to Custom");
    if (hasOwnValidator && !InAppPurchaseIapReceiptValidatorOverride)
        throw ArgumentNullError("InAppPurchaseIapReceiptValidatorOverride");
    // The installer looks only at the pointer, so this override would win although the type says
    // otherwise.
    if (!hasOwnCatalog && InAppPurchaseCatalogOverride)
        throw ArgumentError(
            "An InAppPurchaseCatalogOverride was provided, but the CatalogType did not equal "
            "CatalogType.Custom. Either remove the override or set the type to Custom");
    if (!hasOwnValidator && InAppPurchaseIapReceiptValidatorOverride)
        throw ArgumentError(
            "An InAppPurchaseIapReceiptValidatorOverride was provided, but the ReceiptValidatorType did not "
            "equal ReceiptValidatorType.Custom. Either remove the override or set the type to Custom");
    if (!PersistentObjectToAttachComponent) throw ArgumentNullError("PersistentObjectToAttachComponent");
}

}  // namespace Slots

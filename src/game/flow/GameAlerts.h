#pragma once

// Tags of the alerts that GameManager shows; its callbackTHAlertView acts on them.
namespace GameAlert {
inline constexpr int kUnregister = 10231, kFarmStayMessage = 10232, kUpdate = 10233, kLoginError = 10234,
                     kLoginLimit = 10235, kMarketLevel = 10236, kPurchaseInventory = 139573,
                     kPostResult = 19810227;
}

// In place of an object kind: "store all" found nothing of any kind to store.
inline constexpr int kAllKinds = 0;

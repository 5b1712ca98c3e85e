#include "game/services/payments/session/PendingPurchases.h"

#include "data/ProtoInput.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/vantor.commands/shop.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

using namespace vantor::commands;

static constexpr const char* kPendingChannel = "PendingIAPDeviceStorage";
static constexpr const char* kShopStateChannel = "ShopIAPStateClientSystem";

// ---- Changes in the profile

void PendingPurchases::AboutToPurchase(const vantor::model::IAPPurchaseData& offer) {
  isPlayerPaying = true;
  if (!userPurchasingV2->IsTrackingPurchase(offer.id)) {
    auto audit = New<StartIAPPurchase_VexorAudit>(gameConfig->Root());
    audit->purchaseData = DeepCopy(offer);
    client->Execute(audit);
  }
  SaveToDevice(V2Identifier, offer.id);
}

void PendingPurchases::Cancel(const vantor::model::IAPPurchaseData& offer) {
  auto audit = New<ClearIAPPurchase_VexorAudit>(gameConfig->Root());
  audit->iapPurchaseData = DeepCopy(offer);
  client->Execute(audit);
  gameService->Flush();
}

void PendingPurchases::CancelAllOffers() {
  for (std::size_t i = userPurchasingV2->GetItems().size(); i-- > 0;)
    if (const auto offer = userPurchasingV2->GetItems()[i].Purchase) Cancel(*offer);
}

static void DebugLogRewards(const logic::LegacyShopItem& shopItem) {
  const config::ShopItemTemplate& row = *shopItem.GetTemplate();
  Logger::LogCh(kShopStateChannel, "Going to purchase IAP for shopItemTemplate:", row.id, row.idLabel,
                ", iapPurchasableTemplate:", shopItem.GetPurchasable()->id, shopItem.GetPurchasable()->idLabel,
                ", precalculated rewards:");
  if (!shopItem.GetPrecalculatedRewards()) return;
  for (const vantor::model::BaseRewardTO& reward : shopItem.GetPrecalculatedRewards()->Rewards) {
    Logger::LogCh(kShopStateChannel, " ->", reward.Type().ShortName());
    if (const auto* box = logic::BaseRewardTOExtensions::GetFilledBox(reward))
      for (const config::BeatmapTemplate* song : box->beatmapSelection->beatmaps())
        Logger::LogCh(kShopStateChannel, "  [] beatmap :", song->id, song->idLabel);
    const auto* money = As<const vantor::model::CurrencyRewardTO>(&reward);
    if (const auto* currency = money && money->Currency ? money->Currency->currency() : nullptr)
      Logger::LogCh(
          kShopStateChannel, "  () currency:", currency->id, currency->idLabel, " amount:", money->Currency->amount);
  }
}

void PendingPurchases::AboutToPurchase(const config::ShopItemTemplate& item) {
  isPlayerPaying = true;
  if (const logic::LegacyShopItem* shopItem = shopSystem->GetShopItemForTemplate(&item)) DebugLogRewards(*shopItem);
  if (HasDataForShopItem(item)) {
    Logger::LogCh(
        kShopStateChannel, "Didn't need to send UpdateShopIAPState audit because it's for the stored pending IAP.");
  } else {
    auto audit = New<UpdateShopIAPState_VexorAudit>(gameConfig->Root());
    audit->ForShopItem_id = item.id;
    client->Execute(audit);
  }
  SaveToDevice(LegacyIdentifier, Concat(item.id));
}

void PendingPurchases::Cancel(const config::ShopItemTemplate& item) {
  auto audit = New<ClearShopIAPState_VexorAudit>(gameConfig->Root());
  audit->ForShopItem_id = item.id;
  client->Execute(audit);
}

bool PendingPurchases::HasDataForShopItem(const config::ShopItemTemplate& item) const {
  return userShopIapState->GetForShopItem(&item);
}

// ---- Data on the device

std::string PendingPurchases::GenerateIdentifier(const char* identifier) const {
  return Concat(basicInfo->Clide(), "_", identifier);
}

bool PendingPurchases::UsesDeviceFor(std::string_view identifier) const {
  const logic::ShopFlags flags(*featureFlags);
  return identifier == V2Identifier ? flags.StorePendingIAPOnDeviceV2() : flags.StorePendingIAPOnDeviceLegacy();
}

void PendingPurchases::SaveToDevice(const char* identifier, const std::string& value) {
  if (!UsesDeviceFor(identifier)) return;
  const std::string key = GenerateIdentifier(identifier);
  Logger::LogCh(kPendingChannel, "Storing, identifier:", key, ", with value:", value);
  prefs->SetString(key, value);
  prefs->Save();
}

std::string PendingPurchases::TakeFromDevice(const char* identifier) {
  if (!UsesDeviceFor(identifier)) return {};
  const std::string key = GenerateIdentifier(identifier), value = prefs->GetString(key, "");
  if (value.empty()) return value;
  Logger::LogCh(kPendingChannel, "Clearing, identifier:", key);
  prefs->DeleteKey(key);
  prefs->Save();
  return value;
}

void PendingPurchases::StoreHasAnswered() {
  isPlayerPaying = false;
  TakeFromDevice(LegacyIdentifier);
  TakeFromDevice(V2Identifier);
}

void PendingPurchases::ClearLegacy(const std::string& itemId) {
  Logger::LogCh(kPendingChannel, "Have a legacy id to clear:", itemId);
  for (const config::ShopItemTemplate& item : gameConfig->ShopItems) {
    if (Concat(item.id) != itemId) continue;
    Logger::LogCh(kPendingChannel, "Got legacy shop item to clear:", itemId);
    Cancel(item);
    client->Execute(New<ShopSystemRefresh_VexorAudit>(gameConfig->Root()));
    return;
  }
  Logger::LogCh(kPendingChannel, "Couldn't find legacy shop item with id:", itemId);
}

void PendingPurchases::ClearAnyPending() {
  if (const std::string itemId = TakeFromDevice(LegacyIdentifier); !itemId.empty()) ClearLegacy(itemId);
  const std::string offerId = TakeFromDevice(V2Identifier);
  if (offerId.empty()) return;
  Logger::LogCh(kPendingChannel, "Have a V2 id to clear:", offerId);
  if (const auto* begun = userPurchasingV2->GetTrackedPurchase(offerId)) {
    Logger::LogCh(kPendingChannel, "Found v2 tracked purchase.");
    const Ptr<vantor::model::IAPPurchaseData> offer = begun->Purchase;
    Cancel(*offer);
    client->Execute(New<PurchasingRefreshAfterAlloc_VexorAudit>(gameConfig->Root()));
    gameService->Flush();
  }
}

}  // namespace lumaro

#pragma once
#include "logic/platform/Commands.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "logic/shop/ShopSystem.h"
#include "model/payment.model.h"
#include "model/vantor.commands/shop.h"

namespace lumaro::logic {

class IAPClaimingProcess;
class ShopSubSystems;
class SongLegalStatusUtils;
class UserCurrencies;
class UserIAPs;
class VideoAdsProfileSystem;

struct BuyShopItemCompleteEvent {
  Ptr<config::ShopItemTemplate> Template;
  std::string ShopItemTitle, ShopItemSubtitle;
  logic::BalanceChanges BalanceChanges;
  logic::RewardSource RewardSource = logic::RewardSource::Unknown;
};

// Buys an item of the shop's table, for gems, or as the last step of a store purchase.
class BuyShopItem_VexorAuditCmd final : public AuditCommand<commands::BuyShopItem_VexorAudit> {
 public:
  VexorResult Execute(const commands::BuyShopItem_VexorAudit& audit) override {
    return BuyShopItem(audit.ToBuy(), audit.IAPPurchasesProduct, audit.timestamp(), audit.RewardSource, {});
  }
  // Completes the transaction, even if the caller has created it.
  VexorResult BuyShopItem(config::ShopItemTemplate* row, Ptr<payment::model::PurchasedProductTO> product, DateTime time,
                          RewardSource source, Ref<Transaction> transaction);

 private:
  struct FoundItem {
    Ref<LegacyShopItem> item;
    bool isRebuilt = false;  // from the profile, because the shop no longer offers it
  };
  FoundItem Find(const config::ShopItemTemplate* row);
  VexorResult Check(const LegacyShopItem& item, bool hasProduct, DateTime time);
  void Describe(const LegacyShopItem& item, const payment::model::PurchasedProductTO* product,
                Transaction& transaction) const;

  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<IAPClaimingProcess> claiming;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<ShopSubSystems> subSystems;
  Inject<ShopSystem> shop;
  Inject<SongLegalStatusUtils> legalStatus;
  Inject<UserCurrencies> currencies;
  Inject<UserIAPs> userIAPs;
  Inject<UserShopIAPState> pendingPurchases;
  Inject<VideoAdsProfileSystem> adProfiles;
};

// Updates the offers after some time has passed.
class ShopSystemRefresh_VexorAuditCmd final : public AuditCommand<commands::ShopSystemRefresh_VexorAudit> {
 public:
  VexorResult Execute(const commands::ShopSystemRefresh_VexorAudit& audit) override {
    shop->Cmd_RefreshShop(audit.timestamp());
    return VexorResult::CreateSuccess();
  }

 private:
  Inject<ShopSystem> shop;
};

class UpdateShopSystems_VexorAuditCmd final : public AuditCommand<commands::UpdateShopSystems_VexorAudit> {
 public:
  VexorResult Execute(const commands::UpdateShopSystems_VexorAudit&) override;

 private:
  Inject<ShopSubSystems> subSystems;
};

class SetShopItemAlertShownDate_VexorAuditCmd final
    : public AuditCommand<commands::SetShopItemAlertShownDate_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetShopItemAlertShownDate_VexorAudit& audit) override;

 private:
  Inject<FrontendStateData> frontend;
};

}  // namespace lumaro::logic

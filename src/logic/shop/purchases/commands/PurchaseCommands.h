#pragma once
#include "logic/platform/Commands.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "model/vantor.commands/shop.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class UserBeatmaps;
class UserCurrencies;
class UserIAPs;
class UserShopItems;
class VexorPlayerData;
class VideoAdsProfileSystem;

struct BuyShopItemCompleteEventV2 {
  std::string UniqueShopId;
  bool IsIAP = false;
  logic::BalanceChanges BalanceChanges;
  std::vector<Ptr<model::BaseRewardTO>> RewardTOs;
  std::vector<Ptr<config::BaseRewardTemplate>> RewardTemplates;
  Ref<logic::Transaction> Transaction;
  logic::RewardSource RewardSource = logic::RewardSource::Unknown;
};
struct CompleteIAPPurchaseEvent {
  Ref<logic::Transaction> Transaction;
  CompleteIAPPurchaseStatus Status = CompleteIAPPurchaseStatus::Success;
  bool IsSuccessful() const { return Status <= CompleteIAPPurchaseStatus::SuccessWithSongReplacements; }
};
struct CompleteGameCurrencyPurchaseEvent {
  Ref<logic::Transaction> Transaction;
};

// Starts a store purchase. It stores the rewards that the player sees now, and they are given when the purchase
// completes.
class StartIAPPurchase_VexorAuditCmd final : public AuditCommand<commands::StartIAPPurchase_VexorAudit> {
 public:
  VexorResult Execute(const commands::StartIAPPurchase_VexorAudit& audit) override;

 private:
  Inject<PurchasingRefresher> refresher;
  Inject<PurchasingSystemV2> purchasing;
  Inject<UserPurchasingV2> purchases;
};

// Called after the app store has taken the money. From here on nothing may be refused. The event reports the result.
class CompleteIAPPurchase_VexorAuditCmd final : public AuditCommand<commands::CompleteIAPPurchase_VexorAudit> {
 public:
  VexorResult Execute(const commands::CompleteIAPPurchase_VexorAudit& audit) override;

 private:
  Inject<IAPClaimingProcess> claiming;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<PurchasingSystemV2> purchasing;
  Inject<UserCurrencies> currencies;
  Inject<UserIAPs> userIAPs;
  Inject<UserPurchasingV2> purchases;
  Inject<VideoAdsProfileSystem> adProfiles;
};

class MakeGameCurrencyPurchase_VexorAuditCmd final
    : public AuditCommand<commands::MakeGameCurrencyPurchase_VexorAudit> {
 public:
  VexorResult Execute(const commands::MakeGameCurrencyPurchase_VexorAudit& audit) override;

 private:
  void Check(const model::GameCurrencyPurchaseData& data, const ShopPurchaseDataWrapper& purchase);

  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<PurchasingSystemV2> purchasing;
  Inject<UserCurrencies> currencies;
};

// Gives a product without a shop item or offer, such as one that was bought long ago.
class ClaimIAP_VexorAuditCmd final : public AuditCommand<commands::ClaimIAP_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimIAP_VexorAudit& audit) override;

 private:
  List<model::BaseRewardTO> KeepPlayable(const List<model::BaseRewardTO>& rewards) const;

  Ref<Transaction> GiveRewards(const config::IAPTemplate& product);  // null if nothing is left to give

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<FeatureFlags> featureFlags;
  Inject<VideoAdsProfileSystem> adProfiles;
  Inject<IAPClaimingProcess> claiming;
  Inject<IRewardSystem> rewardSystem;
  Inject<ShopSystem> shop;
  Inject<SongLegalStatusUtils> legalStatus;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserShopIAPState> pendingPurchases;
};

// Called when the player has left the store without buying.
class ClearIAPPurchase_VexorAuditCmd final : public AuditCommand<commands::ClearIAPPurchase_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClearIAPPurchase_VexorAudit& audit) override;

 private:
  Inject<CasesSystem> cases;
  Inject<UserPurchasingV2> purchases;
};

// These two commands do the same for a shop item.
class UpdateShopIAPState_VexorAuditCmd final : public AuditCommand<commands::UpdateShopIAPState_VexorAudit> {
 public:
  VexorResult Execute(const commands::UpdateShopIAPState_VexorAudit& audit) override;

 private:
  Ptr<model::GachaBoxTO> SettleBox(const model::GachaBoxTO& box);

  Inject<GachaBoxSystem> gachaBoxes;
  Inject<PurchasingRefresher> refresher;
  Inject<UserShopIAPState> pendingPurchases;
  Inject<UserShopItems> shopItems;
};

class ClearShopIAPState_VexorAuditCmd final : public AuditCommand<commands::ClearShopIAPState_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClearShopIAPState_VexorAudit& audit) override;

 private:
  Inject<CasesSystem> cases;
  Inject<UserShopIAPState> pendingPurchases;
};

class PurchasingRefreshAfterAlloc_VexorAuditCmd final
    : public AuditCommand<commands::PurchasingRefreshAfterAlloc_VexorAudit> {
 public:
  VexorResult Execute(const commands::PurchasingRefreshAfterAlloc_VexorAudit&) override {
    refresher->RefreshAfterChangingAllocation();
    return VexorResult::CreateSuccess();
  }

 private:
  Inject<PurchasingRefresher> refresher;
};

}  // namespace lumaro::logic

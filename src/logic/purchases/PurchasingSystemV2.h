#pragma once
#include "logic/analytics/AuditHelpers.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/rules/SystemsInstaller.h"
#include "logic/shop/ShopItem.h"
#include "logic/transactions/Transaction.h"
#include "model/payment.model.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CasesSystem;
class FeatureFlags;
class GachaBoxSystem;
class IRewardSystem;
class IVexorEventDispatcher;

class ShopSubSystems;
class SongLegalStatusUtils;
class StarMilestoneGachaBoxSystem;
class UserPurchasingV2;
class UserShopIAPState;

// A part of the shop that answers for purchases of its kind. The payload says what was on offer.
class IPurchasingSubsystem {
 public:
  using Payload = model::BasePurchaseDataPayload;
  virtual ~IPurchasingSubsystem() = default;
  virtual Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) = 0;  // none: they cannot be determined
  virtual config::BaseSkuMapping* GetSkuMapping(const Payload& payload) = 0;
  // it may not be bought now; empty: it may
  virtual std::string WhyNot(const Payload& payload) = 0;
  virtual bool FinalCanPurchase(const Payload& payload) { return true; }  // at the moment of giving
  virtual void OnPurchaseComplete(const Payload& payload) {}
  // the store must know them
  virtual std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession() { return {}; }
  virtual void Cmd_EnsureAllocatedBeatmapsValid() {}
  virtual void IAPSystemInitialised() {}  // prices are known now
  virtual void SendFailedToRecoverPurchaseAudit(const Payload& payload) {}
};
using PurchasingSubsystems = MappedSystemsInstaller<model::BasePurchaseDataPayload, IPurchasingSubsystem>;

enum class CompleteIAPPurchaseStatus {
  Success = 0,
  SuccessWithSongReplacements = 1,
  FailedCouldNotDetermineRewards = 2,
  FailedHandlingPurchaseInSubsystem = 3
};

// Lets the systems that hand out songs choose anew, after a purchase has reserved songs or freed them.
class PurchasingRefresher final : public Object {
 public:
  void RefreshAfterChangingAllocation();
  void RefreshBoxesAndCases();  // without the shop

 private:
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CasesSystem> cases;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<ShopSubSystems> shopSubSystems;
  Inject<ShopSystem> shop;
  Inject<StarMilestoneGachaBoxSystem> starMilestoneBoxes;
};

// The one place through which purchases are checked and paid out, whether with gems or through an app store.
class PurchasingSystemV2 final : public Object {
 public:
  IPurchasingSubsystem* FindSubsystem(const ShopPurchaseDataWrapper& purchase);
  std::string WhyNot(const ShopPurchaseDataWrapper& purchase);  // empty: it may be bought
  Ptr<model::BaseRewardCollectionTO> GetRewards(const ShopPurchaseDataWrapper& purchase);
  config::BaseSkuMapping* GetSkuMapping(const ShopPurchaseDataWrapper& purchase);
  std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession();
  void Cmd_EnsureAllocatedBeatmapsValid();
  void IAPSystemInitialised();

  struct PurchaseCompleteData {
    CompleteIAPPurchaseStatus Status = CompleteIAPPurchaseStatus::Success;
    Ref<Transaction> MainTransaction;  // none when the purchase had no owner
    std::vector<Ptr<model::BaseRewardTO>> RewardsGiven;
    bool IsSuccessful() const { return Status <= CompleteIAPPurchaseStatus::SuccessWithSongReplacements; }
  };
  using Describe = std::function<void(Transaction&)>;  // fills in what analytics want to know
  // For a purchase from the store, what was settled when it began.
  PurchaseCompleteData Cmd_MakePurchase(
      const ShopPurchaseDataWrapper& purchase, Ref<Transaction> transaction, const Describe& describe);
  struct GivePurchaseSystemRewardsSetup {
    Ptr<model::BaseRewardCollectionTO> RewardsToUse;  // none: they could not be determined
    Ref<Transaction> MainTransaction;
    bool CompleteTransaction = true;
    Describe AddAnalyticsToMainTransaction = {};
    std::function<void()> OnComplete = {};
  };
  // Leaves out the songs that have been withdrawn, and adds a notice for each.
  PurchaseCompleteData GivePurchaseSystemRewards(const GivePurchaseSystemRewardsSetup& setup);

 private:
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<PurchasingRefresher> refresher;
  Inject<PurchasingSubsystems> subsystems;
  Inject<SongLegalStatusUtils> legalStatus;
  Inject<UserPurchasingV2> purchases;
};

struct ClaimIAPEvent {
  logic::BalanceChanges BalanceChanges;
  Ptr<payment::model::PurchasedProductTO> Product;
};

// When the player last paid. Part of what conditions ask for.
class UserIAPs final : public BaseSubProfile<model::IapTO> {
 public:
  DateTime LastPurchaseTime() { return Data().LastPurchaseTime(); }
  void Cmd_SetLastPurchaseTime(DateTime time) { Data().set_LastPurchaseTime(time); }
};

// Closes a purchase from the store, once its rewards are given.
class IAPClaimingProcess final : public Object {
 public:
  void Cmd_ClaimIAPItem(const Transaction* transaction, Ptr<payment::model::PurchasedProductTO> product);

 private:
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<MyProfileTO> profileTO;
  Inject<UserPurchasingV2> purchases;
  Inject<UserShopIAPState> shopState;
};

}  // namespace lumaro::logic

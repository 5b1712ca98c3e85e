#pragma once
#include "logic/platform/SystemsInstaller.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/shop/ShopItem.h"
#include "model/payment.model.h"
#include "model/vantor.model/purchases.h"

namespace lumaro::logic {

class AdTotaliserSystem;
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

// Handles purchases of one kind. The payload describes the offer.
class IPurchasingSubsystem {
 public:
  using Payload = model::BasePurchaseDataPayload;
  virtual ~IPurchasingSubsystem() = default;
  // Null if they cannot be determined.
  virtual Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) = 0;
  virtual config::BaseSkuMapping* GetSkuMapping(const Payload& payload) = 0;
  // Returns the reason why it cannot be bought now, or an empty text.
  virtual std::string WhyNot(const Payload& payload) = 0;
  // Whether a paid store purchase can be given, although the profile no longer knows it. Its offer may have ended
  // meanwhile, but the payload must be unchanged.
  virtual bool CanGiveLate(const Payload& payload) { return WhyNot(payload).empty(); }
  virtual bool FinalCanPurchase(const Payload& payload) { return true; }  // called just before the rewards are given
  virtual void OnPurchaseComplete(const Payload& payload) {}
  // The store must know all of these.
  virtual std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession() { return {}; }
  virtual void Cmd_EnsureAllocatedBeatmapsValid() {}
  virtual void IAPSystemInitialised() {}  // the prices are known now
  virtual void SendFailedToRecoverPurchaseAudit(const Payload& payload) {}
};
using PurchasingSubsystems = MappedSystemsInstaller<model::BasePurchaseDataPayload, IPurchasingSubsystem>;

enum class CompleteIAPPurchaseStatus {
  Success = 0,
  SuccessWithSongReplacements = 1,
  FailedCouldNotDetermineRewards = 2,
  FailedHandlingPurchaseInSubsystem = 3
};

// After a purchase has reserved or released songs, this lets the systems that give songs select others.
class PurchasingRefresher final : public Object {
 public:
  void RefreshAfterChangingAllocation();
  void RefreshBoxesAndCases();  // does not refresh the shop

 private:
  Inject<AdTotaliserSystem> adTotaliser;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CasesSystem> cases;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<ShopSubSystems> shopSubSystems;
  Inject<ShopSystem> shop;
  Inject<StarMilestoneGachaBoxSystem> starMilestoneBoxes;
};

// Checks all purchases and gives their rewards, both for gems and for real money.
class PurchasingSystemV2 final : public Object {
 public:
  IPurchasingSubsystem* FindSubsystem(const ShopPurchaseDataWrapper& purchase);
  std::string WhyNot(const ShopPurchaseDataWrapper& purchase);  // empty if it can be bought
  Ptr<model::BaseRewardCollectionTO> GetRewards(const ShopPurchaseDataWrapper& purchase);
  config::BaseSkuMapping* GetSkuMapping(const ShopPurchaseDataWrapper& purchase);
  // Whether the store knows the purchase's id. With ids of its own, a changed client could pay for one offer twice.
  bool IsProduct(const ShopPurchaseDataWrapper& purchase);
  std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession();
  void Cmd_EnsureAllocatedBeatmapsValid();
  void IAPSystemInitialised();

  struct PurchaseCompleteData {
    CompleteIAPPurchaseStatus Status = CompleteIAPPurchaseStatus::Success;
    Ref<Transaction> MainTransaction;  // null if no subsystem knows the purchase
    std::vector<Ptr<model::BaseRewardTO>> RewardsGiven;
    bool IsSuccessful() const { return Status <= CompleteIAPPurchaseStatus::SuccessWithSongReplacements; }
  };
  using Describe = std::function<void(Transaction&)>;  // adds data for analytics
  // For a store purchase, pass the rewards that were stored at its start.
  PurchaseCompleteData Cmd_MakePurchase(
      const ShopPurchaseDataWrapper& purchase, Ref<Transaction> transaction, const Describe& describe);
  struct GivePurchaseSystemRewardsSetup {
    Ptr<model::BaseRewardCollectionTO> RewardsToUse;  // null if they could not be determined
    Ref<Transaction> MainTransaction;
    bool CompleteTransaction = true;
    Describe AddAnalyticsToMainTransaction = {};
    std::function<void()> OnComplete = {};
  };
  // Leaves out songs that were removed from the game, and adds a notice for each.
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

// Completes a store purchase after its rewards were given.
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

#pragma once
#include "game/app/SwayURLHandler.h"
#include "game/services/attribution/AppAttributionData.h"
#include "logic/Systems.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"

namespace lumaro {

class LoadingScreenController;
class RequirementLangSystem;
class ToasterManager;
class WriteAccessGameService;

// Claims gifts from links. A claimed gift is collected on the home screen. If that screen is open without dialogs, the
// gift is collected at once. Otherwise a toast tells the player that the gift is waiting, or why it is not available.
class DeeplinkRewardClientSystem final : public Object, public IRewardLinkClaimer {
 public:
  void ClaimLink(const std::string& deeplinkRewardId, const std::string& campaignId = "promotion");
  void ClaimRewardLink(const std::string& deeplinkRewardId) override { ClaimLink(deeplinkRewardId); }
  void ClaimLink(const AppAttributionData& link);  // claims the link's gift, if it has one

  bool HasRewardsToCollect() const;
  void CollectAllRewards();  // turns the gifts into transactions, which the home screen presents

  void GenerateToastersForUnCollectedRewards();  // explains why CollectAllRewards() could not collect some gifts

  Func<bool> TryCollectImmediately;  // set by the menus; returns false if this is not possible now

 private:
  using Result = logic::DeeplinkRewardSystem::ClaimDeeplinkResult;

  Task<> ShowClaimPopupLink(Result result);
  void PostClaimProcess(const Result& result);
  void StoreUnCollectedRewards();
  std::vector<Ptr<logic::LiveOpsDeeplinkRewardTemplate>> RewardsToCollect() const;

  Inject<ICoroutineRunner> runner;
  Inject<LoadingScreenController> loadingScreen;
  Inject<RequirementLangSystem> requirementLang;
  Inject<ToasterManager> toaster;
  Inject<WriteAccessGameService> gameService;
  Inject<logic::DeeplinkRewardSystem> deeplinkRewards;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VexorLegacyClient> vexorClient;

  std::vector<Ptr<config::BaseRewardTemplate>> storedUnCollectedRewards;
  std::vector<std::string> refusedPresents;  // ids of gifts that were rejected; each is explained once per session
};

}  // namespace lumaro

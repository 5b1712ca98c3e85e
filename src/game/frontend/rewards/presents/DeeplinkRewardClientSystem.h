#pragma once
#include "game/app/SwayURLHandler.h"
#include "game/services/attribution/AppAttributionData.h"
#include "logic/Systems.h"
#include "logic/deeplinks/DeeplinkRewardSystem.h"

namespace lumaro {

class LoadingScreenController;
class RequirementLangSystem;
class ToasterManager;
class WriteAccessGameService;

// Links may carry a present. One that is opened is put aside by the rules and collected at home, at once if the player
// is there and has nothing else before him; else a toast tells him that it waits, or why he cannot have it.
class DeeplinkRewardClientSystem final : public Object, public IRewardLinkClaimer {
 public:
  void ClaimLink(const std::string& deeplinkRewardId, const std::string& campaignId = "promotion");
  void ClaimRewardLink(const std::string& deeplinkRewardId) override { ClaimLink(deeplinkRewardId); }
  // if it names a present
  void ClaimLink(const AppAttributionData::Dictionary& data, AppAttribututionEventSource source);

  bool HasRewardsToCollect() const;
  void CollectAllRewards();  // they become transactions, which the home screen presents

  void GenerateToastersForUnCollectedRewards();  // tells why CollectAllRewards has left some

  Func<bool> TryCollectImmediately;  // set by the menus; false: not now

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
  std::vector<std::string> refusedPresents;  // ids; each is explained once in a session
};

}  // namespace lumaro

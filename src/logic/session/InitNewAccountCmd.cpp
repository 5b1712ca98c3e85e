/*
 * Sets up a new account in order: the resume point, the random states from a generator made from
 * the request's timestamp, and the starting rewards from the game config, added while the shop's
 * refresh is disabled.
 */
#include "logic/session/InitNewAccountCmd.h"

#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserRandoms.h"
#include "logic/random/VexorRandom.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

VexorResult InitNewAccountCmd::PopulateAsNew(const commands::StartVexorSessionRequest& request) {
  frontEnd->SetResumePoint(config::GameResumePoint::CreateProfileView);
  VexorRandom random = VexorRandom::CreateFromDate(request.timestamp());
  userRandom->RandomizeAll(random);

  // This transaction is never completed, because the first items are not shown as rewards.
  shop->disableShopRefreshForInitialisation = true;
  // Without an FtueConfig, or without starting rewards in it, nothing is given and the call still
  // succeeds.
  const auto* starting = gameConfig->FtueConfig ? gameConfig->FtueConfig->StartingCurrencyRewards.get() : nullptr;
  if (starting)
    rewardSystem->AddRewardsFromTemplate(
        starting->Rewards, rewardSystem->CreateTransaction(RewardSource::ProfileStart));
  // A return added between the two assignments would leave the flag set.
  shop->disableShopRefreshForInitialisation = false;
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic

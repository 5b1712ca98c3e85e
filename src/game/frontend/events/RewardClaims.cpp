#include "game/frontend/events/RewardClaims.h"

#include "engine/scene/RectTransform.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "logic/platform/VexorLegacyClient.h"

namespace lumaro {

Task<> RewardClaims::ClaimOne(Claim claim) {
  co_await client->Answered();
  const Claimed claimed = claim.Run();
  if (!claimed.Transaction) co_return;
  if (!claimed.IsAsPromised) co_await rewardDetails->ShowReplacement(claim.Promised, claimed.Reward);
  co_await rewardProcess->ShowRewardsProcess(
      {.Transaction = claimed.Transaction, .CurrencySourceTransform = claim.CurrencySource});
}

Task<> RewardClaims::ClaimAll(std::vector<Claim> claims) {
  const PostTransitionPopups::Presentation presentation(popups);
  for (const Claim& claim : claims) {
    const bool opensPage = !As<config::CurrencyRewardTemplate>(claim.Promised.get());
    if (opensPage) co_await currencyCollector->WaitForArrival();
    co_await ClaimOne(claim);
  }
  co_await currencyCollector->WaitForArrival();
}

}  // namespace lumaro

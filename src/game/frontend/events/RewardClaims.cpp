#include "game/frontend/events/RewardClaims.h"

#include "engine/scene/RectTransform.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/RewardGround.h"
#include "logic/platform/VexorLegacyClient.h"

namespace lumaro {

static bool IsMoney(const RewardClaims::Claim& claim) {
  return As<config::CurrencyRewardTemplate>(claim.Promised.get()) != nullptr;
}
static bool OpensPage(const RewardClaims::Claim& claim) {
  return !IsMoney(claim) && !As<config::HardGatePassRewardTemplate>(claim.Promised.get());
}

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
  for (auto claim = claims.begin(); claim != claims.end(); ++claim) {
    if (!IsMoney(*claim)) co_await currencyCollector->WaitForArrival();
    ground->SetPageFollows(claim + 1 != claims.end() && OpensPage(*(claim + 1)));
    co_await ClaimOne(*claim);
  }
  co_await currencyCollector->WaitForArrival();
}

}  // namespace lumaro

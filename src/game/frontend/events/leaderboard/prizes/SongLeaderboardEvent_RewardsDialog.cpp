#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsDialog.h"

#include "engine/ui/CanvasGroup.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/rewards/elements/RewardWithButtonElement.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/rewards/RewardTemplateExtensions.h"

namespace lumaro {

static constexpr float kClaimedAlpha = 0.3f;

void SongLeaderboardEvent_RewardsSection::Setup(
    const logic::LiveOpsLeaderboardEvent& game, const config::TieredGachaRewardTier& tier, int tierIndex, int percent) {
  subTitleTxt->SetLoc(SwayLang::GetTranslator(Concat("songleaderboard-rewardtier-", tierIndex + 1, "-subtitle"))
                          .Bind("percent", percent));
  LocalPrefabPool<RewardWithButtonElement> slots(engineFactory.get(), slotPrefab);
  for (config::BaseRewardTemplate& prize : tier.rewards) {
    RewardWithButtonElement& slot = *slots.GetNext();
    slot.Setup(logic::RewardTemplateWrapper::Create(&prize));
    slot.GetComponent<CanvasGroup>()->SetAlpha(
        tierIndex == 0 && !game.UniqueRewardClaimable(prize) ? kClaimedAlpha : 1);
    slot.Button()->AddListener(
        {this, [this, reward = Ptr<config::BaseRewardTemplate>(&prize)] { rewardDetails->Show(reward.get()); }});
  }
}

void SongLeaderboardEvent_RewardsDialog::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  const config::TieredGachaRewardsSet& prizes = *game.Template().gachaRewards;
  std::vector<const config::TieredGachaRewardTier*> tiers{prizes.uniqueTier.get()};
  for (const config::TieredGachaRewardTier& tier : prizes.repeatableTiers) tiers.push_back(&tier);
  int totalWeight = 0;
  for (const config::TieredGachaRewardTier* tier : tiers) totalWeight += tier ? tier->weight : 0;

  LocalPrefabPool<SongLeaderboardEvent_RewardsSection> sections(engineFactory.get(), sectionPrefab);
  for (int index = 0; index < std::ssize(tiers); ++index) {
    const config::TieredGachaRewardTier* tier = tiers[index];
    if (!tier || tier->weight < 1 || tier->rewards.empty()) continue;
    sections.GetNext()->Setup(game, *tier, index, int(std::nearbyint(float(tier->weight) * 100 / float(totalWeight))));
  }

  const int uniques = prizes.uniqueTier ? int(prizes.uniqueTier->rewards.size()) : 0;
  int claimed = 0;
  for (int index = 0; index < uniques; ++index)
    claimed += !game.UniqueRewardClaimable(prizes.uniqueTier->rewards[std::size_t(index)]);
  uniquesCollectedTxt->Owner()->SetActive(uniques > 0);
  uniquesCollectedTxt->SetLoc(
      SwayLang::GetTranslator("songleaderboard-rewardscollected").Bind("claimed", claimed).Bind("total", uniques));
}

}  // namespace lumaro

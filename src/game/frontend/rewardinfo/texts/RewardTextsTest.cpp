#include "game/frontend/rewardinfo/texts/IAPRewardTextGenerator.h"
#include "game/frontend/rewards/RewardsGameForTests.h"

namespace lumaro {

namespace {

using RewardTexts = RewardsTest;

TEST_F(RewardTexts, RestoredPurchasesAreListedInNineLinesAtMost) {
  const std::string three =
      IAPRewardTextGenerator::GetRewardText({Give({Money("gems", 3), Box("song")}), Give({Money("gems", 4)})});
  EXPECT_EQ(three, "3 Gems\nA song\n4 Gems\n");
  const std::string many = IAPRewardTextGenerator::GetRewardText(std::vector(12, Give({Money("gems", 3)})));
  EXPECT_EQ(std::ranges::count(many, '\n'), 8);
  EXPECT_TRUE(many.ends_with(" ..."));
}

}  // namespace

}  // namespace lumaro

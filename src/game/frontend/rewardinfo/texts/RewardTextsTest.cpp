#include "game/frontend/rewardinfo/texts/IAPRewardTextGenerator.h"
#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "model/vantor.model/purchases.h"

namespace lumaro {

namespace {

using RewardTexts = RewardsTest;

TEST_F(RewardTexts, RestoredPurchasesAreListedInNineLinesAtMost) {
  const std::string three =
      IAPRewardTextGenerator::GetRewardText({Give({Money("gems", 3), Box("song")}), Give({Money("gems", 4)})});
  EXPECT_EQ(three, "Gems: 3\nA song\nGems: 4\n");
  const std::string many = IAPRewardTextGenerator::GetRewardText(std::vector(12, Give({Money("gems", 3)})));
  EXPECT_EQ(std::ranges::count(many, '\n'), 8);
  EXPECT_TRUE(many.ends_with(" ..."));
}

TEST_F(RewardTexts, ABoxOfLooksSaysWhichKindItHolds) {
  using Box = config::CosmeticGachaBoxRewardTemplate;
  const std::pair<std::vector<std::uint32_t> Box::*, const char*> kinds[] = {
      {&Box::banners_id, "Banner box"},
      {&Box::emotes_id, "Emote box"},
      {&Box::trackSkins_id, "Skin box"},
      {&Box::profileIcons_id, "Avatar box"}};
  const auto& texts = Ask<RewardElementTexts>();
  for (const auto& [kind, name] : kinds) {
    auto box = Make<Box>();
    (*box).*kind = {1};
    EXPECT_EQ(texts.GetShortText(box.get()), name);
  }
}

TEST_F(RewardTexts, APurchaseSaysWhatItWas) {
  const Reward pass = Make<config::SeasonPremiumPassRewardTemplate>();
  auto bought = Make<vantor::model::IAPPurchaseData>();
  bought->rewards = Make<config::BaseRewardCollectionTemplate>();
  for (const Reward& reward : {Cards("wild", 20), Cards("pop", 6), pass}) bought->rewards->Rewards.Add(reward);
  EXPECT_EQ(IAPRewardTextGenerator::GetRewardText({bought}), "• Wild cards: 20\n• Pop cards: 6\n• The season pass\n");
  EXPECT_EQ(IAPRewardTextGenerator::GetRewardText({Give({pass})}), "The season pass\n");
}

}  // namespace

}  // namespace lumaro

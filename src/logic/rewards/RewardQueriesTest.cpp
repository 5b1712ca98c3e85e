#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

namespace {

// Nine songs. The player owns the first one, and a box with the third one was drawn.
class RewardQueriesTest : public PlayerTest {
 protected:
  RewardQueriesTest() {
    game->AddRecordBoxes();
    auto vinyl = New<model::GachaBoxRewardTO>(game->root);
    vinyl->GachaBox = New<model::GachaBoxTO>(game->root);
    vinyl->GachaBox->set_box(&game->config->GachaBoxTemplates[0]);
    vinyl->GachaBox->beatmapSelection = New<model::BeatmapSelectionTO>(game->root);
    vinyl->GachaBox->beatmapSelection->beatmaps_id = {3};
    vinyl->GachaBox->beatmapSelection->beatmapPool_id = {3, 4};
    drawn.Add(vinyl);
  }
  void AddMoney(config::CurrencyDefinition* currency, int amount) {
    auto money = New<model::CurrencyRewardTO>(game->root);
    if (currency) money->Currency = CurrencyAmounts::Create(*currency, amount);
    drawn.Add(money);
  }
  static std::string Ids(const BeatmapUsageData& songs) {
    std::string ids;
    for (const BeatmapTemplate* song : songs.Beatmaps()) ids += Concat(song->id, " ");
    return ids;
  }
  List<model::BaseRewardTO> drawn;
};

TEST_F(RewardQueriesTest, ABoxTellsWhatItGivesAndWhatItCouldHave) {
  auto song = New<model::BeatmapRewardTO>(game->root);
  song->Beatmap_id = 1;
  drawn.Add(song);
  EXPECT_EQ(Ids(BaseRewardTOExtensions::GetBeatmapRewards(drawn)), "3 1 ");
  EXPECT_EQ(Ids(BaseRewardTOExtensions::GetBeatmapRewardPool(drawn)), "3 4 1 ");
  auto poolOf = [&](auto& box) { return Ask<GachaBoxSystem>().CalculateFullBeatmapPool(box); };
  EXPECT_EQ(Ids(BaseRewardTOExtensions::GetFullBeatmapPool(drawn, poolOf)), "1 2 3 4 5 6 7 8 9 ");
}

TEST_F(RewardQueriesTest, MoneyIsFoundByItsCurrency) {
  AddMoney(nullptr, 0);  // its currency was removed from the game
  AddMoney(game->gems.get(), 5);
  AddMoney(game->coins.get(), 7);
  EXPECT_EQ(BaseRewardTOExtensions::GetCurrencyReward(drawn, nullptr)->Currency->amount, 5);
  EXPECT_EQ(BaseRewardTOExtensions::GetCurrencyReward(drawn, game->coins.get())->Currency->amount, 7);
  EXPECT_EQ(BaseRewardTOExtensions::GetCurrencyReward(drawn, game->stars.get()), nullptr);
}

TEST_F(RewardQueriesTest, ARewardThatIsGivenTwiceHasOneEntry) {
  const auto cosmetic = New<config::CosmeticGachaBoxRewardTemplate>(game->root);
  std::vector<RewardTemplateWrapper> entries;
  for (int time = 0; time < 2; ++time) AddToWrappers(cosmetic.get(), entries, /*collate=*/true);
  ASSERT_EQ(entries.size(), 1u);
  EXPECT_EQ(entries[0].Count(), 2);
}

TEST_F(RewardQueriesTest, SongsAreCollectedFromAllRewards) {
  List<config::BaseRewardTemplate> rewards;
  auto featured = New<config::FeaturedSongRewardTemplate>(game->root);
  featured->BeatmapPicker = New<config::BeatmapPickerTemplate>(game->root);
  featured->BeatmapPicker->SelectionGroups.Add(New<config::BeatmapPickerSelectionGroupTemplate>(game->root));
  featured->BeatmapPicker->SelectionGroups[0].CuratedSongs_id = {6, 2};
  auto song = New<config::BeatmapRewardTemplate>(game->root);
  song->Beatmap_id = 2;
  rewards.Add(game->Money(5));
  rewards.Add(featured);
  rewards.Add(song);
  EXPECT_EQ(Ids(BaseRewardTemplateExtensions::GetAllBeatmapRewards(rewards)), "6 2 ");
}

TEST_F(RewardQueriesTest, AnEntryAnswersForAllItsRewards) {
  auto entry = RewardTemplateWrapper::Create(game->Money(5).get());
  entry.AddReward(game->Money(50).get());
  const auto isLess = [](int most) {
    return
        [most](config::BaseRewardTemplate& reward) { return BaseRewardTemplateExtensions::GetAmount(&reward) < most; };
  };
  EXPECT_TRUE(entry.AllRewardsPass(isLess(51)));
  EXPECT_FALSE(entry.AllRewardsPass(isLess(50)));
  EXPECT_FALSE(entry.AllRewardsPass({}));
  EXPECT_EQ(BaseRewardTemplateExtensions::GetSourceString(""), "UNKNOWN");
}

}  // namespace

}  // namespace lumaro::logic

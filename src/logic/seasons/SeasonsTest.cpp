#include "logic/offers/SeasonPassShops.h"
#include "logic/RulesForTests.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "model/config/events.h"

namespace lumaro::logic {

namespace {

// Levels at 0, 100 and 200 points. Each gives 5 gems, and 50 more with the pass. A play that reaches a star pays 60.
class SeasonsTest : public PlayerTest {
 protected:
  SeasonsTest() {
    auto points = New<config::CurrencyDefinition>(game->root);
    points->id = 4;
    points->idLabel = "Points";
    game->config->Currencies.Add(points);
    auto settings = game->config->SeasonSettings = New<config::SeasonSettingsTemplate>(game->root);
    settings->pointsCurrency_id = 4;
    settings->skipLevelCost = New<model::CurrencyAmountTO>(game->root);
    settings->skipLevelCost->currency_id = 1;
    settings->skipLevelCost->amount = 30;
    auto pay = New<config::DifficultyGradeAndValue>(game->root);
    pay->Difficulty_id = pay->Grade_id = 1;
    pay->Value = 60;
    settings->pointsMapping.Add(pay);
    game->SwitchOn(&config::FeatureFlagsConfig::SeasonsEnabled_id);

    auto season = New<LiveOpsSeasonTemplate>(game->root);
    season->id = 7;
    season->enabled = true;
    season->premiumPassPricePoint_id = game->AddPrice(20);
    season->endTimeMsecs = clock->Now().UnixMilliseconds() + 1'000'000;
    for (int level = 0; level < 3; ++level) {
      auto rung = New<LiveOpsSeasonLevel>(game->root);
      rung->pointsRequired = 100 * level;
      rung->freeReward = Money(5);
      rung->premiumReward = Money(50);
      season->levels.Add(rung);
    }
    game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons.Add(season);
  }
  Ptr<config::BaseRewardTemplate> Money(int gems) {
    auto reward = New<config::CurrencyRewardTemplate>(game->root);
    reward->Currency_id = 1;
    reward->Amount = gems;
    return reward;
  }
  int Claim(int level, bool premium = false) {
    auto audit = New<commands::Season_ClaimLevel_VexorAudit>(game->root);
    audit->levelIndex = level;
    audit->premiumReward = premium;
    return Run(audit);
  }
};

TEST_F(SeasonsTest, UpTheLadder) {
  using Claims = Season_ClaimLevel_VexorAuditCmd;
  using Buys = Season_BuyLevel_VexorAuditCmd;
  auto update = [&] { return Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)); };
  auto buy = [&] { return Run(New<commands::Season_BuyLevel_VexorAudit>(game->root)); };
  auto usePass = [&] {
    GiveGems(20);
    return Buy(*Ask<PremiumSeasonPassShopSystem>().GetActiveShopItem());
  };
  const struct { const char* what; std::function<int()> act; int expected, level, points, gems; } steps[] = {
      {"no season yet", buy, Buys::NotInSeason, 0, 0, 0},
      {"it begins", update, 0, 0, 0, 0},
      {"but once", update, Season_UpdateSeason_VexorAuditCmd::NothingToChange, 0, 0, 0},
      {"a song", [&] { Play(1); return 0; }, 0, 0, 60, 0},
      {"too early", [&] { return Claim(1); }, Claims::TooHigh, 0, 60, 0},
      {"another song", [&] { Play(1); return 0; }, 0, 1, 120, 0},
      {"the reward", [&] { return Claim(1); }, 0, 1, 120, 5},
      {"the reward again", [&] { return Claim(1); }, Claims::Repeated, 1, 120, 5},
      {"without the pass", [&] { return Claim(1, true); }, Claims::TooHigh, 1, 120, 5},
      {"with the pass", [&] { usePass(); return Claim(1, true); }, 0, 1, 120, 55},
      {"the next level, for gems", buy, 0, 2, 220, 25},
      {"there is no other", buy, Buys::NoMoreLevels, 2, 220, 25},
      {"the season ends", [&] { Wait(20); return update(); }, 0, 0, 0, 25}};
  for (auto& step : steps) {
    Bytes before = Saved();
    ASSERT_EQ(step.act(), step.expected) << step.what;
    if (step.expected) EXPECT_EQ(Saved(), before) << step.what;
    EXPECT_EQ(Ask<UserSeasons>().LevelIndex(), step.level) << step.what;
    EXPECT_EQ(Ask<UserSeasons>().SeasonPoints(), step.points) << step.what;
    EXPECT_EQ(Gems(), step.gems) << step.what;
  }
}

}  // namespace

}  // namespace lumaro::logic

#include "logic/RulesForTests.h"
#include "logic/ads/commands/AdCommands.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/song/ContinuePrices.h"
#include "model/config/ads.h"
#include "model/config/flags.h"

namespace lumaro::logic {

namespace {

class AdsTest : public PlayerTest {
 protected:
  AdsTest() {
    game->AddRecordBoxes();
    game->config->VideoAdsSettings = New<config::VideoAdsConfigTemplate>(game->root);
    game->config->VideoAdsSettings->numberOfDaysToSaveWatchedAdData = 7;
    place = New<config::VideoAdsProfileTemplate>(game->root);
    place->id = "everybody";
    game->config->VideoAdsProfiles.Add(place);
    auto picker = New<config::VideoAdsProfilePickerTemplate>(game->root);
    picker->profile_id = place->id;
    picker->enabled = true;
    game->config->VideoAdsProfilePickers.Add(picker);
  }
  void Choose() { Ask<VideoAdsProfileSystem>().Cmd_UpdateVideoAdsProfileIfNecessary(); }
  void Watch(VideoAdInProgressType why, bool toItsEnd = true) {
    auto start = New<commands::StartAdWatch_VexorAudit>(game->root);
    start->AdInProgress = New<model::VideoAdInProgressTO>(game->root);
    start->AdInProgress->WatchType = why;
    auto end = New<commands::EndAdWatch_VexorAudit>(game->root);
    end->adWasRewarded = toItsEnd;
    EXPECT_EQ(Run(end), ErrorCodes::VideoAd_NotInProgress);
    EXPECT_EQ(Run(start), 0);
    EXPECT_EQ(Run(end), 0);
  }
  Ptr<config::VideoAdsProfileTemplate> place;
};

TEST_F(AdsTest, OnAfterAFailForAnAd) {
  place->continueGameplaySettings = New<config::VideoAdsContinueGameplaySettings>(game->root);
  for (auto& entry : game->config->TopOfFunnelConfig->RetryGameplayOptions[0].Entries) entry.CanUseVideoAd = true;
  Choose();
  GiveGems(5);  // players without gems continue for free
  ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
  Watch(VideoAdInProgressType::ContinueGameplay, /*toItsEnd=*/false);
  EXPECT_EQ(Run(Continue(*game, 1, 1)), ErrorCodes::CanNotAfford);
  Watch(VideoAdInProgressType::ContinueGameplay);
  EXPECT_EQ(Run(Continue(*game, 1, 1)), 0);
  EXPECT_EQ(Run(Continue(*game, 1, 1)), ErrorCodes::CanNotAfford) << "once";
}

TEST_F(AdsTest, ContinuingTakesThePriceThatIsShown) {
  enum class Ads { NotMentioned, Allowed, Forbidden };
  const struct {
    const char* what;
    bool countsAttempts, watchesAd;
    Ads forThisKindOfSong;
    int price;
  } cases[] = {
      {"a fail", false, false, Ads::NotMentioned, 10},
      {"an ad that does not count here", false, true, Ads::NotMentioned, 10},
      {"an ad", false, true, Ads::Allowed, 0},
      {"an ad for another kind of song", false, true, Ads::Forbidden, 10},
      {"a counted attempt", true, false, Ads::NotMentioned, 0}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    StartOver();
    place->continueGameplaySettings = New<config::VideoAdsContinueGameplaySettings>(game->root);
    if (c.forThisKindOfSong != Ads::NotMentioned) {
      auto songs = New<config::VideoAdsContinueGameplayBeatmapVariantSet>(game->root);
      songs->id = c.what;
      songs->enabled = c.forThisKindOfSong == Ads::Allowed;
      game->config->VideoAdsContinueGameplayBeatmapVariantSets.Add(songs);
      place->continueGameplaySettings->beatmapVariantSets_id = {songs->id};
    }
    if (c.countsAttempts) game->SwitchOn(&config::FeatureFlagsConfig::TavrinOnly_OverrideSongContinues_id);
    Choose();
    GiveGems(30);
    ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
    if (c.watchesAd) Watch(VideoAdInProgressType::ContinueGameplay);
    const int shown = Ask<ContinuePrices>().PriceOf(Ask<UserActiveRhythmGame>().ActiveBeatmapTemplate(), 1, 1)->amount;
    EXPECT_EQ(shown, c.price);
    EXPECT_EQ(Run(Continue(*game, 1, 1)), 0);
    EXPECT_EQ(Gems(), 30 - shown);
  }
}

TEST_F(AdsTest, ASongForThreeAds) {
  auto ladder = New<config::TotaliserTemplate>(game->root);
  ladder->id = 1;
  ladder->totalCountRequired = 3;
  auto box = New<config::GachaBoxRewardTemplate>(game->root);
  box->GachaBox_id = 1;
  const std::pair<int, Ptr<config::BaseRewardTemplate>> rewards[] = {{3, box}, {1, game->Money(5)}};
  for (auto& [count, reward] : rewards) {
    ladder->rewards.Add(New<config::TotaliserReward>(game->root));
    ladder->rewards[ladder->rewards.size() - 1].countRequired = count;
    ladder->rewards[ladder->rewards.size() - 1].reward = reward;
  }
  game->config->TotaliserTemplates.Add(ladder);
  place->AdTotaliserSettings = New<config::VideoAdsAdTotaliserSettings>(game->root);
  place->AdTotaliserSettings->enabled = true;
  place->AdTotaliserSettings->totalisers_id = {1};
  game->config->AdvertTotaliserSettings = New<config::AdTotaliserSettings>(game->root);
  game->config->AdvertTotaliserSettings->adViewCooldownDurationMsecs = 60'000;
  game->SwitchOn(&config::FeatureFlagsConfig::AdTotaliserEnabled_id);
  Choose();
  Ask<AdTotaliserSystem>().Cmd_OnSessionStarted();
  auto watch = [&] { return Run(New<commands::WatchAdTotaliserAd_VexorAudit>(game->root)); };
  EXPECT_EQ(watch(), 0);
  EXPECT_EQ(Gems(), 5);
  EXPECT_EQ(watch(), ErrorCodes::AdTotaliserInInvalidState) << "a pause";
  Wait(1);
  auto closed = New<commands::StartAdWatch_VexorAudit>(game->root);
  closed->AdInProgress = New<model::VideoAdInProgressTO>(game->root);
  closed->AdInProgress->WatchType = VideoAdInProgressType::AdTotaliser;
  EXPECT_EQ(Run(closed), 0);
  Ask<AdRewards>().Cmd_RecoverAdOfLastSession();  // the game was closed during the ad
  Wait(1);
  EXPECT_EQ(watch(), 0);
  EXPECT_EQ(Ask<UserBeatmaps>().Songs().size(), 2u);
}

TEST_F(AdsTest, OnlyFinishedSongsBringBonusCards) {
  place->bonusCardSettings = New<config::VideoAdsBonusCardSettings>(game->root);
  place->bonusCardSettings->enabled = true;
  place->bonusCardSettings->numSongPlaysForBonusCards = 1;
  place->bonusCardSettings->gachaBox_id = 1;
  Choose();
  for (const auto result : {commands::SongResultType::Fail, commands::SongResultType::TotallyComplete}) {
    ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
    const auto end = Cast<commands::RhythmGameEnded_VexorAudit>(End(*game, 1, /*score=*/500));
    end->resultType = result;
    end->videoAdSystemActive = true;
    ASSERT_EQ(Run(end), 0);
    EXPECT_EQ(Ask<BonusCardsSystem>().CanChangeToCollectable(), result == commands::SongResultType::TotallyComplete);
  }
}

TEST_F(AdsTest, HowManyOfLate) {
  for (int day : {0, 1, 0, 3}) {
    Wait(day * 24 * 60);
    Run(New<commands::OfferAd_VexorAudit>(game->root));
    Watch(VideoAdInProgressType::Results);
  }
  auto week = Ask<UserVideoAds>().GetAdDataOverPeriod(7, 0);
  EXPECT_EQ(std::tuple(week.numberOfAdsOffered, week.numberOfAdsWatched, week.activeSessions), std::tuple(4, 4, 3));
  EXPECT_EQ(Ask<UserVideoAds>().GetAdDataOverPeriod(2, 0).numberOfAdsWatched, 1);
  EXPECT_EQ(Ask<UserVideoAds>().GetAdDataOverPeriod(2, 3).numberOfAdsWatched, 3);
}

}  // namespace

}  // namespace lumaro::logic

#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/iPurchaseResultsHandler.h"
#include "game/frontend/rewardinfo/screens/CurrencyRewardScreen.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "model/liveopsemojiconfig.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/vantor.model.h"

namespace lumaro {

TEST_F(RewardsTest, MoneyFliesIntoTheBarWhileASongIsAnnounced) {
  int completed = 0;
  Present({.Transaction = Give({Song("comet"), Money("gems", 40)}), .OnComplete = {&Owner(), [&] { ++completed; }}}, 3);
  Picture("song-unlocked");
  EXPECT_EQ(Read("Money/Gems"), "40");
  EXPECT_EQ(completed, 0);
  Tap("Page/Continue", 2);
  EXPECT_EQ(completed, 1);
  EXPECT_EQ(Unseen(), "");
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
}

TEST_F(RewardsTest, ABundleKeepsItsMoneyForTheEnd) {
  Present({.Transaction = GiveInBundle({Money("gems", 40), Box("song")})});
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(Read("Money/Gems"), "0");
  Tap("Page/Continue", 0.25f);
  Picture("between-rewards");
  EXPECT_EQ(FindAll("RewardGround").size(), 1u) << "no menu is seen between two rewards";
  Wait(1.75f);
  Picture("money");
  EXPECT_EQ(Read("Content/Money"), "40");
  EXPECT_TRUE(FindAll("RewardGround").empty());
  Tap("Buttons/Continue", 0.25f);
  EXPECT_TRUE(FindAll("RewardGround").empty()) << "this was the last one";
  Wait(3.75f);
  EXPECT_EQ(Read("Money/Gems"), "40");
  EXPECT_TRUE(presenting.Done());
}

TEST_F(RewardsTest, ARestartBetweenTwoRewardsLeavesNoDarkGround) {
  Present({.Transaction = GiveInBundle({Money("gems", 40), Box("song")})});
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  Tap("Page/Continue", 0.25f);
  ASSERT_EQ(FindAll("RewardGround").size(), 1u);
  Restart();
  EXPECT_TRUE(FindAll("RewardGround").empty());
}

TEST_F(RewardsTest, EachBoxOfABundleShowsItsOwnSong) {
  const int songs = SongsOwned();
  Present({.Transaction = GiveInBundle({Box("song"), Box("song")})});
  for (int box = 0; box < 2; ++box) {
    ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); })) << box;
    EXPECT_EQ(Read("Page/Continue"), "Continue") << "no other song follows from this box";
    const config::BeatmapTemplate* won = Ask<logic::UserBeatmaps>().Songs()[std::size_t(songs + box)].template_();
    const std::string shown = Read("OpenRecordBoxDialog/Frame/Page/Song");
    EXPECT_NE(shown.find(Lang::Tran(won->Song()->SongTitleLoc())), std::string::npos) << shown;
    Tap("Page/Continue", 2);
  }
  EXPECT_TRUE(presenting.Done());
}

TEST_F(RewardsTest, APassThatCameWithABoxIsAddedAtHomeAfterTheBox) {
  auto pass = Make<config::HardGatePassRewardTemplate>();
  pass->set_duration(TimeSpan::FromMinutes(30));
  Present({.Transaction = GiveInBundle({Box("song"), pass})});
  TapWhenItComes("Page/Continue", 0);
  EXPECT_TRUE(Until([] { return Read("Bought") == "+30 min"; }));
  EXPECT_TRUE(Until([this] { return Takes("Page/Play"); }));
  Picture("with-pass");
}

TEST_F(RewardsTest, ABundleShowsItsCardsBeforeItsSongsAndThenWhatWasExchanged) {
  const auto shows = [](std::string_view words) { return Read("GameCanvas").find(words) != std::string::npos; };
  const Ref<logic::Transaction> bundle = GiveInBundle({Song("comet"), Cards("pop", 3)});
  Ask<Signal<logic::CardsExchangedEvent>>().Dispatch({&Content().CardBoxes[0], 16});
  Present({.Transaction = bundle});
  EXPECT_TRUE(Until([&] { return shows("3 cards"); }));
  EXPECT_FALSE(shows("Comet in a Jar"));
  Picture("bundle-cards");
  for (int taps = 0; taps < 20 && !presenting.Done(); ++taps) {
    EXPECT_FALSE(shows("Swapped for you"));
    if (CanTap("Page/Continue")) Tap("Page/Continue", 2);
    else Swipe(*FindAll("GameCanvas")[0], {}, 2);
  }
  EXPECT_TRUE(Until([&] { return shows("Swapped for you"); }, 3));
  Picture("bundle-exchanged");
}

TEST_F(RewardsTest, ThePlayerReadsAtTheNextStartWhyCardsWereExchanged) {
  Give({Money("gems", 30)}, logic::RewardSource::CaseCards);
  Cheat(vantor::commands::CheatType::SkipTime, 0, 1);  // saves the profile
  Restart();
  EXPECT_EQ(Read("Content/Money"), "30");
  EXPECT_EQ(Read("Toast"), "(not there)");
  Tap("Buttons/Continue", 4);
  EXPECT_NE(Read("Toast").find("no song left for some of your cards"), std::string::npos);
  Picture("exchanged-in-last-session");
}

TEST_F(RewardsTest, DialogsWaitForEachOtherAndAllWhoAskedAreToldAfterTheLast) {
  std::string told;
  for (int gems : {7, 9}) {
    const Ref<logic::TransactionStep> step = Give({Money("gems", gems)})->RawSteps()[0];
    Ask<TransactionStepRewarderHelper>().ShowUnseenRewardsForTransactionSteps(
        step, {&Owner(), [&told, gems] { told += Concat(gems); }});
  }
  Wait(1);
  EXPECT_EQ(Read("Content/Money"), "7");
  EXPECT_EQ(Unseen(), "CurrencyTransactionStep") << "the one on the screen counts as seen, the one that waits does not";
  Tap("Buttons/Continue", 4);
  EXPECT_EQ(Read("Content/Money"), "9");
  EXPECT_EQ(told, "");
  Tap("Buttons/Continue", 4);
  EXPECT_EQ(told, "79");
  EXPECT_FALSE(Shown<CurrencyRewardScreen>());
}

TEST_F(RewardsTest, APurchaseShowsItsSongsAndThenItsMoneyAndLeavesWhatCameFromElsewhere) {
  Give({Money("gems", 5)}, logic::RewardSource::SeasonLevelFreeReward);
  Give({Box("song"), Money("gems", 30)});
  bool completed = false;
  Ask<ICoroutineRunner>().StartCoroutine(
      Ask<iPurchaseResultsHandler>().ShowRewardsTask(nullptr, nullptr, {&Owner(), [&] { completed = true; }}));
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(Read("Money/Gems"), "0");
  Tap("Page/Continue");
  ASSERT_TRUE(Until([&] { return completed; }));
  EXPECT_EQ(Unseen(), "CurrencyTransactionStep");
}

TEST_F(RewardsTest, AWishBoxWaitsUntilThePlayerHasWishedForEnoughSongs) {
  const int owned = SongsOwned();
  Present({.Transaction = Give({Box("wish")})});
  for (bool leavesTooEarly : {true, false}) {
    TapWhenItComes("Buttons/Confirm", 2);
    if (leavesTooEarly) TapWhenItComes("Top/Back");
  }
  Picture("wishing");
  Tap("AutoFill");
  Tap("B");
  TapWhenItComes("Page/Continue", 4);
  EXPECT_EQ(SongsOwned(), owned + 1);
  EXPECT_EQ(Unseen(), "");
}

TEST_F(RewardsTest, APresentOfAnyKindWaitsAtHome) {
  auto pass = Make<config::HardGatePassRewardTemplate>();
  pass->set_duration(TimeSpan::FromSeconds(1800));
  auto levels = Make<config::SeasonLevelRewardTemplate>();
  levels->NumLevels = 2;
  auto avatar = Make<config::ProfileIconRewardTemplate>();
  avatar->set_profileIcon(Row(Ask<liveopsprofileiconconfig::LiveOpsProfileIconConfig>().LiveOpsProfileIcons, "moth"));
  auto emote = Make<config::EmojiRewardTemplate>();
  emote->set_emoji(Row(Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis, "love"));
  const std::pair<Reward, const char*> presents[] = {
      {Money("gems", 20), "A gift | You’ve been sent a gift. | 20 | Gems"},
      {Money("coins", 30), "For you | 30 | For your next box"},
      {Money("tickets", 10), "10 | Tickets"},
      {Song("ferry"), "Paper Ferry"},
      {Box("cards"), "Card box"},
      {pass, "Unlimited play | 30 min"},
      {Make<config::SeasonPremiumPassRewardTemplate>(), "The pass is yours"},
      {levels, "200 | Season points"},
      {avatar, "New avatar"},
      {emote, "New emote"}};
  for (const auto& [reward, says] : presents) {
    SCOPED_TRACE(says);
    TapWhenItComes("Tabs/Shop", 2);
    Give({reward}, logic::RewardSource::ClaimableReward,
         New<logic::RewardGiftedTransactionStep>(Make<vantor::model::RewardGiftedTransactionStepTO>()));
    TapWhenItComes("Tabs/Play", 2);
    Picture(Concat("present-", says));
    EXPECT_NE(Read(*Ask<GameCanvas>().Owner()).find(says), std::string::npos) << Read(*Ask<GameCanvas>().Owner());
    TakeWhatIsShown();
  }
}

// The game ended before it could show them.
TEST_F(RewardsTest, ASongThatLeavesBeforeItWasShownIsReplacedWithoutAWord) {
  OpenAllVenuesSongs();
  for (const Reward& reward : {Song("comet"), Box("lucky_dip")}) {
    const int songs = SongsOwned();
    Give({reward});
    Cheat(vantor::commands::CheatType::SkipTime, 0, 1);  // saves the profile
    ASSERT_EQ(SongsOwned(), songs + 1);
    config::BeatmapTemplate* won = Ask<logic::UserBeatmaps>().Songs()[std::size_t(songs)].template_();
    won->Song()->LegalState = config::LegalState::Internal;
    Restart();
    Picture(won->idLabel + "-has-left");
    EXPECT_FALSE(CanTap("Ok")) << "the song's own news";
    for (int taps = 0; taps < 20 && !Takes("Page/Play"); ++taps) {
      if (CanTap("Page/Continue")) Tap("Page/Continue", 2);
      else Swipe(*FindAll("GameCanvas")[0], {}, 2);  // opens the box with another one
    }
    EXPECT_FALSE(Ask<logic::UserBeatmaps>().IsOwned(won)) << won->idLabel;
    EXPECT_EQ(SongsOwned(), songs + 1) << won->idLabel;
    EXPECT_EQ(Unseen(), "") << won->idLabel;
  }
}

}  // namespace lumaro

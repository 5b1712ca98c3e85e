#include "game/frontend/rewards/RewardsForTests.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/elements/RewardElement.h"
#include "game/frontend/rewards/iPurchaseResultsHandler.h"
#include "game/frontend/rewards/screens/CurrencyAmountRewardScreen.h"
#include "game/frontend/rewards/screens/CurrencyRewardScreen.h"
#include "game/frontend/rewards/texts/IAPRewardTextGenerator.h"
#include "game/services/attribution/AppAttributionData.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/toasts/ToasterScreen.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/promos.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

namespace {

class Rewards : public RewardsTest {
 protected:
  void FollowLink(std::string json, AppAttribututionEventSource source = AppAttribututionEventSource::AttributionData) {
    Ask<Signal<AppAttributionEvent>>().Dispatch({source, std::move(json)});
    Wait(1);
  }
};

TEST_F(Rewards, MoneyFliesIntoTheBarWhileASongIsAnnounced) {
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

TEST_F(Rewards, ABundleKeepsItsMoneyForTheEnd) {
  Present({.Transaction = GiveInBundle({Money("gems", 40), Box("song")})});
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(Read("Money/Gems"), "0");
  Tap("Page/Continue", 2);
  Picture("money");
  EXPECT_EQ(Read("Content/Money"), "40");
  Tap("Buttons/Continue", 4);
  EXPECT_EQ(Read("Money/Gems"), "40");
  EXPECT_TRUE(presenting.Done());
}

TEST_F(Rewards, DialogsWaitForEachOtherAndAllWhoAskedAreToldAfterTheLast) {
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

TEST_F(Rewards, AnAmountWithoutATransactionIsConfirmedOnce) {
  auto& screen = *Build("Managed/rewards/CurrencyAmountRewardScreen").GetComponent<CurrencyAmountRewardScreen>();
  int confirmed = 0;
  screen.Initialise(
      logic::CurrencyAmounts::Create(*Row(Content().Currencies, "gems"), 25), {&Owner(), [&] { ++confirmed; }});
  Ask<ICoroutineRunner>().StartCoroutine(screen.EnsureInitialisedCoroutine());
  screen.Enter();
  Wait(1);
  EXPECT_EQ(Read("Content/Amount"), "25");
  Tap("Buttons/Continue");
  EXPECT_EQ(confirmed, 1);
  EXPECT_FALSE(Shown<CurrencyAmountRewardScreen>());
}

TEST_F(Rewards, APurchaseShowsItsSongsAndThenItsMoneyAndLeavesWhatCameFromElsewhere) {
  Give({Money("gems", 5)}, logic::RewardSource::SeasonLevelFreeReward);
  Give({Box("song"), Money("gems", 30)});
  bool completed = false;
  Ask<ICoroutineRunner>().StartCoroutine(
      Ask<iPurchaseResultsHandler>().ShowRewardsTask(nullptr, nullptr, {&Owner(), [&] { completed = true; }}));
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(Read("Money/Gems"), "0");
  Tap("Page/Continue");
  ASSERT_TRUE(Until([&] { return completed; }));
  EXPECT_EQ(Unseen(), "CurrencyTransactionStep");
}

TEST_F(Rewards, AnElementShowsEachKindInItsWay) {
  auto emoji = Make<config::EmojiRewardTemplate>();
  emoji->set_emoji(Row(Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis, "love"));
  const std::vector<std::tuple<Reward, std::string, std::string>> kinds{
      {Money("gems", 1200), "Money", "1,200 | Gems"},
      {Cards("dance", 6), "Cards", "× 6 | Dance cards"},
      {Box("song"), "Box", "× 1 | Song box"},
      {Song("comet"), "Song", "Comet in a Jar by Violet Arcade Motel"},
      {emoji, "Cosmetic", "Emote"},
      {Make<config::SeasonPremiumPassRewardTemplate>(), "Other", ""}};
  RewardElement& element = *Build("Managed/rewards/RewardWithLine").GetComponentInChildren<RewardElement>();
  for (const auto& [reward, picture, words] : kinds) {
    element.Setup(reward.get(), /*forceText=*/true);
    Wait(0.3f);
    Picture("element-" + picture);
    for (const auto& [other, otherPicture, otherWords] : kinds)
      EXPECT_EQ(FindAll("Reward/Picture/" + otherPicture).size(), otherPicture == picture)
          << picture << ", " << otherPicture;
    EXPECT_EQ(Read(*element.Placement()->Parent()->Owner()), words);
  }
}

TEST_F(Rewards, RestoredPurchasesAreListedInNineLinesAtMost) {
  const std::string three =
      IAPRewardTextGenerator::GetRewardText({Give({Money("gems", 3), Box("song")}), Give({Money("gems", 4)})});
  EXPECT_EQ(three, "3 Gems\nA song\n4 Gems\n");
  const std::string many = IAPRewardTextGenerator::GetRewardText(std::vector(12, Give({Money("gems", 3)})));
  EXPECT_EQ(std::ranges::count(many, '\n'), 8);
  EXPECT_TRUE(many.ends_with(" ..."));
}

TEST_F(Rewards, ALinkBringsItsPresentOnce) {
  FollowLink(R"({"reward": "hello", "is_first_launch": false})", AppAttribututionEventSource::ConversionData);
  EXPECT_EQ(Gems(), 0) << "what an install reports counts only at the first start";

  FollowLink(R"({"reward": "hello"})");
  Picture("present");
  EXPECT_EQ(Read("Content/Money"), "25");
  Tap("Buttons/Claim", 4);
  EXPECT_EQ(Read("Money/Gems"), "25");
  Picture("present-box");
  EXPECT_EQ(Read("Content/BoxName"), "Card box");
  Tap("Buttons/Claim");
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue") || CanTap("Options/Option"); }));

  FollowLink(R"({"reward": "hello"})");
  EXPECT_EQ(Gems(), 25);
}

TEST_F(Rewards, ALinkThatComesWhileThePlayerIsElsewhereWaitsAtHome) {
  Tap("Tabs/Shop");
  FollowLink(R"({"reward": "hello"})");
  Picture("present-waits");
  EXPECT_EQ(Gems(), 0);
  Tap("Tabs/Play", 2);
  EXPECT_EQ(Gems(), 25);
  EXPECT_TRUE(CanTap("Buttons/Claim"));
}

TEST_F(Rewards, APresentThatCannotBeOpenedYetWaitsAndThePlayerIsTold) {
  Tap("Tabs/Shop");
  FollowLink(R"({"reward": "hello"})");
  Wait(4);  // until the first toast has disappeared
  Content().DeeplinkRewardSettings->allowedGachaBoxes_id = {};
  Tap("Tabs/Play", 2);
  Picture("present-refused");
  EXPECT_EQ(Read(*Shown<ToasterScreen>()->Owner()), "A present | Its box cannot be opened yet.");
  EXPECT_EQ(Gems(), 0);
}

}  // namespace

}  // namespace lumaro

#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/rewardinfo/iPurchaseResultsHandler.h"
#include "game/frontend/rewards/boxes/BoxesGameForTests.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/profile/UserPurchasingV2.h"
#include "model/config/flags.h"
#include "model/vantor.model/purchases.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

namespace {

using BoxSlots = BoxesTest;

TEST_F(BoxSlots, CoinsThatWereBoughtFlyIntoTheSlotThatTheyFill) {
  Give({Money("coins", 20)});
  const Ref<RectTransform> from = FindAll("Page/Play")[0]->GetComponent<RectTransform>();
  bool completed = false;
  Ask<ICoroutineRunner>().StartCoroutine(
      Ask<iPurchaseResultsHandler>().ShowRewardsTask(nullptr, from, {&Owner(), [&] { completed = true; }}));
  Wait(0.5f);
  Picture("coins");
  ASSERT_TRUE(Until([&] { return completed; }));
  EXPECT_EQ(Slot(0), Filled(20));
  EXPECT_EQ(Unseen(), "");
}

TEST_F(BoxSlots, AnEmptySlotTellsWhichSongsFillIt) {
  TapSlot(0);
  Picture("empty-slot");
  EXPECT_NE(Read("InfoPopupDialog").find("Each song earns up to 100 coins"), std::string::npos);
}

TEST_F(BoxSlots, AStartedBoxBecomesReadyWhileThePlayerOnlyWatches) {
  PutIntoSlot(0, "song");
  StartSlot(0);
  PassMinutes(2);
  EXPECT_NE(Slot(0), "Open | !");
  Wait(60);
  EXPECT_EQ(Slot(0), "Open | !");
}

TEST_F(BoxSlots, InAnAutomaticQueueFullBoxesCountDownOneAfterTheOther) {
  Content().FeatureFlags->AutoQueueEnabled_id = Content().FeatureFlags->TrackSkinsEnabled_id;
  for (int slot : {0, 1}) PutIntoSlot(slot, "song");
  Restart();
  Picture("queue");
  PassMinutes(3);
  EXPECT_EQ(Slot(0), "Open | !");
  EXPECT_NE(Slot(1), "Open | !");
  PassMinutes(3);
  EXPECT_EQ(Slot(1), "Open | !");
}

TEST_F(BoxSlots, AnAutomaticQueueDoesNotStartAWishBoxWithoutWishes) {
  Content().FeatureFlags->AutoQueueEnabled_id = Content().FeatureFlags->TrackSkinsEnabled_id;
  PutIntoSlot(0, "wish");
  Restart();
  Wait(1);
  TapSlot(0);
  EXPECT_NE(Read("Sheet/Content").find("Songs to wish for: 3"), std::string::npos) << Read("Sheet/Content");
}

TEST_F(BoxSlots, OnceAllSongsAreWonSlotsFillOnlyWithDeluxeChartsThatWereEarned) {
  OwnAllSongs();
  const auto fillASlot = [this] {
    Give({Money("coins", 800)});
    const auto& box = Ask<logic::CampaignGachaBoxesSystem>().GetActiveSlots()[0].gachaBox;
    return box ? box->box()->idLabel : "nothing";
  };
  OpenDeluxeCharts();
  EXPECT_EQ(fillASlot(), "nothing");
  Reach("kites", /*gradeRank=*/5);
  EXPECT_EQ(fillASlot(), "deluxe");
}

TEST_F(BoxSlots, FullSlotsOutliveTheLastSongAndHoldSomethingElse) {
  OpenAllVenuesSongs();
  OwnAllSongs("minnows");
  const int songs = SongsOwned();
  PutIntoSlot(0, "song");
  PutIntoSlot(1, "cards");
  PutIntoSlot(2, "song");
  StartSlot(0);
  PassMinutes(3);
  StartSlot(1);  // now one is ready, one counts down, and one waits
  TapSlot(0);
  GoThroughWhatIsShown();
  EXPECT_EQ(SongsOwned(), songs + 1);
  for (const int slot : {1, 2}) {
    SCOPED_TRACE(slot);
    if (slot == 2) {
      TapSlot(slot);
      Picture("something-else-inside");
      EXPECT_NE(Read("Sheet").find("something else inside"), std::string::npos) << Read("Sheet");
      Tap("Buttons/Confirm");
    }
    PassMinutes(3);
    TapSlot(slot);
    Wait(1);
    Picture(Concat("opened-", slot));
    EXPECT_FALSE(CanTap("Page/Play")) << "what came out is shown";
    TakeWhatIsShown();
  }
  Picture("all-won");
  for (int slot : {0, 1, 2}) EXPECT_EQ(Slot(slot), "All songs won") << slot;
}

TEST_F(BoxSlots, ABoxWithoutASongToGiveTellsWhichStarsBringMoreAndTakesNoGems) {
  PutIntoSlot(0, "song");
  PutIntoSlot(1, "cards");
  StartSlot(1);
  OwnSongsToWin();
  Ask<CampaignGachaBoxesVisualController>().RequestVisualsRefresh();
  Wait(0.2f);
  EXPECT_EQ(Slot(0), "At 12 stars");
  Picture("needs-stars");
  TapSlot(0);
  Picture("needs-stars-popup");
  EXPECT_NE(Read(*FindAll("GameCanvas")[0]).find("More songs at 12 stars"), std::string::npos)
      << "although it could be opened for gems while another box counts down";
  Tap("Buttons/A");
  PassMinutes(3);
  EXPECT_EQ(Slot(1), "At 12 stars") << "its countdown has ended";
}

TEST_F(BoxSlots, ABoxWaitsWhileItsLastSongIsBeingPaidFor) {
  OpenAllVenuesSongs();
  OwnAllSongs("comet");
  PutIntoSlot(0, "song");
  auto song = Make<vantor::model::BeatmapRewardTO>();
  song->set_Beatmap(Beatmap("comet"));
  auto purchase = Make<vantor::model::IAPPurchaseData>();
  auto goods = Make<vantor::model::BaseRewardCollectionTO>();
  goods->Rewards.Add(song);
  ASSERT_TRUE(Ask<logic::UserPurchasingV2>().Cmd_TrackPurchase(purchase, goods));
  TapSlot(0);
  Picture("last-song-is-paid-for");
  EXPECT_EQ(Read("Sheet/Content"),
            "No new song yet | You have every song there is to win right now. The box waits for new ones.");
}

TEST_F(BoxSlots, AWishBoxLeadsToTheWishesAndGivesOneOfThem) {
  PutIntoSlot(0, "wish");
  TapSlot(0);
  Picture("wish-box");
  EXPECT_TRUE(Read("Sheet/Content").find("Songs to wish for: 3") != std::string::npos) << Read("Sheet/Content");
  PressBack();
  ASSERT_TRUE(Takes("Page/Play"));

  TapSlot(0);
  Tap("Buttons/Confirm", 2);
  for (int song = 0; song < 3; ++song) Tap(*FindAll("Song/Heart").at(song));
  Picture("wishes");
  Tap("Tabs/Play", 3);
  StartSlot(0);
  PassMinutes(3);
  TapSlot(0);
  TapWhenItComes("Page/Continue", 3);
  EXPECT_EQ(SongsOwned(), 4);
  EXPECT_EQ(Ask<logic::LikedBeatmapsSystem>().GetTotalNumLikedAndUnownedBeatmaps(), 2);
}

}  // namespace

}  // namespace lumaro

#include "engine/app/ScriptedServices.h"
#include "game/config/Config.h"
#include "game/frontend/boxslots/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/rewards/boxes/BoxesGameForTests.h"
#include "game/rhythmgame/play/GameController.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/shop/UserShopItems.h"
#include "model/assets.h"
#include "model/config/common.h"
#include "model/config/flags.h"
#include "model/config/shop.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

namespace {

class BoxDialogs : public BoxesTest {
 protected:
  // Fills all slots, so that no song can be played, and sells a pass for all of the player's gems.
  void BarTheWay() {
    Content().Config->HardGateEnabled = true;
    Content().FeatureFlags->HardGatePassShopBundleEnabled_id = Content().FeatureFlags->TrackSkinsEnabled_id;
    auto pass = Make<config::HardGatePassRewardTemplate>();
    pass->set_duration(TimeSpan::FromSeconds(1800));
    config::ShopItemTemplate* item = Row(Content().ShopItems, "lucky_dip");
    auto& sold = *As<config::InGameCurrencyPurchasableTemplate>(item->PurchasableTemplate());
    sold.Cost->amount = 60;
    sold.Rewards->Rewards.Clear();
    sold.Rewards->Rewards.Add(pass);
    Content().CampaignGachaBoxesSettings->hardGatePassShopItemList_id = {item->id};
    Ask<logic::UserShopItems>().GetItems().Clear();
    Ask<logic::VexorLegacyClient>().Execute(Make<vantor::commands::ShopSystemRefresh_VexorAudit>());
    Cheat(CheatType::Currency, Row(Content().Currencies, "gems")->id, 60);
    for (int slot : {0, 1, 2}) PutIntoSlot(slot, "cards");
  }
};

TEST_F(BoxDialogs, ThePriceOfNotWaitingFallsWithTheCountdownAndNobodyPaysForOneThatHasEnded) {
  GiveGems(100);
  PutIntoSlot(0, "song");
  StartSlot(0);
  TapSlot(0);
  Picture("skip");
  EXPECT_EQ(Read("Buttons/Confirm"), "18 · Open now");
  PassMinutes(2);
  EXPECT_EQ(Read("Buttons/Confirm"), "6 · Open now");
  PassMinutes(1);
  EXPECT_EQ(Read("Buttons/Confirm"), "Open");
  Tap("Buttons/Confirm");
  TapWhenItComes("Page/Continue");
  EXPECT_EQ(Gems(), 100);
  EXPECT_EQ(SongsOwned(), 4);
}

TEST_F(BoxDialogs, WhileOneCountsDownAnotherOpensForGemsUnlessTheFirstEndsMeanwhile) {
  GiveGems(30);
  for (int slot : {0, 1, 2}) PutIntoSlot(slot, "song");
  StartSlot(0);
  EXPECT_EQ(Slot(1), "Waiting | 3 min");
  Picture("three");
  TapSlot(1);
  Picture("force");
  Tap("Buttons/Confirm");
  TapWhenItComes("Page/Continue", 3);
  EXPECT_EQ(Gems(), 12);
  EXPECT_EQ(Read("Money/Gems"), "12");
  EXPECT_EQ(SongsOwned(), 4);

  GiveGems(30);
  TapSlot(2);
  PassMinutes(3);
  Wait(2);
  EXPECT_EQ(Gems(), 42);
  EXPECT_EQ(Read("OpenCampaignGachaBoxConfirmationDialog/Sheet/Buttons/Confirm"), "Start unlocking");
}

TEST_F(BoxDialogs, ADoubleTapPaysAndOpensOnce) {
  const auto tapTwice = [this](SceneObject& button) {
    Tap(button, 0.05f);
    if (Finger::WhatHinders(button).empty()) Tap(button, 0.05f);
    Wait(1);
  };
  GiveGems(100);
  PutIntoSlot(0, "song");
  for (int dialog = 0; dialog < 2; ++dialog) {  // the first starts the countdown, the second skips it
    tapTwice(*SlotObjects()[0]);
    tapTwice(*FindAll("Buttons/Confirm")[0]);
  }
  EXPECT_EQ(GoThroughWhatIsShown(), "Page/Continue");
  EXPECT_EQ(Gems(), 82);
  EXPECT_EQ(SongsOwned(), 4);
}

TEST_F(BoxDialogs, AWishListBoxWaitsForThePlayersWishesAndGrantsOne) {
  auto& pool = Row(Content().GachaBoxTemplates, "song")->BeatmapPicker->SelectionGroups[0];
  pool.AvailableSongs = false;
  pool.LikedSongs = true;
  Present({.Transaction = Give({Box("song")})});
  Picture("too-few-wishes");
  EXPECT_EQ(SongsOwned(), 3);
  Tap("Buttons/Confirm");
  Picture("wishes");
  Tap("AutoFill");
  Tap("B");
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  Tap("Page/Continue", 2);
  EXPECT_EQ(SongsOwned(), 4);
  EXPECT_EQ(Ask<logic::LikedBeatmapsSystem>().GetTotalNumLikedAndUnownedBeatmaps(), 2);
  EXPECT_TRUE(presenting.Done());
}

TEST_F(BoxDialogs, WhereFullSlotsBarTheWayAPassOpensIt) {
  BarTheWay();
  Tap("Gate/Gated");
  ASSERT_TRUE(Shown<CampaignBoxesFullHardGateDialog>());
  Tap("Sheet/Buttons/Close", 2);
  Tap("Page/Play");
  ASSERT_TRUE(Shown<CampaignBoxesFullHardGateDialog>());
  Picture("full");
  Tap("Pass/Buy", 0);
  ASSERT_TRUE(Until([this] { return !Shown<CampaignBoxesFullHardGateDialog>(); }));
  Wait(3);
  Picture("time-bought");
  EXPECT_EQ(Gems(), 0);
  EXPECT_FALSE(SongThatPlays()) << "the home screen shows the time that was bought";
  Tap("Page/Play", 0);
  EXPECT_TRUE(Until([] { return SongThatPlays(); }));
}

TEST_F(BoxDialogs, APassThatIsBoughtOnTheResultsIsNotAnnouncedLater) {
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays(); }));
  SongThatPlays()->SkipToEndOfSong();
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Wait(6);
  BarTheWay();
  Tap("Buttons/Again");
  Tap("Pass/Buy", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays(); })) << "the next play";
  EXPECT_EQ(Unseen().find("BasicReward"), std::string::npos) << Unseen();
}

TEST_F(BoxDialogs, AnAdFreesTheWayForASongAndAnotherEndsACountdown) {
  Content().Config->HardGateEnabled = true;
  const auto& ads = *Ask<logic::UserVideoAds>().ActiveVideoAdsProfile();
  ads.hardGateSettings->canShowRequirement = ads.boxSpeedupSettings->canShowRequirement = nullptr;
  for (int slot : {0, 1, 2}) PutIntoSlot(slot, "cards");
  auto& provider = dynamic_cast<ScriptedAds&>(*PlatformServices::Current().ads);
  provider.fills = false;  // after this one, there is no ad
  Tap("Page/Play");
  Picture("full-ad");
  Tap("WatchAd", 0);
  FinishTheSongAndComeHome();
  Tap("Page/Play");
  EXPECT_FALSE(CanTap("WatchAd"));
  provider.fills = true;
  EXPECT_TRUE(Until([] { return CanTap("WatchAd"); })) << "the dialog notices an ad that comes later";
  PressBack();

  PutIntoSlot(0, "song");
  StartSlot(0);
  TapSlot(0);
  Picture("skip-ad");
  Tap("WatchAd", 4);
  EXPECT_EQ(Read("Buttons/Confirm"), "5 · Open now") << "the ad took two minutes off, and some seconds have passed";
  Tap("WatchAd", 4);
  TapWhenItComes("Page/Continue");
  EXPECT_EQ(SongsOwned(), 4);
}

TEST_F(BoxDialogs, AnAdForACountdownCountsAlsoIfTheGameEndsDuringIt) {
  Cheat(CheatType::SetBeatmapPlayCount, 0, 5);  // new players get no offers of ads
  PutIntoSlot(0, "song");
  StartSlot(0);
  TapSlot(0);
  dynamic_cast<ScriptedAds&>(*PlatformServices::Current().ads).play = &ScriptedAds::PlayForEver;
  Tap("WatchAd", 20);
  Restart();
  EXPECT_TRUE(Slot(0).find(" s ") != std::string::npos) << Slot(0) << ": two of three minutes are gone";
}

}  // namespace

}  // namespace lumaro

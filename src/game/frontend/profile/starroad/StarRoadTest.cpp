#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/home/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenController.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSubElement.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/Lang.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/ProgressBar.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"

namespace lumaro {

// Tests the star road of the shipped content: gems at 3 stars, a box at 7, and the second venue at 12.
class StarRoadTest : public RewardsTest {
 protected:
  void PutInContent(std::string_view box) {
    auto& reward = *Cast<config::GachaBoxRewardTemplate>(Row(Content().StarMilestones, "first_box")->reward.get());
    reward.set_GachaBox(Row(Content().GachaBoxTemplates, box));
  }
  void PutOnRoad(std::string_view box) {  // the player has the stars for it
    PutInContent(box);
    Reach("kites", 5);
    Reach("moths", 3);
  }
  void TapTheBoxInView(float thenWait) {
    for (auto* present : FindComponents<StarMilestonesScreenSubElement>())
      if (Read(*present->Owner()) == "× 1" && Finger::WhatHinders(*present->Owner()).empty())
        return Tap(*present->Owner(), thenWait);
    ADD_FAILURE() << "No box is in view";
  }
  SceneObject* Present(std::string_view words) {
    for (auto* present : FindComponents<StarMilestonesScreenSubElement>())
      if (Read(*present->Owner()) == words) return present->Owner().get();
    return nullptr;
  }
};

TEST_F(StarRoadTest, StarsLeadToRewardsThatThePlayerClaims) {
  const auto wayCovered = [] { return FindAll("Way/Bar").at(0)->GetComponent<ProgressBar>()->Value(); };
  EXPECT_EQ(Read("StarRoad/Way"), "The harbour | 12 | 15 | × 15") << "the next venue's stars, gems, cards";
  EXPECT_EQ(wayCovered(), 0);
  Reach("kites", 5);
  EXPECT_EQ(Read("StarRoad/Rooster"), "!") << "gems wait";
  Reach("moths", 3);
  EXPECT_GT(wayCovered(), 0.5f) << "8 of 12 stars";
  Wait(2);
  Picture("road-home");

  Tap("Journey/StarRoad");
  ASSERT_TRUE(Shown<ProfileScreen>());
  Picture("road");
  Ptr<config::BeatmapTemplate> heard;
  auto& changes = Ask<Signal<VenueInfoDialogListChangedEvent>>();
  changes.Add({&changes, [&](const VenueInfoDialogListChangedEvent& change) { heard = change.NewBeatmap; }});
  Tap("Place/Panel");
  ASSERT_TRUE(Shown<StarMilestoneVenueInfoDialog>());
  const config::BeatmapTemplate* next = Ask<logic::CampaignSongsSystem>().GetNextRankUserCampaignBeatmaps()[0];
  EXPECT_EQ(heard.get(), next);
  EXPECT_NE(Read("Content/Songs").find(Lang::Tran(next->Song()->SongTitleLoc())), std::string::npos);
  Picture("road-venue");
  PressBack();
  Tap("ProfileTabs/Stats");
  Picture("road-profile");
  EXPECT_FALSE(Present("15 | Claim"));
  Tap("ProfileTabs/Journey");

  const int gems = Gems();
  ASSERT_TRUE(Present("15 | Claim"));
  Tap(*Present("15 | Claim"), 3);
  EXPECT_FALSE(Shown<ProfileScreen>()) << "a claim closes the road";
  Tap("Journey/StarRoad");
  Tap(*Present("15"), 3);
  EXPECT_EQ(Gems(), gems + 15) << "only once";
  EXPECT_EQ(Unseen(), "");

  ASSERT_TRUE(Present("× 15 | Claim"));
  Tap(*Present("× 15 | Claim"), 3);
  EXPECT_FALSE(CanTap("Page/Play")) << "the box opens in front";
  EXPECT_EQ(Read("StarRoad/Rooster"), "");
}

TEST_F(StarRoadTest, ABoxLeadsHomeAlsoIfMoreWaitsOnTheRoad) {
  PutOnRoad("cards");
  Wait(2);
  Tap("Journey/StarRoad", 2);
  Tap(*Present("× 1 | Claim"), 3);
  TakeWhatIsShown();
  EXPECT_TRUE(Takes("Page/Play"));
  EXPECT_EQ(Read("StarRoad/Rooster"), "!");
  EXPECT_EQ(Unseen(), "");
}

TEST_F(StarRoadTest, TheLastVenueAsksForNoMoreStars) {
  EXPECT_EQ(FindAll("Title/Required").size(), 1u);
  OwnAllSongs();
  for (const config::BeatmapTemplate& song : Ask<songconfig::SongConfig>().Beatmaps)
    if (logic::IsInCampaign(&song)) Reach(song.idLabel, 5);
  EXPECT_EQ(Read("Title/Name"), "The summit");
  EXPECT_TRUE(FindAll("Title/Required").empty());
  Wait(1);  // until the badge has grown
  Picture("road-end");
}

TEST_F(StarRoadTest, EachVenueOpensWithItsFirstSong) {
  Tap("Journey/StarRoad");
  for (const char* id : {"firs", "dunes", "dunes", "firs"}) {
    const config::VenueTemplate* venue = Row(Content().Venues, id);
    const auto open = [&](StarMilestoneVenueInfoDialog* dialog) {
      dialog->Setup(*Ask<logic::StarMilestonesSystem>().FindStarMilestoneGroupForVenue(venue));
      dialog->Enter();
    };
    Ask<ScreenManager>().RequestScreen<StarMilestoneVenueInfoDialog>({&Ask<ScreenManager>(), open});
    Wait(1);
    Picture(Concat("road-venue-", id));
    const auto newSongs = Ask<logic::CampaignSongsSystem>().GetNewBeatmapsUnlockedInVenue(venue);
    EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate().get(), newSongs[0]->Song()) << id;
    EXPECT_EQ(Read("Texts/Songs"), Concat("New songs: ", newSongs.size())) << id;
    Own(newSongs[0]->idLabel);
    auto* songs = FindAll("Content/Songs").at(0)->GetComponentInChildren<ScrollView>();
    EXPECT_FLOAT_EQ(songs->NormalizedPosition().y, 1) << id;
    songs->SetNormalizedPosition({0, 0});
    PressBack();
  }
}

TEST_F(StarRoadTest, AVenueWhoseOwnPanelIsNoneGetsTheUsualOne) {
  for (config::VenueTemplate& venue : Content().Venues)
    venue.set_venueSubElementPrefab(Content().ShopSettings->ThemeBoxSettings->shopDetailsDialogPrefab());
  Tap("Journey/StarRoad", 2);
  EXPECT_FALSE(FindAll("Place/Panel").empty());
  EXPECT_TRUE(FindComponents<ShopItemDetailsDialog>().empty());
}

TEST_F(StarRoadTest, EachVenueStandsOnceOnTheRoadHoweverItIsScrolled) {
  Tap("Journey/StarRoad");
  auto* road = FindComponents<StarMilestonesScreenElement>().at(0)->GetComponentInParent<ScrollView>();
  std::set<std::string> venues;
  for (const float place : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f, 0.75f, 0.5f, 0.25f, 0.0f}) {
    road->SetNormalizedPosition({0, place});
    Wait(0.5f);
    Picture(Concat("road-at-", place));
    if (place == 1) EXPECT_EQ(Read("Rows/End"), "The road ends here, for now");
    for (const auto* row : FindComponents<StarMilestonesScreenElement>()) {
      const auto panels = row->Owner()->GetComponentsInChildren<StarMilestonesScreenVenueSubElement>();
      EXPECT_LE(panels.size(), 1u) << Read(*row->Owner());
      for (const auto* panel : panels) venues.insert(Read(*panel->Owner()));
    }
  }
  EXPECT_EQ(venues.size(), 4u);
}

TEST_F(StarRoadTest, AfterABoxOfCardsTheHomeScreenPlaysItsOwnSong) {
  PutOnRoad("jokers");
  Wait(2);
  Tap("Journey/StarRoad", 2);
  Tap(*Present("15 | Claim"), 3);
  Tap("Journey/StarRoad", 2);
  EXPECT_NE(Ask<AppMusicSelector>().SongTemplate().get(), Beatmap("kites")->Song()) << "the road plays its songs";
  Tap(*Present("× 15 | Claim"), 3);
  TakeWhatIsShown();
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate().get(), Beatmap("kites")->Song());
}

TEST_F(StarRoadTest, ABoxWithNothingToGiveAsksForNoClaim) {
  OwnSongsToWin();
  PutOnRoad("song");
  Tap("Journey/StarRoad");
  Tap(*Present("15 | Claim"), 3);
  EXPECT_EQ(Read("StarRoad/Rooster"), "");
  Tap("Journey/StarRoad");
  EXPECT_FALSE(Present("× 1 | Claim"));
  TapTheBoxInView(0.7f);
  Picture("road-nothing-to-give");
  EXPECT_EQ(Read("WarningPopup"), "You have all the songs this box can give.");
}

TEST_F(StarRoadTest, APlayerWithAllSongsSeesWhatReplacesTheBoxesAhead) {
  OwnAllSongs();
  Tap("Journey/StarRoad");
  Picture("road-all-songs");
  EXPECT_FALSE(Present("× 1")) << "a box of songs";
}

TEST_F(StarRoadTest, ABoxForAWishAsksForTheMissingWishesFirst) {
  PutOnRoad("wish");
  const int songs = SongsOwned();
  Tap("Journey/StarRoad");
  Tap(*Present("× 1 | Claim"), 2);
  Picture("road-wish");
  PressBack();
  Tap(*Present("× 1 | Claim"), 2);
  Tap("Buttons/Confirm", 2);
  Picture("road-wishing");
  Tap("AutoFill");
  Tap("B");
  TapWhenItComes("Page/Continue", 4);
  EXPECT_EQ(SongsOwned(), songs + 1);
  EXPECT_TRUE(Takes("Page/Play"));
}

TEST_F(StarRoadTest, ABoxThatWasReachedStaysTheSameWhenTheContentChanges) {
  PutOnRoad("song");
  const auto pictureOfBox = [this] {
    for (Image* image : Present("× 1 | Claim")->GetComponentsInChildren<Image>())
      if (image->Picture()) return image->Picture()->picture;
    return Ref<Texture>();
  };
  Tap("Journey/StarRoad");
  const Ref<Texture> song = pictureOfBox();
  EXPECT_TRUE(song);
  PressBack();
  PutInContent("jokers");
  Tap("Journey/StarRoad");
  Picture("road-box-of-old-content");
  ASSERT_TRUE(Present("× 1 | Claim")) << "not the number of cards";
  EXPECT_EQ(pictureOfBox(), song);
}

TEST_F(StarRoadTest, ADeluxeBoxThatHasNothingToGiveTellsHowToEarnDeluxeCharts) {
  PutOnRoad("deluxe");
  Tap("Journey/StarRoad");
  TapTheBoxInView(2);
  Picture("road-deluxe");
  EXPECT_TRUE(Shown<HowToGetDeluxeBeatmapsDialog>());
  PressBack();
  EXPECT_FALSE(Shown<HowToGetDeluxeBeatmapsDialog>());
}

TEST_F(StarRoadTest, TheRoadsBoxesCanBeClaimedWithoutOpeningIt) {
  auto& road = Ask<StarMilestonesScreenController>();
  EXPECT_FALSE(road.HasJourneyBoxesToClaim());
  Reach("kites", 5);
  Reach("moths", 3);
  ASSERT_TRUE(road.HasJourneyBoxesToClaim());
  Ask<ICoroutineRunner>().StartCoroutine(road.AutoClaimValidJourneyBoxes());
  Wait(3);
  EXPECT_FALSE(CanTap("Page/Play")) << "the box opens in front";
  EXPECT_FALSE(road.HasJourneyBoxesToClaim());
}

TEST_F(StarRoadTest, AGroupWithMoreRewardsThanPlacesGoesOnInAnotherRow) {
  // Adds the three rewards of another venue to the first group.
  auto& first =
      const_cast<logic::StarMilestoneGroup&>(*std::next(Ask<logic::StarMilestonesSystem>().MilestoneGroups().begin()));
  for (const char* label : {"firs_gems", "dunes_gems", "dunes_more_gems"})
    first.Milestones.push_back(Row(Content().StarMilestones, label));
  Tap("Journey/StarRoad");
  Picture("road-crowded");
  for (const char* amount : {"15", "30", "50", "40"}) EXPECT_TRUE(Present(amount)) << amount;
}

}  // namespace lumaro

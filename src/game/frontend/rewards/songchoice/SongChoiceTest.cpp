/*
 * Tests both ways to choose a song, the free present and the first song of a new player, by
 * tapping through the real screens. The present tests change the first configured promo, let the
 * home screen show what is waiting, then tap a row and "Confirm". They check ownership or
 * eligibility afterwards, not only what is on the screen. The first-song test starts the action
 * through the actions system instead.
 */
#include "game/app/events/GKIDLoginChangedEvent.h"
#include "game/frontend/home/HomeGameForTests.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/rewards/songchoice/FreeSongChoicePromoScreen.h"
#include "game/frontend/rewards/songchoice/FtueSelectSongScreen.h"
#include "game/services/actions/ActionsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/promos/Promos.h"
#include "model/assets.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

namespace {

class SongChoice : public HomeGameTest {
 protected:
  // Tracks a purchase that contains the song without completing it. The song is then neither owned
  // nor free to be given away, which is the state these tests need.
  void BeginToPayFor(config::BeatmapTemplate* song) {
    auto reward = New<vantor::model::BeatmapRewardTO>(song->Root());
    reward->set_Beatmap(song);
    auto rewards = New<vantor::model::BaseRewardCollectionTO>(song->Root());
    rewards->Rewards.Add(reward);
    auto purchase = New<vantor::model::IAPPurchaseData>(song->Root());
    purchase->id = song->idLabel;
    Ask<logic::UserPurchasingV2>().Cmd_TrackPurchase(purchase, rewards);
  }
};

TEST_F(SongChoice, APresentIsChosenByEarAmongTheSongsThatAreNew) {
  auto& present = Ask<config::GameConfig>().FreeSongChoicePromos[0];
  // Without requirements, the conditions configured for this promo cannot hold the offer back.
  present.requirements = nullptr;
  Own(present.beatmapChoices()[0]->idLabel);
  BeginToPayFor(present.beatmapChoices()[1]);
  ShowWhatWaits();
  ASSERT_TRUE(Shown<FreeSongChoicePromoScreen>());
  const std::vector<FtueSelectSongElement*> choices = FindComponents<FtueSelectSongElement>();
  // Song 0 is owned and song 1 is being paid for, so only song 2 is left to offer. The last check
  // relies on that index.
  ASSERT_EQ(choices.size(), 1u);
  // The first press comes before any row is tapped. It must leave the screen open.
  Tap("Confirm");
  EXPECT_TRUE(Shown<FreeSongChoicePromoScreen>()) << "nothing is chosen yet";
  Tap(*choices[0]->Owner());
  Picture("present");
  Tap("Confirm");
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(present.beatmapChoices()[2]));
}

TEST_F(SongChoice, AChosenPresentThatIsBoughtMeanwhileIsNotAskedFor) {
  auto& present = Ask<config::GameConfig>().FreeSongChoicePromos[0];
  present.requirements = nullptr;
  ShowWhatWaits();
  // Rows are found only once the download step is over, so the test waits for them before it taps.
  ASSERT_TRUE(Until([] { return !FindComponents<FtueSelectSongElement>().empty(); }, 30));
  Tap(*FindComponents<FtueSelectSongElement>()[0]->Owner());
  // The purchase starts after the song was selected but before it is confirmed, so the list still
  // offers a song that can no longer be given.
  BeginToPayFor(present.beatmapChoices()[0]);
  Tap("Confirm");
  EXPECT_FALSE(Shown<FreeSongChoicePromoScreen>());
  // The promo must not be used up by the failed choice.
  EXPECT_TRUE(Ask<logic::UserFreeSongChoicePromos>().IsPromoSongsEligible(present))
      << "another song can be chosen later";
}

TEST_F(SongChoice, ASongThatDoesNotArriveCanBeChosenAllTheSame) {
  auto& present = Ask<config::GameConfig>().FreeSongChoicePromos[0];
  present.requirements = nullptr;
  assets::EngineAsset* music = present.beatmapChoices()[0]->Song()->audioAsset();
  auto nowhere = New<assets::EngineAssetBundle>(music->Root());
  nowhere->id = "nowhere";
  music->Root().GetDb<assets::AssetsConfig>()->assetBundles.Add(nowhere);
  // The music now points to a bundle made up for this test, so its download cannot succeed. The
  // bundle is also added to the configuration, where it can be looked up like any other.
  music->set_bundle(nowhere.get());
  ShowWhatWaits();
  ASSERT_TRUE(Shown<FreeSongChoicePromoScreen>());
  Picture("present-downloading");
  ASSERT_TRUE(Until([] { return !FindComponents<FtueSelectSongElement>().empty(); }, 30));
  Wait(1);
  Picture("present-not-downloaded");
  Tap(*FindComponents<FtueSelectSongElement>()[0]->Owner());
  Tap("Confirm");
  // The present is granted although its music is absent, because owning a song does not depend on
  // its download.
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(present.beatmapChoices()[0]));
}

TEST_F(SongChoice, ANewPlayerPicksHisFirstSong) {
  // Starts away from the home tab, so the action has to bring up its screen from elsewhere.
  Tap("Tabs/Events");
  const TaskHandle action = Ask<ActionsSystem>().Run(
      ActionRequest::FromActions({New<config::ShowFtueSelectSongAction>(Ask<config::GameConfig>().Root())}));
  ASSERT_TRUE(Until([this] { return Shown<FtueSelectSongScreen>() != nullptr; }));
  // Taps a row other than the first, because the runner falls back to the first candidate when no
  // choice is made, and that must not pass for a choice.
  Tap(*FindComponents<FtueSelectSongElement>().at(1)->Owner());
  Picture("first-song");
  Tap("Confirm", 3);
  EXPECT_EQ(Ask<logic::FrontendStateData>().SelectedBeatmap(), Beatmap("moths"));
  // The action must also finish, which shows that the runner did not stay waiting on the closed
  // screen.
  EXPECT_TRUE(action.Done());
}

// The sign-in happens on another tab, and the check is that the player is brought to the play
// screen. It does not look for the present itself.
TEST_F(SongChoice, ASignInMayMakeAPresentDue) {
  Tap("Tabs/Friends", 2);
  Ask<Signal<GKIDLoginChangedEvent>>().Dispatch({.loggedIn = true});
  Wait(3);
  EXPECT_TRUE(Shown<PlaySongScreen>()) << "it comes at home";
}

}  // namespace

}  // namespace lumaro

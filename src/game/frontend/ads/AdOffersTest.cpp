#include "engine/app/ScriptedServices.h"
#include "game/app/events/RecordBoxEvents.h"
#include "game/frontend/ads/AdTotaliserDialog.h"
#include "game/frontend/ads/BonusCardsOffer.h"
#include "game/frontend/events/leaderboard/LeaderboardEventsGameForTests.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/rewards/cases/AdChooseRewardDialog.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

namespace {

class AdOffersTest : public RewardsTest {
 protected:
  static ScriptedAds& Provider() { return dynamic_cast<ScriptedAds&>(*PlatformServices::Current().ads); }
  config::VideoAdsProfileTemplate& Profile() { return *Ask<logic::UserVideoAds>().ActiveVideoAdsProfile(); }
  logic::AdTotaliserSystem& Totaliser() { return Ask<logic::AdTotaliserSystem>(); }
  void BeginTotaliser() {
    Profile().AdTotaliserSettings->canShowRequirement = nullptr;
    Totaliser().Cmd_OnFtueSkipped();
    Wait(1);
  }
  void SkipTime(TimeSpan span) {
    auto& data = *Totaliser().Data();
    data.set_lastAdViewTime(data.lastAdViewTime() - span);
    data.set_totaliserStartTime(data.totaliserStartTime() - span);
    data.set_totaliserEndTime(data.totaliserEndTime() - span);
    Wait(2);
  }
  // Taps through all reward screens until the button `reachable` can be tapped.
  void TakeRewardsUntil(std::string_view reachable) {
    for (int tries = 0; tries < 15 && !CanTap(reachable); ++tries) {
      PressBack();
      Wait(2);
    }
    ASSERT_TRUE(CanTap(reachable)) << reachable;
  }
};

TEST_F(AdOffersTest, ASongLeadsToCardsThatAnAdBrings) {
  Profile().bonusCardSettings->canShowRequirement = nullptr;
  Ask<logic::BonusCardsSystem>().Cmd_SongEnded();
  Ask<logic::BonusCardsSystem>().Cmd_SongEnded();
  auto& home = Ask<PlaySongScreenController>();
  home.TryPlaySong(
      {&home, [](logic::GameSetup& setup) { setup.Behaviour = logic::GameSetup::GameBehaviour::StartAndAutoComplete; }},
      {});
  Ask<FtueTriggersSystem>().Enabled = true;
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 60));
  Picture("results");
  EXPECT_EQ(FindAll("Played").size(), 3u);
  Tap("Rewards/Cards");
  Picture("results-cards");
  EXPECT_TRUE(Read("TutorialBubble").starts_with("After three songs")) << Read("TutorialBubble");
  Ask<FtueTriggersSystem>().Enabled = false;
  PressBack();
  Tap("Button_Continue", 3);
  Tap("Home", 10);
  Picture("cards");
  EXPECT_FALSE(Shown<AdChooseRewardDialog>()) << "it waits for a tap";
  LetCardsFillACase(1);
  const int songs = SongsOwned();
  Tap("Right/BonusCards", 3);
  Tap("Options/Option");
  Tap("Page/Watch", 5);
  EXPECT_EQ(Provider().shown, std::vector<std::string>{"BonusCards"});
  EXPECT_FALSE(FindComponents<OpenCaseFlow>().empty());
  EXPECT_EQ(Ask<logic::BonusCardsSystem>().CurrentState(), logic::BonusCardsSystem::State::Cooldown);
  EXPECT_EQ(Read("Right/BonusCards"), "(not there)");
  EXPECT_GT(SongsOwned(), songs) << "the cards have filled a case";
  for (int song = songs; song < SongsOwned(); ++song) TapWhenItComes("Page/Continue", 3);
  EXPECT_TRUE(Takes("Page/Play"));
}

TEST_F(AdOffersTest, WhoRefusesTheCardsOrBreaksTheirAdOffGetsTheNextOfferLater) {
  Profile().bonusCardSettings->canShowRequirement = nullptr;
  enum class Way { Refuses, BreaksAdOff, ClosesGame };
  for (const Way way : {Way::Refuses, Way::BreaksAdOff, Way::ClosesGame}) {
    SCOPED_TRACE(EnumName(way));
    Cheat(vantor::commands::CheatType::SkipTime, 0, 61);
    for (int song = 0; song < 3; ++song) Ask<logic::BonusCardsSystem>().Cmd_SongEnded();
    Ask<BonusCardsOffer>().Refresh();
    Wait(1);
    Tap("Right/BonusCards", 3);
    if (way == Way::Refuses) {
      Picture("cards-for-an-ad");
      PressBack();
      EXPECT_NE(Read("Right/BonusCards"), "(not there)") << "the back key keeps the offer";
      Tap("Tabs/Events", 2);
      Tap("Tabs/Play", 3);
      EXPECT_FALSE(Shown<AdChooseRewardDialog>()) << "it waits for a tap";
      Restart();
      EXPECT_TRUE(Takes("Page/Play")) << "it waits for a tap in the next session, too";
      Tap("Right/BonusCards", 3);
      Tap("Page/Skip");
    } else {
      Provider().watched = false;
      if (way == Way::ClosesGame) Provider().play = &ScriptedAds::PlayForEver;
      Tap("Options/Option");
      Tap("Page/Watch", 5);
    }
    if (way == Way::ClosesGame) Restart();
    EXPECT_TRUE(Takes("Page/Play"));
    EXPECT_TRUE(FindComponents<OpenCaseFlow>().empty());
    EXPECT_EQ(Read("Right/BonusCards"), "(not there)");
  }
}

TEST_F(AdOffersTest, WithoutAButtonTheCardsOpenAgainOnlyAtTheNextVisit) {
  Profile().bonusCardSettings->canShowRequirement = nullptr;
  Profile().bonusCardSettings->homeScreenWidgetEnabled = false;
  for (int song = 0; song < 3; ++song) Ask<logic::BonusCardsSystem>().Cmd_SongEnded();
  Ask<BonusCardsOffer>().Refresh();
  for (int visit = 0; visit < 2; ++visit) {
    Tap("Tabs/Events", 2);
    Tap("Tabs/Play", 3);
    EXPECT_TRUE(Shown<AdChooseRewardDialog>());
    PressBack();
    Wait(2);
    EXPECT_TRUE(Takes("Page/Play")) << "the player would be caught";
  }
}

TEST_F(AdOffersTest, BonusCardsLeaveTheHomeScreenWhenNoCardCanDropAnyMore) {
  Profile().bonusCardSettings->canShowRequirement = nullptr;
  for (int song = 0; song < 3; ++song) Ask<logic::BonusCardsSystem>().Cmd_SongEnded();
  Ask<BonusCardsOffer>().Refresh();
  Wait(1);
  EXPECT_NE(Read("Right/BonusCards"), "(not there)");
  for (const config::BeatmapTemplate& song : Ask<songconfig::SongConfig>().Beatmaps) Own(song.idLabel);
  Ask<EventBus>().Fire(BeatmapPurchasedSequenceEnded{Beatmap("comet")});
  Wait(1);
  EXPECT_EQ(Read("Right/BonusCards"), "(not there)");
}

TEST_F(AdOffersTest, CardsThatWerePutOffAreDrawnAnewInTheNextSessionIfTheyCanWinNoSongAnyMore) {
  Profile().bonusCardSettings->canShowRequirement = nullptr;
  auto& cards = Ask<logic::BonusCardsSystem>();
  for (int song = 0; song < 3; ++song) cards.Cmd_SongEnded();
  Ask<BonusCardsOffer>().Refresh();
  Wait(1);
  Tap("Right/BonusCards", 3);
  PressBack();
  const std::uint32_t kind = cards.BoxInProgress()->cardSelection->cardOptions[0].card()->songTag_id;
  for (const config::SongGenreTemplate& genre : Content().SongGenres)
    if (genre.GenreTag_id == kind) Cheat(vantor::commands::CheatType::UnlockAllSongsOfGenre, genre.id);
  Ask<BonusCardsOffer>().Refresh();
  Wait(1);
  EXPECT_EQ(Read("Right/BonusCards"), "(not there)");
  EXPECT_FALSE(cards.ShouldBonusCardsWidgetBeShownOnResultsScreen()) << "it would say that cards wait at home";
  Restart();
  Tap("Right/BonusCards", 3);
  ASSERT_TRUE(Shown<AdChooseRewardDialog>());
  for (const auto& option : Ask<logic::BonusCardsSystem>().BoxInProgress()->cardSelection->cardOptions)
    EXPECT_NE(option.card()->songTag_id, kind);
}

TEST_F(AdOffersTest, WatchedAdsKeepTheirWorthForWeeksAndAfterTheLastSong) {
  BeginTotaliser();
  for (int step = 1; step < 6; ++step) {
    Totaliser().Cmd_AdWatched();
    SkipTime(TimeSpan::FromDays(7));
  }
  Totaliser().Cmd_OnSessionStarted();
  EXPECT_EQ(Totaliser().NumberOfAdsWatchedInCurrentTotaliser(), 5);
  for (const config::BeatmapTemplate& song : Ask<songconfig::SongConfig>().Beatmaps) Own(song.idLabel);
  Wait(1);
  Tap("Totaliser/Open");
  Picture("all-songs-won");
  Tap("Below/Watch", 5);
  Picture("something-else");
  EXPECT_FALSE(Unseen().empty()) << "the sixth ad brings something";
  TakeWhatIsShown();
  Wait(1);
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate().get(), Ask<PlaySongScreenModel>().CurrentBeatmapTemplate()->Song())
      << "the music of the home screen goes on";
}

TEST_F(AdOffersTest, EachAdIsAStepAndTheLastWinsTheSong) {
  EXPECT_EQ(Read("Right/Totaliser"), "(not there)") << "not for a new player";
  BeginTotaliser();
  config::BeatmapTemplate* song = Totaliser().TopRewardBeatmap();
  Picture("home");
  Tap("Totaliser/Open");
  std::string steps;
  for (const SceneObject* step : FindAll("Rows/Step")) steps += Concat("[", Read(*step), "]");
  EXPECT_EQ(steps, "[6][5][4 | 20][3][2 | 10][1]") << "gems on the second and fourth, and the song above them all";
  Provider().watched = false;
  Tap("Below/Watch", 4);
  EXPECT_EQ(Totaliser().NumberOfAdsWatchedInCurrentTotaliser(), 0);
  Provider().watched = true;
  for (int step = 1; step < 6; ++step) {
    Tap("Below/Watch", 5);
    TakeRewardsUntil("Top/Leave");
    Picture(Concat("step-", step));
    EXPECT_EQ(FindAll("Step/Fill").size(), std::size_t(step));
    EXPECT_EQ(Read("Below/Watch"), "(not there)") << "a pause between two ads";
    SkipTime(TimeSpan::FromMinutes(10));
    if (step != 2) continue;
    Totaliser().Cmd_AdWatched();  // counts an ad without showing one, as the developer cheat does
    Shown<AdTotaliserDialog>()->Debug_RefreshAfterCheat();
    Wait(3);
    EXPECT_EQ(FindAll("Step/Fill").size(), std::size_t(++step));
    SkipTime(TimeSpan::FromMinutes(10));
  }
  EXPECT_EQ(Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(), 30);
  Picture("last");
  Tap("Below/Watch", 5);
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(song));
  TakeRewardsUntil("Page/Play");
  Picture("resting");
  EXPECT_FALSE(Shown<AdTotaliserDialog>());
  EXPECT_NE(Read("Totaliser/Time"), "(not there)");
}

TEST_F(AdOffersTest, ASongOnAnEarlierStepEndsTheVisitToo) {
  auto box = Make<config::GachaBoxRewardTemplate>();
  box->set_GachaBox(Row(Content().GachaBoxTemplates, "song"));
  Row(Content().TotaliserTemplates, "song_for_ads")->rewards[2].reward = box;
  BeginTotaliser();
  Totaliser().Cmd_AdWatched();
  SkipTime(TimeSpan::FromMinutes(10));
  const int songs = SongsOwned();
  Tap("Totaliser/Open");
  Tap("Below/Watch", 5);
  EXPECT_EQ(SongsOwned(), songs + 1);
  TakeRewardsUntil("Page/Play");
  EXPECT_FALSE(Shown<AdTotaliserDialog>());
  EXPECT_NE(Ask<AppMusicSelector>().SongTemplate().get(), Totaliser().TopRewardBeatmap()->Song());
}

TEST_F(AdOffersTest, ALadderThatHasRunOutIsFollowedByTheNextAfterAPause) {
  Content().AdvertTotaliserSettings->totaliserCanExpire = true;
  BeginTotaliser();
  Tap("Totaliser/Open");
  Tap("Below/Watch", 5);
  SkipTime(TimeSpan::FromHours(4 * 24));
  Picture("pause");
  EXPECT_EQ(Totaliser().GetAdTotaliserState(), logic::AdTotaliserSystem::AdTotaliserState::OnCooldown);
  EXPECT_EQ(Read("Below/Watch"), "(not there)");
  SkipTime(TimeSpan::FromHours(24));
  EXPECT_EQ(Read("Totaliser/Time"), "(not there)");
  EXPECT_EQ(Read("Below/Watch"), "Watch an ad");
  EXPECT_TRUE(FindAll("Step/Fill").empty());
}

class InterruptedAds : public LeaderboardEventTest {
 protected:
  void EndTheGameDuring(const std::function<void()>& ad) {
    Ads().play = &ScriptedAds::PlayForEver;
    ad();
    Wait(20);
    Restart();
    Ads().play = {};
  }
  void OpenContest() {
    Tap("Tabs/Events", 2);
    ScrollTo("Leaderboard");
  }
};

TEST_F(InterruptedAds, PayInTheNextSessionWhereverTheyBegan) {
  auto& content = Ask<config::GameConfig>();
  KnowTheGame();
  Tap("Tabs/Play", 3);
  for (int song = 0; song < 3; ++song) Ask<logic::BonusCardsSystem>().Cmd_SongEnded();
  Ask<BonusCardsOffer>().Refresh();
  Wait(1);
  EndTheGameDuring([&] {
    Tap("Right/BonusCards", 3);
    Tap("Options/Option");
    Tap("Page/Watch", 0);
  });
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); })) << "the cards";
  Picture("cards-of-the-last-session");
  Tap("Page/Continue", 3);

  content.Config->HardGateEnabled = true;
  for (const config::GachaBoxTemplate& box : content.GachaBoxTemplates)
    if (box.idLabel == "cards")
      for (int slot : {0, 1, 2}) Cheat(vantor::commands::CheatType::ForceGachaBox, slot, int(box.id));
  EndTheGameDuring([&] {
    Tap("Page/Play");
    Tap("WatchAd", 0);
  });
  Tap("Page/Play", 0);
  EXPECT_TRUE(Until([] { return SongThatPlays() != nullptr; })) << "although the slots are full";
  content.Config->HardGateEnabled = false;
  Restart();

  OwnSongsToWin();  // the events need some to choose from
  OpenContest();
  const int tickets = Owned("tickets");
  EndTheGameDuring([&] {
    Tap("Buttons/Prizes", 2);
    Tap("Page/Ad", 0);
  });
  EXPECT_EQ(Owned("tickets"), tickets + 10);

  OpenContest();
  Join();
  ScrollTo("Leaderboard");
  Event().Data().attemptsLeft = 0;
  EndTheGameDuring([&] {
    Tap("Buttons/Play");
    Tap("Buttons/Watch", 0);
  });
  EXPECT_EQ(Event().NumAttemptsLeft(), 1);

  const auto songs = [this] { return Running<logic::LiveOpsTotaliserEvent>().GetPlayableBeatmaps(); };
  const auto first = songs();
  EndTheGameDuring([&] {
    Tap("Tabs/Events", 2);
    Tap("Last/Open");
    Tap("Swap");
    Tap("Buttons/Watch", 0);
  });
  EXPECT_NE(songs()[0], first[0]);
}

}  // namespace

}  // namespace lumaro

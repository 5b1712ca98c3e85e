#include "engine/platform/ScriptedServices.h"
#include "game/app/events/RecordBoxEvents.h"
#include "game/frontend/ads/AdTotaliserDialog.h"
#include "game/frontend/ads/BonusCardsOffer.h"
#include "game/frontend/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/cases/AdChooseRewardDialog.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/robot/GameForTests.h"
#include "logic/ads/AdTotaliserSystem.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

namespace {

class AdOffersTest : public GameTest {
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
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 60));
  Picture("results");
  EXPECT_EQ(FindAll("Played").size(), 3u);
  Tap("Button_Continue", 3);
  Tap("Home", 10);
  Picture("cards");
  EXPECT_FALSE(Shown<AdChooseRewardDialog>()) << "it waits for a tap";
  Tap("Right/BonusCards", 3);
  Tap("Options/Option");
  Tap("Page/Watch", 5);
  EXPECT_EQ(Provider().shown, std::vector<std::string>{"BonusCards"});
  EXPECT_FALSE(FindComponents<OpenCaseFlow>().empty());
  EXPECT_EQ(Ask<logic::BonusCardsSystem>().CurrentState(), logic::BonusCardsSystem::State::Cooldown);
  EXPECT_EQ(Read("Right/BonusCards"), "(not there)");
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

TEST_F(AdOffersTest, EachAdIsAStepAndTheLastWinsTheSong) {
  EXPECT_EQ(Read("Right/Totaliser"), "(not there)") << "not for a new player";
  BeginTotaliser();
  config::BeatmapTemplate* song = Totaliser().TopRewardBeatmap();
  Picture("home");
  Tap("Totaliser/Open");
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

TEST_F(AdOffersTest, ALadderThatHasRunOutIsFollowedByTheNextAfterAPause) {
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

}  // namespace

}  // namespace lumaro

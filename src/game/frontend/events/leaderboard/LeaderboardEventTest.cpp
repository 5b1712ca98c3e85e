#include "core/time/TimeSpan.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/leaderboard/LeaderboardEventsGameForTests.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_ClaimRewardsDialog.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"
#include "game/frontend/rewards/availability/SongUnlockedDialog.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/robot/OtherContent.h"
#include "game/text/Lang.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/ShowdownBotSimulation.h"
#include "model/config/boxes.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

TEST_F(LeaderboardEventTest, AGoodSongWinsTheRoomAndItsTicketsTurnTheWheel) {
  Picture("contest-choose");
  EXPECT_EQ(PartsOfCard(), "Segment Songs Box Buttons ");
  const int tickets = Owned("tickets");
  Join();
  Picture("contest-joined");
  EXPECT_EQ(PartsOfCard(), "Room Box Buttons ");
  EXPECT_EQ(Read("Standing/Score"), "-");
  EXPECT_EQ(AttemptsLit(), 3);
  EXPECT_GE(Room().GetLatestLeaderboardUnSynced().size(), 5u) << "some rivals are there at once";
  Tap("Buttons/Play");
  PlayToResults("contest");
  Tap("Button_Continue");
  ASSERT_TRUE(Until([this] { return Shown<EventsScreen>() != nullptr; }));
  SkipTo(Now() + TimeSpan::FromMinutes(12));
  Wait(3);
  ScrollTo("Leaderboard");
  Picture("contest-played");
  EXPECT_EQ(Event().NumAttemptsLeft(), 2);
  EXPECT_EQ(AttemptsLit(), 2);
  EXPECT_EQ(Read("Standing/Rank"), "1st");
  EXPECT_EQ(Read("Standing/Score"), Lang::Number(Event().BestScoreInt()).ToString());

  Tap("Buttons/Board");
  Picture("contest-board");
  const LeaderboardRows live = Room().GetLatestLeaderboardUnSynced();
  ASSERT_EQ(live.size(), 16u);
  EXPECT_GT(live[1]->Score(), 0) << "the bots have played meanwhile";
  EXPECT_NE(live[1]->Player()->Name(), "");
  PressBack();

  SkipTo(Event().Data().leaderboardEndTime());
  ASSERT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  Picture("contest-ended");
  EXPECT_TRUE(Says("Sheet/Title", "First place!"));
  EXPECT_EQ(Owned("tickets"), tickets + 30);
  EXPECT_EQ(Room().GetLatestLeaderboardUnSynced().size(), 16u) << "the server has ranked the same bots";

  Tap("Buttons/Continue", 2);
  Picture("contest-wheel");
  Tap("Buttons/All");
  Picture("contest-prizes");
  EXPECT_TRUE(Says("Tier", "Grand prizes · 8%"));
  PressBack();
  Tap("Buttons/Spin");
  Until([&] { return Read("Top/Tickets") == Concat(tickets + 20); }, 1);
  EXPECT_EQ(Read("Top/Tickets"), Concat(tickets + 20));
  Wait(14);
  Picture("contest-prize");
  EXPECT_EQ(Event().Data().gachaData->totalClaimCount, 1);
}

// Players of every skill have a usual score, the middle one of their best scores. With four fifths of it, a first try
// must be in the upper half of most rooms, and with half of it, it must not be the last.
TEST_F(LeaderboardEventTest, RivalsAreAsGoodAsThePlayer) {
  constexpr int kRooms = 60;
  Join();
  auto& data = Event().Data();
  const DateTime end = data.leaderboardEndTime();
  const config::BeatmapTemplate& song = *data.leaderboardBeatmap();
  for (int skill : {50, 100, 200, 300, 450, 650, 900}) {
    int inUpperHalf = 0, last = 0;
    for (int room = 0; room < kRooms; ++room) {
      data.set_leaderboardEndTime(end + TimeSpan::FromMinutes(room));  // a room's rivals depend only on its end
      const auto players = New<vantor::commands::ShowdownTO>(data.Root());
      Event().EnsureLatestPlayerDataInShowdownTO(*players).skillPercent3dp = skill;
      const auto rivals = Ask<DiContainer>().Create<logic::ShowdownBotSimulation>();
      rivals->Setup(Event(), Ask<config::GameConfig>().LiveOpsLeaderboardMatchMakingBuckets[0]);
      rivals->ProgressTill(TimeSpan(), *players);
      ASSERT_EQ(rivals->AiPlayerEntries().size(), 15u);
      const auto better = [&](int score) {
        return std::ranges::count_if(rivals->AiPlayerEntries(), [&](const auto& rival) {
          return logic::ShowdownUtils::GetScore(rival->scores, song) > score;
        });
      };
      inUpperHalf += better(800 * skill) < 8;
      last += better(500 * skill) == 15;
    }
    EXPECT_GE(inUpperHalf, kRooms * 2 / 3) << "skill " << skill;
    EXPECT_EQ(last, 0) << "skill " << skill;
  }
}

TEST_F(LeaderboardEventTest, ALowRankWinsAFewTicketsAndAllRanksCanBeSeen) {
  Join();
  Cheat(vantor::commands::CheatType::LeaderboardEvent_SetScore, 0, 1);
  SkipTo(Event().Data().leaderboardEndTime());
  ASSERT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  Wait(1);
  Picture("contest-lost");
  EXPECT_EQ(Read("Sheet/Title"), "Rank 16");
  EXPECT_TRUE(Read("Sheet/Detail").starts_with("Rooftop Contest · ")) << Read("Sheet/Detail");
  EXPECT_TRUE(Read("Content/Own").starts_with("16 | ")) << Read("Content/Own");
  EXPECT_EQ(Read("Won/Tickets"), "Tickets: +5");
  Tap("Buttons/Board", 2);
  Picture("contest-lost-board");
  EXPECT_FALSE(FindAll("Visuals").at(0)->GetComponent<UIButton>()->Interactable()) << "the rivals have no profile";
  std::string tickets;
  for (const SceneObject* row : FindAll("Content/Tickets")) tickets += Read(*row) + " ";
  EXPECT_TRUE(tickets.starts_with("30 20 20 10 10 10 10 10 5 ")) << tickets;
  PressBack();
  Tap("Buttons/Continue", 2);
  Picture("contest-lost-wheel");
}

TEST_F(LeaderboardEventTest, SongsAttemptsAndTicketsAreForSale) {
  Give("tickets", 3 - Owned("tickets"));
  Wait(0.1f);
  EXPECT_EQ(Read("Buttons/Prizes"), "Prizes") << "too few tickets for a spin";
  Tap("Banner/Info");
  Picture("contest-info");
  EXPECT_EQ(FindAll("Rows/Segment").size(), 6u);
  EXPECT_EQ(Read("Rows/Dates"), "Six days, one round a day");
  Tap("Buttons/Prizes", 2);
  Tap("Buttons/Spin");
  Picture("contest-tickets");
  Tap("Pack/Pay", 0.5f);
  EXPECT_EQ(Read("Top/Tickets"), "3") << "the others are still flying";
  Wait(2);
  EXPECT_EQ(Read("Top/Tickets"), "10");
  EXPECT_EQ(Owned("gems"), 200 - 28) << "only the seven that were missing are paid";
  PressBack();
  PressBack();

  Tap("Buy");
  PressBack();
  EXPECT_FALSE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("ferry"))) << "the offer was only looked at";
  Tap("Buy");
  Picture("contest-buy-song");
  Tap("Buttons/Pay", 6);
  Picture("contest-bought");
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("ferry")));
  EXPECT_EQ(Owned("gems"), 172) << "the first is a present";
  auto backClosesAllDialogs = [this] {
    PressBack();
    return !Ask<GameCanvas>().ShowingDialogs();
  };
  ASSERT_TRUE(Until(backClosesAllDialogs, 0.2f));

  Tap("Tabs/Events", 2);
  ScrollTo("Leaderboard");
  Join();
  ScrollTo("Leaderboard");
  Event().Data().attemptsLeft = 0;
  Tap("Buttons/Play");
  Picture("contest-attempt");
  Tap("Buttons/Pay");
  EXPECT_EQ(Owned("gems"), 157);
  EXPECT_TRUE(Until([this] { return Event().Data().incompleteAttempts == 1; })) << "the song begins at once";
  PlayToResults("contest-paid");
  Tap("Button_Continue", 5);
  EXPECT_EQ(Read("Money/Gems"), "157");
}

TEST_F(LeaderboardEventTest, TheInfoPagePlaysSongsAndLeadsToTheirBoxAndToThePrizes) {
  Tap("Banner/Info");
  Tap(*FindAll("Segment/Song").at(3), 2);
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate()->idLabel, "tram") << "tomorrow's second song";
  Tap("Buttons/Box", 2);
  Picture("contest-song-box");
  EXPECT_EQ(Read("Content/Count"), "1 song you don’t have yet");
  PressBack();
  Tap("Buttons/Prizes", 2);
  EXPECT_TRUE(Shown<SongLeaderboardEvent_ClaimRewardsDialog>());
  PressBack();
  EXPECT_EQ(FindAll("Segment/Song").size(), 12u) << "back on the page";
  PressBack();
  SkipTo(Event().GetSegmentIndexStartTime(2));
  Tap("Banner/Info");
  EXPECT_TRUE(Read(*FindAll("Rows/Segment").at(0)).starts_with("Now")) << "the past days come last";
}

TEST_F(LeaderboardEventTest, TheSecondSongCostsGemsAfterAQuestion) {
  Give("gems", 400);
  Tap("Buy");
  Tap("Buttons/Pay", 6);  // the first is a present
  PressBack();
  SkipTo(Event().GetSegmentIndexEndTime(0));
  Tap("Tabs/Events", 2);
  ScrollTo("Leaderboard");
  const int gems = Owned("gems");
  Picture("contest-second-song");
  for (const auto& cover : FindAll("Songs/Song/Art")) EXPECT_EQ(cover->Transform()->LocalScale().x, 1);
  for (const auto& [answer, paid] : {std::pair("Buttons/A", 0), {"Buttons/B", 300}}) {
    Tap("Buy");
    Tap("Buttons/Pay", 2);
    EXPECT_EQ(Read("Content/Text"), "It costs 300 gems.");
    Tap(answer, 6);
    EXPECT_EQ(gems - Owned("gems"), paid);
    EXPECT_EQ(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("tram")), paid > 0);
  }
}

TEST_F(LeaderboardEventTest, AdsBringTicketsAndOneMoreAttempt) {
  KnowTheGame();
  const int tickets = Owned("tickets");
  Tap("Buttons/Prizes", 2);
  Picture("contest-token-ad");
  EXPECT_TRUE(CanTap("Page/Ad"));
  PressBack();
  Picture("contest-token-ad-on-card");
  Tap("Body/Ad", 6);
  EXPECT_EQ(Ads().shown.back(), "SongLeaderboardEventBuyPrizeTokens");
  EXPECT_EQ(Owned("tickets"), tickets + 10);
  EXPECT_EQ(Read("Top/Tickets"), std::to_string(tickets + 10)) << "at the wheel";
  EXPECT_FALSE(CanTap("Page/Ad")) << "once a day";
  PressBack();
  EXPECT_FALSE(CanTap("Body/Ad"));

  Join();
  ScrollTo("Leaderboard");
  Event().Data().attemptsLeft = 0;
  Tap("Buttons/Play");
  Picture("contest-attempt-ad");
  Tap("Buttons/Watch", 5);
  EXPECT_EQ(Ads().shown.back(), "SongLeaderboardEventAttempt");
  EXPECT_TRUE(Until([this] { return Event().Data().incompleteAttempts == 1; })) << "the song begins at once";
}

TEST_F(LeaderboardEventTest, ARoomThatWasJoinedLateIsNotOverWithTheEvent) {
  const logic::LiveOpsLeaderboardEvent& event = Event();
  OwnAllSongs();
  SkipTo(event.EventEndTime() - TimeSpan::FromMinutes(4));
  Join();
  SkipTo(event.EventEndTime());
  Tap("Tabs/Play", 2);
  Tap("Tabs/Events", 2);
  ScrollTo("Leaderboard");
  Picture("contest-late");
  EXPECT_TRUE(CanTap("Buttons/Play"));
  EXPECT_EQ(Read("Leaderboard/Banner/Time"), Read("Standing/Time"));
  EXPECT_TRUE(Says("Standing/Time", "min"));
  SkipTo(event.LeaderboardWrapUpStartTime());
  EXPECT_EQ(Read("Leaderboard/Banner/Time"), Read("Standing/Time")) << "until the ranks are final";
}

TEST_F(LeaderboardEventTest, AnAttemptIsSoldOnlyWhileItCanStillBeUsed) {
  Join();
  ScrollTo("Leaderboard");
  Event().Data().attemptsLeft = 0;
  Tap("Buttons/Play");
  EXPECT_TRUE(CanTap("Buttons/Pay"));
  SkipTo(Event().LeaderboardWrapUpStartTime() - TimeSpan::FromMinutes(2));
  EXPECT_TRUE(Until([] { return !CanTap("Buttons/Pay"); }, 90));
  EXPECT_LT(Now(), Event().LeaderboardWrapUpStartTime() - TimeSpan::FromMilliseconds(30'000));
  EXPECT_FALSE(CanTap("Buttons/Play"));
}

TEST_F(LeaderboardEventTest, SongsAreOfferedOnlyUntilTheirEnd) {
  Tap("Buy");
  EXPECT_TRUE(CanTap("Buttons/Pay"));
  SkipTo(Event().GetSegmentIndexEndTime(0));
  EXPECT_FALSE(CanTap("Buttons/Pay")) << "the next day has other songs";

  Tap("Banner/Info");
  Tap("Buttons/Box", 2);
  EXPECT_TRUE(CanTap("Buttons/Buy"));
  SkipTo(Event().EventEndTime() + Event().Template().eventEndedCooloffDuration());
  EXPECT_FALSE(CanTap("Buttons/Buy"));
}

TEST_F(LeaderboardEventTest, ItCanEndWhileABoughtSongIsPresented) {
  Give("tickets", -Owned("tickets"));  // otherwise the end waits, because they are worth a spin
  const Ref<SceneObject> song = FindAll("Songs/Song").at(0);
  Tap("Buy");
  Tap("Buttons/Pay", 6);
  ASSERT_TRUE(Shown<SongUnlockedDialog>());
  SkipTo(Event().EventEndTime() + Event().Template().eventEndedCooloffDuration());
  EXPECT_FALSE(song) << "the next contest has other songs";
  Tap("Page/Continue", 3);
  EXPECT_TRUE(Shown<EventsScreen>());
}

TEST_F(LeaderboardEventTest, TheFreeSongCanBeTakenByAPlayerWhoOwnsTheSongsOfTheDay) {
  Own("ferry");
  Tap("Tabs/Play", 2);
  Tap("Tabs/Events", 2);
  ScrollTo("Leaderboard");
  Picture("contest-present");
  EXPECT_EQ(Read("Body/Box"), "Your first contest song is a gift. | Free");
  Tap("Box/OpenBox", 2);
  Picture("contest-present-open");
  PressBack();
  SkipTo(Event().GetSegmentIndexEndTime(0));
  EXPECT_FALSE(CanTap("Box/OpenBox")) << "the songs of the next day have buttons";
  SkipTo(Event().EventEndTime());
  EXPECT_TRUE(CanTap("Box/OpenBox"));
}

TEST_F(LeaderboardEventTest, TheLastSongIsShownBeforeThePlayerReadsWhatBecomesOfTheirCards) {
  OwnAllSongs("orchard");
  auto cards = New<vantor::model::CaseAndCountTO>(Ask<config::GameConfig>().Root());
  for (const config::CaseTemplate& each : Ask<config::GameConfig>().CardBoxes)
    if (each.idLabel == "dance") cards->caseTemplate_id = each.id;
  cards->count = 25;
  Ask<vantor::model::MyProfileTO>().cases->cards.Add(cards);
  Tap("Tabs/Play", 2);
  Tap("Tabs/Events", 2);
  ScrollTo("Leaderboard");
  Tap("Box/OpenBox", 2);
  Tap("Buttons/Buy", 6);
  EXPECT_EQ(Read("Toast"), "(not there)");
  Tap("Page/Continue");
  EXPECT_TRUE(Until([] { return Read("Toast").find("Spare Dance cards: 25.") != std::string::npos; }, 5));
  Wait(0.5f);
  Picture("cards-exchanged");
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs());
  Tap("Tabs/Play", 3);
  Picture("for-the-cards");
  EXPECT_FALSE(CanTap("Page/Play")) << "what came for the cards is shown";
}

TEST_F(LeaderboardEventTest, ASongDoesNotStartOnceItsRoomHasClosed) {
  Join();
  ScrollTo("Leaderboard");
  Tap("Buttons/Play");
  const auto stage = [] {
    const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
    const GameController* song = scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
    return song ? song->CurrentState() : GameController::StateType::Initialising;
  };
  ASSERT_TRUE(Until([&] { return stage() == GameController::StateType::SongIntro; }));
  SkipTo(Event().LeaderboardWrapUpStartTime());
  Picture("contest-too-late");
  EXPECT_EQ(stage(), GameController::StateType::Paused);
  Wait(5);
  EXPECT_EQ(stage(), GameController::StateType::Paused) << "all that the player can do is leave";
  EXPECT_EQ(Event().Data().incompleteAttempts, 0);
}

TEST_F(LeaderboardEventTest, ASongThatIsPausedForTooLongCanOnlyBeLeft) {
  Join();
  ScrollTo("Leaderboard");
  Tap("Buttons/Play");
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  Wait(5);
  PressBack();
  EXPECT_TRUE(CanTap("Buttons/Resume"));
  SkipTo(Event().Data().leaderboardEndTime());
  EXPECT_FALSE(CanTap("Buttons/Resume"));
  Tap("Buttons/Quit", 5);
  EXPECT_TRUE(Until([this] { return Shown<EventsScreen>() != nullptr; })) << "without a result";
  EXPECT_TRUE(Says("Leaderboard", "The next songs"));
}

TEST_F(LeaderboardEventTest, OtherContentMayLeaveOutSomeParts) {
  const auto leaveOut = [](const char* file, const char* component, std::initializer_list<const char*> fields) {
    LeaveOut(Concat("Managed/events/", file), Concat("SongLeaderboardEvent_", component), fields);
  };
  LeaveOut("Managed/events/EventsScreen", "EventsScreen", {"audioFocusAreaController", "eventCurrencyTimer"});
  leaveOut("leaderboard/Card", "MainElement", {"headerElement"});
  leaveOut("leaderboard/Card", "SongElement", {"songBoughtAni"});
  leaveOut("leaderboard/InfoDialog", "InfoDialog", {"carouselView"});
  leaveOut("leaderboard/BoardDialog", "LeaderboardDialog", {"leaderboardView", "state"});
  leaveOut("leaderboard/HomeWidget", "PlaySongScreenWidget", {"bannerGradient", "bannerImage"});
  Ask<config::GameConfig>().LiveOpsLeaderboardEventSettings->shopCategoryOrdering = 3;  // shown at home
  Restart();
  Tap("Leaderboard/Open", 2);
  ScrollTo("Leaderboard");
  EXPECT_EQ(Read("Banner/Name"), "") << "the header is left out";
  Tap("Banner/Info");
  Tap(*FindAll("Segment/Song").at(3), 2);
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate()->idLabel, "tram");
  EXPECT_EQ(FindAll("Art/Playing").size(), 1u);
  PressBack();
  Tap("Buy");
  Tap("Buttons/Pay", 6);
  Tap("Page/Continue", 3);
  ScrollTo("Leaderboard");
  Join();
  Tap("Buttons/Board", 2);
  Tap("Buttons/Emote", 2);
}

TEST_F(LeaderboardEventTest, AtHomeItSaysHowThingsStand) {
  // More important than the totaliser event.
  Ask<config::GameConfig>().LiveOpsLeaderboardEventSettings->shopCategoryOrdering = 3;
  Tap("Tabs/Play", 2);
  Picture("contest-home");
  EXPECT_TRUE(Says("Leaderboard/Segment", "11 h"));
  Tap("Leaderboard/Open", 2);
  ScrollTo("Leaderboard");
  Join();
  Tap("Tabs/Play", 2);
  Picture("contest-home-room");
  EXPECT_TRUE(Says("Leaderboard/Room", "min"));
  SkipTo(Event().LeaderboardWrapUpStartTime());
  EXPECT_EQ(Read("Leaderboard/Room"), "(not there)") << "it has noticed by itself";
  EXPECT_TRUE(Says("Leaderboard/Segment", "11 h"));
}

}  // namespace lumaro

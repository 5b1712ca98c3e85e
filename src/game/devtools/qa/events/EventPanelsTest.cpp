/*
 * Drives the overlay's contest, season and points tabs by their visible labels, then checks the
 * result in the game logic. Each test enters the season first, because the panels need a running
 * season or event to act on. The contest test compares a forecast of the bots' scores with the
 * board shortly before the event ends.
 */
#include "game/devtools/qa/overlay/QAOverlayGameForTests.h"
#include "game/frontend/events/EventsGameForTests.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TotaliserEvent.h"

namespace lumaro {

namespace {

using EventPanels = QAOverlayTestOf<EventsTest>;

TEST_F(EventPanels, TheBotsFinalScoresAreThoseOfTheBoardAtTheEventsEnd) {
  EnterSeason();
  Give("gems", 200);
  OpenTab("Contest");
  EXPECT_TRUE(FindAll("Best score").empty()) << "the player has not joined yet";
  CloseOverlay();
  Tap("Tabs/Events", 2);
  ScrollTo("Leaderboard");
  Tap("Join");
  ASSERT_TRUE(Until([] { return !FindAll("Room").empty(); }));
  Wait(2);

  OpenTab("Contest");
  // The second round starts with the skill of the first one still set, so it checks that the
  // override is removed and not just that it was never there.
  for (const char* skill : {"0.25", "NaN"}) {
    Type("0 to 1; empty: as computed", skill);
    Tap("Normal");
    const bool isSet = Read(Panel()).find("Normal Skill: 0.25") != std::string::npos;
    EXPECT_EQ(isSet, std::string_view(skill) == "0.25") << "no number removes the skill";
  }
  Type("Best score", "123456");
  ScrollToTheEnd();
  Tap("Set the score");
  auto& event = Running<logic::LiveOpsLeaderboardEvent>();
  EXPECT_EQ(event.BestScoreInt(), 123456);
  Tap("Show the bots' final scores");
  Picture("qa-contest");
  const std::string printed = Read(Panel());
  CloseOverlay();

  auto& room = Ask<LiveOpsLeaderboardEventsClient>().GetDataProvider(event);
  const DateTime end = event.Data().leaderboardEndTime();
  // Jumps close to the end and then ticks in half-second frames, stopping about a second early so
  // that the board is read while the event still runs.
  SkipTo(end - TimeSpan::FromMinutes(1));
  while (Now() < end - TimeSpan::FromSeconds(1)) FrameLoop::Tick(0.5f);  // a bot may still play in the last minute
  int bots = 0;
  for (const auto& row : room.GetLatestLeaderboardUnSynced()) {
    if (row->IsUser) continue;
    ++bots;
    // The tabs on both sides make the whole score match: 120 is not found inside 1200.
    EXPECT_NE(printed.find(Concat("\t", row->Score(), "\t")), std::string::npos) << row->Score() << "\n" << printed;
  }
  // Without this the loop above would also pass on a board with no bots.
  EXPECT_GT(bots, 5);
}

TEST_F(EventPanels, AllRewardsUpToAChosenSeasonLevelAreClaimed) {
  EnterSeason();
  auto& seasons = Ask<logic::UserSeasons>();
  OpenTab("Season");
  Choose(0, "5");
  Tap("Go to the level", 0);
  // The options show the index plus one, so "5" is index 4. Reaching it rebuilds the list from
  // index 5, which the second tap then picks.
  Tap("Go to the level");
  EXPECT_EQ(seasons.LevelIndex(), 5) << "the second tap went to the next level";
  EXPECT_FALSE(seasons.GetAllClaimableRewards().empty());
  Tap("Claim all rewards");
  EXPECT_TRUE(seasons.GetAllClaimableRewards().empty());
  EXPECT_TRUE(FindAll("Page/Tabs").empty()) << "the overlay is folded away";
}

TEST_F(EventPanels, AllRewardsUpToAChosenNumberOfPointsAreClaimed) {
  EnterSeason();
  ASSERT_TRUE(Until([this] { return Ask<logic::UserLiveOpsEvents>().FindAnyTyped<logic::LiveOpsTotaliserEvent>(); }));
  auto& event = Running<logic::LiveOpsTotaliserEvent>();
  OpenTab("Points");
  Tap("Clear Songs");
  EXPECT_TRUE(event.GetPlayableBeatmaps().empty());
  Choose(0, "2");
  Tap("Go to the reward");
  Picture("qa-points");
  // Option "2" is index 1, and its points also cover the reward at index 0, hence two collectable
  // rewards.
  EXPECT_EQ(event.Progress().FindIndexes(logic::TotaliserProgress::CollectionState::Collectable).size(), 2u);
  Tap("Claim All Rewards", 0);
  Wait(0.5f);
  EXPECT_TRUE(FindAll("Page/Tabs").empty()) << "it would cover the rewards";
  // The claims run one after another in a coroutine, so the test has to wait for the last one.
  EXPECT_TRUE(Until([&] {
    return event.Progress().FindIndexes(logic::TotaliserProgress::CollectionState::Collectable).empty();
  }));
}

}  // namespace

}  // namespace lumaro

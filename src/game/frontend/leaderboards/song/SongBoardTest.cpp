#include "engine/assets/SceneManager.h"
#include "game/config/DeveloperSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/leaderboards/FixedListLeaderboardView.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/frontend/leaderboards/brags/FriendBragResultsScreen.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreen.h"
#include "game/frontend/leaderboards/song/FriendRank.h"
#include "game/frontend/leaderboards/song/SongStartLeaderboard.h"
#include "game/frontend/players/PublicViewProfileScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/social/SocialOnlineGameForTests.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/services/analytics/testing/RecordedEvents.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialNames.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

namespace {

class SongBoard : public SocialTest {
 protected:
  // Returns the rows as text, for example "Ann brag, you up".
  static std::string Rows() {
    std::string text;
    for (const Ref<LeagueLeaderboardListData>& row : FindComponents<FixedListLeaderboardView>().at(0)->Entries())
      text += Concat(
          text.empty() ? "" : ", ", row->IsUser ? "you" : row->Player()->Name(), row->CanBragTo ? " brag" : "",
          row->AlreadyBraggedTo ? " bragged" : "", row->RankedUp ? " up" : "", row->RankedDown ? " down" : "");
    return text;
  }
  template <class T> void WaitFor() {
    ASSERT_TRUE(Until([this] { return Shown<T>() != nullptr; })) << ShortName(KeyOf<T>());
    Wait(1);
  }
  void Start(logic::GameSetup::GameBehaviour behaviour, const Ptr<model::FriendBragTO>& brag = {}) {
    auto& home = Ask<PlaySongScreenController>();
    home.TryPlaySong(
        {&home,
         [=](logic::GameSetup& setup) {
           setup.Behaviour = behaviour;
           setup.FriendBrag = brag;
         }},
        {});
  }
  void Play(const Ptr<model::FriendBragTO>& brag = {}) {
    Start(logic::GameSetup::GameBehaviour::StartAndAutoComplete, brag);
  }
  Ptr<model::FriendBragTO> BragOf(const std::string& name, int score) {
    auto brag = New<model::FriendBragTO>(Song()->Root());
    brag->braggerPlayerId = Player(name).Clide;
    brag->set_beatmap(Song().get());
    brag->scoreToBeat = New<BeatmapScore>();
    brag->scoreToBeat->absoluteScore = score;
    return brag;
  }
};

TEST_F(SongBoard, ANewBestPassesFriendsWhoCanThenBeBraggedToOnce) {
  FriendsHaveScored({{"Ann", 2'000'000}, {"Bo", 3'000}, {"Cy", 1'000}});
  std::vector<std::string> nudged;
  auto& nudges = Ask<Signal<NudgeFriendEvent>>();
  nudges.Add({&nudges, [&](const NudgeFriendEvent& nudge) {
                nudged.push_back(Concat(nudge.Target->Name(), " ", nudge.Emote->idLabel));
              }});
  Tap("Friends/Rank", 2);
  EXPECT_EQ(Rows(), "Ann, Bo, Cy, you");
  Tap("Top/Close");
  EXPECT_EQ(Read("Friends/Rank"), "") << "no rank without a score";

  Ask<DeveloperSettings>().DebugSettings_EnableScoreShareFeature.SetValue(true);
  Play();
  WaitFor<SongResultsScreen>();
  Picture("results");
  Tap("Buttons/Share");
  Picture("share");
  Tap("Buttons/Close");
  Tap("Button_Continue", 2);
  Tap("Home");
  WaitFor<PlaySongScreen>();
  Wait(2);
  Picture("home");
  EXPECT_EQ(Read("Friends/Rank"), "2nd | Brag!");

  Tap("Friends/Rank", 0.7f);
  Picture("passing");
  Wait(2);
  EXPECT_EQ(Rows(), "Ann, you up, Bo brag down, Cy brag down");
  Tap("Content/Brag");
  Tap("Buttons/Send");
  EXPECT_TRUE(nudged.empty()) << "not without an emoji";
  Tap("Grid/Emoji");
  Picture("emoji");
  Tap("Buttons/Send", 2);
  Picture("board");
  EXPECT_EQ(nudged, std::vector<std::string>{"Bo cheer"});

  Tap("Top/Close");
  EXPECT_EQ(Read("Friends/Rank"), "2nd");
  EXPECT_EQ(FindAll("Rank/Up").size(), 1u);
  for (const Ptr<BeatmapTemplate>& song : {Ptr(Beatmap("volcano")), Song()}) {
    Ask<PlaySongScreenController>().SetSong(song, SongSelectSourceType::SongCollection);
    Wait(1);
  }
  EXPECT_TRUE(FindAll("Rank/Up").empty()) << "the climb is no longer new";
  Tap("Friends/Rank", 2);
  EXPECT_EQ(Rows(), "Ann, you, Bo bragged, Cy brag") << "the climb is shown once, and the profile knows who was dared";
  const Ref<RecordedEvents> recorded = RecordedEvents::Of(Ask<AnalyticsLoggerManager>());
  Tap("Rows/Row", 2);
  Picture("public-profile");
  EXPECT_TRUE(Shown<PublicViewProfileScreen>());
  EXPECT_EQ(recorded->Told("app.view", {"app_funnel_page", "view_profile_source", "view_profile"}),
            "view_profile Leaderboard_BeatmapFriends " + Player("Ann").Clide);
}

TEST_F(SongBoard, TellsItsCallerWhenItBeginsToOpenAndToClose) {
  std::string told;
  auto& controller = Ask<BeatmapLeaderboardScreenController>();
  controller.ShowBeatmapFriendLeaderboard(
      {.BeatmapTemplate = Song(),
       .OnScreenTransitionIn = {&controller, [&] { told += "in "; }},
       .OnScreenTransitionOut = {&controller, [&] { told += "out"; }}});
  Wait(2);
  EXPECT_EQ(told, "in ");
  Tap("Top/Close");
  EXPECT_EQ(told, "in out");
}

TEST_F(SongBoard, TheIntroOfABragShowsTheScoreToBeat) {
  Start(logic::GameSetup::GameBehaviour::Normal, BragOf("Ann", 654'321));
  WaitFor<RhythmGameIntroHUD>();
  Picture("intro-brag");
  EXPECT_EQ(Read("Rivals"), "Ann | 654,321");
}

TEST_F(SongBoard, TheIntroShowsTheLeaderAndWhoIsNext) {
  FriendsHaveScored({{"Ann", 900'000}, {"Bo", 800'000}, {"Cy", 700'000}, {"Di", 600'000}});
  Start(logic::GameSetup::GameBehaviour::Normal);
  WaitFor<RhythmGameIntroHUD>();
  Picture("intro");
  EXPECT_EQ(Read("Rivals"), "1 | Ann | 900,000 | 4 | Di | 600,000 | – | You | 0");
}

TEST_F(SongBoard, TheResultsLeadToTheBoardAndFromThereToAnotherTry) {
  FriendsHaveScored({{"Ann", 5}});
  Play();
  WaitFor<SongResultsScreen>();
  Tap("Buttons/Board", 3);
  EXPECT_EQ(Rows(), "you up, Ann brag down");
  Tap("Page/Play", 0.5f);
  EXPECT_FALSE(Shown<BeatmapLeaderboardScreen>() || Shown<SongResultsScreen>());
  WaitFor<SongResultsScreen>();
}

TEST_F(SongBoard, AtHomeTheBoardStartsTheSong) {
  FriendsHaveScored({{"Ann", 5}});
  Tap("Rank", 3);
  Picture("board-home");
  EXPECT_TRUE(Shown<BeatmapLeaderboardScreen>());
  Tap("Page/Play", 0);
  EXPECT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
}

TEST_F(SongBoard, ThePlayersOwnProfileShowsTheirPlaceInTheLeague) {
  Reach("kites", 1);
  FriendsHaveScored({{"Ann", 5}});
  Tap("Friends/Rank", 2);
  Tap("Rows/Row", 2);
  ASSERT_TRUE(Shown<PublicViewProfileScreen>());
  EXPECT_TRUE(Until([] { return Read("Rows/Regular").starts_with("Songs | League | Rank 1"); }))
      << Read("Rows/Regular");
}

TEST_F(SongBoard, ABeatenBragCanBeAnswered) {
  Play(BragOf("Ann", 5));
  WaitFor<FriendBragResultsScreen>();
  Picture("brag-won");
  EXPECT_EQ(Read("Page/Buttons"), "Brag back | Continue");
  Tap("Buttons/Brag");
  Tap("Grid/Emoji");
  Tap("Buttons/Send");
  WaitFor<SongResultsScreen>();
  const BeatmapTemplate* song = Ask<logic::GameSetup>().BeatMap.get();
  EXPECT_EQ(
      Ask<logic::UserBeatmaps>().GetOwnedBeatmap(song)->BragState->braggedToPlayers, std::vector{Player("Ann").Clide});
}

TEST_F(SongBoard, ABragThatStandsCanBeTriedAgain) {
  const Ptr<model::FriendBragTO> brag = BragOf("Ann", 2'000'000);
  Play(brag);
  WaitFor<FriendBragResultsScreen>();
  Picture("brag-lost");
  EXPECT_EQ(Read("Page/Buttons"), "Play again | Continue");

  const model::BeatmapTO& played = *Ask<logic::UserBeatmaps>().GetOwnedBeatmap(brag->beatmap());
  brag->scoreToBeat->absoluteScore = played.HighestScore->absoluteScore;
  Tap("Buttons/Again", 0.5f);
  WaitFor<FriendBragResultsScreen>();
  EXPECT_EQ(played.PlayedCount, 2);
  EXPECT_EQ(Read("Page/Buttons"), "Play again | Continue") << "a tie is not enough";
}

TEST_F(SongBoard, TheResultOfABragLeadsToTheSongsResults) {
  const std::pair<const char*, std::function<void()>> waysOut[] = {
      {"the button", [&] { Tap("Buttons/Continue", 0.5f); }}, {"the back key", [&] { PressBack(); }}};
  for (const auto& [way, leave] : waysOut) {
    SCOPED_TRACE(way);
    Play(BragOf("Ann", 5));
    WaitFor<FriendBragResultsScreen>();
    leave();
    WaitFor<SongResultsScreen>();
    EXPECT_FALSE(Shown<FriendBragResultsScreen>());
    Tap("Button_Continue", 2);
    Tap("Home");
    WaitFor<PlaySongScreen>();
  }
}

TEST(SongStartLeaderboard, WhoIsFarDownSeesTheLeaderAndThoseJustAbove) {
  const struct {
    int user, count;
    std::vector<int> rows;
  } cases[] = {{-1, 9, {0, 1, 2}}, {2, 9, {0, 1, 2}}, {3, 9, {0, 2, 3}}, {8, 9, {0, 7, 8}}, {1, 2, {0, 1}}};
  for (const auto& each : cases)
    EXPECT_EQ(SongStartLeaderboard::RowsToShow(each.user, each.count, 3), each.rows) << each.user;
}

TEST(FriendRank, OnlyAClimbIsAChange) {
  const struct {
    int start, now;
    bool wasOnBoard, changed;
    const char* why;
  } cases[] = {
      {5, 2, true, true, "a climb"},
      {2, 5, true, false, "a fall is not told"},
      {FriendRank::kNone, 3, true, true, "a first rank"},
      {FriendRank::kNone, 9, true, false, "but not the last place"},
      {5, FriendRank::kNone, true, false, "no score"},
      {FriendRank::kNone, 3, false, false, "the first news of the board"}};
  for (const auto& each : cases) {
    FriendRank rank{.RankStart = each.start, .WasOnBoard = each.wasOnBoard};
    rank.RankSyncUpdate(each.now, 9);
    EXPECT_EQ(rank.RankChanged(), each.changed) << each.why;
  }
}

}  // namespace

}  // namespace lumaro

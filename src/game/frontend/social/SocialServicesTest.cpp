#include "core/injection/DiInjector.h"
#include "game/app/contexts/SessionContext.h"
#include "game/config/Config.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/frontend/social/feed/TimeSinceElement.h"
#include "game/robot/GameForTests.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/FriendLeaderboards.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "game/services/social/boards/SocialLeaderboards.h"
#include "game/services/social/bots/BotProfileGen.h"
#include "game/services/social/calls/FriendListCommands.h"
#include "logic/leaderboards/LeaderboardNaming.h"
#include "model/config/events.h"
#include "model/config/gameplay.h"
#include "model/sharedlang.h"
#include "model/vantor.commands.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace {

using Scores = std::vector<std::pair<std::string, int>>;

// The test answers the requests itself: late, twice, or not at all. The local server cannot do that.
class SocialServices : public GameTest {
 protected:
  template <class TEvent> void Answer(std::function<void(const TEvent&)> answer) {
    auto& signal = Ask<Signal<TEvent>>();
    signal.RemoveAll();
    signal.Add({&signal, [answer](const TEvent& event) { answer(event); }});
  }
  SocialPlayer& Player(const std::string& name) {
    Ptr<model::PlayerTO> record = Ask<SocialPlayers>().CreateMockPlayer(name);
    record->name = name;
    return Ask<SocialPlayers>().UpdateOrCreatePlayer(record);
  }
  Ptr<BeatmapTemplate> Song() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate(); }
  static std::string Listed(const LeaderboardEntries& entries) {  // "?" stands for an entry that is still loading
    std::string text;
    for (const Ref<LeaderboardDataEntry>& entry : entries)
      text += Concat(
          text.empty() ? "" : " ",
          !entry->Loaded ? "?"
          : entry->Player->Name().empty()
              ? "You"
              : entry->Player->Name());
    return text;
  }
  logic::LeaderboardInfo League(bool friendsOnly) {
    Answer<GetLeaderboardWithViewsEvent>([this](const GetLeaderboardWithViewsEvent& event) { asked.push_back(event); });
    return Ask<logic::LeaderboardNaming>().GetGlobalLeaderboardInfo(config::BeatmapVariantType::Regular, friendsOnly);
  }
  void SendPage(std::size_t request, const Scores& scores) {
    auto page = New<commands::LeaderboardWithViews_Resp>();
    for (const auto& [name, score] : scores) {
      auto entry = New<model::PlayerAndScoreTO>();
      entry->player = Ask<SocialPlayers>().CreateMockPlayer(name);
      entry->player->name = name;
      entry->score = score;
      page->results.Add(entry);
    }
    asked.at(request).ResultCallback(page);
  }

  std::vector<GetLeaderboardWithViewsEvent> asked;
};

TEST_F(SocialServices, PlayersAreLoadedOnceInBatchesTheLatestWishesFirst) {
  Wait(1);
  std::vector<std::vector<std::string>> batches;
  Answer<LoadSocialFriendsDataEvent>([&](const LoadSocialFriendsDataEvent& event) { batches.push_back(event.Clides); });
  auto& wish = Ask<Signal<RequestSocialPlayerLoadEvent>>();
  wish.Dispatch({&Player("Known")});
  for (int i = 0; i < 60; ++i) wish.Dispatch({&Ask<SocialPlayers>().GetOrCreatePlayer(Concat("p", i % 27))});
  Wait(1);
  ASSERT_EQ(batches.size(), 2u);
  EXPECT_EQ(batches[0].size(), 25u);
  EXPECT_EQ(batches[1], (std::vector<std::string>{"p0", "p1"}));
}

TEST_F(SocialServices, WhoOnlyNeedsTheListOfFriendsSharesTheCallThatIsOnItsWay) {
  std::vector<LoadAllSocialFriendsCommsEvent> calls;
  Answer<LoadAllSocialFriendsCommsEvent>([&](const LoadAllSocialFriendsCommsEvent& event) { calls.push_back(event); });
  Ask<SocialPlayers>().HasLoadedFriendsOnce = false;
  int answered = 0;
  const LoadAllSocialFriendsEvent need{
      .OnlyIfRequired = true, .Callback = {&Ask<SocialPlayers>(), [&] { ++answered; }}};
  for (int i = 0; i < 2; ++i) Ask<Signal<LoadAllSocialFriendsEvent>>().Dispatch(need);
  ASSERT_EQ(calls.size(), 1u);
  EXPECT_EQ(answered, 0);
  calls[0].Callback();
  EXPECT_EQ(answered, 2);
}

TEST_F(SocialServices, FriendsOfAnOutsideSignInAreFriendsToo) {
  struct Sign final : BaseNoxSocial<NoxSocialUser> {
    Sign() : BaseNoxSocial(nullptr, /*signInAutomatically=*/false) {}
    Task<> Init() override { return {}; }
    Task<> UserRequestedLogin() override { return {}; }
    Task<> UserRequestedLogout() override { return {}; }
    void SystemRequestedLogout() override {}
    Ref<SocialAuthProvider> GetAuthTokenProvider() override { return nullptr; }
    std::string AutomaticLoginKey() const override { return "test"; }
    Task<> GetFriends(std::shared_ptr<std::vector<Ref<NoxSocialUser>>> friends, bool, bool) override {
      co_await core::Wait(1);
      for (const char* clide : {"", "Elsewhere"}) {
        friends->push_back(New<NoxSocialUser>());
        friends->back()->clide = clide;
      }
    }
  };
  SessionContext::CurrentContainer()->Bind<BaseNoxSocial<NoxSocialUser>>().From<Sign>();
  int answered = 0;
  Ask<Signal<LoadAllSocialFriendsEvent>>().Dispatch({.Callback = {&Ask<SocialPlayers>(), [&] { ++answered; }}});
  Wait(0.5f);
  EXPECT_EQ(answered, 0);
  Wait(1);
  EXPECT_EQ(answered, 1);
  const SocialPlayer& elsewhere = Ask<SocialPlayers>().GetOrCreatePlayer("Elsewhere");
  EXPECT_EQ(elsewhere.ConnectionType, SocialPlayerConnection::Linked);
  EXPECT_TRUE(elsewhere.AreSocialFriends && !elsewhere.AreGameFriends);
}

TEST_F(SocialServices, ABoardLoadsOnePageAtATimeAndListsNobodyTwice) {
  auto& boards = Ask<SocialLeaderboards>();
  const logic::LeaderboardInfo league = League(/*friendsOnly=*/false);
  EXPECT_EQ(Listed(boards.TryLoadNext(league, 0).AvailableResults), "? ? ?");
  boards.TryLoadNext(league, 0);
  ASSERT_EQ(asked.size(), 1u);
  SendPage(0, {{"Ann", 9}, {"Bo", 8}});

  EXPECT_EQ(Listed(boards.TryLoadNext(league, /*targetTotalListCount=*/4).AvailableResults), "Ann Bo ? ?");
  SendPage(1, {{"Bo", 10}, {"Cy", 7}});
  boards.TryLoadNext(league, 0);
  EXPECT_EQ(asked.at(2).StartIndex, 4);
  SendPage(2, {});
  EXPECT_EQ(Listed(boards.TryLoadNext(league, 0).AvailableResults), "Bo Ann Cy");
  EXPECT_EQ(asked.size(), 3u) << "an empty page is the end";
}

TEST_F(SocialServices, ABoardOfFriendsHasThePlayerAndExpiresWithANewFriend) {
  Reach("kites", 1);
  auto& boards = Ask<SocialLeaderboards>();
  const logic::LeaderboardInfo league = League(/*friendsOnly=*/true);
  boards.TryLoadNext(league, 0);
  SendPage(0, {{"Ann", 9'000'000}, {"Bo", 8}});
  EXPECT_EQ(Listed(boards.TryLoadNext(league, 0).AvailableResults), "Ann You Bo ? ? ?");
  EXPECT_EQ(asked.at(1).StartIndex, 2) << "the server has not counted the player";

  EXPECT_FALSE(boards.ClearLeaderboardIfExpired(league));
  Ask<Signal<SocialConnectionListChanged>>().Dispatch({});
  EXPECT_TRUE(boards.ClearLeaderboardIfExpired(league));
  SendPage(1, {{"Cy", 7}});
  EXPECT_EQ(Listed(boards.GetDataForLeaderboard(league)->List), "") << "that page belonged to the old board";
}

TEST_F(SocialServices, APlayPassesFriendsWithEqualScoresAndNeverLosesAPlace) {
  auto board = New<commands::Leaderboard_Resp>();
  for (const auto& [name, score] : Scores{{"Ann", 900}, {"Bo", 800}, {"Cy", 700}}) {
    auto entry = New<model::ClideAndScoreTO>();
    entry->player = Player(name).Clide;
    entry->score = score;
    board->results.Add(entry);
  }
  Answer<GetLeaderboardEvent>([board](const GetLeaderboardEvent& event) { event.ResultCallback(board); });
  Ask<PlaySongScreenController>().SetSong(Song(), SongSelectSourceType::SongCollection);
  Wait(1);
  auto& boards = Ask<FriendLeaderboards>();
  const std::pair<int, const char*> plays[] = {
      {699, "Ann Bo Cy You"}, {800, "Ann You Bo Cy"}, {1, "Ann You Bo Cy"}, {901, "You Ann Bo Cy"}};
  for (auto [score, expected] : plays) {
    boards.UpdateUserScore(*Song(), score);
    EXPECT_EQ(Listed(boards.GetCachedLeaderboard(*Song())), expected) << score;
  }
}

TEST_F(SocialServices, BotsAreTheSameForEverybodyInWhateverOrderTheyAreAskedFor) {
  auto meet = [&](int endDay, std::initializer_list<int> order) {
    auto bots = New<BotProfileGen>(DateTime() + TimeSpan::FromDays(740'000 + endDay), &Config::LangConfig());
    Ask<DiInjector>().Inject(*bots);
    auto kind = New<config::ShowdownBot>();
    kind->minStars = 100;
    kind->maxStars = 900;
    std::map<int, std::string> met;
    for (int number : order) {
      const Ptr<model::PlayerTO> bot = Ask<SocialPlayers>().CreateMockPlayer(Concat("bot", number));
      bots->PopulatePlayerTO(*bot, *kind, number);
      EXPECT_TRUE(bot->totalStars >= 100 && bot->totalStars <= 900);
      met[number] = Concat(bot->name, " ", bot->totalStars, " ", bot->visuals->profileIcon_id);
    }
    return met;
  };
  EXPECT_EQ(meet(0, {0, 1, 5}), meet(0, {5, 0, 1}));
  EXPECT_NE(meet(0, {0, 1, 5}), meet(1, {0, 1, 5}));
}

TEST_F(SocialServices, TimeIsToldInItsLargestUnit) {
  const std::pair<double, const char*> cases[] = {
      {-5, ""}, {30, "Just now"}, {90, "1 min ago"}, {10'740, "2 h ago"}, {90'000, "1 d ago"}};
  for (auto [seconds, text] : cases) EXPECT_EQ(TimeSinceElement::Describe(TimeSpan::FromSeconds(seconds)), text);
}

}  // namespace

}  // namespace lumaro

#include "engine/assets/SceneManager.h"
#include "game/frontend/social/SocialOnlineGameForTests.h"
#include "game/frontend/social/feed/SocialFeedFlowListElement.h"
#include "game/frontend/social/feed/TimeSinceElement.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "logic/song/GameSetup.h"
#include "model/vantor.model/social.h"

namespace lumaro {

namespace {

class SocialFeed : public WithName<SocialTest> {
 protected:
  std::size_t FeedSize() { return Ask<UserSocialFeedData>().SocialFeedToDisplay.size(); }
};

TEST_F(SocialFeed, TheFeedKeepsTheLatestWordAndHistoryChangesNoFriendship) {
  AsksToBeFriends("Bo");
  AsksToBeFriends("Cy");
  EXPECT_EQ(FeedSize(), 2u);
  EXPECT_EQ(Read("Tabs/Friends"), "Friends | 2");
  Ask<Signal<AddFriendEvent>>().Dispatch({&Player("Bo")});
  Wait(1);
  Tap("Tabs/Friends");
  Picture("feed-requests");
  EXPECT_EQ(Read("Rows/Update"), "Bo is your friend now | Just now");
  EXPECT_EQ(Read("Tabs/Friends"), "Friends");
  EXPECT_EQ(Read("Parts/People"), "Friends | 1");
  for (const char* part : {"Parts/People", "Parts/Activity"}) Tap(part);
  EXPECT_EQ(Read("Parts/People"), "Friends") << "the list of friends was looked at";
  Tap("Friend/Accept");
  EXPECT_EQ(Player("Cy").ConnectionType, SocialPlayerConnection::Linked);
  EndsFriendship("Cy");
  EXPECT_EQ(FeedSize(), 1u);

  PlayAs(VorlaProvider::Vorla());
  Tap("Tabs/Friends", 3);
  EXPECT_EQ(FeedSize(), 1u);
  EXPECT_EQ(Player("Bo").ConnectionType, SocialPlayerConnection::Linked) << "the request is older than the list";
  EXPECT_EQ(Player("Cy").ConnectionType, SocialPlayerConnection::NoConnection);
}

// The server no longer knows the name of a player whose account was deleted.
TEST_F(SocialFeed, NewsAboutAPlayerWhoHasLeftTheGameAreNotShown) {
  TheyAreFriends("Ann");
  TheyAreFriends("Bo");
  server->Control(Concat("player?name=&clide=", Player("Bo").Clide));
  Restart();
  Tap("Tabs/Friends", 3);
  EXPECT_EQ(FindAll("Rows/Update").size(), 1u);
  EXPECT_TRUE(Read("Rows/Update").starts_with("Ann is your friend now")) << Read("Rows/Update");
}

TEST_F(SocialFeed, ABragIsStoredPlayedOrPutAway) {
  for (const char* name : {"Ann", "Bo", "Old"}) TheyAreFriends(name);
  const std::size_t others = FeedSize();
  Brags("Ann", Beatmap("ferry"), 5);
  EXPECT_EQ(FeedSize(), others) << "the player does not have that song";
  Brags("Old", Beatmap("kites"), 5, /*versionsBehind=*/1);
  Brags("Ann", Beatmap("moths"), 123'456);
  Brags("Bo", Beatmap("kites"), 654'321);
  Tap("Tabs/Friends");
  Picture("feed");
  EXPECT_EQ(FindComponents<SocialFeedFlowListElement>().at(0)->Configs().size(), others + 2);
  EXPECT_TRUE(Read("Rows/Brag").starts_with("Bo | 654,321 | Kites")) << Read("Rows/Brag");
  Tap("Tabs/Play");
  Tap("Tabs/Friends");
  EXPECT_EQ(Read("Brag/Foot").find("Higher now"), std::string::npos) << "nobody has raised that score";

  Tap("Foot/Close");
  EXPECT_TRUE(Read("Rows/Brag").starts_with("Ann")) << Read("Rows/Brag");
  Tap("Foot/Play");
  ASSERT_TRUE(Until([] { return !FindAll("Pause").empty(); }));
  EXPECT_EQ(Ask<logic::GameSetup>().BeatMap.get(), Beatmap("moths"));
  EXPECT_EQ(Ask<logic::GameSetup>().FriendBrag->braggerPlayerId, Player("Ann").Clide);
}

TEST_F(SocialFeed, TheHighestScoreIsNoChallenge) {
  TheyAreFriends("Ann");
  Brags("Ann", Beatmap("kites"), 999'999);
  Tap("Tabs/Friends");
  EXPECT_NE(Read("Foot/Play"), "(not there)");
  Tap("Foot/Close");
  Tap("Tabs/Play");
  Brags("Ann", Beatmap("moths"), 1'000'000);
  Tap("Tabs/Friends");
  Picture("feed-highest");
  EXPECT_EQ(Read("Foot/Highest"), "Nobody can beat this");
  EXPECT_EQ(Read("Foot/Play"), "(not there)");
}

TEST_F(SocialFeed, ABragSaysWhenTheFriendSentIt) {
  TheyAreFriends("Ann");
  const std::string clide = OwnClide(), account = PlayAs("");
  BragsTo(clide, "Ann", Beatmap("kites"), 5);
  server->Control("clock?minutes=15");
  PlayAs(account);
  for (const char* tab : {"Tabs/Friends", "Tabs/Play", "Tabs/Friends"}) Tap(tab, 1);  // at first it is only "New"
  EXPECT_TRUE(Read("Brag/Foot").starts_with("15 min ago")) << Read("Brag/Foot");
}

using TimeSince = GameTest;

TEST_F(TimeSince, TimeIsToldInItsLargestUnit) {
  const std::pair<double, const char*> cases[] = {
      {-5, ""}, {30, "Just now"}, {90, "1 min ago"}, {10'740, "2 h ago"}, {90'000, "1 d ago"}};
  for (auto [seconds, text] : cases) EXPECT_EQ(TimeSinceElement::Describe(TimeSpan::FromSeconds(seconds)), text);
}

}  // namespace

}  // namespace lumaro

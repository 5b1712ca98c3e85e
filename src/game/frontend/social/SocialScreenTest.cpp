#include "engine/scene/SceneManager.h"
#include "engine/ui/InputField.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/social/SocialForTests.h"
#include "game/frontend/social/brags/EmojiSelectorDialog.h"
#include "game/frontend/social/feed/SocialFeedFlowListElement.h"
#include "game/frontend/social/friends/FriendsFlowListElement.h"
#include "game/services/social/feed/NotificationHandle.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/text/Lang.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserGrades.h"
#include "logic/song/GameSetup.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace {

class Friends : public SocialTest {
 protected:
  static std::string Listed() {
    std::string text;
    for (const PlayerElementConfig& row : FindComponents<FriendsFlowListElement>().at(0)->Configs())
      text += Concat(text.empty() ? "" : " ", row.Profile ? row.Profile->Name() : "[" + row.DividerLocalisedText + "]");
    return text;
  }
  void Type(std::string_view text, float thenWait) {
    FindAll("Entry/Field").at(0)->GetComponent<InputField>()->SetText(text);
    Wait(thenWait);
  }
  void TheyAreFriends(const std::string& name) {
    AsksToBeFriends(name);
    Ask<Signal<AddFriendEvent>>().Dispatch({&Player(name)});
    Wait(1);
  }
  std::size_t FeedSize() { return Ask<UserSocialFeedData>().SocialFeedToDisplay.size(); }
};

TEST_F(Friends, RequestsComeFirstAndAreAnsweredInTheirRows) {
  TheyAreFriends("Ann");
  Ask<Signal<AddFriendEvent>>().Dispatch({&Player("Bo")});
  AsksToBeFriends("Cy");
  AsksToBeFriends("Di");
  Tap("Tabs/Friends");
  Tap("Parts/People");
  EXPECT_EQ(Listed(), "Cy [More requests: 2] [Friends] Ann");
  Picture("friends-folded");
  Tap("Rows/More");
  EXPECT_EQ(Listed(), "Cy Di Bo [Friends] Ann");
  Picture("friends");

  Tap("Friend/Accept", 0.03f);
  for (SceneObject* again : FindAll("Friend/Accept"))
    // The row is already running an action, so it ignores this tap.
    if (Finger::WhatHinders(*again).empty()) Tap(*again);
  EXPECT_EQ(Listed(), "Di Bo [Friends] Ann Cy");
  Tap("Friend/Decline");
  Tap("Friend/Cancel");
  EXPECT_EQ(Listed(), "Ann Cy");

  Tap("Friend/Remove");
  Tap("A");
  EXPECT_EQ(Listed(), "Ann Cy");
  Tap("Friend/Remove");
  Tap("B");
  EXPECT_EQ(Listed(), "Cy");
}

TEST_F(Friends, TheSearchWaitsForTheLastLetterAndDropsOldAnswers) {
  // The test answers the searches itself, because the server always answers in order.
  std::vector<SearchPlayersByNameEvent> asked;
  auto& search = Ask<Signal<SearchPlayersByNameEvent>>();
  search.RemoveAll();
  search.Add({&search, [&](const SearchPlayersByNameEvent& event) { asked.push_back(event); }});
  TheyAreFriends("Ann");
  Tap("Tabs/Friends");
  Tap("Parts/People");
  Type("Mi#12", 1);
  EXPECT_EQ(Read("Search/Status"), "At least 3 characters.");
  Type("\u00c9mi", 0.3f);
  Type("\u00c9mil", 1);
  Type("\u00c9mile", 1);
  ASSERT_EQ(asked.size(), 2u);
  EXPECT_EQ(asked[0].name, "\u00e9mil");

  const Ref<SocialPlayer> emile = &Player("Emile");
  asked[1].CustomCallback({asked[1].name, {&Ask<SocialPlayers>().User(), emile}});
  asked[0].CustomCallback({asked[0].name, {&Player("Emilia")}});
  Wait(1);
  EXPECT_EQ(Listed(), "[Players found] Emile");
  Picture("search");
  Tap("Friend/Add");
  EXPECT_EQ(Listed(), "Emile [Friends] Ann") << "asking ends the search";
}

TEST_F(Friends, TheFeedKeepsTheLatestWordAndHistoryChangesNoFriendship) {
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
  EXPECT_EQ(Read("Parts/People"), "Friends | 1") << "until the list of friends was looked at";
  Tap("Friend/Accept");
  EXPECT_EQ(Player("Cy").ConnectionType, SocialPlayerConnection::Linked);
  EndsFriendship("Cy");
  EXPECT_EQ(FeedSize(), 1u);

  PlayAs(VorlaProvider::Vorla());
  Tap("Tabs/Friends", 3);
  EXPECT_EQ(FeedSize(), 1u);
  EXPECT_EQ(Player("Bo").ConnectionType, SocialPlayerConnection::Linked) << "his request is older than the list";
  EXPECT_EQ(Player("Cy").ConnectionType, SocialPlayerConnection::NoConnection);
}

TEST_F(Friends, ABragIsStoredPlayedOrPutAway) {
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

// Tests two accounts on one device, one after the other, with one server.
TEST_F(Friends, OnePlayerBragsAndTheOtherFindsItInTheFeed) {
  auto takeName = [&](const char* name) {
    Tap("Tabs/Friends");
    Tap("Parts/People");
    Tap("ChooseName");
    FindAll("Content/Name").at(0)->GetComponent<InputField>()->SetText(name);
    Tap("Buttons/Continue", 4);
  };
  takeName("Ilka");
  const std::string ilkasClide = OwnClide(), ilka = PlayAs("");
  takeName("Boris");
  Ask<Signal<AddFriendEvent>>().Dispatch({&Ask<SocialPlayers>().GetOrCreatePlayer(ilkasClide)});
  Wait(2);

  const std::string boris = PlayAs(ilka);
  Tap("Tabs/Friends", 3);
  Tap("Friend/Accept", 3);
  PlayAs(boris);
  Tap("Tabs/Play", 2);
  const Ptr<BeatmapTemplate> song = Song();
  server->Control(Concat("player?clide=", ilkasClide, "&name=Ilka&score=1000&board=", BoardOf(*song)));
  Reach("moths", 3);
  auto& home = Ask<PlaySongScreenController>();
  home.TryPlaySong(
      {&home, [](logic::GameSetup& setup) { setup.Behaviour = logic::GameSetup::GameBehaviour::StartAndAutoComplete; }},
      {});
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Wait(1);
  Tap("Button_Continue", 2);
  Tap("Home");
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(3);
  const std::string best =
      Lang::Number(Ask<logic::UserBeatmaps>().GetOwnedBeatmap(song.get())->HighestScore->absoluteScore).ToString();
  const std::string total =
      Lang::Number(
          Ask<logic::UserBeatmaps>().CalculateTotalSongsScore(config::BeatmapVariantType::Regular)->absoluteScore)
          .ToString();
  const int stars = Ask<logic::UserGrades>().TotalStarsEarned();
  Tap("Friends/Rank", 3);
  Picture("online-board");
  Tap("Content/Brag");
  FindComponents<EmojiSelectorElement>().back()->SetLocked(true);
  Tap("Emoji/Locked");
  Picture("online-emoji");
  EXPECT_EQ(Read("Content/Locked"), "This emote can still be won.");
  Tap("Grid/Emoji");
  Tap("Buttons/Send", 3);

  PlayAs(ilka);
  Tap("Tabs/Friends", 3);
  Picture("online-feed");
  EXPECT_TRUE(Read("Rows/Brag").starts_with(Concat("Boris | ", best))) << Read("Rows/Brag");
  Tap("Top/League", 3);
  Picture("online-league");
  EXPECT_TRUE(Read("Rows/Row").starts_with(Concat("1 | Boris | ", total, " | ", stars))) << Read("Rows/Row");
}

TEST_F(Friends, ANameCanHoldAnything) {
  auto rename = [&](const char* name, const std::string& to) {
    server->Control(Concat("player?clide=", Other(name).Clide(), "&name=", to));
  };
  rename("Tags", "%3Ccolor%3Dred%3EAnn%3C%2Fcolor%3E");
  rename("Long", std::string(300, 'w'));
  AsksToBeFriends("Tags");
  AsksToBeFriends("Long");
  Tap("Tabs/Friends");
  Picture("feed-names");
  EXPECT_EQ(Player("Tags").Name(), "\u2039color=red>Ann\u2039/color>");
  EXPECT_EQ(Player("Long").Name(), std::string(32, 'w') + "\u2026");
  Tap("Parts/People");
  Picture("friends-names");
  Tap("Friend/Accept");
  Tap("Friend/Accept");
  Tap("Friend/Remove");
  Picture("remove-names");
}

}  // namespace

}  // namespace lumaro

#include "engine/assets/SceneManager.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreen.h"
#include "game/frontend/players/PublicViewProfileScreen.h"
#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/frontend/social/SocialOnlineGameForTests.h"
#include "game/frontend/social/friends/FriendsFlowListElement.h"

namespace lumaro {

namespace {

class FriendsList : public WithName<SocialTest> {
 protected:
  static std::string Listed() {
    std::string text;
    for (const PlayerElementConfig& row : FindComponents<FriendsFlowListElement>().at(0)->Configs())
      text += Concat(text.empty() ? "" : " ", row.Profile ? row.Profile->Name() : "[" + row.DividerLocalisedText + "]");
    return text;
  }
  // The height of a player's row, and how bright the avatar is.
  static std::string LookOf(std::string_view player) {
    for (const SceneObject* row : FindAll("Rows/Friend"))
      if (Read(*row).find(player) != std::string::npos)
        return Concat(As<RectTransform>(row->Transform())->Rect().height, " ",
                      row->GetComponentInChildren<CanvasGroup>()->Alpha());
    return "(not there)";
  }
  void Type(std::string_view text, float thenWait) {
    FindAll("Entry/Field").at(0)->GetComponent<InputField>()->SetText(text);
    Wait(thenWait);
  }
};

TEST_F(FriendsList, RequestsComeFirstAndAreAnsweredInTheirRows) {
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
  EXPECT_NE(LookOf("Cy"), LookOf("Ann")) << "a request differs from a friend";

  Tap("Friend/Accept", 0.03f);
  for (SceneObject* again : FindAll("Friend/Accept"))
    // The row is already running an action, so it ignores this tap.
    if (Finger::WhatHinders(*again).empty()) Tap(*again);
  EXPECT_EQ(Listed(), "Di Bo [Friends] Ann Cy");
  Tap("Friend/Decline");
  Tap("Friend/Cancel");
  EXPECT_EQ(Listed(), "Ann Cy");
  EXPECT_EQ(LookOf("Cy"), LookOf("Ann"));

  Tap("Friend/Remove");
  Tap("A");
  EXPECT_EQ(Listed(), "Ann Cy");
  Tap("Friend/Remove");
  Tap("B");
  EXPECT_EQ(Listed(), "Cy");
}

TEST_F(SocialTest, APlayerWithoutANameChoosesOneBeforeTheirFirstFriend) {
  AsksToBeFriends("Cy");
  Tap("Tabs/Friends");
  Tap("Friend/Accept");
  Picture("name-first");
  ASSERT_TRUE(Shown<CreateProfileScreen>());
  Tap("Buttons/Close");
  EXPECT_EQ(Player("Cy").ConnectionType, SocialPlayerConnection::TheyRequested) << "the player has changed their mind";
  Tap("Friend/Accept");
  FindAll("Content/Name").at(0)->GetComponent<InputField>()->SetText("Mia");
  Tap("Buttons/Continue", 4);
  EXPECT_EQ(Player("Cy").ConnectionType, SocialPlayerConnection::Linked);
}

TEST_F(FriendsList, ARemovalThatComesTooLateTouchesNobodyElse) {
  TheyAreFriends("Ann");
  Tap("Tabs/Friends");
  Tap("Parts/People", 2);
  Tap("Friend/Remove");
  EndsFriendship("Ann");
  AsksToBeFriends("Bo");  // the row now shows this request
  Tap("B");
  EXPECT_EQ(Listed(), "Bo");
  Tap("Friend/Accept");
  EXPECT_EQ(Listed(), "Bo");
  EXPECT_EQ(Player("Bo").ConnectionType, SocialPlayerConnection::Linked);

  Tap("Friend/Remove");
  AsksToBeFriends("Cy");  // comes first in the list
  Tap("B");
  EXPECT_EQ(Listed(), "Cy");
}

TEST_F(FriendsList, ANewFriendsScoreIsOnTheBoardThatTheirRowOpens) {
  Other("Ann", Concat("&board=", BoardOf(*Song()), "&score=426180"));
  TheyAreFriends("Ann");
  Tap("Tabs/Friends");
  Tap("Parts/People", 2);
  Tap("Friend/Play", 2);
  ASSERT_TRUE(Shown<BeatmapLeaderboardScreen>());
  const std::string board = Read(*Shown<BeatmapLeaderboardScreen>()->Owner());
  EXPECT_NE(board.find("Ann | 426,180"), std::string::npos) << board;
  Picture("board-of-friend");
}

TEST_F(FriendsList, TheBoardAlsoOpensWhileTheServerIsAway) {
  TheyAreFriends("Ann");
  Tap("Tabs/Friends");
  Tap("Parts/People", 2);
  LoseServer();
  Tap("Friend/Play", 2);
  EXPECT_TRUE(Shown<BeatmapLeaderboardScreen>());
  FindServer();
}

TEST_F(FriendsList, TheSearchWaitsForTheLastLetterAndDropsOldAnswers) {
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

TEST_F(FriendsList, EnterSearchesAtOnceAndARowOpensItsPlayersProfile) {
  Other("Emile");
  Tap("Tabs/Friends");
  Tap("Parts/People");
  Tap("Entry/Field");
  Keyboard::TellWritten("emile");
  Wait(0.1f);
  EXPECT_EQ(Listed(), "");
  Keyboard::Tell(Key::Enter, /*down=*/true);
  Wait(0.1f);
  Keyboard::Tell(Key::Enter, /*down=*/false);
  EXPECT_TRUE(Until([] { return Listed() == "[Players found] Emile"; }, 0.3f)) << Listed();
  Tap("Rows/Friend", 2);
  Picture("profile-of-found");
  ASSERT_TRUE(Shown<PublicViewProfileScreen>());
  EXPECT_NE(Read(*Shown<PublicViewProfileScreen>()->Owner()).find("Emile"), std::string::npos);
  EXPECT_TRUE(Until([] { return !FindAll("Page/Stats").empty(); })) << "what is known of this player";
  Tap("Top/Close");
  EXPECT_FALSE(Shown<PublicViewProfileScreen>());
  EXPECT_EQ(Listed(), "[Players found] Emile") << "the search is still there";
}

TEST_F(FriendsList, AFriendWhoseAccountHasGoneIsNotListed) {
  TheyAreFriends("Ann");
  Ask<SocialPlayers>().GetOrCreatePlayer("gone").ConnectionType = SocialPlayerConnection::Linked;
  Tap("Tabs/Friends");
  Tap("Parts/People", 2);
  Picture("friend-gone");
  EXPECT_EQ(Listed(), "Ann");
}

}  // namespace

}  // namespace lumaro

#include "engine/app/HttpServerForTests.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/InputField.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/social/SocialOnlineGameForTests.h"
#include "game/frontend/social/friends/FriendsFlowListElement.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/song/GameSetup.h"
#include "model/config/common.h"
#include "model/config/features.h"
#include "model/vantor.model/social.h"

namespace lumaro {

namespace {

using SocialScreenTest = WithName<SocialTest>;

TEST_F(SocialScreenTest, ANameCanHoldAnything) {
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

TEST_F(SocialScreenTest, WhatIsDoneWhileTheServerIsAwayReachesItLater) {
  using enum SocialPlayerConnection;
  TheyAreFriends("Ann");
  AsksToBeFriends("Cy");
  Other("Dora");
  Tap("Tabs/Friends");
  Tap("Parts/People");
  LoseServer();
  Tap("Friend/Accept");
  Tap("Friend/Remove");
  Tap("Buttons/B");
  EXPECT_TRUE(Until([] { return Read("Toast").starts_with("No connection"); }, 10)) << Read("Toast");
  FindAll("Entry/Field").at(0)->GetComponent<InputField>()->SetText("dora");
  Wait(2);
  Picture("away");
  EXPECT_EQ(Read("Search/Status"), "No connection");
  EXPECT_FALSE(Shown<PopupScreen>());

  FindServer();
  EXPECT_TRUE(Until([] { return Read("Rows/Friend").starts_with("Dora"); })) << "the search goes on by itself";
  Restart();
  Tap("Tabs/Friends", 3);
  EXPECT_EQ(Player("Ann").ConnectionType, NoConnection);
  EXPECT_EQ(Player("Cy").ConnectionType, Linked);
}

TEST_F(SocialScreenTest, WhatTheServerRefusesIsExplainedAndUndone) {
  using enum SocialPlayerConnection;
  TheyAreFriends("Ann");
  AsksToBeFriends("Cy");
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"AddFriend", [&] { Tap("Friend/Accept"); }},
      {"RemoveFriend",
       [&] {
         Tap(*FindAll("Friend/Remove").back());
         Tap("Buttons/B");
       }},
      {"SearchPlayersByName", [&] { FindAll("Entry/Field").at(0)->GetComponent<InputField>()->SetText("dora"); }}};
  for (const auto& [call, act] : cases) {
    SCOPED_TRACE(call);
    Tap("Tabs/Friends");
    Tap("Parts/People", 2);
    server->Control(Concat("refuse?service=readonlygameservice&call=", call));
    act();
    ASSERT_TRUE(Until([this] { return Shown<ErrorPopupScreen>() != nullptr; }));
    Wait(1);
    Picture(Concat("refused-", call));
    Tap("A", 0);
    ComeHomeAgain();
    Tap("Tabs/Friends", 2);
    EXPECT_EQ(Player("Ann").ConnectionType, Linked);
    EXPECT_EQ(Player("Cy").ConnectionType, TheyRequested);
    Tap("Tabs/Play", 2);
  }
}

TEST_F(SocialScreenTest, AListThatTheServerCannotGiveIsExplained) {
  server->Control("friends?error=7");
  Restart();
  Tap("Tabs/Friends");
  ASSERT_TRUE(Until([this] { return Shown<PopupScreen>() != nullptr; }));
  Wait(1);
  Picture("no-list");
  const std::string message = Read(*Shown<PopupScreen>()->Owner());
  EXPECT_TRUE(message.starts_with("Friends not loaded | Your friends couldn’t be loaded (error 7).")) << message;
  Tap("A");
  EXPECT_FALSE(Shown<PopupScreen>());
}

using FriendsWithoutServer = WithName<GameTest>;

TEST_F(FriendsWithoutServer, InventedPlayersAnswerEverything) {
  Tap("Tabs/Friends");
  Tap("Parts/People", 2);
  EXPECT_EQ(Read("GameCanvas").find("Request sent"), std::string::npos) << "the player has not sent any";
  const int friends = Ask<SocialPlayers>().GetNumOfFriends();
  Tap("Friend/Accept");
  EXPECT_EQ(Ask<SocialPlayers>().GetNumOfFriends(), friends + 1);
  Tap("Friend/Remove");
  Tap("Buttons/B");
  EXPECT_EQ(Ask<SocialPlayers>().GetNumOfFriends(), friends);
  FindAll("Entry/Field").at(0)->GetComponent<InputField>()->SetText("dora");
  Wait(2);
  EXPECT_TRUE(Read("Rows/Friend").starts_with("Dora")) << Read("Rows/Friend");
  Tap("Friend/Add");
  EXPECT_TRUE(Read("Rows/Friend").starts_with("Request sent")) << Read("Rows/Friend");
  Tap("Friend/Cancel");

  Tap("Tabs/Play", 2);
  auto& home = Ask<PlaySongScreenController>();
  home.TryPlaySong(
      {&home, [](logic::GameSetup& setup) { setup.Behaviour = logic::GameSetup::GameBehaviour::StartAndAutoComplete; }},
      {});
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Tap("Buttons/Board", 3);
  Tap("Content/Brag");
  Tap("Grid/Emoji");
  Tap("Buttons/Send", 3);
  Picture("bragged-without-server");
  EXPECT_TRUE(Shown<BeatmapLeaderboardScreen>());
}

TEST_F(FriendsWithoutServer, NoNewsAreInvented) {
  Tap("Tabs/Friends", 2);
  Picture("no-news-without-server");
  Tap("Parts/People", 2);
  Tap("Friend/Accept", 2);
  EXPECT_TRUE(Ask<UserSocialFeedData>().SocialFeedToDisplay.empty());
}

TEST_F(FriendsWithoutServer, AnswersAndRequestsOutliveTheSession) {
  const auto listed = [&] {
    Tap("Tabs/Friends");
    Tap("Parts/People", 2);
    std::string rows;
    for (const Ref<SocialPlayer>& player : Ask<SocialPlayers>().GetAllAnyConnectionPlayers())
      rows += Concat(player->UniqueName(), EnumName(player->ConnectionType), " ");
    return rows;
  };
  listed();
  Tap("Friend/Accept");
  Tap("Friend/Remove");
  Tap("Buttons/B");
  FindAll("Entry/Field").at(0)->GetComponent<InputField>()->SetText("dora");
  Wait(2);
  Tap("Friend/Add");
  const std::string chosen = listed();
  EXPECT_NE(chosen.find("Dora"), std::string::npos) << chosen;
  Restart();
  EXPECT_EQ(listed(), chosen);
}

TEST_F(FriendsWithoutServer, APictureOfTheirOwnIsDownloadedOnceAndShownInTheList) {
  const std::vector<std::uint8_t> png = Texture2D::Create(8, 8)->EncodePng();
  const HttpServerForTests web([&](const std::string&) {
    return HttpServerForTests::Answer({reinterpret_cast<const char*>(png.data()), png.size()});
  });
  auto& config = Ask<config::GameConfig>();
  auto address = New<config::StringDeviceFilter>(config.Root());
  address->value = web.Address() + "/[imageKey].png";
  config.Config->qvProfilePicturesUrl.Add(address);
  Tap("Tabs/Friends");
  Tap("Parts/People", 2);
  const Ref<SocialPlayer> first = FindComponents<FriendsFlowListElement>().at(0)->Configs().at(0).Profile;
  const Ptr<model::PlayerTO> record = Ask<SocialPlayers>().CreateMockPlayer(first->Clide);
  record->qvCustomImageKey = "holiday";
  Ask<SocialPlayers>().UpdateOrCreatePlayer(record);
  Tap("Tabs/Play", 2);
  for (int visit = 0; visit < 2; ++visit) {
    Tap("Tabs/Friends");
    Tap("Parts/People", 2);
    EXPECT_TRUE(Until([&] { return !web.Requests().empty(); }));
    Wait(1);
    Picture("own-picture");
    Tap("Tabs/Play", 2);
  }
  EXPECT_EQ(web.Requests(), std::vector<std::string>{"/holiday.png"});
}

}  // namespace

}  // namespace lumaro

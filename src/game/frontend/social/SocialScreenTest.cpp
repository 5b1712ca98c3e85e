#include "core/collections/ListQueries.h"
#include "core/injection/DiInjector.h"
#include "core/time/Clock.h"
#include "engine/scene/SceneManager.h"
#include "engine/ui/InputField.h"
#include "game/frontend/social/SocialForTests.h"
#include "game/frontend/social/feed/SocialFeedFlowListElement.h"
#include "game/frontend/social/feed/TimeSinceElement.h"
#include "game/frontend/social/friends/FriendsFlowListElement.h"
#include "game/frontend/social/friends/SocialFriendElement.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/feed/FriendNotificationHandles.h"
#include "game/services/social/feed/NotificationHandle.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace {

using namespace vantor::notifications;
using Status = UpdateFriendStatusType;

class Friends : public SocialTest {
 protected:
  void Connect(const std::string& name, SocialPlayerConnection connection) {
    Player(name).ConnectionType = connection;
    Player(name).AreGameFriends = Ask<SocialPlayers>().HasLoadedFriendsOnce = true;
  }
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

  template <class THandle, class TNotification> void Push(const Ptr<TNotification>& notification, bool isLive = true) {
    notification->id = Concat("push", ++pushes);
    notification->set_timestamp(Ask<IClock>().Now() - TimeSpan::FromSeconds(330 - pushes));
    Ref<INotificationHandle> handle = Ask<DiInjector>().CreateInstance<THandle>();
    handle->OnAdded(notification, isLive);
    Wait(0.1f);
  }
  void PushState(const std::string& name, Status status, bool isLive = true) {
    auto update = New<UpdateFriendState_Notification>();
    update->friendClide = Player(name).Clide;
    update->statusType = status;
    Push<UpdateFriendState_NotificationHandle>(update, isLive);
  }
  void PushBrag(const std::string& name, BeatmapTemplate* song, int versionsBehind = 0) {
    auto nudge = New<Nudge_Notification>(song->Root());
    nudge->sendingClide = Player(name).Clide;
    nudge->set_beatmap(song);
    nudge->beatmapVersion = logic::GetVersion(song) - versionsBehind;
    nudge->emoji_id = Ask<logic::UserEmojis>().OwnedIds().at(0);
    nudge->score = New<BeatmapScore>();
    nudge->score->absoluteScore = 654'321;
    Push<Nudge_NotificationHandle>(nudge);
  }
  std::size_t FeedSize() { return Ask<UserSocialFeedData>().SocialFeedToDisplay.size(); }

  int pushes = 0;
};

TEST_F(Friends, RequestsComeFirstAndAreAnsweredInTheirRows) {
  using enum SocialPlayerConnection;
  for (auto [name, connection] :
       {std::pair("Ann", Linked), {"Bo", UserRequested}, {"Cy", TheyRequested}, {"Di", TheyRequested}})
    Connect(name, connection);
  int adds = 0;
  Ask<Signal<AddFriendEvent>>().Add({&Ask<SocialPlayers>(), [&](const AddFriendEvent&) { ++adds; }});
  Tap("Tabs/Friends");
  Picture("feed-empty");
  Tap("Quiet/Find");
  EXPECT_EQ(Listed(), "Cy [More requests: 2] [Friends] Ann");
  Picture("friends-folded");
  Tap("Rows/More");
  EXPECT_EQ(Listed(), "Cy Di Bo [Friends] Ann");
  Picture("friends");

  Tap("Friend/Accept", 0.03f);
  Tap("Friend/Accept");
  EXPECT_EQ(adds, 1) << "the second tap came while the row was acting";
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
  Connect("Ann", SocialPlayerConnection::Linked);
  std::vector<SearchPlayersByNameEvent> asked;
  Answer<SearchPlayersByNameEvent>([&](const SearchPlayersByNameEvent& event) { asked.push_back(event); });
  Tap("Tabs/Friends");
  Tap("Parts/People");
  Type("Mi#12", 1);
  EXPECT_EQ(Read("Search/Status"), "At least 3 characters.");
  Type("Mia", 0.3f);
  Type("Mian", 1);
  Type("Miana", 1);
  ASSERT_EQ(asked.size(), 2u);
  EXPECT_EQ(asked[0].name, "mian");

  asked[1].CustomCallback({"miana", {&Ask<SocialPlayers>().User(), &Player("Miana")}});
  asked[0].CustomCallback({"mian", {&Player("Mian")}});
  Wait(0.5f);
  EXPECT_EQ(Listed(), "[Players found] Miana");
  Picture("search");
  Tap("Friend/Add");
  EXPECT_EQ(Listed(), "Miana [Friends] Ann") << "asking ends the search";
}

TEST_F(Friends, TheFeedKeepsTheLatestWordAndOnlyLiveOnesChangeFriendships) {
  Connect("Ann", SocialPlayerConnection::Linked);
  PushState("Ann", Status::RequestReceived);
  EXPECT_EQ(Player("Ann").ConnectionType, SocialPlayerConnection::Linked);
  PushState("Ann", Status::Accepted);
  EXPECT_EQ(FeedSize(), 1u);
  PushState("Ann", Status::Removed, /*isLive=*/false);
  EXPECT_EQ(FeedSize(), 0u);
  EXPECT_EQ(Player("Ann").ConnectionType, SocialPlayerConnection::Linked);
  PushState("Ann", Status::Removed);
  EXPECT_EQ(Player("Ann").ConnectionType, SocialPlayerConnection::NoConnection);

  PushState("Bo", Status::Accepted);
  PushState("Cy", Status::RequestReceived);
  EXPECT_EQ(Read("Tabs/Friends"), "Friends | 2");
  Tap("Tabs/Friends");
  EXPECT_EQ(Read("Rows/Update"), "Bo is your friend now | 5 min ago");
  EXPECT_EQ(Read("Tabs/Friends"), "Friends");
  EXPECT_EQ(Read("Parts/People"), "Friends | 1") << "until the list of friends was looked at";
  Tap("Friend/Accept");
  EXPECT_EQ(Player("Cy").ConnectionType, SocialPlayerConnection::Linked);
}

TEST_F(Friends, ABragIsStoredPlayedOrPutAway) {
  Connect("Ann", SocialPlayerConnection::Linked);
  PushBrag("Ann", Beatmap("ferry"));
  EXPECT_EQ(FeedSize(), 0u) << "the player does not have that song";
  PushBrag("Old", Beatmap("kites"), /*versionsBehind=*/1);
  PushBrag("Ann", Beatmap("moths"));
  PushBrag("Bo", Beatmap("kites"));
  PushState("Cy", Status::RequestReceived);
  PushState("Di", Status::Accepted);
  Tap("Tabs/Friends");
  Picture("feed");
  EXPECT_EQ(FindComponents<SocialFeedFlowListElement>().at(0)->Configs().size(), 4u);
  EXPECT_TRUE(Read("Rows/Brag").starts_with("Bo | 654,321 | Kites")) << Read("Rows/Brag");

  Tap("Foot/Close");
  EXPECT_TRUE(Ask<logic::UserFriendBrags>().Get("push4")->hidden);
  Tap("Foot/Play");
  ASSERT_TRUE(Until([] { return !FindAll("Pause").empty(); }));
  EXPECT_EQ(Ask<logic::GameSetup>().BeatMap.get(), Beatmap("moths"));
  EXPECT_EQ(Ask<logic::GameSetup>().FriendBrag->braggerPlayerId, Player("Ann").Clide);
}

TEST_F(Friends, TimeIsToldInItsLargestUnit) {
  const std::pair<double, const char*> cases[] = {
      {-5, ""}, {30, "Just now"}, {90, "1 min ago"}, {10'740, "2 h ago"}, {90'000, "1 d ago"}};
  for (auto [seconds, text] : cases) EXPECT_EQ(TimeSinceElement::Describe(TimeSpan::FromSeconds(seconds)), text);
}

}  // namespace

}  // namespace lumaro

#include "game/app/contexts/SessionContext.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialGameForTests.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/calls/FriendListCommands.h"

namespace lumaro {

namespace {

using SocialPlayersTest = SocialGameTest;

TEST_F(SocialPlayersTest, PlayersAreLoadedOnceInBatchesTheLatestWishesFirst) {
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

TEST_F(SocialPlayersTest, WhoOnlyNeedsTheListOfFriendsSharesTheCallThatIsOnItsWay) {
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

  Ask<SocialPlayers>().HasLoadedFriendsOnce = true;
  Ask<DiContainer>().Create<LoadAllSocialFriends_CommsCommand>()->Execute({need.OnlyIfRequired, need.Callback});
  EXPECT_EQ(answered, 3) << "the list is there already";
}

TEST_F(SocialPlayersTest, FriendsOfAnOutsideSignInAreFriendsToo) {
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

}  // namespace

}  // namespace lumaro

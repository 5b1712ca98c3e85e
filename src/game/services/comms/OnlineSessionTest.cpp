// Tests the whole game with a real server, which runs in a second program.
#include <filesystem>

#include "core/storage/Files.h"
#include "engine/loop/MainLoop.h"
#include "engine/ui/InputField.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/options/ChangeMusicPreferenceDialog.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/KeepPaceWithServer.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/comms/VexorToRpcExecuter.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/payments/testmode/PaymentsTestSettings.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "logic/testing/NextContent.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/rewards.h"
#include "model/liveopsbundleconfig.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.commands/session.h"
#include "net/hub/RpcServices.h"
#include "net/testing/OtherPlayer.h"

namespace lumaro {

class OnlineSession : public OnlineGameTest {
 protected:
  int Gems() { return Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(); }
  void TakeDailyGems() {
    Tap("Tabs/Shop", 2);
    Tap("DailyGems/Buy", 4);
  }
  void QueueDailyGems() {  // ends before their command is sent
    Tap("Tabs/Shop", 10);  // the shop's own commands are sent first
    Tap("DailyGems/Buy", 0);
    ASSERT_TRUE(Until([this] { return Ask<WriteAccessGameService>().NumRequestsQueued() > 0; }, 1));
  }
  // The connection breaks while the player leaves the game. Returns what the server writes meanwhile.
  std::string HeardDuring(const std::function<void()>& leave) {
    QueueDailyGems();
    Ask<net::RpcServices>().Config->TimeGivenToPauseMsecs *= 60;  // allows more time on a busy machine
    server->Control("cut?how=CloseBefore");
    const std::size_t heardBefore = server->Output().size();
    leave();
    return server->Output().substr(heardBefore);
  }
  void BuyEightyGems() {
    Tap("Money/Gems");
    for (const char* look : {"Pack/Buy", "Pack/BuyThis"})
      for (SceneObject* button : FindAll(look))
        if (Read(*button) == "$0.99") return Tap(*button, 6);
    ADD_FAILURE() << "They are not for sale";
  }
};

TEST_F(OnlineSession, EverySessionPlaysByTheDatabasesThatItsStartBrought) {
  for (int session = 0; session < 2; ++session) {
    if (session > 0) Restart();
    EXPECT_EQ(&Ask<liveopsbundleconfig::LiveOpsBundleConfig>(),
              Ask<VexorToRpcExecuter>().SyncResp->liveOpsBundleConfig.get());
  }
}

// No log collector listens at the build's address, so the records stay on the device.
class OnlineSessionWithCollector : public OnlineSession {
 protected:
  void SetUp() override {
    AppConfig::UseSetting("LOGSTASH_PATH", "localhost");
    OnlineSession::SetUp();
  }
  static std::string NewestRecord() {
    std::filesystem::path newest;
    for (const auto& file : std::filesystem::directory_iterator(Application::PersistentDataPath() + "/LogstashSender"))
      newest = std::max(newest, file.path());
    const Bytes record = ReadFile(newest).value_or(Bytes());
    return {record.begin(), record.end()};
  }
};

TEST_F(OnlineSessionWithCollector, AnErrorIsReportedWithItsPlayerAndServer) {
  Logger::ErrorCh("Net", 7, "no answer");
  const std::string record = NewestRecord();
  const auto& player = Ask<logic::UserBasicInfo>();
  for (const std::string& field :
       {Concat("\"clide\":\"", player.Clide(), "\",\"profileName\":\"", player.Name(), "\""),
        Concat("\"gameConfig\":\"", Ask<config::GameConfig>().version, "\""), std::string(R"("environment":"local")"),
        std::string(R"("playerHubStatus":0)")})
    EXPECT_NE(record.find(field), record.npos) << field << "\nin " << record;
}

TEST_F(OnlineSession, ARequestWaitsInTheFeedAndMakesFriendsOfBoth) {
  auto type = [&](const char* field, const char* text) {
    FindAll(field).at(0)->GetComponent<InputField>()->SetText(text);
  };
  auto takeName = [&](const char* name) {
    Tap("Tabs/Friends");
    Tap("Parts/People");
    Tap("ChooseName");
    type("Content/Name", name);
    Tap("Buttons/Continue", 4);
  };
  auto become = [&](const std::string& account) {
    const std::string before = VorlaProvider::Vorla();
    VorlaProvider::SetVorla(account);
    Restart();
    return before;
  };
  takeName("Ilka");
  const std::string ilka = become("");
  takeName("Boris");
  type("Entry/Field", "ilka");
  Wait(3);
  Tap("Friend/Add", 4);

  const std::string boris = become(ilka);
  EXPECT_EQ(Read("Tabs/Friends"), "Friends | 1");
  Tap("Tabs/Friends", 3);
  Picture("request");
  Tap("Friend/Accept", 4);
  become(boris);
  Tap("Tabs/Friends", 3);
  EXPECT_TRUE(Read("Rows/Update").starts_with("Ilka is your friend now")) << Read("Rows/Update");
}

TEST_F(OnlineSession, WhatTheServerRefusesIsToldAndUndoneByTheRestart) {
  Tap("Tabs/Shop", 10);  // the shop's own commands are sent first
  server->Control("refuse?service=gameservice&call=ExecuteAudit");
  Tap("DailyGems/Buy", 4);
  ASSERT_TRUE(Until([&] { return Shown<ErrorPopupScreen>() != nullptr; }));
  Picture("refused");
  Tap("A", 0);
  ComeHomeAgain();
  EXPECT_EQ(Gems(), 0);

  TakeDailyGems();
  Restart();
  EXPECT_EQ(Gems(), 10);
}

TEST_F(OnlineSession, ASeasonRewardThatTheServerRefusesCanBeClaimedAgain) {
  Tap("Journey/Season", 10);  // the page's own commands are sent first
  server->Control("refuse?service=gameservice&call=ExecuteAudit");
  Tap("SongLevel/Free", 4);
  ASSERT_TRUE(Until([&] { return Shown<ErrorPopupScreen>() != nullptr; }));
  Tap("A", 0);
  ComeHomeAgain();
  EXPECT_EQ(Gems(), 0);

  Tap("Journey/Season", 3);
  EXPECT_EQ(Read("SongLevel/Free"), "10 | Claim");
  Tap("SongLevel/Free", 4);
  Restart();
  EXPECT_EQ(Gems(), 10);
}

TEST_F(OnlineSession, WhatIsStillQueuedReachesTheServerWhenThePlayerQuits) {
  EXPECT_NE(HeardDuring(&FrameLoop::Quit).find("ExecuteAudit"), std::string::npos);
  EXPECT_FALSE(server->Said("refused"));
}

// The phone may end the game at any time after that.
TEST_F(OnlineSession, WhatIsStillQueuedReachesTheServerWhenThePlayerOpensAnotherApp) {
  EXPECT_NE(HeardDuring([] { FrameLoop::Pause(/*paused=*/true); }).find("ExecuteAudit"), std::string::npos);
}

TEST_F(OnlineSession, ARewardReachesTheServerAsSoonAsItIsShown) {
  QueueDailyGems();
  Wait(0.1f);
  EXPECT_FALSE(Ask<WriteAccessGameService>().Sending());
}

TEST_F(OnlineSession, WhatIsQueuedWhenTheDeviceFallsAsleepReachesTheServerHoursLater) {
  QueueDailyGems();
  server->Control("clock?minutes=300");
  SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromMinutes(300));
  Wait(6);
  Tap("Tabs/Friends", 6);
  Restart();
  EXPECT_EQ(Gems(), 10);
  EXPECT_FALSE(server->Said("refused"));
}

TEST_F(OnlineSession, APurchaseIsGivenOnceWhereverItWasInterrupted) {
  BuyEightyGems();
  EXPECT_EQ(Gems(), 80);

  Ask<payments::PaymentsTestSettings>().SetIsTestEnabled(true);
  const std::pair<const char*, std::function<void()>> troubles[] = {
      {"the store keeps the receipt", [&] { Ask<payments::PaymentsTestSettings>().ConsumePurchaseFailure = true; }},
      {"a parent has to agree first", [&] { Ask<payments::PaymentsTestSettings>().PurchaseDeferred = true; }},
      {"the server cannot check it yet", [&] { server->Control("receipt?result=Rejected"); }}};
  Restart();
  for (auto& [what, cause] : troubles) {
    SCOPED_TRACE(what);
    const int before = Gems();
    cause();
    BuyEightyGems();
    EXPECT_EQ(Gems(), before);
    Restart();
    Tap("Buttons/A", 5);
    EXPECT_EQ(Gems(), before + 80);
  }
  Restart();
  EXPECT_EQ(Gems(), 320);
  EXPECT_FALSE(server->Said("refused"));
}

TEST_F(OnlineSession, APurchaseThatIsCancelledOrTakenBackGivesNothing) {
  using Store = payments::PaymentsTestSettings;
  Ask<Store>().SetIsTestEnabled(true);
  Restart();
  const struct {
    bool Store::* what;
    const char* told;
  } cases[] = {{&Store::CancelPurchase, "(not there)"},
               {&Store::RefundPurchase, "That didn’t work"},
               {&Store::PurchaseOffline, "That didn’t work"}};
  for (const auto& [what, told] : cases) {
    Ask<Store>().*what = true;  // applies until the end of the session
    BuyEightyGems();
    Picture(Concat("store-", Read("Content/Text").substr(0, 30)));
    EXPECT_EQ(Read("Content/Title"), told);
    Restart();
    EXPECT_EQ(Read("Content/Title"), "(not there)");
    EXPECT_EQ(Gems(), 0);
  }
  EXPECT_FALSE(server->Said("refused"));
}

TEST_F(OnlineSession, APurchaseThatTheServerRefusesIsExplainedAndGivesNothing) {
  for (const char* answer :
       {"purchase?result=Blocked", "purchase?result=SkuNotAvailable", "purchase?result=RequirementsNotSatisfied"}) {
    server->Control(answer);
    BuyEightyGems();
    Picture(answer);
    EXPECT_EQ(Read("Content/Title"), "That didn’t work") << answer;
    Restart();
    EXPECT_EQ(Gems(), 0) << answer;
  }
  server->Control("receipt?result=Dropped");
  BuyEightyGems();
  EXPECT_EQ(Gems(), 0);
  Picture("dropped");
  EXPECT_EQ(Read("Content/Title"), "That didn’t work");
  Tap("Buttons/A", 2);
  BuyEightyGems();
  EXPECT_EQ(Gems(), 80) << "the store sells the same pack again";
}

TEST_F(OnlineSession, APlayerWhoWasAwayDuringTheLoginComesHome) {
  server->Control("cut?how=NoAnswer&service=userservice");
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);  // the answer never comes
  Ask<Signal<RestartEvent>>().Dispatch({});
  const auto isLoggingIn = [] {
    return !SessionContext::Exists() && LoginContext::Exists() &&
           (*LoginContext::Current)->Container()->Resolve<CommsBootstrap>()->GetNumberOfRequestsInQueue() > 0;
  };
  ASSERT_TRUE(Until(isLoggingIn));
  FrameLoop::Pause(/*paused=*/true);
  SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromMinutes(1));
  FrameLoop::Pause(/*paused=*/false);
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() || Shown<ErrorPopupScreen>(); }));
  EXPECT_FALSE(Shown<ErrorPopupScreen>());
}

TEST_F(OnlineSession, OnlyATapTakesTheAccountBackFromAnotherDevice) {
  auto& comms = Ask<CommsBootstrap>();
  comms.OnDuplicateConnection();
  comms.RestartForDisconnection();
  ASSERT_TRUE(Until([this] { return Shown<ErrorPopupScreen>() != nullptr; }));
  FrameLoop::Pause(/*paused=*/true);
  SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromMinutes(60));
  FrameLoop::Pause(/*paused=*/false);
  Wait(5);
  EXPECT_TRUE(Shown<ErrorPopupScreen>());
  Tap("Buttons/A");
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
}

using OnlineSessionAlone = OnlineSession;

// The authors publish other rewards for songs while the player is in the game, which takes them at its next start.
TEST_F(OnlineSessionAlone, ASessionGoesOnWithTheContentThatItBeganWith) {
  const std::string next = PublishNextContent(serverFolder + "/next", [](config::GameConfig& game) {
    for (auto& reward : game.TopOfFunnelConfig->RewardForCheckPointReached)
      Cast<config::CurrencyRewardTemplate>(&reward)->Amount = 30;
  });
  const std::string options = Concat(ServerOptions(), server->Ports(), " --content ", next);
  const auto coinsAfterASong = [&] {
    Tap("Page/Play", 0);
    PlayTheSong();
    EXPECT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
    ExpectServerToAgree();
    return Ask<logic::UserCurrencies>().ActualSoftCurrencyAmount();
  };
  server->Stop();
  server.emplace(serverFolder, options);
  EXPECT_EQ(coinsAfterASong(), 100);
  Restart();
  EXPECT_EQ(coinsAfterASong(), 100 + 120);
  EXPECT_FALSE(server->Said("refused"));
}

TEST_F(OnlineSessionAlone, ContentThatIsPublishedDuringASessionStartIsTaken) {
  const auto publish = [this](const char* colour) {
    const std::string next = PublishNextContent(
        Concat(serverFolder, "/", colour), [&](config::GameConfig& game) { game.Currencies[0].Colour = colour; });
    const std::string options = Concat(ServerOptions(), server->Ports(), " --content ", next);
    server->Stop();
    server.emplace(serverFolder, options);
  };
  publish("111111");
  Ask<Signal<RestartEvent>>().Dispatch({});
  ASSERT_TRUE(Until([this] { return bool(server->Said("GetCMSMetaInfo")); }));  // the game asks for the list of files
  publish("222222");
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() || Shown<ErrorPopupScreen>(); }));
  EXPECT_FALSE(Shown<ErrorPopupScreen>());
  EXPECT_EQ(Ask<config::GameConfig>().Currencies[0].Colour, "222222");
}

TEST_F(OnlineSessionAlone, ASongGoesOnAndCountsWhenTheServerIsBack) {
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays(); }));
  const std::uint32_t song = Ask<logic::UserActiveRhythmGame>().ActiveBeatmapTemplateId();
  LoseServer();
  ASSERT_TRUE(SongThatPlays());
  SongThatPlays()->SkipToEndOfSong();
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Wait(6);
  Tap("Button_Continue", 3);
  Tap("Home", 0);
  EXPECT_TRUE(Until([] { return Read("Toast").starts_with("No connection"); }, 10)) << Read("Toast");
  Picture("alone");
  EXPECT_FALSE(Shown<ErrorPopupScreen>());
  for (int press = 0; press < 10 && !Shown<PopupScreen>(); ++press) PressBack();
  ASSERT_TRUE(Shown<PopupScreen>());
  Picture("quit-unsaved");
  EXPECT_TRUE(Read(*Shown<PopupScreen>()->Owner()).starts_with("Not saved yet")) << "the song would be lost";
  PressBack();

  const Ref<SessionContext> session = *SessionContext::Current;
  FrameLoop::Pause(/*paused=*/true);
  SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromHours(2));
  FrameLoop::Pause(/*paused=*/false);
  Wait(1);
  EXPECT_EQ(*SessionContext::Current, session) << "a restart would lose the song";

  FindServer();
  Restart();
  for (const auto& owned : Ask<logic::UserBeatmaps>().Songs())
    if (owned.template_id == song) EXPECT_EQ(owned.PlayedCount, 1);
  EXPECT_FALSE(server->Said("refused"));
}

class FirstSteps : public OnlineSession {
  bool MeetsTutorials() const override { return true; }
  bool MeetsIntro() const override { return true; }
};

TEST_F(FirstSteps, ATunnelDoesNotEndThem) {
  ASSERT_TRUE(Until([] { return CanTap("Rows/Answer"); }));
  server->Stop();
  Wait(1);
  SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromSeconds(50));
  Wait(2);
  EXPECT_TRUE(CanTap("Rows/Answer"));
}

TEST_F(OnlineSessionAlone, ClosingTheWindowDuringASongAsksFirst) {
  TakeDailyGems();
  Tap("Tabs/Play", 2);
  LoseServer();
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays(); }));
  ASSERT_TRUE((*MainLoop::KeepsWindowOpen)());
  ASSERT_TRUE(Until([] { return CanTap("Buttons/A"); }));
  Wait(1);
  Picture("quit-in-song");
  Tap("Buttons/A", 2);
  EXPECT_FALSE(Shown<PopupScreen>());
  EXPECT_TRUE(SongThatPlays());
}

TEST_F(OnlineSessionAlone, ClosingTheWindowAsksUntilAllOfAnOutageIsSent) {
  LoseServer();
  TakeDailyGems();
  EXPECT_TRUE((*MainLoop::KeepsWindowOpen)());
  ASSERT_TRUE(Until([] { return CanTap("Buttons/A"); }));
  Wait(1);
  Tap("Buttons/A", 2);
  server.emplace(serverFolder, Concat(ServerOptions(), ports));
  server->Control("cut?how=NoAnswer&service=gameservice");  // the gems are sent again some seconds later
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);
  ASSERT_TRUE(Until([this] { return Ask<ConnectionNotice>().ServerAnswers(); }, 60));
  Wait(1);
  EXPECT_TRUE((*MainLoop::KeepsWindowOpen)());
  ASSERT_TRUE(Until([this] { return !Ask<WriteAccessGameService>().Sending(); }, 60));
  Wait(1);
  EXPECT_FALSE((*MainLoop::KeepsWindowOpen)());
}

TEST_F(OnlineSessionAlone, NewAnswersAboutMusicStayInTheQueue) {
  const Ref<SessionContext> session = *SessionContext::Current;
  Ask<ScreenManager>().RequestDialog<ChangeMusicPreferenceDialog>();
  Wait(2);
  Tap("Buttons/Change", 2);
  ASSERT_TRUE(Until([] { return CanTap("Rows/Answer"); }));
  server->Control("outage?how=NoAnswer");
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);  // the answer never comes
  Tap("Rows/Answer");
  Tap("MultiChoice/Buttons/Continue");
  ASSERT_TRUE(Until([] { return CanTap("Buttons/Change"); }, 60));
  Picture("music-later");
  EXPECT_EQ(Read("Content/Answer"), "Pop");
  server->Control("outage?how=Over");
  PatienceWithServer->reset();
  ExpectServerToAgree();
  EXPECT_EQ(*SessionContext::Current, session) << "a restart would lose what was won meanwhile";
}

TEST_F(OnlineSessionAlone, TheNextStartHasTheNewLanguage) {
  const Ref<SessionContext> session = *SessionContext::Current;
  server->Control("outage?how=NoAnswer");
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);  // the answer never comes
  Cheat(vantor::commands::CheatType::Currency, 1, 5);
  Ask<LocalisationSystem>().SetNewLanguage("de");
  Wait(1);
  ASSERT_TRUE(Until([this] { return !Ask<LoadingScreenController>().Showing(); }, 60));
  EXPECT_EQ(*SessionContext::Current, session);
  Wait(1);
  Picture("language-later");
  Ask<LocalisationSystem>().SetNewLanguage("en");
  EXPECT_EQ(Ask<DeviceSettings>().NextLanguageAfterRestart.Value(), "en") << "the server is known to be silent";
  Ask<LocalisationSystem>().SetNewLanguage("de");
  server->Control("outage?how=Over");
  PatienceWithServer->reset();
  ExpectServerToAgree();
  Restart();
  EXPECT_EQ(Read("Page/Play"), "Spielen");
}

TEST_F(OnlineSessionAlone, WhoWaitsForAnAnswerLosesNothing) {
  const Ref<SessionContext> session = *SessionContext::Current;
  server->Control("outage?how=NoAnswer");
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);  // the answer never comes
  Cheat(vantor::commands::CheatType::Currency, 1, 5);
  auto question = New<vantor::commands::GetPublicProfile_VexorRpcReq>(DefaultRoot());
  question->clide = Ask<logic::UserBasicInfo>().Clide();
  Ask<logic::VexorLegacyClient>().Request(question);
  ASSERT_TRUE(Until([this] { return !Ask<ConnectionNotice>().ServerAnswers(); }, 6));
  Wait(0.1f);
  EXPECT_TRUE((*MainLoop::KeepsWindowOpen)()) << "the answer would be lost";
  ASSERT_TRUE(Until([] { return CanTap("Buttons/A"); }, 1));
  Wait(0.5f);
  Tap("Buttons/A", 1);
  EXPECT_FALSE(Shown<PopupScreen>());
  EXPECT_TRUE(Ask<InteractionLocker>().Locked());
  std::string toast = "(not there)";
  const auto isTold = [&] {
    if (Read("Toast") != "(not there)") toast = Read("Toast");
    return CanTap("Buttons/A");
  };
  for (int time = 0; time < 2; ++time) {
    ASSERT_TRUE(Until(isTold, 10));
    Wait(1);
    Picture("no-answer");
    EXPECT_TRUE(Read(*Shown<PopupScreen>()->Owner()).starts_with("No connection"));
    if (time == 0) Tap("Buttons/A", 1);
  }
  server->Control("outage?how=Over");
  PatienceWithServer->reset();
  EXPECT_TRUE(Until([this] { return !Shown<PopupScreen>(); }, 30)) << "it closes when the answer has come";
  EXPECT_EQ(toast, "(not there)") << "the player cannot go on";
  ExpectServerToAgree();
  EXPECT_TRUE(Until([this] { return !Ask<InteractionLocker>().Locked(); }, 5));
  EXPECT_FALSE(Shown<PopupScreen>());
  EXPECT_EQ(*SessionContext::Current, session) << "a restart would lose what was won before";
}

TEST_F(OnlineSessionAlone, APurchaseIsBrokenOffAndTheGameGoesOn) {
  LoseServer();
  BuyEightyGems();
  Picture("no-purchase");
  auto* told = Shown<PopupScreen>();
  ASSERT_TRUE(told);
  EXPECT_NE(Read(*told->Owner()).find("can’t reach its server"), std::string::npos) << Read(*told->Owner());
  FindServer();
  EXPECT_EQ(Gems(), 0);
}

TEST_F(OnlineSessionAlone, ASilenceThatEndedBehindALoadingScreenIsNotToldLater) {
  auto& loading = Ask<LoadingScreenController>();
  loading.Show(LoadingScreenType::Default);
  Wait(1);
  LoseServer();
  FindServer();
  loading.Hide();
  EXPECT_FALSE(Until([] { return Read("Toast") != "(not there)"; }, 10)) << Read("Toast");
}

TEST_F(OnlineSession, TheServerGivesAnOfferForItsPrice) {
  Tap("Journey/Season", 3);
  Tap("Offer/GetPass");
  Tap("Booster/Buy", 10);
  Restart();
  EXPECT_TRUE(Ask<logic::UserSeasons>().PremiumPassActive());
  EXPECT_FALSE(server->Said("refused"));
}

TEST_F(OnlineSession, WhatAFriendDoesIsHeardAlsoAfterTheConnectionBroke) {
  namespace commands = vantor::commands;
  using enum SocialPlayerConnection;
  net::OtherPlayer ben(server->Port());
  SocialPlayer& known = Ask<SocialPlayers>().GetOrCreatePlayer(ben.Clide());
  const auto becomes = [&](SocialPlayerConnection connection) {
    return Until([&] { return known.ConnectionType == connection; }, /*patience=*/600);
  };

  auto request = New<commands::AddFriend_Req>();
  request->clide = Ask<SocialPlayers>().User().Clide;
  ben.Call("readonlygameservice", commands::RpcType::AddFriend, *request);
  ASSERT_TRUE(becomes(TheyRequested));
  EXPECT_TRUE(Until([&] { return known.IsInvalid(); }));
  Wait(0.1f);
  EXPECT_EQ(Read("Tabs/Friends"), "Friends") << "a request is not listed while its sender has no name";

  server->Control("cut?how=CloseAfter&service=readonlygameservice");
  Ask<Signal<AddFriendEvent>>().Dispatch({&known});
  ASSERT_TRUE(becomes(Linked));
  ASSERT_TRUE(Until([&] { return bool(server->Said("readonlygameservice answered as before")); }));

  auto farewell = New<commands::RemoveFriend_Req>();
  farewell->clide = request->clide;
  ben.Call("readonlygameservice", commands::RpcType::RemoveFriend, *farewell);
  EXPECT_TRUE(becomes(NoConnection));
}

}  // namespace lumaro

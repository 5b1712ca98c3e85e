#include "core/logging/LogRing.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "engine/app/Application.h"
#include "engine/assets/EngineFiles.h"
#include "game/config/EnvironmentPrefs.h"
#include "game/config/LoginPrefs.h"
#include "game/othergames/SimpleAuthenticator.h"
#include "game/services/login/LoginHandlers.h"
#include "game/services/login/LoginManager.h"
#include "game/services/login/LoginPicker.h"
#include "game/services/login/LumaroLoginMigrationHandler.h"
#include "game/services/login/UnfinishedSignIn.h"
#include "game/services/login/providers/QuickLogins.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/userservice/AccountCommands.h"
#include "game/services/login/userservice/UserService.h"
#include "net/testing/Wire.h"

namespace lumaro {

namespace {

using namespace rpc::userservice;
using enum ReqRepStatus;

class GoogleSignIn final : public AuthProvider {
 public:
  LoginBy GetLoginBy() const override { return LoginBy::SIGN_IN_WITH_GOOGLE; }
  bool IsCrossDevice() const override { return true; }
  std::string GetCurrentLoginId() const override { return id; }
  void SignOut() override { id.clear(); }
  Task<> LoadCredentials() override {
    co_await NextFrame();
    ++loads;
  }
  void Populate(AllInOneLoginCommand& command) override {
    command.Credentials->signInWithGoogleId = id;
    UsedLastLogin = !id.empty();
  }
  std::string id = "google-id-of-anna";
  int loads = 0;
};

List<LoginConflict> ConflictsOf(const std::vector<LoginBy>& kinds) {
  List<LoginConflict> conflicts;
  for (LoginBy kind : kinds) {
    conflicts.Add(New<LoginConflict>());
    conflicts[conflicts.size() - 1].type = kind;
  }
  return conflicts;
}

// The server sends the prepared answers, and then accepts every login.
class LoggingIn : public net::HubOnWire {
 protected:
  struct Answer {
    ReqRepStatus status = OK;
    std::vector<LoginBy> conflicts{};
  };
  void SetUp() override {
    Application::Start({});
    EngineFiles::Install();
  }

  // Describes each request by its kind of login and its credentials, and then the result.
  std::string LogIn(std::vector<Answer> answers,
                    Ref<ILoginMigrationHandler> migrationHandler = New<SimpleLoginMigrationHandler>()) {
    if (hub) hub->Dispose();
    script = std::move(answers);
    requests.clear();
    MakeHub();
    service = New<UserService>(clock);
    hub->Register(service);
    New<LoginManager>(service, migrationHandler, nullptr, Callback<>(), "environment-secret");
    Connect(Await(New<LoginPicker>(EndPoints{{{"127.0.0.1", gateway.Port(), "test"}}, "test"},
                                   std::vector<Ref<AuthProvider>>{New<VorlaProvider>(), google})
                      ->PickLogin()));
    return requests + (hub->IsOnline() ? "online" : Told());
  }

  net::NetworkResponse Serve(const net::NetworkRequest& call) override {
    const Answer next = script.empty() ? Answer() : script.front();
    if (!script.empty()) script.erase(script.begin());
    auto response = New<BaseResp>();
    response->status = next.status;
    response->respRefreshTicket = New<RespRefreshTicket>();
    response->respRefreshTicket->authenticationTicket = "fresh";
    response->respGetLoginOrAttach = New<RespGetLoginOrAttach>();
    response->respGetLoginOrAttach->newVorla = "token-of-the-other-account";
    if (const auto login = FromBytes<BaseReq>(call.payload)->reqAllInOneLogin) {
      requests += Concat(
          "[", login->vorla.empty() ? "" : "device ", login->signInWithGoogleId.empty() ? "" : "google ",
          login->migrateLogins == MigrationType::Permanent ? "to " + net::NameOf(login->loginBy) : "", "] ");
      auto& body = *(response->respAllInOneLogin = New<RespAllInOneLogin>());
      body.authenticationTicket = next.status == OK ? "ticket-of-the-session" : "";
      body.expiryTime = (clock->Now() + TimeSpan::FromMinutes(10)).UnixMilliseconds();
      body.vorla = issued;
      body.conflicts = ConflictsOf(next.conflicts);
    }
    return net::ScriptedGateway::Answer(ToBytes(*response));
  }

  const Ref<GoogleSignIn> google = New<GoogleSignIn>();
  Ref<UserService> service;
  std::vector<Answer> script;
  std::string requests, issued = "first-account-token";
};

TEST_F(LoggingIn, WhatTheServerWantsSettledIsSettledAndTheLoginRepeated) {
  const std::vector both = {LoginBy::VORLA, LoginBy::SIGN_IN_WITH_GOOGLE};
  const struct {
    std::vector<Answer> answers;
    const char* story;
  } cases[] = {
      {{}, "[device google ] online"},
      {{{INVALID_TOKEN}}, "[device google ] [device google ] online"},
      {{{PENDING_ACCOUNT_DELETION}}, "[device google ] [] online"},
      {{{LOOKUP_DETACHED}}, "[device google ] [device ] online"},
      {{{OK, both}}, "[device google ] [device google to SIGN_IN_WITH_GOOGLE] online"},
      {{{OK, both}, {ACCOUNT_MIGRATION_COOLDOWN}},
       "[device google ] [device google to SIGN_IN_WITH_GOOGLE] [device ] online"},
      {{{OK, both}, {ERROR}}, "[device google ] [device google to SIGN_IN_WITH_GOOGLE] error 70100, offline"},
      {{{OK, {LoginBy::FACEBOOK}}}, "[device google ] error 70100, offline"},
      {{{ACCOUNT_SINGLE_RESTRICTED}}, "[device google ] error 70100, offline"}};
  EnvironmentPrefs::SetEnvironment("test");
  for (auto& c : cases) {
    google->id = "google-id-of-anna";
    VorlaProvider::SetVorla(issued);
    EXPECT_EQ(LogIn(c.answers), c.story);
  }
  EXPECT_EQ(LogIn({{OK, both}}, /*migrationHandler=*/nullptr), "[device google ] error 70100, offline");
}

TEST_F(LoggingIn, ItGivesUpAfterElevenAttemptsAndAtOnceForMaintenance) {
  EXPECT_TRUE(LogIn(std::vector<Answer>(20, {INVALID_TOKEN})).ends_with("error 70100, offline"));
  EXPECT_EQ(seen.size(), 11u);
  EXPECT_EQ(google->loads, 11);
  gateway.Faults = {net::GatewayFault::Status(net::GatewayStatus::GW_UNDER_MAINTENANCE)};
  EXPECT_EQ(LogIn({}), "maintenance, offline");
}

TEST_F(LoggingIn, TheDeviceKeepsItsTokenAndRemembersItsFirst) {
  EXPECT_EQ(LogIn({}), "[google ] online");
  EXPECT_FALSE(VorlaProvider::TryRevertToFirstVorla());
  issued = "token-of-a-migration";
  LogIn({{OK, {LoginBy::SIGN_IN_WITH_GOOGLE}}});
  EXPECT_EQ(VorlaProvider::Vorla(), issued);

  const auto attach = New<GetLoginOrAttachCommand>(LoginBy::SIGN_IN_WITH_GOOGLE, "id", "proof");
  service->Execute(attach);
  RunUntil([&] { return !attach->IsExecuting(); });
  EXPECT_TRUE(attach->Result->AccountChanged);
  EXPECT_EQ(VorlaProvider::Vorla(), "token-of-the-other-account");
  EXPECT_TRUE(VorlaProvider::TryRevertToFirstVorla());
  EXPECT_EQ(VorlaProvider::Vorla(), "first-account-token");
}

TEST_F(LoggingIn, ATicketNearItsEndIsExchangedAndARefusalKeepsTheOld) {
  LogIn({{OK}, {FORBIDDEN}});
  EXPECT_FALSE(Await(hub->Authentication()->RefreshingAuthAsync()).IsSuccess());
  EXPECT_TRUE(Await(hub->Authentication()->RefreshingAuthAsync()).IsSuccess());
  EXPECT_EQ(FromBytes<BaseReq>(seen.back().payload)->authenticationTicket, "ticket-of-the-session");
  EXPECT_EQ(hub->Authentication()->Ticket(), "fresh");
  EXPECT_EQ(Told(), "");
}

TEST_F(LoggingIn, AToolTriesOnceWithItsOneProvider) {
  LogIn({{OK}, {INVALID_TOKEN}});
  hub->SetAuthenticator(New<SimpleAuthenticator>(service, google, ""));
  EXPECT_EQ(Await(hub->Authentication()->AuthenticateAsync(nullptr)).code, net::AuthResult::Code::Failed);
  EXPECT_TRUE(Await(hub->Authentication()->AuthenticateAsync(nullptr)).IsSuccess());
  EXPECT_EQ(seen.size(), 3u);
}

TEST_F(LoggingIn, NoLogShowsWhatOpensTheAccount) {
  Logger::Init({});
  LogIn({});
  LogIn({});
  std::string written;
  hub->CollateLog(written);
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(1000)) written += line.message;
  EXPECT_NE(written.find("Login with"), written.npos);
  for (const char* secret : {"first-account-token", "ticket-of-the-session", "environment-secret", "google-id-of-anna"})
    EXPECT_EQ(written.find(secret), written.npos) << secret;
}

TEST_F(LoggingIn, WithoutAServerTheDeviceKeepsItsPlayer) {
  LoginPrefs::SetOnline(false);
  EXPECT_EQ(LogIn({}), "online");
  const std::string clide = hub->Authentication()->Clide();
  EXPECT_TRUE(clide.starts_with("mock-clide-"));
  LogIn({});
  EXPECT_EQ(hub->Authentication()->Clide(), clide);
  EXPECT_EQ(VorlaProvider::Vorla(), "");
}

TEST_F(LoggingIn, OfConflictingLoginsTheHardestToLoseIsKept) {
  using enum LoginBy;
  const struct {
    std::vector<LoginBy> conflicts;
    LoginBy kept;
  } cases[] = {
      {{VORLA, FACEBOOK}, FACEBOOK},
      {{SIGN_IN_WITH_GOOGLE, GKID}, GKID},
      {{VORLA, NETFLIX_GAMES, USERNAME}, NETFLIX_GAMES},
      {{UNKNOWN, VORLA}, VORLA}};
  for (auto& c : cases)
    EXPECT_EQ(
        Await(New<SimpleLoginMigrationHandler>()->PromptLoginConflicts(ConflictsOf(c.conflicts)))->LoginBy, c.kept);
}

TEST_F(LoggingIn, TheGameSignsOutOfAllLoginsButTheBest) {
  using enum LoginBy;
  const struct {
    std::vector<LoginBy> conflicts;
    std::vector<LoginBy> signedOut;
  } cases[] = {{{GKID, SIGN_IN_WITH_GOOGLE}, {GKID}},
               {{VORLA, FACEBOOK}, {VORLA}},
               {{VORLA, SIGN_IN_WITH_GOOGLE, GKID, GKID}, {VORLA, GKID, GKID}}};
  const auto handler = New<LumaroLoginMigrationHandler>(LumaroLoginMigrationHandler::PickLogin(
      google, [](const List<LoginConflict>&, const Callback<LoginBy>& onPicked) { onPicked(UNKNOWN); }));
  for (auto& c : cases)
    EXPECT_EQ(Await(handler->PromptLoginConflicts(ConflictsOf(c.conflicts)))->SignOutOf, c.signedOut);
  EXPECT_FALSE(Await(handler->PromptLoginConflicts(ConflictsOf({UNKNOWN})))) << "the player chose none";
}

TEST_F(LoggingIn, AChosenAccountIsKeptThroughFailedLogins) {
  const std::vector both = {LoginBy::VORLA, LoginBy::SIGN_IN_WITH_GOOGLE};
  const auto handler = New<LumaroLoginMigrationHandler>(LumaroLoginMigrationHandler::PickLogin());
  LogIn({});
  LumaroLoginMigrationHandler::SetAutoResolveOnRestart(AutoResolveMode::MigrateLocalToCloudSave);
  EXPECT_EQ(LogIn({{OK, both}, {ERROR}}, handler), "[device google ] [device google to VORLA] error 70100, offline");
  const auto logIn = [&](const std::vector<Answer>& answers) {
    const std::string story = LogIn(answers, handler);
    LumaroLoginMigrationHandler::HandleLoginSucceeded(*As<AuthConfig>(hub->Login()->AuthConfig));
    return story;
  };
  google->id = "";
  EXPECT_EQ(logIn({}), "[device ] online") << "Google does not answer in time, so there is nothing to settle yet";
  google->id = "google-id-of-anna";
  EXPECT_EQ(logIn({{OK, both}}), "[device google ] [device google to VORLA] online");
  EXPECT_EQ(LogIn({{OK, both}}, handler), "[device google ] [google ] online");
}

TEST_F(LoggingIn, ASignInThatIsInterruptedChangesNoAccount) {
  EXPECT_FALSE(UnfinishedSignIn::Undo());
  VorlaProvider::SetVorla("mine");
  UnfinishedSignIn::Begin();
  VorlaProvider::SetVorla("of the sign-in");
  EXPECT_TRUE(UnfinishedSignIn::Undo());
  EXPECT_EQ(VorlaProvider::Vorla(), "mine");
  EXPECT_FALSE(UnfinishedSignIn::Undo());
}

TEST_F(LoggingIn, TheTwentyLatestQuickLoginsAreKept) {
  New<QuickLogins>()->AddLogin({"player", "test"});
  EXPECT_FALSE(ReadFile(Application::PersistentDataPath() + "/l.info"))
      << "only a developer's game writes tokens there";
  ApplicationInfo ofDevelopers;
  ofDevelopers.isDebugBuild = true;
  ofDevelopers.dataFolder = Application::PersistentDataPath();
  Application::Start(ofDevelopers);
  for (int i = 0; i < 25; ++i)
    New<QuickLogins>()->AddLogin({Concat("user", i), "test", "", DateTime::FromDate(2026, 1, 1 + i)});
  New<QuickLogins>()->DeleteLogin({"user24", "test", "another token"});
  const std::vector<QuickLogin> kept = New<QuickLogins>()->Logins();
  EXPECT_EQ(Concat(kept.size(), ": ", kept.front().GetDescription(), " to ", kept.back().username),
            "19: user23 on test to user5");

  WriteTextFile(Application::PersistentDataPath() + "/l.info", "[3]");
  EXPECT_TRUE(New<QuickLogins>()->Logins().empty());
}

}  // namespace

}  // namespace lumaro

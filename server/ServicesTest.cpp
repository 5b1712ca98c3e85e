// Sends the requests of a normal game, and also requests that a normal game never sends.
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <limits>
#include <list>

#include "Controls.h"
#include "LocalServer.h"
#include "Showdowns.h"
#include "WebFront.h"
#include "core/testing/TemporaryFiles.h"
#include "data/ProtoOutput.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/platform/VexorLogicVersions.h"
#include "logic/rules/StubExternalLogicInstaller.h"
#include "logic/rules/VexorGameSetup.h"
#include "logic/testing/NextContent.h"
#include "model/cms.h"
#include "model/cms.model.h"
#include "model/common.notification.commands.h"
#include "model/config/beatmaps.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/notes.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/payment.model.h"
#include "model/songconfig.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.commands/rewards.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.commands/shop.h"
#include "model/vantor.commands/song.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"
#include "net/transport/EndPointConfig.h"

namespace lumaro::server {

namespace {

using namespace rpc::userservice;
using commands::RpcType;
using net::GatewayStatus;

template <class T>
Ptr<T> Made(const std::function<void(T&)>& fill = {}) {
  auto record = New<T>();
  if (fill) fill(*record);
  return record;
}

class Server : public testing::Test {
 protected:
  struct Device {
    std::string vorla{}, clide{}, ticket{};
  };

  // Two calls with the same token are copies of one call.
  net::NetworkResponse Send(const Device& device, const std::string& service, const ProtoItem& payload,
                            const std::string& token = {}) {
    auto header = New<net::ClientServerMessageHeader>();
    header->service = service;
    header->tokenid = token.empty() ? Concat(++calls) : token;
    header->authentication = device.ticket;
    header->clide = device.clide;
    return server->Serve({header, ToBytes(payload)}, /*connection=*/1);
  }

  Ptr<BaseResp> LogIn(Device& device, const std::function<void(ReqAllInOneLogin&)>& with = {}) {
    auto request = Made<BaseReq>();
    request->type = ReqRepType::AllInOneLogin;
    request->reqAllInOneLogin = Made(with);
    request->reqAllInOneLogin->vorla = device.vorla;
    const auto answer = FromBytes<BaseResp>(Send({}, "userservice", *request).payload);
    if (const auto& login = answer->respAllInOneLogin; answer->status == ReqRepStatus::OK)
      device = {login->vorla, login->clide, login->authenticationTicket};
    return answer;
  }
  Device NewDevice() {
    Device device;
    LogIn(device);
    return device;
  }

  // Sends one batch. `error` is the code of its first failure, or 0.
  template <class Answer = commands::EmptyResp, class Type>
  Ptr<Answer> Ask(const Device& device, const std::string& service, Type type,
                  std::initializer_list<Ptr<ProtoItem>> bodies) {
    auto batch = New<net::BatchRequest>();
    for (const Ptr<ProtoItem>& body : bodies)
      batch->requests.Add(Made<rpc::Request>([&](auto& request) {
        request.rpcType = static_cast<int>(type);
        request.body = ToBytes(*body);
      }));
    const auto answer = FromBytes<net::BatchResponse>(Send(device, service, *batch).payload);
    error = 0;
    for (const rpc::Response& response : answer->responses)
      if (response.error) error = response.error->code;
    DrovikRoot& root = roots.emplace_back();  // the answer to a session's start contains databases
    return error ? nullptr : FromBytes<Answer>(answer->responses[0].body.value(), root);
  }

  Ptr<commands::SyncReq> SessionStart(const std::string& asWhom) {
    server->clock->MoveOnTo(server->clock->Now() + TimeSpan::FromSeconds(1));
    auto request = New<commands::SyncReq>();
    request->gameConfigVersion = DefaultRoot().GetDb<config::GameConfig>()->version;
    request->songConfigVersion = DefaultRoot().GetDb<songconfig::SongConfig>()->version;
    request->startRequest = New<commands::StartVexorSessionRequest>();
    auto& start = *request->startRequest;
    start.set_timestamp(server->clock->Now());
    start.session = New<model::PlayerSessionTO>();
    start.vexorData = New<vexor::model::PlayerVexorDataTO>();
    start.clide = start.vexorData->clide = asWhom;
    start.vexorData->sessionGuid = Concat("session ", calls);
    start.vexorData->version = logic::VexorLogicVersions::CURRENT_VERSION;
    return request;
  }
  Ptr<commands::SyncResp> Sync(const Device& device, const std::string& asWhom) {
    return Ask<commands::SyncResp>(device, "gameservice", RpcType::Sync, {SessionStart(asWhom)});
  }

  // Starts a session of the whole rules on a device. They run each command themselves and fill its header, so that the
  // server accepts it if it reaches the same result. `error` is the code of whoever has refused it, or 0.
  //   GameOn(anna)->Execute(audit);
  Ref<logic::VexorLegacyClient> GameOn(const Device& device) {
    const Ptr<commands::SyncReq> start = SessionStart(device.clide);
    auto game = New<logic::VexorLegacyClient>(
        logic::VexorClientSettings{
            .GameSetup = New<logic::VexorGameSetup>(logic::VexorConfig(), server->clock),
            .Root = &DefaultRoot(),
            .Mode = logic::StorageMode::Server,
            .ExternalDiBindingsRegistra = New<logic::StubExternalLogicInstaller>(net::EndPointConfig::Local().name)},
        model::MyProfileTO::info, New<Sender>(*this, device, start));
    game->StartSession(start->startRequest);
    return game;
  }

  void Restart(const std::string& content = std::filesystem::canonical("/proc/self/exe").parent_path() / "content") {
    server.emplace(ServerOptions{files.DataFolder(), content});
  }
  void SetUp() override { Restart(); }
  void TearDown() override { FreeReleased(); }

  class Sender final : public Object, public logic::IVexorServerHook {
   public:
    Sender(Server& test, const Device& device, Ptr<commands::SyncReq> start)
        : test(test), device(device), start(std::move(start)) {}
    void OnLocalExecutionFailure(const logic::VexorResult& result) override { test.error = result.Error; }
    void ExecuteStartSessionCommand(Ptr<logic::StartSessionRequest>, Callback<Ptr<DrovikItem>> onProfile) override {
      const auto answer = test.Ask<commands::SyncResp>(device, "gameservice", RpcType::Sync, {start});
      onProfile(FromBytes<model::MyProfileTO>(ToBytes(*answer->profile)));
    }
    void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> audit) override {
      test.Ask(device, "gameservice", RpcType::ExecuteAudit, {audit});
    }
    void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq> request, Callback<Ptr<ExecuteVexorRpcResp>> onAnswer) override {
      const auto answer = test.Ask<ExecuteVexorRpcResp>(device, "gameservice", RpcType::ExecuteRpc, {request});
      if (answer) onAnswer(FromBytes<ExecuteVexorRpcResp>(ToBytes(*answer)));
    }

   private:
    Server& test;
    const Device device;
    const Ptr<commands::SyncReq> start;
  };

  const TemporaryFiles files;
  std::list<DrovikRoot> roots;
  std::optional<LocalServer> server;
  int calls = 0, error = 0;
};

TEST_F(Server, ASecondOneDoesNotGetTheSameWebPort) {
  const WebFront first(*server, 0);
  EXPECT_THROW(WebFront(*server, first.Port()), Error);
}

// Opens a connection to the web port and writes a text to it.
int SendTo(const WebFront& web, std::string_view text) {
  const int client = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<std::uint16_t>(web.Port()));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  EXPECT_EQ(connect(client, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
  EXPECT_EQ(write(client, text.data(), text.size()), std::ssize(text));
  return client;
}

TEST_F(Server, HalfSentRequestsDoNotBlockTheWebPort) {
  const WebFront web(*server, 0);
  std::vector<int> clients;
  for (int count = 0; count < 40; ++count) clients.push_back(SendTo(web, "GET /probe HTTP/1.1\r\n"));
  clients.push_back(SendTo(web, "GET /probe HTTP/1.1\r\n\r\n"));
  const timeval patience{1, 0};  // shorter than the server's own timeout
  setsockopt(clients.back(), SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  char answer[64] = "";
  EXPECT_GT(read(clients.back(), answer, sizeof answer - 1), 0);
  EXPECT_TRUE(std::string_view(answer).starts_with("HTTP/1.1 204")) << answer;
  for (const int client : clients) close(client);
}

std::string Get(WebFront& web, const std::string& path) {
  const int client = SendTo(web, Concat("GET ", path, " HTTP/1.1\r\n\r\n"));
  std::string answer;
  for (char part[1024]; const ssize_t size = recv(client, part, sizeof part, MSG_DONTWAIT);) {
    if (size > 0) answer.append(part, static_cast<std::size_t>(size));
    web.Poll();
  }
  close(client);
  return answer;
}

TEST_F(Server, ASignInCodeIsSentToThisMachineOnly) {
  WebFront web(*server, 0);
  const struct {
    const char *redirect, *sentTo;
  } cases[] = {
      {"http://127.0.0.1:5123/code", "Location: http://127.0.0.1:5123/code?state=s&code="},
      {"http://127.0.0.1/code%3Ffrom%3Dgame%23top", "Location: http://127.0.0.1/code?from=game&state=s&code="},
      {"http://127.0.0.1:80@evil.example/x", nullptr},
      {"http://evil.example%5C@127.0.0.1/x", nullptr},
      {"http://127.0.0.1.evil.example/x", nullptr},
      {"//127.0.0.1/x", nullptr},
      {"javascript://127.0.0.1/%250aalert(1)", nullptr}};
  for (const auto& c : cases) {
    const std::string path = Concat("/oauth/authorize?name=anna&state=s&redirect_uri=", c.redirect);
    const std::string answer = Get(web, path);
    EXPECT_EQ(answer.starts_with("HTTP/1.1 302"), c.sentTo != nullptr) << answer;
    EXPECT_NE(answer.find(c.sentTo ? c.sentTo : "It redirects to this machine only"), std::string::npos) << answer;
  }
}

TEST_F(Server, TheSignInPageContainsNoMarkupFromItsAddress) {
  WebFront web(*server, 0);
  const std::string page =
      Get(web, "/oauth/authorize?redirect_uri=http://127.0.0.1/code&state=%22%3E%3Cscript%3Ealert(1)%3C/script%3E");
  EXPECT_NE(page.find("Who are you?"), std::string::npos) << page;
  EXPECT_EQ(page.find("<script"), std::string::npos) << page;
}

TEST_F(Server, ASessionKeepsTheContentThatTheGameAskedForAtItsStart) {
  const std::string next =
      PublishNextContent(files.DataFolder() + "/next", [](auto& game) { game.Currencies[0].id += 1000; });
  const Device device = NewDevice();
  const auto askForContent = [&] {
    Ask(device, "cmsservice", cms::CMSType::GetCMSMetaInfo, {New<cms::GetCMSMetaInfoReq>()});
  };
  askForContent();
  const Ptr<commands::SyncReq> start = SessionStart(device.clide);  // names the versions of the game's databases
  Restart(next);
  const std::string copy = Concat(files.DataFolder(), "/contents/", server->contents.NewestName());
  WriteFile(copy + "/served/resources/GameConfig.bytes", {});  // as after a power cut
  Restart(next);
  Ask<commands::SyncResp>(device, "gameservice", RpcType::Sync, {start});
  EXPECT_EQ(error, 0);
  askForContent();
  Ask<commands::SyncResp>(device, "gameservice", RpcType::Sync, {start});
  EXPECT_EQ(error, Refusal::BadRequest) << "the game should have taken the new databases";
}

TEST_F(Server, NewPlayersAreSpreadOverTheVariantsAndGetTheirVariantsTexts) {
  std::set<std::string> addresses;
  const auto textsVersionOf = [&](const Device& device) {
    auto request = New<cms::GetCMSMetaInfoReq>();
    request->clientCmsMetaInfos.Add(Made<cms::model::CMSMetaInfo>([](auto& info) { info.type = "LangConfig"; }));
    const auto answer = Ask<cms::GetCMSMetaInfoResp>(device, "cmsservice", cms::CMSType::GetCMSMetaInfo, {request});
    EXPECT_EQ(answer->abTestUserAllocation.size(), 2u);
    addresses.insert(answer->serverCmsMetaInfos[0].contentUrl);
    return answer->serverCmsMetaInfos[0].version;
  };
  int withStories = 0;
  for (int count = 0; count < 40; ++count) {
    const Device player = NewDevice();
    const std::string version = textsVersionOf(player);
    withStories += version.ends_with("+news_tab_name=stories");
    EXPECT_EQ(textsVersionOf(player), version);
  }
  EXPECT_GT(withStories, 0);
  EXPECT_LT(withStories, 40);
  Restart();
  for (const std::string& address : addresses)
    EXPECT_TRUE(server->newestContent.Download(address.substr(address.rfind('/') + 1)))
        << "a game that has the list from before the restart still gets texts";
}

// ---- Accounts

TEST_F(Server, OnlyTheSessionInWhichThePlayerGoesOnIsServed) {
  auto statusOf = [&](const Device& device) {
    return Send(device, "cmsservice", *New<net::BatchRequest>()).header->status;
  };
  Device anna = NewDevice();
  const Device earlier = anna, ben = NewDevice();
  EXPECT_EQ(statusOf(earlier), GatewayStatus::GW_OK);
  LogIn(anna);
  EXPECT_EQ(statusOf(anna), GatewayStatus::GW_OK);
  Device unused = anna;
  LogIn(unused);  // a copy of the login, which arrives when the game already plays on
  for (bool restarts : {false, true}) {
    if (restarts) Restart();
    EXPECT_EQ(statusOf(anna), GatewayStatus::GW_OK);
    EXPECT_EQ(statusOf(earlier), GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND);
  }
  EXPECT_EQ(statusOf({"", anna.clide, "guessed"}), GatewayStatus::GW_ACCESS_DENIED);
  EXPECT_EQ(statusOf({"", anna.clide, ben.ticket}), GatewayStatus::GW_ACCESS_DENIED);
  EXPECT_FALSE(Sync(ben, /*asWhom=*/anna.clide));
  EXPECT_EQ(error, Refusal::Forbidden);

  const Bytes file = *ReadFile(Concat(files.DataFolder(), "/players/", anna.clide, ".json"));
  EXPECT_TRUE(std::ranges::search(file, anna.vorla).empty()) << "the token itself is not kept";
  Device stranger{"made up"};
  LogIn(stranger);
  EXPECT_NE(stranger.vorla, "made up");
}

TEST_F(Server, ALateFirstCallDoesNotEndALaterSession) {
  const auto statusOf = [&](const Device& device) {
    return Send(device, "cmsservice", *New<net::BatchRequest>()).header->status;
  };
  Device phone = NewDevice();
  const Device givenUp = phone;
  LogIn(phone);
  EXPECT_EQ(statusOf(givenUp), GatewayStatus::GW_OK);
  EXPECT_EQ(statusOf(phone), GatewayStatus::GW_OK);
  // After a restart, each session begins again with its first call.
  Device tablet = phone;
  LogIn(tablet);
  Restart();
  EXPECT_EQ(statusOf(phone), GatewayStatus::GW_OK);
  EXPECT_EQ(statusOf(tablet), GatewayStatus::GW_OK);
}

TEST_F(Server, ACallRunsOnceEvenIfACopyOfAnEarlierOneArrivesInBetween) {
  const Device anna = NewDevice();
  const auto answerTo = [&](const std::string& token) {
    server->clock->MoveOnTo(server->clock->Now() + TimeSpan::FromSeconds(1));  // each new answer contains the time
    return Send(anna, "cmsservice", *New<net::BatchRequest>(), token).payload;
  };
  const Bytes earlier = answerTo("earlier"), last = answerTo("last");
  EXPECT_NE(earlier, last);
  EXPECT_EQ(answerTo("earlier"), earlier);
  EXPECT_EQ(answerTo("last"), last);
}

TEST_F(Server, ARenewedTicketOutlivesARestart) {
  const Device anna = NewDevice();
  const auto hours = [](double count) { return TimeSpan::FromHours(count); };
  SystemClock::SetNow(SystemClock::Read() + hours(23));
  const auto renewal = Made<BaseReq>([](auto& request) { request.type = ReqRepType::RefreshTicket; });
  EXPECT_EQ(FromBytes<BaseResp>(Send(anna, "userservice", *renewal).payload)->status, ReqRepStatus::OK);
  SystemClock::SetNow(SystemClock::Read() + hours(2));
  Restart();
  EXPECT_EQ(Send(anna, "cmsservice", *New<net::BatchRequest>()).header->status, GatewayStatus::GW_OK);
}

TEST_F(Server, ASignInLeadsToItsAccountOnceThePlayerHasChosen) {
  auto google = [](ReqAllInOneLogin& login) {
    login.signInWithGoogleId = "g1";
    login.signInWithGoogleToken = "proof";
  };
  Device phone, fresh, tablet = NewDevice();
  LogIn(phone, google);
  LogIn(fresh, google);
  EXPECT_EQ(fresh.clide, phone.clide);
  EXPECT_EQ(LogIn(fresh, [](auto& login) { login.signInWithGoogleId = "g1"; })->status, ReqRepStatus::INVALID_TOKEN);

  EXPECT_EQ(LogIn(tablet, google)->respAllInOneLogin->conflicts.size(), 2u);
  EXPECT_NE(tablet.clide, phone.clide);
  LogIn(tablet, [&](auto& login) {
    google(login);
    login.loginBy = LoginBy::SIGN_IN_WITH_GOOGLE;
    login.migrateLogins = MigrationType::Permanent;
  });
  Restart();
  LogIn(tablet);
  EXPECT_EQ(tablet.clide, phone.clide);
}

TEST_F(Server, ADeletionWaitsUntilItIsRevoked) {
  Device anna = NewDevice();
  Send(anna, "userservice", *Made<BaseReq>([](auto& request) { request.type = ReqRepType::RequestAccountDeletion; }));
  EXPECT_EQ(LogIn(anna)->status, ReqRepStatus::PENDING_ACCOUNT_DELETION);
  EXPECT_EQ(LogIn(anna, [](auto& login) { login.revokePendingDeletions = true; })->status, ReqRepStatus::OK);
  EXPECT_EQ(LogIn(anna)->status, ReqRepStatus::OK);
}

TEST_F(Server, AnAccountIsGoneWhenItsDeletionIsDue) {
  Device anna = NewDevice();
  const Device before = anna;
  Send(anna, "userservice", *Made<BaseReq>([](auto& request) { request.type = ReqRepType::RequestAccountDeletion; }));
  server->clock->MoveOnTo(server->clock->Now() + TimeSpan::FromDays(13));
  EXPECT_EQ(LogIn(anna)->clide, before.clide);
  server->clock->MoveOnTo(server->clock->Now() + TimeSpan::FromDays(1));
  EXPECT_EQ(LogIn(anna, [](auto& login) { login.revokePendingDeletions = true; })->status, ReqRepStatus::OK);
  EXPECT_NE(anna.clide, before.clide);
  EXPECT_NE(anna.vorla, before.vorla);
  Restart();
  EXPECT_FALSE(server->players.Find(before.clide));
  for (const auto& entry : std::filesystem::directory_iterator(files.DataFolder() + "/players"))
    EXPECT_FALSE(entry.path().filename().string().starts_with(before.clide)) << entry.path();
}

TEST_F(Server, AnAccountOutlivesTheLossOfEitherOfItsFiles) {
  for (const char* lost : {".json", ".json.copy"}) {
    Device anna = NewDevice();
    const Device before = anna;
    ASSERT_TRUE(std::filesystem::remove(Concat(files.DataFolder(), "/players/", anna.clide, lost)));
    Restart();
    EXPECT_EQ(LogIn(anna)->clide, before.clide) << lost;
  }
}

TEST_F(Server, ItsTimeDoesNotGoBackWhenItStartsOnTheSameDateAgain) {
  Device anna = NewDevice();
  ASSERT_TRUE(Sync(anna, anna.clide));
  SystemClock::SetNow(SystemClock::Read() - TimeSpan::FromHours(1));
  Restart();
  LogIn(anna);
  EXPECT_TRUE(Sync(anna, anna.clide)) << error;
}

TEST_F(Server, ASignInBelongsToOneAccountAndItsFormerDevicesHearOfIt) {
  const auto with = [](const char* name, bool migrates) {
    return [=](ReqAllInOneLogin& login) {
      login.signInWithGoogleId = login.signInWithGoogleToken = name;
      login.loginBy = LoginBy::VORLA;
      if (migrates) login.migrateLogins = MigrationType::Permanent;
    };
  };
  Device phone = NewDevice(), tablet = NewDevice();
  const std::string mine = phone.clide;
  LogIn(phone, with("anna", /*migrates=*/false));
  EXPECT_EQ(LogIn(tablet, with("anna", /*migrates=*/true))->status, ReqRepStatus::OK);
  EXPECT_EQ(LogIn(phone, with("anna", /*migrates=*/false))->status, ReqRepStatus::LOOKUP_DETACHED);
  LogIn(phone);
  EXPECT_EQ(phone.clide, mine) << "it keeps its account";

  EXPECT_EQ(LogIn(tablet, with("ben", /*migrates=*/false))->respAllInOneLogin->conflicts.size(), 2u)
      << "one of each kind";
  EXPECT_EQ(LogIn(tablet, with("ben", /*migrates=*/true))->status, ReqRepStatus::ACCOUNT_MIGRATION_COOLDOWN);
  server->clock->MoveOnTo(server->clock->Now() + TimeSpan::FromDays(1));
  EXPECT_EQ(LogIn(tablet, with("ben", /*migrates=*/true))->status, ReqRepStatus::OK);
  EXPECT_EQ(LogIn(tablet, with("anna", /*migrates=*/false))->status, ReqRepStatus::LOOKUP_DETACHED)
      << "ben has taken its place";
}

TEST_F(Server, ACodeOfTheWebPageBringsAnAccountBackOnce) {
  const Device anna = NewDevice(), fresh = NewDevice();
  server->accounts.LinkCompanyAccount(anna.clide, "anna");
  const auto recover = [&](const std::string& code) {
    auto request = Made<BaseReq>([&](auto& asked) {
      asked.type = ReqRepType::GetVorlaFromGKIDAuthCode;
      asked.reqGetVorlaFromGKIDAuthCode = Made<ReqGetVorlaFromGKIDAuthCode>([&](auto& body) { body.authCode = code; });
    });
    const auto answer = FromBytes<BaseResp>(Send(fresh, "userservice", *request).payload);
    return answer->respGetVorlaFromGKIDAuthCode ? answer->respGetVorlaFromGKIDAuthCode->vorla : "";
  };
  const std::string code = server->accounts.IssueCode("anna"), late = server->accounts.IssueCode("anna");
  Device recovered{recover(code)};
  LogIn(recovered);
  EXPECT_EQ(recovered.clide, anna.clide);
  EXPECT_EQ(recover(code), "");
  EXPECT_EQ(recover(server->accounts.IssueCode("nobody")), "");
  server->clock->MoveOnTo(server->clock->Now() + TimeSpan::FromMinutes(2));
  EXPECT_EQ(recover(late), "");
}

// ---- The game

TEST_F(Server, APresentIsGivenOnce) {
  const Device anna = NewDevice();
  EXPECT_FALSE(Sync(anna, anna.clide)->hasClaimableRewards);
  const auto currency = DefaultRoot().GetDb<config::GameConfig>()->Currencies[0].id;
  Controls::Use(*server, "present", {{"clide", anna.clide}, {"currency", Concat(currency)}, {"amount", "7"}});
  EXPECT_TRUE(Sync(anna, anna.clide)->hasClaimableRewards);

  // This request is sent without a game, to put a damaged one into the same batch.
  DefaultRoot().GetDb<config::GameConfig>()->Config->headerValidationsEnabled = false;
  auto claim = New<vexor::rpcs::ExecuteVexorRpcReq>();
  claim->request = New<commands::ClaimClaimableReward_VexorRpcReq>();
  claim->request->set_timestamp(server->clock->Now());
  claim->request->cmdHeader = New<commands::VexorGameCmdHeader>();
  const Player before = *server->players.Find(anna.clide);
  Ask(anna, "gameservice", RpcType::ExecuteRpc, {claim, New<commands::EmptyReq>()});
  EXPECT_EQ(error, Refusal::BadRequest);
  EXPECT_TRUE(*server->players.Find(anna.clide) == before) << "a batch is all or nothing";

  const auto answer = Ask<vexor::rpcs::ExecuteVexorRpcResp>(anna, "gameservice", RpcType::ExecuteRpc, {claim});
  ASSERT_EQ(error, 0);
  EXPECT_EQ(Cast<commands::ClaimClaimableReward_VexorRpcResp>(answer->result->response)->rewards.size(), 1u);
  EXPECT_FALSE(Sync(anna, anna.clide)->hasClaimableRewards);
}

TEST_F(Server, NamesAreJudgedAndGetANumberThatNobodyElseHas) {
  const auto take = [&](const Device& device, const char* name) {
    const Ref<logic::VexorLegacyClient> game = GameOn(device);
    bool isAllowed = false;
    game->Request(Made<commands::SetPlayerName_VexorRpcReq>([&](auto& request) { request.name = name; }),
                  {game, [&](const logic::VexorResponseResult& answer) {
                     isAllowed = Cast<commands::SetPlayerName_VexorRpcResp>(answer.Response)->allowed;
                   }});
    if (error) return std::string("not valid");
    if (!isAllowed) return std::string("refused");
    const auto number =
        Ask<commands::GetNameUid_Resp>(device, "gameservice", RpcType::GetNameUid, {New<commands::GetNameUid_Req>()});
    return Concat(name, "#", number->nameUid);
  };
  const Device anna = NewDevice(), ben = NewDevice();
  EXPECT_EQ(take(anna, "Anna"), "Anna#1000");
  EXPECT_EQ(take(ben, "Ben"), "Ben#1001");
  EXPECT_EQ(take(ben, "Anna"), "Anna#1001");
  for (const char* name : {"Admin Ben", "Arschloch Ben"}) EXPECT_EQ(take(ben, name), "refused") << name;
  for (const char* name : {"Marschland", "Badminton"}) EXPECT_NE(take(ben, name), "refused") << name;
  EXPECT_EQ(take(ben, "Anna#1000"), "not valid");

  GameOn(ben)->Execute(Made<commands::SetPlayerName_VexorAudit>([](auto& audit) { audit.name = "Admin Ben"; }));
  EXPECT_EQ(error, Refusal::Forbidden) << "another command that sets the name";
}

TEST_F(Server, AScoreThatNoSongCanGiveIsRefused) {
  const Device anna = NewDevice();
  const struct {
    int absolute;
    double normalized;
    int eventPoints;
    bool isPossible;
  } cases[] = {
      {500'000, 0.5, 130, true},   {1'000'001, 1, 0, false}, {std::numeric_limits<int>::max(), 1, 0, false},
      {-5, 0, 0, false},           {500'000, 1, 0, false},   {0, std::numeric_limits<double>::quiet_NaN(), 0, false},
      {500'000, 0.5, 1000, false}, {500'000, 0.5, -1, false}};
  for (const auto& c : cases) {
    const Ref<logic::VexorLegacyClient> game = GameOn(anna);
    const auto song = game->Context().DiContainer()->Resolve<logic::UserBeatmaps>()->Songs()[0].template_id;
    game->Execute(Made<commands::RhythmGameStarted_VexorAudit>([&](auto& audit) {
      audit.song_id = song;
      audit.uniqueId = "play";
    }));
    ASSERT_EQ(error, 0);
    game->Execute(Made<commands::RhythmGameEnded_VexorAudit>([&](auto& audit) {
      audit.song_id = song;
      audit.resultType = commands::SongResultType::TotallyComplete;
      audit.score = New<config::BeatmapScore>();
      audit.score->absoluteScore = c.absolute;
      audit.score->normalizedScore = c.normalized;
      audit.eventPoints = c.eventPoints;
    }));
    EXPECT_EQ(error, c.isPossible ? 0 : Refusal::BadRequest)
        << c.absolute << " " << c.normalized << " " << c.eventPoints;
  }

  auto brag = New<commands::Nudge_Req>();
  brag->beatmap_id = DefaultRoot().GetDb<songconfig::SongConfig>()->Beatmaps[0].id;
  brag->score = New<config::BeatmapScore>();
  brag->score->absoluteScore = std::numeric_limits<int>::max();
  Ask(anna, "readonlygameservice", RpcType::Nudge, {brag});
  EXPECT_EQ(error, Refusal::BadRequest) << "a friend would read it";
}

// With "validationEnabled", the rules compare the judgements of a play with them.
TEST_F(Server, TheNotesOfShippedAndOfServedSongsAreReadWhenTheyEnd) {
  for (const config::BeatmapTemplate& song : DefaultRoot().GetDb<songconfig::SongConfig>()->Beatmaps) {
    server->newestContent.AttachNotes(&song);
    EXPECT_GT(logic::GetInteractionData(&song).size(), 50u) << song.idLabel;
  }
}

TEST_F(Server, ABatchThatIsTooLargeOrWouldHaveTooLargeAnAnswerIsRefusedWhole) {
  const Device anna = NewDevice();
  auto start = New<rpc::Request>();
  start->rpcType = static_cast<int>(RpcType::Sync);
  start->body = ToBytes(*SessionStart(anna.clide));
  for (const auto& [count, request] : {std::pair(1001, New<rpc::Request>()), std::pair(1000, start)}) {
    auto batch = New<net::BatchRequest>();
    for (int i = 0; i < count; ++i) batch->requests.Add(request);
    const auto answer = FromBytes<net::BatchResponse>(Send(anna, "gameservice", *batch).payload);
    ASSERT_TRUE(answer->error);
    EXPECT_TRUE(answer->responses.empty());
  }
  EXPECT_TRUE(Sync(anna, anna.clide)) << "the server goes on";
}

TEST_F(Server, PlayersOfAShardShareARoomWhileItIsOpenAndHasPlaces) {
  const config::BeatmapTemplate& song = DefaultRoot().GetDb<songconfig::SongConfig>()->Beatmaps[0];
  Device last;
  std::string room;
  // Returns the scores in the room that a new player joins.
  auto join = [&](const char* shard, int minute, int score) {
    last = NewDevice();
    Batch batch{*server->players.Find(last.clide), *server->sessions.Find(last.ticket)};
    const auto rooms =
        New<Showdowns>(server->players, server->topics, batch, DateTime::FromDate(2026, 1, 1, 0, minute));
    rooms->JoinShowdown(
        {shard, {}, {}, TimeSpan::FromHours(1), /*MaxOpenDuration=*/TimeSpan::FromMinutes(10), /*MaxNumPlayers=*/2},
        New<commands::ShowdownPlayerEntry>(),
        {rooms.get(), [&](const logic::ShowdownAnswer& answer) { room = answer.Room->id; }});
    rooms->SetStatus(room, *New<commands::ShowdownPlayerStatus>());
    rooms->SetScore(room, song, score);
    server->players.Save(batch.player);
    for (const auto& tell : batch.afterwards) tell();
    std::string scores;
    const auto answer = Ask<commands::SyncShowdown_Resp>(
        last, "gameservice", RpcType::SyncShowdown,
        {Made<commands::SyncShowdown_Req>([&](auto& request) { request.roomId = room; })});
    for (const auto& entry : answer->showdown->players)
      scores += Concat(logic::ShowdownUtils::GetTotalScore(entry), " ");
    return scores;
  };
  EXPECT_EQ(join("easy", 0, 1), "1 ");
  EXPECT_EQ(join("hard", 1, 2), "2 ");
  Restart();
  EXPECT_EQ(join("easy", 9, 3), "3 1 ");
  EXPECT_EQ(join("easy", 9, 4), "4 ") << "full";
  EXPECT_EQ(join("hard", 11, 5), "5 ") << "closed";

  const auto told = [&](std::uint32_t most) {
    std::string words;
    const auto history = Ask<notifying::SubscribeResp>(
        last, "notificationservice", notifying::RpcType::Subscribe, {Made<notifying::SubscribeReq>([&](auto& request) {
          request.topicId = Topics::TopicOfRoom(room);
          request.maxHistorySize = most;
        })});
    for (const auto& frame : history->notificationFrames) {
      if (As<vantor::notifications::JoinShowdown_Notification>(frame.notification)) words += "joined ";
      if (As<vantor::notifications::SetShowdownPlayerStatus_Notification>(frame.notification)) words += "status ";
      if (const auto* news = As<vantor::notifications::ShowdownScore_Notification>(frame.notification);
          news && news->beatmap_id == song.id)
        words += Concat("score ", news->score);
    }
    return words;
  };
  EXPECT_EQ(told(50), "joined status score 5") << "each change is told to the others at once";
  EXPECT_EQ(told(1), "score 5") << "the latest";
}

// ---- Friends

TEST_F(Server, APlayerCannotPublishOnARoomsTopicOrOnAnotherPlayers) {
  const Device anna = NewDevice();
  const Device ben = NewDevice();
  const struct {
    std::string topic;
    int error;
  } cases[] = {{"showdown-1", Refusal::Forbidden},
               {Topics::TopicOf(ben.clide), Refusal::Forbidden},
               {Topics::TopicOf(anna.clide), 0}};
  for (const auto& c : cases) {
    auto request = New<notifying::SendNotification>();
    request->topicId = c.topic;
    request->notification = New<common::notification::model::SystemMessage>();
    Ask(anna, "notificationservice", notifying::RpcType::SendNotification, {request});
    EXPECT_EQ(error, c.error) << c.topic;
  }
}

TEST_F(Server, FriendsAskAcceptCompareAndPart) {
  using vantor::notifications::UpdateFriendState_Notification;
  const Device anna = NewDevice(), ben = NewDevice(), carl = NewDevice();
  auto about = [&]<class Request>(const Device& device, RpcType type, Ptr<Request> request, const Device& other) {
    request->clide = other.clide;
    Ask(device, "readonlygameservice", type, {request});
  };
  auto lists = [&](const Device& device) {
    const auto answer =
        Ask<commands::Friends_Resp>(device, "readonlygameservice", RpcType::Friends, {New<commands::Friends_Req>()});
    return Concat(answer->friends.size(), " friends, ", answer->incomingFriends.size(), " asking, ",
                  answer->desiredFriends.size(), " asked");
  };
  auto subscribe = [&](const Device& device, const Device& whose) {
    return Ask<notifying::SubscribeResp>(
        device, "notificationservice", notifying::RpcType::Subscribe,
        {Made<notifying::SubscribeReq>([&](auto& request) { request.topicId = Topics::TopicOf(whose.clide); })});
  };
  auto board = [&](bool friendsOnly) {
    const auto request = New<commands::Leaderboard_Req>();
    request->leaderboardName = "song";
    request->friendsOnly = friendsOnly;
    request->count = 2;
    const auto answer = Ask<commands::Leaderboard_Resp>(anna, "readonlygameservice", RpcType::Leaderboard, {request});
    std::string text = Concat("place ", answer->playerLeaderboardInfo->position, ":");
    for (const model::ClideAndScoreTO& entry : answer->results) text += Concat(" ", entry.score);
    return text;
  };

  about(anna, RpcType::AddFriend, New<commands::AddFriend_Req>(), ben);
  EXPECT_EQ(lists(anna), "0 friends, 0 asking, 1 asked");
  EXPECT_EQ(lists(ben), "0 friends, 1 asking, 0 asked");
  about(ben, RpcType::AddFriend, New<commands::AddFriend_Req>(), anna);
  EXPECT_EQ(lists(anna), "1 friends, 0 asking, 0 asked");

  int score = 0;
  for (const Device& device : {anna, ben, carl})
    server->players.Change(device.clide, [&](Player& player) { player.scores["song"] = score += 10; });
  EXPECT_EQ(board(/*friendsOnly=*/false), "place 3: 30 20");
  EXPECT_EQ(board(/*friendsOnly=*/true), "place 2: 20 10");

  about(carl, RpcType::Nudge, New<commands::Nudge_Req>(), ben);
  about(anna, RpcType::Nudge, New<commands::Nudge_Req>(), ben);
  about(anna, RpcType::RemoveFriend, New<commands::RemoveFriend_Req>(), ben);
  EXPECT_EQ(lists(ben), "0 friends, 0 asking, 0 asked");
  std::string heard;
  for (const auto history = subscribe(ben, ben); const auto& frame : history->notificationFrames) {
    const auto* update = As<UpdateFriendState_Notification>(frame.notification);
    heard += (update ? net::NameOf(update->statusType) : "nudge") + " ";
  }
  EXPECT_EQ(heard, "RequestReceived Accepted nudge Removed ");

  auto insistent = New<net::BatchRequest>();
  for (int i = 0; i < 400; ++i)
    insistent->requests.Add(Made<rpc::Request>([&](auto& request) {
      request.rpcType = static_cast<int>(i % 2 == 0 ? RpcType::AddFriend : RpcType::RemoveFriend);
      request.body = ToBytes(*Made<commands::AddFriend_Req>([&](auto& asked) { asked.clide = ben.clide; }));
    }));
  Send(carl, "readonlygameservice", *insistent);
  EXPECT_EQ(subscribe(ben, ben)->notificationFrames.size(), 6u) << "a stranger pushes nothing out";
  EXPECT_FALSE(subscribe(carl, /*whose=*/ben));
}

// ---- Payments

TEST_F(Server, GoodsAreGivenOnceForAGoodReceiptWheneverItComes) {
  using paying::RpcType;
  Device anna = NewDevice();
  const auto& products = DefaultRoot().GetDb<config::GameConfig>()->IAPTemplates;
  const config::IAPTemplate& cheap = products[0];
  const config::IAPTemplate* other = nullptr;
  for (const config::IAPTemplate& product : products)
    if (product.iapSku_id != cheap.iapSku_id) other = &product;
  const config::IAPTemplate& dear = *other;
  const std::string paidSku = cheap.iapSku()->AppStoreSkuId;
  const auto sku = Made<payment::model::Sku>([&](auto& made) { made.skuId = paidSku; });
  auto consume = [&](const std::string& receiptText) {
    auto request = New<paying::ConsumePurchaseReq>();
    request->receipt = New<payment::model::ReceiptTO>();
    request->receipt->sku = sku;
    request->receipt->transactionId = "t1";
    request->receipt->jsonPayload = receiptText;
    return net::NameOf(Ask<paying::ConsumePurchaseResp>(anna, "paymentservice", RpcType::ConsumePurchase, {request})
                           ->consumedPurchaseResult->result);
  };
  auto unclaimed = [&] {
    return Ask<paying::GetUnclaimedPurchasesResp>(
               anna, "paymentservice", RpcType::GetUnclaimedPurchases, {New<commands::EmptyReq>()})
        ->Unclaimed.size();
  };
  auto start = New<paying::StartPurchaseReq>();
  start->purchase = New<payment::model::PurchaseTO>();
  start->purchase->sku = sku;
  start->purchase->productId = cheap.id;
  const auto goods =
      Ask<paying::StartPurchaseResp>(anna, "paymentservice", RpcType::StartPurchase, {start})->purchaseProduct;
  const auto claim = [&](const config::IAPTemplate& product, Ptr<payment::model::PurchasedProductTO> paid) {
    auto request = New<vexor::rpcs::ExecuteVexorAuditReq>();
    request->audit = Made<commands::ClaimIAP_VexorAudit>([&](auto& audit) {
      audit.IAPTemplate_id = product.id;
      audit.PurchasesProduct = paid;
    });
    Ask(anna, "gameservice", commands::RpcType::ExecuteAudit, {request});
    return error;
  };
  EXPECT_EQ(claim(cheap, goods), Refusal::Forbidden) << "not paid yet";

  Restart();
  LogIn(anna);
  const std::string receipt = Concat(R"({"transactionId": "t1", "productId": ")", paidSku, R"("})");
  EXPECT_EQ(consume(R"({"transactionId": "t1", "productId": "gems.large"})"), "Dropped");
  for (const auto& [mark, verdict] : {std::pair("hacked:", "Dropped"), std::pair("retry:", "Rejected")})
    EXPECT_EQ(consume(Concat(R"({"transactionId": ")", mark, R"(t1", "productId": ")", paidSku, R"("})")), verdict);
  Controls::Use(*server, "receipt", {{"result", "Rejected"}});
  EXPECT_EQ(consume(receipt), "Rejected");
  const Device buyer = std::exchange(anna, NewDevice());
  EXPECT_EQ(consume(receipt), "Rejected") << "it stays in the store for the player who has bought it";
  anna = buyer;
  EXPECT_EQ(unclaimed(), 0u);
  EXPECT_EQ(consume(receipt), "Accepted");
  EXPECT_EQ(consume(receipt), "Accepted");
  EXPECT_EQ(unclaimed(), 1u);
  anna = NewDevice();
  Ask<paying::StartPurchaseResp>(anna, "paymentservice", RpcType::StartPurchase, {start});
  EXPECT_EQ(consume(receipt), "Dropped") << "another player has used it";
  anna = buyer;

  EXPECT_EQ(claim(dear, goods), Refusal::Forbidden) << "another product";
  start->purchase->productId = dear.id;
  EXPECT_EQ(Ask<paying::StartPurchaseResp>(anna, "paymentservice", RpcType::StartPurchase, {start})->result,
            paying::StartPurchaseResultType::SkuNotAvailable)
      << "with the SKU of a cheaper one";

  DefaultRoot().GetDb<config::GameConfig>()->IAPTemplates[0].iapSku_id = dear.iapSku_id;
  const auto give = [&] {
    GameOn(anna)->Execute(Made<commands::ClaimIAP_VexorAudit>([&](auto& audit) {
      audit.IAPTemplate_id = cheap.id;
      audit.PurchasesProduct = goods;
    }));
    return error;
  };
  EXPECT_EQ(give(), 0) << "although its price has changed since";
  EXPECT_EQ(give(), Refusal::Forbidden) << "a second time";
  EXPECT_EQ(unclaimed(), 0u);
}

// The rules do not check payments. A command that the server does not know would give its goods for nothing.
TEST_F(Server, ChecksThePaymentOfEveryCommandThatCarriesAPurchase) {
  const Device anna = NewDevice();
  Sync(anna, anna.clide);
  int commandsWithPurchase = 0;
  for (const TypeInfo* type : vexor::rpcs::VexorCmdAudit::info.family->subTypes)
    for (const FieldInfo& field : type->fields) {
      if (field.item != &payment::model::PurchasedProductTO::info) continue;
      ++commandsWithPurchase;
      const Ptr<ProtoItem> audit = RecordMaker::MakeOne(*type, DefaultRoot());
      char* purchase = reinterpret_cast<char*>(audit.get()) + field.offset;
      *reinterpret_cast<Ptr<ProtoItem>*>(purchase) = New<payment::model::PurchasedProductTO>();
      auto request = New<vexor::rpcs::ExecuteVexorAuditReq>();
      request->audit = As<vexor::rpcs::VexorCmdAudit>(audit.get());
      Ask(anna, "gameservice", commands::RpcType::ExecuteAudit, {request});
      EXPECT_EQ(error, Refusal::Forbidden) << "Game::GoodsOf must know " << type->name;
    }
  EXPECT_GT(commandsWithPurchase, 0);
}

}  // namespace

}  // namespace lumaro::server

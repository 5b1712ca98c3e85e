#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>
#include <filesystem>
#include <thread>

#include "net/testing/TestCertificate.h"
#include "net/testing/Wire.h"

namespace lumaro::net {

namespace {

using enum GatewayFault::Kind;

class Transport : public Wire {
 protected:
  Transport() {
    auto note = [this](const char* event) { return Callback<>(network.get(), [this, event] { Note(event); }); };
    network->Listener.OnNetworkConnected.Add(note("connected"));
    network->Listener.OnNetworkDisconnected.Add(note("disconnected"));
    network->Listener.OnNetworkConnectedAfterRetry.Add({network.get(), [this](DateTime) { Note("again"); }});
    network->Listener.OnFatalError.Add({network.get(), [this](NetworkErrorType type) { Note(EnumName(type)); }});
  }
  ~Transport() override { network->Disconnect(); }

  // The gateway answers with the same text.
  Ref<NetworkCall> Send(const std::string& text, const std::string& service = "echo") {
    auto header = New<ClientServerMessageHeader>();
    header->service = service;
    return network->Send(
        {header, Bytes(text.begin(), text.end())},
        {.OnNetworkResponse = {network.get(), [this](const NetworkResponse& answer) { Note(Text(answer.payload)); }},
         .OnCancelled = {network.get(), [this](NetworkCallCancelledReason reason) { Note(EnumName(reason)); }}});
  }
  void Finish(const Ref<NetworkCall>& call, ScriptedGateway* second = nullptr) {
    RunUntil([&] { return call->Status() >= NetworkCallStatus::Received; }, second);
  }
  void WaitForCalls(std::size_t count) {
    RunUntil([&] { return seen.size() >= count; });
  }
  void Note(std::string_view event) { story += Concat(story.empty() ? "" : " ", event); }
  std::string Story() { return std::exchange(story, {}); }
  static std::string Text(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }

  const Ref<QVNetwork> network = New<QVNetwork>(config->NetConfig, clock);
  std::string story;
};

TEST_F(Transport, ACallSurvivesWhateverBreaksItsConnection) {
  const struct {
    GatewayFault fault;
    const char* why;
  } cases[] = {
      {{CloseBefore}, "closed before"},
      {{CloseAfter}, "closed after"},
      {GatewayFault::Status(GatewayStatus::GW_WAIT_AND_RETRY), "told to wait"},
      {{.kind = Garble, .bytes = {0, 0, 0, 0}}, "an empty frame"},
      {{.kind = Garble, .bytes = {0, 0, 0, 5, 0, 0, 0, 9, 0}}, "a header longer than its frame"},
      {{.kind = Garble, .bytes = {0, 0, 0, 7, 0, 0, 0, 2, 0x38, 1, 'x'}}, "no gzip"},
      {{.kind = Garble, .bytes = {0xff, 0xff, 0xff, 0xff}}, "a negative length"},
      {{.kind = Garble, .bytes = {0x7f, 0xff, 0xff, 0xff}}, "two gigabytes"}};
  network->Connect(Here());
  Finish(Send("first"));
  EXPECT_EQ(Story(), "connected first");
  for (auto& c : cases) {
    seen.clear();
    gateway.Faults = {c.fault};
    Finish(Send("hello"));
    EXPECT_EQ(Story(), "again hello") << c.why;
    ASSERT_EQ(seen.size(), 2u) << c.why;
    EXPECT_EQ(seen[0].header->tokenid, seen[1].header->tokenid) << c.why;
  }
  EXPECT_EQ(network->Stats.Resends, std::ssize(cases));
}

TEST_F(Transport, AnswersArriveWholeInPiecesOrCompressed) {
  network->Connect(Here());
  gateway.Faults = {{ByteByByte}};
  const std::string large(300'000, 'a');
  Send("slow");
  Finish(Send(large));
  EXPECT_TRUE(Story() == "connected slow " + large);
  EXPECT_LT(network->Stats.ReceivedBytes, 5000);
}

TEST_F(Transport, OneCallOfAServiceIsInFlightAndItIsResentFirst) {
  network->Connect(Here());
  gateway.Faults = {{NoAnswer}};
  Send("a1", "a");
  const Ref<NetworkCall> last = Send("a2", "a");
  Finish(Send("b1", "b"));
  EXPECT_EQ(Story(), "connected b1");
  EXPECT_EQ(last->Status(), NetworkCallStatus::Queued);

  Pass(3);
  Finish(Send("b2", "b"));  // says nothing about the other service
  Pass(2);
  frames.Run(3);
  EXPECT_EQ(network->Stats.SendTimeouts, 0);
  Pass(0.001);
  Finish(last);
  EXPECT_EQ(Story(), "b2 again a1 a2");
}

TEST_F(Transport, ASilentGatewayGetsOneShortTryAndLongOnesUntilTheWindowCloses) {
  network->Connect(Here());
  gateway.Faults.assign(9, {NoAnswer});
  auto header = New<ClientServerMessageHeader>();
  const Ref<NetworkCall> call = network->Send({header, {}}, {}, clock->Now() + TimeSpan::FromMinutes(29));
  std::size_t sent = 0;
  for (double patience : {5, 20, 20}) {
    WaitForCalls(++sent);
    Pass(patience);
    frames.Run(3);
    ASSERT_EQ(network->State(), NetworkState::Connected) << patience;
    Pass(0.001);
    frames.Run();
  }
  EXPECT_EQ(Story(), "connected again again disconnected TIMEOUT");
  EXPECT_EQ(call->CancelledReason(), NetworkCallCancelledReason::DisconnectedBeforeReceivedReply);
}

// Each call makes the gateway send one more byte of the first answer.
TEST_F(Transport, TheTimeForAnAnswerCountsFromItsLastByte) {
  auto answer = New<ServerClientMessageHeader>();
  answer->tokenid = "slow";
  for (const std::uint8_t byte : BuildFrame(*answer, {})) gateway.Faults.push_back({.kind = Garble, .bytes = {byte}});
  network->Connect(Here());
  auto header = New<ClientServerMessageHeader>();
  header->tokenid = "slow";
  const Ref<NetworkCall> slow = network->Send({header, {}});
  for (std::size_t call = 1; !gateway.Faults.empty(); ++call) {
    WaitForCalls(call);
    Pass(2);
    Send("next byte", Concat("service ", call));
  }
  Finish(slow);
  EXPECT_EQ(slow->Status(), NetworkCallStatus::Received);
  EXPECT_EQ(network->Stats.SendTimeouts, 0);
}

TEST_F(Transport, AnAnswerMayWaitBehindOthersOnASlowLine) {
  network->Connect(Here());
  gateway.Faults = {{NoAnswer}};
  Send("late", "late");
  WaitForCalls(1);
  for (int other = 0; other < 4; ++other) {
    Pass(2);
    Finish(Send("other", "other"));
    EXPECT_EQ(network->Stats.SendTimeouts, 0);
  }
}

TEST_F(Transport, ItTriesForAsLongAsTheGameWants) {
  bool isWanted = true;
  network->ShouldKeepTrying = {network.get(), [&isWanted] { return isWanted; }};
  network->Connect(Here());
  for (bool comesBack : {true, false}) {
    seen.clear();
    gateway.Faults.assign(2, {NoAnswer});
    auto header = New<ClientServerMessageHeader>();
    const Ref<NetworkCall> call = network->Send({header, {}}, {}, clock->Now() + TimeSpan::FromHours(9));
    WaitForCalls(1);
    EXPECT_FALSE(network->SilentSince());
    Pass(50);
    WaitForCalls(2);
    EXPECT_EQ(network->SilentSince(), clock->Now());
    isWanted = comesBack;
    Pass(50);
    RunUntil([&] { return call->Status() >= NetworkCallStatus::Received; });
    EXPECT_EQ(call->Status() == NetworkCallStatus::Received, comesBack);
    EXPECT_FALSE(network->SilentSince());
  }
}

TEST_F(Transport, AGatewayThatGivesUpIsNotAskedAgain) {
  GatewayFault errorToken = GatewayFault::Status(GatewayStatus::GW_OK);
  errorToken.header->tokenid = "ERROR";
  for (const GatewayFault& fault :
       {GatewayFault::Status(GatewayStatus::GW_ERROR), GatewayFault::Status(GatewayStatus::GW_MAX_MESSAGE_LIMIT),
        errorToken}) {
    network->Connect(Here());
    gateway.Faults = {fault};
    Send("one");
    Finish(Send("two"));
    EXPECT_EQ(Story(), "connected DisconnectedBeforeReceivedReply DisconnectedBeforeSent disconnected GW_ERROR");
  }
  Send("late");
  EXPECT_EQ(Story(), "DisconnectedBeforeSent");
  EXPECT_EQ(seen.size(), 3u);
}

TEST_F(Transport, ARedirectIsFollowedEvenWithoutAttemptsLeft) {
  ScriptedGateway other([](const NetworkRequest&, int) { return ScriptedGateway::Answer({'t', 'h', 'e', 'r', 'e'}); });
  config->NetConfig->maxAttempts = 1;
  network->Connect(Here());
  gateway.Faults = {GatewayFault::Redirect("", other.Port())};
  Finish(Send("here"), &other);
  EXPECT_EQ(Story(), "connected again there");
}

TEST_F(Transport, RedirectsInACircleEndLikeALostConnection) {
  network->Connect(Here());
  gateway.Faults.assign(50, GatewayFault::Redirect("", gateway.Port()));
  Finish(Send("here"));
  EXPECT_TRUE(story.ends_with("disconnected DISCONNECT")) << story;
  EXPECT_LT(seen.size(), 20u);
}

TEST_F(Transport, ConnectionsThatOnlyPromiseFramesTakeNoPlaceFromAnHonestOne) {
  std::vector<std::unique_ptr<NetworkConnection>> silent;
  const auto connectSilentOnes = [&] {
    for (int count = 0; count < 100; ++count) {
      silent.push_back(std::make_unique<NetworkConnection>(Here(), clock));
      RunUntil([&] { return silent.back()->State() == NetworkState::Connected; });
      silent.back()->Send({0, 0x3f, 0xff, 0xff, 0});
    }
  };
  const auto waitUntilMostAreClosed = [&] {
    RunUntil([&] {
      const auto isClosed = [](const auto& each) { return each->State() == NetworkState::NotConnected; };
      return std::ranges::count_if(silent, isClosed) >= std::ssize(silent) - 32;
    });
  };
  connectSilentOnes();
  network->Connect(Here());
  Finish(Send("hello"));
  EXPECT_EQ(Story(), "connected hello");
  waitUntilMostAreClosed();
  const int connection = lastConnection;
  connectSilentOnes();
  waitUntilMostAreClosed();
  Finish(Send("still here"));
  EXPECT_EQ(Story(), "still here");
  EXPECT_EQ(lastConnection, connection);

  ScriptedGateway strict([](const NetworkRequest&, int) { return ScriptedGateway::Answer({}); },
                         {.longestSilence = TimeSpan::FromMilliseconds(20)});
  const NetworkConnection idle({"127.0.0.1", strict.Port()}, clock);
  RunUntil([&] { return idle.State() == NetworkState::NotConnected; });
}

TEST_F(Transport, NothingLeavesThisMachineInPlainText) {
  config->NetConfig->maxAttempts = 2;
  network->Connect(Here());
  gateway.Faults = {GatewayFault::Redirect("0.0.0.0", 0)};  // would redirect to this gateway as well
  Finish(Send("secret"));
  EXPECT_EQ(Story(), "connected DisconnectedBeforeSent disconnected DISCONNECT");
  EXPECT_EQ(seen.size(), 1u);
}

class SecureTransport : public Transport {
 protected:
  SecureTransport() { WriteTestCertificate(certificate, key); }
  ~SecureTransport() override {
    unsetenv("SSL_CERT_FILE");
    for (const std::string& file : {certificate, key}) std::filesystem::remove(file);
  }
  void Trust(const std::string& roots) { setenv("SSL_CERT_FILE", roots.c_str(), 1); }
  static EndPointConfig With(const char* host, int port) {
    EndPointConfig endPoint(host, port);
    endPoint.useSsl = true;
    return endPoint;
  }

  const std::string certificate = Concat(testing::TempDir(), "/gateway-", getpid(), ".pem"), key = certificate + ".key";
};

TEST_F(SecureTransport, OnlyATrustedCertificateForThatHostIsAccepted) {
  ScriptedGateway secure(
      [](const NetworkRequest& call, int) { return ScriptedGateway::Answer(call.payload); }, {0, certificate, key});
  config->NetConfig->maxAttempts = 1;
  const struct {
    const char* host;
    bool trusted;
    const char* story;
  } cases[] = {{"localhost", false, "DisconnectedBeforeSent disconnected DISCONNECT"},
               {"127.0.0.1", true, "DisconnectedBeforeSent disconnected DISCONNECT"},
               {"localhost", true, "connected hello"}};
  for (auto& c : cases) {
    Trust(c.trusted ? certificate : "/dev/null");
    network->Connect(With(c.host, secure.Port()));
    Finish(Send("hello"), &secure);
    EXPECT_EQ(Story(), c.story) << c.host;
  }
}

// Connects one client with a gateway, and delays what the gateway sends.
class SlowLine {
 public:
  explicit SlowLine(int gatewayPort) {
    listener.non_blocking(true);
    gateway.connect({asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(gatewayPort)});
    gateway.non_blocking(true);
  }
  int Port() const { return listener.local_endpoint().port(); }
  // Passes on all that the client has sent, and at most this many bytes from the gateway.
  void PassOn(std::size_t& bytesFromGateway) {
    asio::error_code notYet;
    if (!client.is_open()) listener.accept(client, notYet);
    if (notYet) return;
    client.non_blocking(true);
    Move(client, gateway, 64 << 10);
    bytesFromGateway -= Move(gateway, client, bytesFromGateway);
  }

 private:
  using Socket = asio::ip::tcp::socket;
  static std::size_t Move(Socket& from, Socket& to, std::size_t most) {
    Bytes some(most);
    asio::error_code nothingThere;
    return asio::write(to, asio::buffer(some, from.read_some(asio::buffer(some), nothingThere)));
  }
  asio::io_context context;
  asio::ip::tcp::acceptor listener{context, {asio::ip::address_v4::loopback(), 0}};
  Socket client{context}, gateway{context};
};

TEST_F(SecureTransport, OnASlowLineEachPartOfTheHandshakeAndOfAnAnswerIsNoticed) {
  const Bytes answer(20'000);
  ScriptedGateway secure(
      [&](const NetworkRequest&, int) { return ScriptedGateway::Answer(answer); }, {0, certificate, key});
  SlowLine line(secure.Port());
  Trust(certificate);
  NetworkConnection connection(With("localhost", line.Port()), clock);
  const auto waitFor = [&](const std::function<bool()>& done) {
    while (!done()) {
      Pass(1);
      std::size_t nextPart = 200;
      const auto isNoticed = [&] {
        line.PassOn(nextPart);
        return done() || connection.LastActivityUtcTime() == clock->Now();
      };
      RunUntil(isNoticed, &secure);
    }
  };
  waitFor([&] { return connection.State() == NetworkState::Connected; });
  connection.Send(BuildFrame(*New<ClientServerMessageHeader>(), {}));
  waitFor([&] { return connection.HasReceivedMessage(); });
}

TEST_F(Transport, AnIdleConnectionIsKeptAliveAndGetsPushes) {
  network->OnPushMessageReceived.Add(
      {network.get(), [this](const NetworkResponse& push) { Note(push.header->service + ":" + Text(push.payload)); }});
  network->Connect(Here());
  Finish(Send("hello"));
  Pass(10.001);
  WaitForCalls(2);
  EXPECT_EQ(seen[1].header->service, "ping");
  gateway.Push(lastConnection, "news", {'!'});
  gateway.Close(lastConnection);  // frames that were received before the end still count
  RunUntil([&] { return story.ends_with("again"); });
  EXPECT_EQ(Story(), "connected hello news:! again");
}

TEST_F(Transport, AGatewayThatPushesWithoutAPauseLeavesTimeForFrames) {
  constexpr int kEnough = 500;
  int heard = 0;
  const auto push = [&] {
    gateway.Push(lastConnection, "news", {'!'});
    gateway.Poll();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the next message is there before this one is done
  };
  network->OnPushMessageReceived.Add(
      {network.get(), [&](const NetworkResponse&) {
         if (++heard < kEnough) push();
       }});
  network->Connect(Here());
  Finish(Send("hello"));
  push();
  RunUntil([&] { return heard > 0; });
  EXPECT_LT(heard, kEnough / 2) << "in one frame";
}

TEST_F(Transport, CallsWithoutAPauseLeaveTheGatewaysOwnerTimeForOtherThings) {
  constexpr int kCallers = 30, kCallsOfEach = 10;
  asio::io_context context;
  std::vector<asio::ip::tcp::socket> callers;
  const Bytes call = BuildFrame(*New<ClientServerMessageHeader>(), {});
  for (int i = 0; i < kCallers; ++i) {
    callers.emplace_back(context).connect(
        {asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(gateway.Port())});
    for (int j = 0; j < kCallsOfEach; ++j) asio::write(callers.back(), asio::buffer(call));
  }
  int answered = 0;
  gateway.OnCall = [&](const NetworkRequest&) {
    ++answered;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));  // meanwhile, more calls arrive
  };
  while (answered == 0) gateway.Poll();
  EXPECT_LT(answered, kCallers * kCallsOfEach / 2);
}

TEST_F(Transport, CancelledAndExpiredCallsAreNeverHeardOfAgain) {
  network->Connect(Here());
  const Ref<NetworkCall> inFlight = Send("dropped");
  Send("unsent")->Cancel();
  RunUntil([&] { return inFlight->Status() == NetworkCallStatus::Sent; });
  inFlight->Cancel();
  Finish(Send("heard"));
  EXPECT_EQ(Story(), "ApplicationRequestedCancellation connected ApplicationRequestedCancellation heard");

  gateway.Faults = {{NoAnswer}};
  Send("unanswered");
  const Ref<NetworkCall> stale = Send("stale");
  WaitForCalls(3);
  Pass(31);
  Finish(stale);
  EXPECT_EQ(Story(), "again DisconnectedBeforeSent DisconnectedBeforeSent");
  EXPECT_TRUE(std::ranges::none_of(
      seen, [](auto& call) { return Text(call.payload) == "stale" || Text(call.payload) == "unsent"; }));
}

TEST_F(Transport, TimeInTheBackgroundIsNoWaiting) {
  network->Connect(Here());
  gateway.Faults = {{NoAnswer}};
  Send("in flight");
  const Ref<NetworkCall> queued = Send("queued");
  WaitForCalls(1);
  network->Pause();
  Pass(3600);
  frames.Run(3);
  EXPECT_EQ(queued->Status(), NetworkCallStatus::Queued);
  network->Resume();
  Finish(queued);
  EXPECT_EQ(Story(), "connected again in flight queued");

  // The gateway fell silent before the pause. It gets the rest of the time.
  gateway.Faults.assign(2, {NoAnswer});
  const Ref<NetworkCall> late = Send("late");
  WaitForCalls(4);
  Pass(6);
  WaitForCalls(5);
  network->Pause();
  Pass(3600);
  network->Resume();
  Finish(late);
  EXPECT_EQ(Story(), "again again late");
}

TEST_F(Transport, NoCallExpiresWhileTheDeviceSleeps) {
  network->Connect(Here());
  Send("first");
  Pass(3600);
  Finish(Send("second"));
  gateway.Faults = {{NoAnswer}};
  Send("in flight");
  WaitForCalls(3);
  Pass(3600);
  Finish(Send("third"));
  gateway.Faults = {{NoAnswer}};
  Send("told of a pause");
  WaitForCalls(6);
  Pass(3600);
  network->FlushCallsBlocking(TimeSpan());
  network->Pause();
  network->Resume();
  Finish(Send("last"));
  EXPECT_EQ(Story(), "connected first second again in flight third again told of a pause last");
}

TEST_F(Transport, AClockThatIsSetBackStartsTheConnectionAnew) {
  network->Connect(Here());
  Finish(Send("before"));
  frames.Run();
  Pass(-3600);
  Finish(Send("after"));
  EXPECT_EQ(Story(), "connected before again after");
}

TEST_F(Transport, ABlockingFlushTakesAnswersAndTheNextFrameTellsOfThem) {
  network->Connect(Here());
  Finish(Send("first"));
  Send("last");
  EXPECT_FALSE(network->FlushCallsBlocking(TimeSpan::FromMilliseconds(20))) << "the gateway is not polled";
  while (seen.size() < 2 && !network->FlushCallsBlocking(TimeSpan::FromMilliseconds(1))) gateway.Poll();
  EXPECT_TRUE(network->FlushCallsBlocking(TimeSpan::FromSeconds(60)));
  EXPECT_EQ(Story(), "connected first");
  frames.Run();
  EXPECT_EQ(Story(), "last");
}

}  // namespace

}  // namespace lumaro::net

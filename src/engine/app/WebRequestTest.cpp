#include "engine/app/WebRequest.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>

#include <thread>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/app/HttpServerForTests.h"
#include "engine/loop/FrameLoop.h"

static constexpr const char* kSlowHost = "slow.example";
static std::mutex slowLookUp;
static std::atomic<bool> isLookingUp = false;

// Replaces the C library's function in this program.
extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* hints, addrinfo** found) {
  if (host && std::string_view(host) == kSlowHost) {
    isLookingUp = true;
    const std::lock_guard wait(slowLookUp);
    return EAI_FAIL;
  }
  static const auto original = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  return original(host, service, hints, found);
}

namespace engine {

static Ref<WebRequest> Finished(Ref<WebRequest> request) {
  for (int frame = 0; !request->Done() && frame < 60'000; ++frame) {
    FrameLoop::Tick(0.001f);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return request;
}

TEST(WebRequest, TellsWhatBecameOfIt) {
  using Server = HttpServerForTests;
  Server server([&](const std::string& path) -> std::string {
    if (path == "/hello") return "HTTP/1.1 200 OK\r\nX-Mood: fine \r\nContent-Length: 5\r\n\r\nhello";
    if (path == "/moved") return "HTTP/1.1 302 Found\r\nLocation: /hello\r\nContent-Length: 4\r\n\r\ngone";
    if (path == "/cut") return "HTTP/1.1 200 OK\r\nContent-Length: 500\r\n\r\nhal";
    if (path == "/much") return Server::Answer(std::string(5000, 'x'));
    return Server::Answer("nothing here", "404 Not Found");
  });
  const struct {
    std::string url;
    RequestResult result;
    int status;
    std::string_view body;
  } cases[] = {
      {server.Address() + "/hello", RequestResult::Success, 200, "hello"},
      {server.Address() + "/moved", RequestResult::Success, 200, "hello"},
      {server.Address() + "/gone", RequestResult::HttpError, 404, "nothing here"},
      {server.Address() + "/cut", RequestResult::TransportError, 200, "hal"},
      {server.Address() + "/much", RequestResult::TransportError, 200, ""},
      {"http://127.0.0.1:1/nobody", RequestResult::TransportError, 0, ""},
      {"http://example.com/plain", RequestResult::TransportError, 0, ""},
      {"http://127.0.0.1@example.com/", RequestResult::TransportError, 0, ""},
      {"ftp://127.0.0.1/old", RequestResult::TransportError, 0, ""}};
  for (const auto& each : cases) {
    Ref<WebRequest> request = WebRequest::Send(each.url, {.maximumBytes = 1000});
    EXPECT_FALSE(request->Done()) << each.url;
    Finished(request);
    EXPECT_EQ(request->result, each.result) << each.url << ": " << request->error;
    EXPECT_EQ(request->status, each.status) << each.url;
    EXPECT_EQ(std::string(request->body.begin(), request->body.end()), each.body) << each.url;
    EXPECT_EQ(request->error.empty(), each.result == RequestResult::Success) << each.url;
  }
  EXPECT_EQ(Finished(WebRequest::Send(server.Address() + "/hello"))->Header("x-mood"), "fine");
  EXPECT_EQ(Finished(WebRequest::Send(server.Address() + "/moved", {.followsRedirects = false}))->status, 302);
}

TEST(WebRequest, NoProxySeesWhatIsMeantForThisMachine) {
  const auto answer = [](const std::string&) { return HttpServerForTests::Answer("hello"); };
  const HttpServerForTests server(answer), proxy(answer);
  setenv("http_proxy", proxy.Address().c_str(), 1);
  EXPECT_EQ(Finished(WebRequest::Send(server.Address() + "/own"))->status, 200);
  unsetenv("http_proxy");
  EXPECT_TRUE(proxy.Requests().empty());
}

TEST(WebRequest, AServerThatStaysSilentHoldsNobody) {
  HttpServerForTests silent([](const std::string&) {
    std::this_thread::sleep_for(std::chrono::milliseconds(2500));
    return std::string();
  });
  EXPECT_EQ(Finished(WebRequest::Send(silent.Address(), {.timeoutSeconds = 1}))->result, RequestResult::TransportError);
  const Ref<WebRequest> dead = WebRequest::Send(silent.Address(), {.timeoutSeconds = 0, .secondsWithoutData = 1});
  EXPECT_TRUE(Finished(dead)->error.starts_with("Operation too slow")) << dead->error;
  const Ref<WebRequest> aborted = WebRequest::Send(silent.Address());
  {
    const WebRequest::AbortWhenLeft stoppedTask(aborted);
  }
  EXPECT_EQ(Finished(aborted)->error, "Aborted");
}

// A look-up cannot be ended. This one takes until the end of the test.
TEST(WebRequest, AnAbortedOneHoldsNoOtherWhileItsHostIsLookedUp) {
  const HttpServerForTests server([](const std::string&) { return HttpServerForTests::Answer("hello"); });
  const std::lock_guard untilTheEnd(slowLookUp);
  const Ref<WebRequest> aborted = WebRequest::Send(Concat("https://", kSlowHost));
  for (int wait = 0; !isLookingUp && wait < 10'000; ++wait) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  ASSERT_TRUE(isLookingUp);
  {
    const WebRequest::AbortWhenLeft stoppedTask(aborted);
  }
  EXPECT_EQ(Finished(aborted)->error, "Aborted");
  EXPECT_EQ(Finished(WebRequest::Send(server.Address()))->status, 200);
}

TEST(WebRequest, ReadsNoFilesButTheApps) {
  const std::string own = Application::PersistentDataPath() + "/note.txt";
  WriteFile(own, Bytes{'h', 'i'});
  EXPECT_EQ(Finished(WebRequest::Send("file://" + own))->body, (Bytes{'h', 'i'}));
  for (const std::string& path :
       {std::string("/etc/hostname"), Application::PersistentDataPath() + "/../../../etc/hostname", own + "2"})
    EXPECT_EQ(Finished(WebRequest::Send("file://" + path))->result, RequestResult::TransportError) << path;
}

}  // namespace engine

#include "core/testing/TemporaryFiles.h"
#include "data/ChecksumCalculator.h"
#include "data/DrovikJson.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "engine/app/HttpServerForTests.h"
#include "game/services/remoteconfig/CMSManager.h"
#include "game/services/remoteconfig/CMSService.h"
#include "model/remoteconfig.h"
#include "net/patches/BinaryPatchUtil.h"
#include "net/testing/Wire.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro {

namespace {

using remoteconfig::RemoteConfig;

std::string Text(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }

Bytes Database(const std::string& version) {
  DrovikRoot root;
  auto database = New<RemoteConfig>(root);
  database->version = version;
  return ToBytes(*database);
}

std::string Listed(const Allocations& allocations) {
  std::string text;
  for (const ABTestUserAllocation& allocation : allocations)
    text += Concat(allocation.abTestId, ":", allocation.variantId, " ");
  return text;
}

Task<> Download(std::string url) { co_await CMSDownload::Fetch(url, {}); }

// The game ships with version 1, and the server has version 2.
class Fetching : public net::HubOnWire {
 protected:
  void SetUp() override {
    files.baked["RemoteConfig"] = Text(shipped);
    MakeHub();
    hub->Register(service);
    Connect({Here()});
  }

  net::NetworkResponse Serve(const net::NetworkRequest& call) override {
    auto body = New<cms::GetCMSMetaInfoResp>();
    body->serverCmsMetaInfos.Add(offer);
    body->abTestUserAllocation = ConfigVersionUtils::GetAbTestUserAllocations("+colour=red");
    auto answer = New<net::BatchResponse>();
    answer->responses.Add(New<rpc::Response>());
    answer->responses[0].id = FromBytes<net::BatchRequest>(call.payload)->requests[0].id;
    answer->responses[0].body = ToBytes(*body);
    return net::ScriptedGateway::Answer(ToBytes(*answer));
  }

  // Returns the requests to the web server, the errors, and the version in use.
  std::string Fetch(const std::string& patchPath, const std::string& wholePath, bool applyImmediate = true) {
    offer->type = "RemoteConfig";
    offer->version = "2";
    offer->checksum = ChecksumCalculator::Calc(published);
    offer->patchUrl = patchPath.empty() ? "" : web.Address() + patchPath;
    offer->contentUrl = wholePath.starts_with("/") ? web.Address() + wholePath : wholePath;
    const std::size_t before = web.Requests().size();
    const CMSManager::FetchOptions options{
        applyImmediate, {}, {diary.get(), [this](const CMSError& error) { diary->Add(Concat(error.Code, " ")); }}};
    const TaskHandle fetching = hub->StartCoroutine(New<CMSManager>(service)->Fetch(hub, {handle}, options));
    RunUntil([&] {
      frames.Run(1, 1);
      return fetching.Done();
    });
    std::string story;
    const std::vector<std::string> asked = web.Requests();
    for (const std::string& path : std::span(asked).subspan(before)) story += path + " ";
    return story + Told() + "v" + handle->Version();
  }
  void Restart() { handle = New<ConfigHandle<RemoteConfig>>(root, bakedRoot); }

  TemporaryFiles files;
  const Bytes shipped = Database("1"), published = Database("2");
  const OrderedMap<std::string, std::string> pages = {
      {"/patch", Text(net::BinaryPatchUtil::Create(shipped, published, "gz"))},
      {"/wrong-patch", Text(net::BinaryPatchUtil::Create(shipped, Database("3"), "gz"))},
      {"/whole?a.gz", Text(published)},
      {"/whole.gz?a", Text(net::NetworkUtils::Compress(published))},
      {"/other", Text(Database("3"))},
      {"/noise.gz", "noise"},
      {"/empty", ""}};
  const HttpServerForTests web{[this](const std::string& path) {
    return pages.contains(path) ? HttpServerForTests::Answer(pages.at(path))
                                : HttpServerForTests::Answer("", "404 Not Found");
  }};
  DrovikRoot root, bakedRoot;
  Ref<ConfigHandle<RemoteConfig>> handle = New<ConfigHandle<RemoteConfig>>(root, bakedRoot);
  const Ref<CMSService> service = New<CMSService>(serverClock);
  const Ptr<CMSMetaInfo> offer = New<CMSMetaInfo>();
};

TEST_F(Fetching, APatchIsTriedFirstAndNothingUnverifiedIsKept) {
  const struct {
    const char *patch, *whole, *story;
  } cases[] = {
      {"/patch", "/whole?a.gz", "/patch v2"},
      {"", "/whole?a.gz", "/whole?a.gz v2"},
      {"/wrong-patch", "/whole.gz?a", "/wrong-patch /whole.gz?a v2"},
      {"/other", "/whole.gz?a", "/other /whole.gz?a v2"},
      {"/gone", "/whole.gz?a", "/gone /gone /gone /whole.gz?a v2"},
      {"", "/empty", "/empty /empty /empty 60100 v1"},
      {"", "/noise.gz", "/noise.gz 60100 v1"},
      {"", "file:///etc/passwd", "60100 v1"},
      {"", "/other", "/other 60101 v1"}};
  for (auto& c : cases) {
    EXPECT_EQ(Fetch(c.patch, c.whole), c.story);
    Restart();
    EXPECT_TRUE(std::string_view(c.story).ends_with(handle->Version())) << c.story;
    handle->DeleteCached();
    Restart();
  }
}

TEST_F(Fetching, WithoutAnOldVersionThereIsNothingToPatch) {
  files.baked.clear();
  Restart();
  EXPECT_EQ(Fetch("/patch", "/whole?a.gz"), "/whole?a.gz v2");
}

TEST_F(Fetching, WhatIsNotAppliedWaitsForTheNextStartAndIsNotFetchedAgain) {
  EXPECT_EQ(Fetch("/patch", "/gone", /*applyImmediate=*/false), "/patch v1");
  Restart();
  EXPECT_EQ(Fetch("/patch", "/gone"), "v2");
  EXPECT_EQ(Listed(CMSABTestStorage::GetAllocations("anna")), "colour:red ");
  CMSABTestStorage::SaveAllocations("anna", std::nullopt);
  EXPECT_EQ(Listed(CMSABTestStorage::GetAllocations("anna")), "");
}

TEST_F(Fetching, WhatTheLastSessionOnlySavedIsNotFetchedAgain) {
  EXPECT_EQ(Fetch("/patch", "/gone", /*applyImmediate=*/false), "/patch v1");
  EXPECT_EQ(Fetch("/patch", "/gone"), "v2");
}

TEST_F(Fetching, AStoppedDownloadClosesItsConnection) {
  // A server that accepts the connection and never answers.
  const int listener = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
  socklen_t size = sizeof address;
  ASSERT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
  ASSERT_EQ(listen(listener, 1), 0);
  getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
  const TaskHandle download = hub->StartCoroutine(Download(Concat("http://127.0.0.1:", ntohs(address.sin_port), "/a")));
  const int connection = accept(listener, nullptr, nullptr);

  hub->StopCoroutine(download);
  const timeval patience{.tv_sec = 15, .tv_usec = 0};  // half of the download's own timeout
  setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  char request[1024];
  ssize_t received = 0;
  do received = recv(connection, request, sizeof request, 0);
  while (received > 0);
  EXPECT_EQ(received, 0);
  close(connection);
  close(listener);
}

TEST(ABTests, AVersionNamesTheVariantsThatItHolds) {
  const struct {
    const char *version, *allocations;
  } cases[] = {
      {"1.0.7+t1=A;t2=B", "t1:A t2:B "}, {"1.0.7", ""},    {"1.0.7+", ""}, {"t1=A", ""}, {"1+;;t1=A;", "t1:A "},
      {"1+t1=A=B;t2=C", "t2:C "},        {"1+t1=", "t1: "}};
  for (auto& c : cases)
    EXPECT_EQ(Listed(ConfigVersionUtils::GetAbTestUserAllocations(c.version)), c.allocations) << c.version;
}

}  // namespace

}  // namespace lumaro

#include <gtest/gtest.h>
#include <zlib.h>

#include <deque>
#include <filesystem>
#include <future>
#include <thread>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/app/BackgroundLoading.h"
#include "engine/app/HttpExchange.h"
#include "engine/app/HttpServerForTests.h"
#include "engine/assets/BundleRequest.h"
#include "engine/assets/PackWriter.h"
#include "engine/assets/SceneManager.h"
#include "engine/assets/TextAsset.h"
#include "engine/loop/FrameLoop.h"

namespace engine {

static Bytes Text(std::string_view text) { return {text.begin(), text.end()}; }

template <class T>
static Ref<T> Finished(Ref<T> operation) {
  EXPECT_FALSE(operation->Done()) << "whoever tries again at once would do so without end";
  for (int frame = 0; !operation->Done() && frame < 60'000; ++frame) {
    FrameLoop::Tick(0.001f);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return operation;
}

TEST(AssetBundle, ItsAssetsFindEachOtherAndLeaveTogether) {
  PackWriter writer;
  writer.SetHoldsScenes();
  writer.Add("texts/greeting.txt", "greeting", "", Text("hello"));
  writer.Add("parts/Lid.json", "", "", Text(R"({"name": "Lid"})"));
  writer.Add(
      "scenes/Garden.json", "", "", Text(R"({"children": [{"name": "Box", "children": [{"use": "parts/Lid"}]}]})"));
  writer.Add("broken.json", "", "", Text("{"));
  const std::string path = Application::PersistentDataPath() + "/garden.bundle";
  WriteFile(path, writer.Finish());

  EXPECT_FALSE(Finished(AssetBundle::OpenAsync(path + "2"))->asset);
  Ref<AssetBundle> bundle = Finished(AssetBundle::OpenAsync(path))->asset;
  ASSERT_TRUE(bundle);
  Ref<TextAsset> greeting = As<TextAsset>(Finished(bundle->LoadAsync("texts/greeting.txt"))->asset);
  EXPECT_EQ(greeting->Text(), "hello");
  EXPECT_EQ(bundle->Load("greeting"), greeting) << "the catalogue's name for it";
  EXPECT_FALSE(bundle->Load("texts/farewell.txt"));
  EXPECT_FALSE(bundle->Load("broken.json"));

  SceneManager::LoadScene("Garden");
  FrameLoop::Tick(0.1f);
  ASSERT_EQ(SceneManager::ActiveScene()->RootObjects().size(), 1u);
  EXPECT_EQ(SceneManager::ActiveScene()->RootObjects()[0]->Transform()->Child(0)->Name(), "Lid");

  bundle->Unload(/*withLoadedObjects=*/true);
  EXPECT_FALSE(greeting) << "who still shows it sees that it has gone";
  EXPECT_FALSE(bundle->Load("texts/greeting.txt"));
  EXPECT_FALSE(AssetBundle::FindInOpen("Garden"));
}

TEST(AssetBundle, ItMayCloseWhileALargeAssetIsRead) {
  *loadsInBackground = true;
  PackWriter writer;
  const std::string song(100'000, 'a');
  writer.Add("song.txt", "", "", Text(song));
  const std::string path = Application::PersistentDataPath() + "/song.bundle";
  WriteFile(path, writer.Finish());
  const Ref<AssetBundle> bundle = Finished(AssetBundle::OpenAsync(path))->asset;
  const Ref<AssetLoad<EngineObject>> first = bundle->LoadAsync("song.txt"), second = bundle->LoadAsync("song.txt");
  Finished(first);
  FrameLoop::Tick(0.1f);
  WaitForIdleWorkers();
  FrameLoop::Tick(0.1f);
  EXPECT_EQ(As<TextAsset>(first->asset.get())->Text(), song);
  EXPECT_EQ(second->asset, first->asset);

  const Ref<AssetBundle> again = Finished(AssetBundle::OpenAsync(path))->asset;
  const Ref<AssetLoad<EngineObject>> late = again->LoadAsync("song.txt");
  FrameLoop::Tick(0.1f);  // another thread reads the file
  again->Unload(/*withLoadedObjects=*/true);
  FrameLoop::Tick(0.1f);
  EXPECT_TRUE(late->Done());
  EXPECT_FALSE(late->asset);
}

class BundleRequestTest : public testing::Test {
 protected:
  BundleRequestTest() {
    PackWriter writer;
    writer.Add("a.txt", "", "", Text("content"));
    content = writer.Finish();
    crc = static_cast<std::uint32_t>(crc32_z(0, content.data(), content.size()));
  }
  Ref<BundleRequest> Fetch(const std::string& path, std::uint32_t wanted) {
    return Finished(BundleRequest::Fetch(server.Address() + path, version, wanted));
  }

  Bytes content;
  std::uint32_t crc;
  BundleCache::Version version{1, 2, 3};
  std::deque<std::string> nextAnswers;  // sent before the normal ones
  HttpServerForTests server{[this](const std::string& path) {
    if (!nextAnswers.empty()) {
      const std::string answer = nextAnswers.front();
      nextAnswers.pop_front();
      return answer;
    }
    if (path == "/gone.bundle") return HttpServerForTests::Answer("", "404 Not Found");
    if (path == "/page.bundle") return HttpServerForTests::Answer("<html>Log in to this network</html>");
    return HttpServerForTests::Answer({reinterpret_cast<const char*>(content.data()), content.size()});
  }};
};

TEST_F(BundleRequestTest, DownloadsOnceAndKeepsOnlyWhatIsWhole) {
  EXPECT_EQ(Fetch("/gone.bundle", 0)->result, RequestResult::HttpError);
  EXPECT_EQ(Fetch("/page.bundle", 0)->result, RequestResult::DataError);
  EXPECT_FALSE(BundleCache::IsCached("page.bundle", version));
  EXPECT_EQ(Fetch("/a.bundle", crc + 1)->result, RequestResult::DataError);
  EXPECT_FALSE(BundleCache::IsCached("a.bundle", version));

  EXPECT_EQ(As<TextAsset>(Fetch("/a.bundle", crc)->asset->Load("a.txt"))->Text(), "content");
  const std::size_t requests = server.Requests().size();
  EXPECT_TRUE(Fetch("/a.bundle", 0)->asset);
  EXPECT_EQ(server.Requests().size(), requests) << "it was in the cache";

  Bytes lacksEnd = content;
  lacksEnd.back() = 0;
  for (const auto damaged : {std::span(content).first(20), std::span<std::uint8_t>(lacksEnd)}) {
    WriteFile(BundleCache::PathOf("a.bundle", version), damaged);
    EXPECT_EQ(As<TextAsset>(Fetch("/a.bundle", crc)->asset->Load("a.txt"))->Text(), "content");
  }
  EXPECT_EQ(server.Requests().size(), requests + 2);
}

TEST_F(BundleRequestTest, ABrokenDownloadGoesOnWhereItHasStopped) {
  const std::string whole(content.begin(), content.end());
  const std::size_t half = whole.size() / 2;
  const std::string start = HttpServerForTests::Answer(whole), rest = whole.substr(half);
  const struct {
    std::string secondAnswer;
    int attempts;
    const char* why;
  } cases[] = {
      {HttpServerForTests::Answer(rest, "206 Partial Content"), 2, "the rest"},
      {HttpServerForTests::Answer(whole), 2, "a server that sends only whole files"},
      {HttpServerForTests::Answer("", "416 Range Not Satisfiable"), 3, "the server's file has become shorter"},
      {HttpServerForTests::Answer(std::string(rest.size(), 'x'), "206 Partial Content"), 3, "another file's rest"}};
  for (const auto& c : cases) {
    const std::string name = Concat(&c - cases, ".bundle");
    nextAnswers = {start.substr(0, start.size() - rest.size()), c.secondAnswer};
    EXPECT_EQ(Fetch("/" + name, crc)->result, RequestResult::TransportError) << c.why;
    int attempts = 2;
    while (!Fetch("/" + name, crc)->asset && attempts < 9) ++attempts;
    EXPECT_EQ(attempts, c.attempts) << c.why;
    EXPECT_EQ(server.FirstByte(), attempts == 2 ? half : 0) << c.why;
    const std::filesystem::directory_iterator files(BundleCache::Folder() + "/" + name);
    EXPECT_EQ(std::distance(begin(files), end(files)), 1) << "the first part is deleted";
  }
}

TEST_F(BundleRequestTest, TheEndOfTheGameKeepsWhatHasArrived) {
  const std::string answer = HttpServerForTests::Answer(std::string(content.begin(), content.end()));
  nextAnswers = {answer.substr(0, answer.size() - 10)};
  BundleRequest::Fetch(server.Address() + "/a.bundle", version, crc);
  while (server.Requests().empty()) FrameLoop::Tick(0.001f);
  while (IsAnyHttpExchangeRunning()) std::this_thread::yield();
  FrameLoop::Quit();
  const Bytes part = ReadFile(BundleCache::PathOf("a.bundle", version) + ".part").value_or(Bytes());
  EXPECT_EQ(part, Bytes(content.begin(), content.end() - 10));
}

// If the window is minimised, a download can end without a frame that takes it.
TEST_F(BundleRequestTest, APartThatIsWholeIsNotAskedForAgain) {
  const std::string path = BundleCache::PathOf("a.bundle", version);
  BundleCache::MakeRoom(path, content.size());
  WriteFile(path + ".part", content);
  nextAnswers = {HttpServerForTests::Answer("", "416 Range Not Satisfiable")};
  EXPECT_TRUE(Fetch("/a.bundle", crc)->asset);
}

TEST_F(BundleRequestTest, AFullDiskIsAFailure) {
  WriteFile(BundleCache::Folder(), {});  // a file in the way of the folder, so nothing can be written
  Ref<BundleRequest> request = Fetch("/a.bundle", crc);
  EXPECT_EQ(request->result, RequestResult::DataError);
  EXPECT_FALSE(request->error.empty());
  EXPECT_FALSE(request->asset);
}

static std::string Store(std::string_view name, const BundleCache::Version& version, std::size_t bytes = 1) {
  const std::string path = BundleCache::PathOf(name, version);
  BundleCache::MakeRoom(path, bytes);
  WriteFile(path, Bytes(bytes));
  return path;
}

TEST(BundleCache, KeepsVersionsApartAndStaysInItsFolder) {
  const BundleCache::Version one{1}, two{2};
  for (const BundleCache::Version& version : {one, two}) Store("a.bundle", version);
  Store("b.bundle", one);
  BundleCache::ClearOtherVersions("a.bundle", two);
  EXPECT_FALSE(BundleCache::IsCached("a.bundle", one));
  EXPECT_TRUE(BundleCache::IsCached("a.bundle", two));
  BundleCache::ClearVersions("a.bundle");
  EXPECT_FALSE(BundleCache::IsCached("a.bundle", two));

  BundleCache::ClearVersions("..");
  EXPECT_THROW(BundleCache::PathOf("../../note", one), Error);
  EXPECT_TRUE(BundleCache::IsCached("b.bundle", one));
  EXPECT_TRUE(BundleCache::Clear(TimeSpan::FromSeconds(60)));
  EXPECT_TRUE(BundleCache::IsCached("b.bundle", one)) << "it is younger than a minute";
  EXPECT_TRUE(BundleCache::Clear());
  EXPECT_FALSE(BundleCache::IsCached("b.bundle", one));
}

TEST(BundleCache, DeletesTheBundleThatWasNotReadForTheLongestTime) {
  const BundleCache::Version version{1};
  const std::string old = Store("old.bundle", version, 1000);
  Store("used.bundle", version, 1000);
  std::filesystem::last_write_time(old, std::filesystem::file_time_type::clock::now() - std::chrono::hours(1));
  BundleCache::MakeRoom(BundleCache::PathOf("new.bundle", version), BundleCache::kMostBytes - 1500);
  EXPECT_FALSE(BundleCache::IsCached("old.bundle", version));
  EXPECT_TRUE(BundleCache::IsCached("used.bundle", version));
}

// Each download is first written to a second file, which is then renamed.
TEST(BundleCache, HasRoomForSeveralDownloadsAtOnce) {
  BundleCache::Folder();  // the game creates the folder before it starts any thread
  std::vector<std::future<void>> downloads;
  for (std::uint8_t thread = 1; thread <= 4; ++thread)
    downloads.push_back(std::async(std::launch::async, [thread] {
      for (int i = 0; i < 200; ++i) {
        const std::string path = BundleCache::PathOf(Concat("song-", i, ".bundle"), {thread});
        BundleCache::MakeRoom(path, BundleCache::kMostBytes);  // looks at all files
        WriteFile(path, Bytes{1});
      }
    }));
  for (std::future<void>& download : downloads) EXPECT_NO_THROW(download.get());
}

}  // namespace engine

#include <gtest/gtest.h>

#include <filesystem>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/logging/testing/TlsCollector.h"
#include "game/app/performance/reports/FileWriter.h"
#include "game/app/performance/reports/ReportStatistics.h"
#include "game/app/performance/reports/TcpWriterUtils.h"

namespace lumaro {

namespace {

class ReportsTest : public testing::Test {
 protected:
  ReportsTest() {
    Application::Start({});
    folder = Application::PersistentDataPath();
  }
  ~ReportsTest() override { FrameLoop::Quit(); }

  template <class Bucket>
  static RecorderEvents One(Bucket bucket) {
    return {std::make_shared<Bucket>(std::move(bucket))};
  }
  std::string Read(const std::string& name) const {
    const std::optional<Bytes> bytes = ReadFile(Concat(folder, "/", name));
    return bytes ? std::string(bytes->begin(), bytes->end()) : "(no file)";
  }
  // Returns the fields that a writer adds to the common ones.
  template <class Writer, class Bucket>
  std::string ValuesOf(Bucket bucket) const {
    Writer(Concat(folder, "/")).WriteAsync(One(std::move(bucket)), {}, {});
    const std::string line = Read("a.json");
    const std::string common = R"("event":"a",)";
    const auto start = line.find(common);
    return start == line.npos ? line : line.substr(start + common.size(), line.size() - start - common.size() - 3);
  }

  std::string folder;
};

struct AllFramesFileWriter {
  explicit AllFramesFileWriter(const std::string& prefix) : writer(prefix, /*outputsAllFrames=*/true) {}
  void WriteAsync(const RecorderEvents& events, const std::function<void()>& done, const RecorderEventData& game) {
    writer.WriteAsync(events, done, game);
  }
  FrameRateFileWriter writer;
};

}  // namespace

TEST_F(ReportsTest, ValuesHaveTheFormThatTheCollectorCompares) {
  const std::pair<ReportValue, const char*> cases[] = {
      {std::monostate(), "null"},
      {true, "true"},
      {-7, "-7"},
      {std::int64_t{1} << 53, "9007199254740992"},
      {(std::int64_t{1} << 53) + 1, R"("9007199254740993")"},
      {std::numeric_limits<std::int64_t>::max(), R"("9223372036854775807")"},
      {0.1f, "0.1"},
      {1 / 3.0f, "0.333333343"},
      {0.00001f, "1E-05"},
      {12345678.0f, "12345678"},
      {2e10f, "2E+10"},
      {0.0f, "0"},
      {0.1, "0.1"},
      {0.1 + 0.2, "0.30000000000000004"},
      {1e15, "1E+15"},
      {std::numeric_limits<double>::quiet_NaN(), "null"},
      {-std::numeric_limits<float>::infinity(), "null"},
      {std::string("a \"b\" \\ \n\t\x01 <é𝄞"), R"("a \"b\" \\ \n\t\u0001 \u003C\u00E9\uD834\uDD1E")"},
      {std::string("\xFF!"), R"("\uFFFD!")"},
      {std::vector<std::int32_t>{60, 61}, "[60,61]"},
      {std::vector<float>{0.5f, 1, -2}, "[0.5,1,-2]"},
      {std::vector<float>(), "[]"}};
  for (const auto& [value, json] : cases) {
    ReportFields fields;
    fields.Add("v", value);
    EXPECT_EQ(WriteReportLine(fields), Concat(R"({"@perf":{"v":)", json, "}}\n"));
  }
}

TEST_F(ReportsTest, EachMeasurementTellsItsOwnValues) {
  TimerBucket timer("a", {});
  EXPECT_EQ(ValuesOf<TimersFileWriter>(timer), R"("time":0,"totalTimeMs":0,"maxTimeMs":0,"averageTimeMs":null)");
  CountBucket counter("a", {});
  counter.Count = 7;
  EXPECT_EQ(ValuesOf<CounterFileWriter>(counter), R"("count":"7")");
  CpuBucket cpu("a", {});
  EXPECT_EQ(ValuesOf<CpuFileWriter>(cpu), R"("averageFrequency":0)");
  for (const int frequency : {1000, 1001}) cpu.Frequencies.push_back(frequency);
  EXPECT_EQ(ValuesOf<CpuFileWriter>(cpu), R"("averageFrequency":1000)");
  BatteryLevelBucket battery("a", {});
  for (const float level : {1.0f, 0.9f, 0.75f}) battery.BatteryLevels.push_back(level);
  EXPECT_EQ(ValuesOf<BatteryLevelFileWriter>(battery), R"("totalConsumption":-0.25)");

  FrameBucket frames("a", {});
  EXPECT_TRUE(ValuesOf<AllFramesFileWriter>(frames).starts_with(
      R"("averageFrameTime":0,"averageFPS":null,"allFrames":[],"bucket_0_5":0,)"));
  frames.Frames.assign(45, 1 / 60.0f);
  const std::string steady = ValuesOf<AllFramesFileWriter>(frames);
  EXPECT_NE(steady.find(R"("allFrames":[60,60],)"), steady.npos) << steady;
  EXPECT_NE(steady.find(R"("bucket_51_55":0,"bucket_56_60":45,"bucket_61_65":0,)"), steady.npos) << steady;
  frames.Frames.assign(1, 1 / 120.0f);
  EXPECT_TRUE(ValuesOf<FrameRateFileWriter>(frames).ends_with(R"("bucket_71_120":1,"bucket_120_240":1)"));

  MemoryBucket memory("a", {});
  for (const int used : {100, 200, 301})
    memory.Frames.push_back({.ManagedUsedHeapSize = used, .GarbageCollections = used});
  const std::string sizes = ValuesOf<MemoryFileWriter>(memory);
  EXPECT_TRUE(sizes.starts_with(R"("averageManagedMemoryUsed":200,"maxManagedMemoryUsed":301,)")) << sizes;
  EXPECT_TRUE(sizes.ends_with(R"("maxTempAllocatorSize":0,"garbageCollections":201)")) << sizes;

  CameraBucket camera("a", {});
  for (int i = 0; i < 31; ++i) {
    camera.Position.push_back({static_cast<float>(i), 0, 2});
    camera.Forward.push_back({0, 0, i < 29 ? 1.0f : -1.0f});
  }
  EXPECT_EQ(ValuesOf<CameraFileWriter>(camera), R"("position":[14.5,0,2,30,0,2],"forward":[0,0,0,0,0,-1])");
}

TEST_F(ReportsTest, AReportNamesDeviceGameAndEventAndOverwritesNothing) {
  CountBucket event("Song-7_<é>/..", {{"mode", "x"}});
  int completed = 0;
  CounterFileWriter writer(Concat(folder, "/count-"));
  writer.WriteAsync(One(event), [&completed] { ++completed; }, {{"build", "9"}});
  const std::string line = Read("count-Song-7_<é>_...json");
  EXPECT_TRUE(line.starts_with(R"({"@perf":{"deviceType":"Handheld","platform":"Android","os":")")) << line;
  EXPECT_NE(
      line.find(R"("type":"Count","event":"Song-7_\u003C\u00E9>/..","build":"9","mode":"x","count":"0"}})"), line.npos)
      << line;
  EXPECT_THROW(writer.WriteAsync(One(event), {}, {{"mode", "y"}}), Error);
  EXPECT_THROW(writer.WriteAsync(One(event), {}, {{"os", "y"}}), Error);
  EXPECT_THROW(writer.WriteAsync(One(TimerBucket("a", {})), {}, {}), Error);
  CounterFileWriter nowhere(Concat(folder, "/missing/"));
  nowhere.WriteAsync(One(event), [&completed] { ++completed; }, {});
  EXPECT_EQ(completed, 2);
}

TEST_F(ReportsTest, ReportsGoOnlyToACollectorThatIsTrusted) {
  TlsCollector collector(folder);
  CollectorAddress address{.Host = "localhost", .Port = collector.Port(), .TrustedRoots = collector.RootsFile()};
  int completed = 0;
  auto send = [&](const char* event, const CollectorAddress& to) {
    CounterElasticWriter(to).WriteAsync(One(CountBucket(event, {})), [&completed] { ++completed; }, {});
  };
  CollectorAddress untrusted = address;
  untrusted.TrustedRoots = "/etc/ssl/certs/ca-certificates.crt";
  send("untrusted", untrusted);
  send("unencrypted", {.Host = "203.0.113.7", .Port = 80, .IsSSL = false, .TrustedRoots = {}});
  send("the build names no collector", TcpWriterUtils::AddressOf());
  send("a", address);
  const std::vector<std::string> lines = collector.WaitForLines(1);
  ASSERT_EQ(lines.size(), 1u);
  EXPECT_TRUE(lines[0].ends_with(R"("event":"a","count":"0"}})")) << lines[0];
  EXPECT_EQ(completed, 4) << "a line that fails does not stop the next";
}

// Each line would wait as long as the first, on a thread that also loads the game's files.
TEST_F(ReportsTest, ACollectorThatDoesNotAnswerStopsTheReport) {
  TlsCollector collector(folder, /*port=*/0, {.readsAtFirst = false});  // and takes no second connection
  const CollectorAddress address{
      .Host = "localhost",
      .Port = collector.Port(),
      .TrustedRoots = collector.RootsFile(),
      .ConnectTimeout = TimeSpan::FromMilliseconds(100)};
  const auto event = std::make_shared<CountBucket>("a", RecorderEventData());
  int completed = 0;
  EXPECT_THROW(
      CounterElasticWriter(address).WriteAsync({event, event, event}, [&completed] { ++completed; }, {}), Error);
  EXPECT_LT(completed, 3);
}

}  // namespace lumaro

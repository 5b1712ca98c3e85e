#include <gtest/gtest.h>

#include <filesystem>

#include "core/callbacks/Unhandled.h"
#include "core/storage/AppFiles.h"
#include "core/storage/Files.h"
#include "core/testing/Frames.h"
#include "core/text/Utf16.h"
#include "engine/app/Application.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/logging/EngineLogHandler.h"
#include "game/app/logging/GameLogging.h"

namespace lumaro {

namespace {

struct BuildWithCollector final : AppFiles {
  std::string DataFolder() const override { return Application::PersistentDataPath(); }
  std::optional<std::string> BakedResource(const std::string& name) const override {
    if (name == "BuildSettings") return R"({"LOGSTASH_PATH":"localhost"})";
    return {};
  }
};

class GameLoggingTest : public testing::Test {
 protected:
  GameLoggingTest() {
    Application::Start({});
    AppFiles::Install(&files);
    container.Bind<IPrefsStorage>().From<MemoryPrefsStorage>();
    container.Bind<GameLogging>();
    container.Initialize();
    logging = container.Resolve<GameLogging>();
    logging->Initialise();
  }
  ~GameLoggingTest() override {
    container.Destroy();
    AppFiles::Install(nullptr);
  }
  // Returns the waiting records. There is no collector at the address, so all of them are still files.
  std::string Records() const {
    std::string text;
    for (auto& file : std::filesystem::directory_iterator(Application::PersistentDataPath() + "/LogstashSender")) {
      Bytes bytes = *ReadFile(file.path());
      text.append(bytes.begin(), bytes.end());
    }
    return text;
  }

  BuildWithCollector files;
  DiContainer container;
  GameLogging* logging = nullptr;
};

void ExpectAll(const std::string& text, std::initializer_list<const char*> parts) {
  for (const char* part : parts) EXPECT_NE(text.find(part), text.npos) << part << "\nin " << text;
}

}  // namespace

TEST_F(GameLoggingTest, AnUncaughtExceptionReachesTheCollectorAndTheErrorHandling) {
  std::string heard;
  EngineLog::Received().Add({&container, [&](const EngineLogMessage& message) { heard += message.text; }});
  logging->InjectPlayerDataToLogstash("Ada", "c7", "12+A=b", "prod", 3);
  Logger::InfoCh("UI", "opening the shop");
  ReportUnhandled(std::make_exception_ptr(Error("no such song")), "task");
  ExpectAll(Records(), {"\"@message\":\"no such song (uncaught, in a task)\\nStack Track:",
                        R"("game":"Rondel","id":null,"clide":"c7","profileName":"Ada")", R"("playerHubStatus":3)",
                        R"("stackTrace":")", R"(UI\topening the shop\n)"});
  EXPECT_EQ(heard, "");
  FrameLoop::Tick(0);
  EXPECT_EQ(heard, "no such song (uncaught, in a task)");
}

TEST_F(GameLoggingTest, TheEnginesLogIsPartOfTheGames) {
  const struct {
    EngineLogKind kind;
    const char *text, *stack;
    LogLevel level;
    int code;
  } cases[] = {
      {EngineLogKind::Warning, "slow", "", LogLevel::Warn, 0},
      {EngineLogKind::Log, "loaded", "at Load", LogLevel::Info, 0},
      {EngineLogKind::Error, "egl_bad_native_window", "at Draw", LogLevel::Error, SharedErrorCodes::EGL_ERROR},
      {EngineLogKind::Assertion, "broken", "at Draw", LogLevel::Error, StringHash32("at Draw")}};
  for (auto& c : cases) {
    EngineLog::Write(c.kind, c.text, c.stack);
    LogEntry entry = Logger::Ring()->GetLatestLines(1).at(0);
    EXPECT_EQ(entry.level, c.level) << c.text;
    EXPECT_EQ(entry.errorCode, c.code) << c.text;
    EXPECT_EQ(entry.source, LogSource::EngineLog);
  }
}

TEST_F(GameLoggingTest, AnUncaughtErrorHasTheCodeOfThePlaceThatMadeIt) {
  auto codeOf = [](const Error& error) {
    ReportUnhandled(std::make_exception_ptr(error), "task");
    return Logger::Ring()->GetLogLineReverse(0).errorCode;
  };
  std::vector<int> codes;
  for (const char* text : {"Missing object: Song", "Another text"}) codes.push_back(codeOf(Error(text)));
  EXPECT_EQ(codes[0], codes[1]);
  EXPECT_NE(codes[0], codeOf(Error("Missing object: Song"))) << "another place";
  EngineLog::Write(EngineLogKind::Error, "no place");
  EXPECT_GE(Logger::Ring()->GetLogLineReverse(0).errorCode, 900'000'000);
}

TEST(EngineErrorCodes, AnUpdateOfTheSystemChangesNone) {
  const auto codeAt = [](const char* stack) {
    return DefaultEngineLogErrorCodeGenerator().GenerateErrorCode({EngineLogKind::Error, "broken", stack});
  };
  EXPECT_EQ(codeAt("play+0x3f1c\nlibc.so.6+0x2724a\n"), codeAt("play+0x3f1c\nlibc.so.6+0x27305\n"));
  EXPECT_NE(codeAt("play+0x3f1c\nlibc.so.6+0x2724a\n"), codeAt("play+0x3f20\nlibc.so.6+0x2724a\n"));
}

TEST_F(GameLoggingTest, TheCaptureCanWaitForTheFrameAndBeSwitchedOff) {
  auto newest = [] { return Logger::Ring()->GetLogLineReverse(0); };
  EngineLogHandler::Install(/*multiThreaded=*/false);
  EngineLog::Write(EngineLogKind::Log, "loaded");
  EXPECT_NE(newest().message, "loaded");
  FrameLoop::Tick(0);
  EXPECT_EQ(newest().message, "loaded");
  EXPECT_EQ(newest().repetitions, 1u);

  EngineLogHandler::SetEngineLogsToLogger(false);
  EngineLog::Write(EngineLogKind::Log, "unheard");
  FrameLoop::Tick(0);
  EXPECT_EQ(newest().message, "loaded");
}

TEST_F(GameLoggingTest, ReportsBeginWithTheDeviceAndTheNewestLine) {
  Logger::WarnCh("Net", "first");
  Logger::Info("second");
  std::string report = GameLogging::GetFormattedLogs();
  ExpectAll(
      report, {"Device Type: Handheld\n", "App Version: 36.1.5.9547\n", " -  Info second\n", " - Net Warn first\n"});
  EXPECT_LT(report.find("second"), report.find("first"));
}

TEST_F(GameLoggingTest, DevelopersSeeWhoLogged) {
  auto hasStack = [] {
    Logger::Info("here");
    return !Logger::Ring()->GetLatestLines(1).at(0).stackTrace.IsEmpty();
  };
  EXPECT_FALSE(hasStack());
  logging->SetStackTraceEnabled(true);
  EXPECT_TRUE(hasStack());
}

TEST(GameLogging, KnowsHarmlessErrorsAndThoseOfTheStorage) {
  const struct {
    const char* message;
    bool ignored, write;
  } cases[] = {
      {"", false, false},
      {"Checksum invalid for pack", true, false},
      {"Checksum invalid: pack", false, false},
      {"Sound: invalid seek position 3", true, false},
      {"Cannot write /data/save", false, true},
      {"Cannot read /data/save: its folder is missing", false, true},
      {"No song, Cannot write", false, false}};
  for (auto& c : cases) {
    EXPECT_EQ(GameLogging::IsIgnoredError(c.message), c.ignored) << c.message;
    EXPECT_EQ(GameLogging::IsWriteError(c.message), c.write) << c.message;
  }
}

}  // namespace lumaro

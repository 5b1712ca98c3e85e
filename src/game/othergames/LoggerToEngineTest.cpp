#include "game/othergames/LoggerToEngine.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "game/app/logging/EngineLogHandler.h"

namespace lumaro {

TEST(LoggerToEngine, CopiesTheChosenLevels) {
  std::string heard;
  EngineLog::SetListener([&](const EngineLogMessage& message) { heard += message.text.substr(13); });
  std::vector<std::shared_ptr<ILogHandler>> handlers;
  AddLoggerToEngine(handlers);
  Logger::Init(handlers);
  Logger::Debug("left out");
  Logger::Info(EngineCharArrayExtensions::Write(CharArray::CleanShared(), SceneObject::Create("Eye")).ToString());
  Logger::Destroy();
  EXPECT_EQ(heard, "I\t\tEye (engine.SceneObject)");

  const std::shared_ptr<LogRing> usual = Logger::FallbackLogRing();
  LoggerToEngine::InstallLoggerFallback();
  Logger::Debug("late");
  Logger::SetFallbackLogRing(usual);
  EXPECT_TRUE(heard.ends_with("D\t\tlate"));
}

TEST(LoggerToEngine, DoesNotHearItsOwnLines) {
  Logger::Init({});
  EngineLogger::ListenForEngineLogs([](const EngineLogMessage&) {});
  EXPECT_EQ(Logger::Ring()->GetLogLineReverse(0).errorCode, 21003);
  const int before = Logger::Ring()->GetLatestIndex();
  LogEntry own;
  own.level = LogLevel::Error;
  for (bool multiThreaded : {true, false}) {
    EngineLogHandler::Install(multiThreaded);
    LoggerToEngine().HandleLog(0, own);
    EngineLog::TellMainThread();
    EXPECT_EQ(Logger::Ring()->GetLatestIndex(), before) << multiThreaded;
  }
  EngineLogHandler::Uninstall();
  Logger::Destroy();
}

}  // namespace lumaro

#include "game/app/logging/GameLogging.h"

#include <limits>

#include "core/logging/ConsoleLogger.h"
#include "core/logging/LoggerFactories.h"
#include "engine/app/Application.h"
#include "engine/app/FrameTurns.h"
#include "engine/app/SystemInfo.h"
#include "engine/ui/EventSystem.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/logging/EngineLogHandler.h"
#include "game/app/logging/GameLogstashLogger.h"
#include "game/app/logging/IDeveloperConsole.h"
#include "game/app/logging/LogstashSender.h"
#include "game/app/logging/OVConsoleLogger.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/config/EnvironmentPrefs.h"
#include "game/config/PrivacyNotice.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr auto KEY_CLIDE = "l_clide", KEY_CONFIG_VERSION = "l_configv";

void GameLogging::Initialise() {
  if (Initialised()) return;
  device_StackTraceEnabled =
      std::make_unique<PlayerPrefKeyItem<bool>>(prefs.get(), "DebugSettings_StackTrace", /*defaultValue=*/false);
  gameOVConsoleLogger = std::make_shared<GameOVConsoleLogger>();
  loggers.push_back(gameOVConsoleLogger);
  loggers.push_back(std::make_shared<ConsoleLogger>());
  if (std::string host = AppConfig::Setting("LOGSTASH_PATH"); !host.empty())
    loggers.push_back(MakeLogstashLogger(host));
  Logger::Init(loggers);
  Logging::EngineLogger::Init();
  SetStackTraceSetting();
  EngineLogHandler::Install();
  FrameTurns::At(Turn::SystemEvents).Add(this, &GameLogging::SendWhatOtherThreadsLogged);
  OnInitialised.Dispatch();
}

std::shared_ptr<LogstashLogger> GameLogging::MakeLogstashLogger(const std::string& host) {
  gameLogstashLogger = std::make_shared<GameLogstashLogger>();
  gameLogstashLogger->PlayerClide = prefs->GetString(KEY_CLIDE, "");
  gameLogstashLogger->GameConfigVersion = prefs->GetString(KEY_CONFIG_VERSION, "");

  LogstashLoggerSettings settings;
  settings.ExtraFieldsPopulator = [game = gameLogstashLogger](LogFields& fields) { game->PopulateFields(fields); };
  settings.CollaterConfig.reset();
  settings.LogHistoryLength = 50;

  LogstashSenderSettings sending;
  sending.Address.Host = host;
  sending.Address.Port = AppConfig::LOGSTASH_PORT;
  if (PrivacyNotice::IsAccepted(*prefs)) StartSending();
  sending.MaySend = maySend;
  sending.TransactionDirectory = Application::PersistentDataPath() + "/LogstashSender";
  return std::make_shared<LogstashLogger>(std::move(settings), std::make_unique<LogstashSender>(std::move(sending)));
}

void GameLogging::StartSending() { *maySend = true; }

// Removes the log handlers with the game, so that no thread sends lines while the program ends. Later lines are only
// printed.
void GameLogging::OnDiDestroyed() {
  if (!Initialised()) return;
  EngineLogHandler::Uninstall();
  loggers.clear();
  Logger::Destroy();
}

std::shared_ptr<LogstashLogger> GameLogging::GetLogstashLogger() const {
  for (auto& handler : loggers)
    if (auto shipper = std::dynamic_pointer_cast<LogstashLogger>(handler)) return shipper;
  return nullptr;
}

void GameLogging::HandleOnVisiblityChanged() {
  const Weak<IDeveloperConsole>& console = *IDeveloperConsole::Current;
  if (!console || !console->Visible() || !AppContext::Exists()) return;
  if (auto* eventSystem = AppContext::Instance().Container()->Resolve<EventSystem>()) eventSystem->SetEnabled(true);
}

void GameLogging::HideConsoleOnError() {
  if (gameOVConsoleLogger) gameOVConsoleLogger->ShowConsoleOnError = false;
}

void GameLogging::SendWhatOtherThreadsLogged() {
  gameOVConsoleLogger->FlushQueuedThreadLogs();
  if (auto shipper = GetLogstashLogger()) shipper->HandleQueuedLogs();
}

void GameLogging::InjectPlayerDataToLogstash(
    const std::string& playerName, const std::string& playerClide, const std::string& gameConfigVersion,
    const std::string& endpointName, int playerHubStatus) {
  if (!gameLogstashLogger) return;
  *gameLogstashLogger = {playerName, endpointName, playerClide, gameConfigVersion, playerHubStatus};
  prefs->SetString(KEY_CLIDE, playerClide);
  prefs->SetString(KEY_CONFIG_VERSION, gameConfigVersion);
  prefs->Save();
}

void GameLogging::SetStackTraceEnabled(bool enabled) {
  device_StackTraceEnabled->SetValue(enabled);
  SetStackTraceSetting();
}

void GameLogging::SetStackTraceSetting() {
  Logger::Ring()->StackTraceFrom = StackTraceEnabled() ? LogLevel::Info : LogLevel::Error;
}

static std::string GetDeviceHeaderInfo() {
  std::string text;
  auto add = [&](const char* title, std::string_view value) { text += Concat(title, ": ", value, "\n"); };
  try {
    add("Device Type", EnumName(SystemInfo::DeviceType()));
    add("Device Name", SystemInfo::DeviceName());
    add("Device OS", SystemInfo::OperatingSystem());
    add("Environment", EnvironmentPrefs::Environment());
    add("App Version", AppConfig::APP_VERSION);
    add("CMS Version", Config::Handles().GameConfigHandle->Version());
    text += "*****\n";
  } catch (const std::exception& error) {  // a bug report about broken content must not fail because of that content
    text += Concat("FAILED TO GET DEVICE INFO.\n", error.what(), "\n");
  }
  return text;
}

std::string GameLogging::DefaultFormatter(const LogEntry& line) {
  std::string text;
  WriteLogTime(text, line.timestamp);
  return Concat(text, " - ", line.channel, " ", EnumName(line.level), " ", line.message, "\n");
}

std::string GameLogging::PostFormatter(const std::string& body) { return Concat(GetDeviceHeaderInfo(), "\n", body); }

std::string GameLogging::GetFormattedLogs() {
  std::string body;
  std::vector<LogEntry> lines = Logger::Ring()->GetLatestLines(std::numeric_limits<int>::max());
  for (auto line = lines.rbegin(); line != lines.rend(); ++line) body += DefaultFormatter(*line);
  return PostFormatter(body);
}

bool GameLogging::IsIgnoredError(std::string_view message) {
  for (std::string_view start : {"Stale touch detected", "No bytes downloaded", "Checksum invalid ", "Patch failed "})
    if (message.starts_with(start)) return true;
  for (std::string_view part : {"invalid seek position", ": Voice Starvation", "BuildMeshWithArrays"})
    if (message.find(part) != message.npos) return true;
  return false;
}

bool GameLogging::IsWriteError(std::string_view message) {
  for (std::string_view start :
       {"Cannot write ", "Cannot read ", "IOException", "UnauthorizedAccessException", "Failed to open file at path"})
    if (message.starts_with(start)) return true;
  return false;
}

}  // namespace lumaro

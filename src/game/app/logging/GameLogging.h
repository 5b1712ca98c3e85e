#pragma once
#include "core/logging/remote/LogstashLogger.h"
#include "core/prefs/PrefsStorage.h"
#include "game/config/PlayerPrefKeyItem.h"

namespace lumaro {

class GameOVConsoleLogger;
struct GameLogstashLogger;

// Sets up the game's log. Its lines go to the developer console, to the terminal and, where the build names one, to the
// developers' log collector.
class GameLogging final : public Object, public IDiDestroyedHandler {
 public:
  void Initialise();  // early in the start; lines before it are only printed
  bool Initialised() const { return !loggers.empty(); }
  Signal<> OnInitialised;
  bool HasLoggers() const { return !loggers.empty(); }
  std::shared_ptr<LogstashLogger> GetLogstashLogger() const;  // none where no collector is named
  void InjectPlayerDataToLogstash(
      const std::string& playerName, const std::string& playerClide, const std::string& gameConfigVersion,
      const std::string& endpointName, int playerHubStatus);

  // For developers: nearly every line remembers who called, not only errors.
  bool StackTraceEnabled() const { return device_StackTraceEnabled->Value(); }
  void SetStackTraceEnabled(bool enabled);

  // For the developer console.
  void HandleOnVisiblityChanged();  // switches input on while the console is visible, also under a lock
  void HideConsoleOnError();        // for automatic players: an error does not open the console

  // Adds a handler that copies Info, Warn and Error lines to the engine's log. The game does not use it.
  static void AddLoggerToEngine(std::vector<std::shared_ptr<ILogHandler>>& handlers);

  static std::string GetFormattedLogs();  // for bug reports: the device, then the lines, the newest first
  static std::string DefaultFormatter(const LogEntry& line);  // "14:03:07.045 - comms Warn retry\n"
  static std::string PostFormatter(const std::string& body);  // puts a description of the device before the lines
  static bool IsIgnoredError(std::string_view message);       // known and harmless: no reason to end the session
  static bool IsWriteError(std::string_view message);         // the device's storage is full or broken

  void OnDiDestroyed() override;

 private:
  void SetStackTraceSetting();
  void SendWhatOtherThreadsLogged();
  std::shared_ptr<LogstashLogger> MakeLogstashLogger(const std::string& host);

  Inject<IPrefsStorage> prefs;
  std::vector<std::shared_ptr<ILogHandler>> loggers;
  std::shared_ptr<GameOVConsoleLogger> gameOVConsoleLogger;
  std::shared_ptr<GameLogstashLogger> gameLogstashLogger;
  std::unique_ptr<PlayerPrefKeyItem<bool>> device_StackTraceEnabled;
};

}  // namespace lumaro

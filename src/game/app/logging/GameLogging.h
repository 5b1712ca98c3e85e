#pragma once
#include "core/logging/remote/LogstashLogger.h"
#include "core/storage/PrefsStorage.h"
#include "game/config/PlayerPrefKeyItem.h"

namespace lumaro {

class GameOVConsoleLogger;
struct GameLogstashLogger;

// Sets up the game's log. Its lines go to the developer console and the terminal. If the build settings name a log
// collector, they are also sent to it.
class GameLogging final : public Object, public IDiDestroyedHandler {
 public:
  void Initialise();  // called early in the start; earlier lines are only printed
  bool Initialised() const { return !loggers.empty(); }
  Signal<> OnInitialised;
  bool HasLoggers() const { return !loggers.empty(); }
  void StartSending();  // called when the player has accepted the privacy notice; earlier records wait on the disk
  std::shared_ptr<LogstashLogger> GetLogstashLogger() const;  // null when there is no log collector
  void InjectPlayerDataToLogstash(
      const std::string& playerName, const std::string& playerClide, const std::string& gameConfigVersion,
      const std::string& endpointName, int playerHubStatus);

  // For developers: true stores the call stack of nearly every line, not only of errors.
  bool StackTraceEnabled() const { return device_StackTraceEnabled->Value(); }
  void SetStackTraceEnabled(bool enabled);

  // Functions for the developer console.
  void HandleOnVisiblityChanged();  // enables input while the console is visible, even when input is locked
  void HideConsoleOnError();        // for automatic players: an error then does not open the console

  // For bug reports: a description of the device, then the log lines, newest first.
  static std::string GetFormattedLogs();
  static std::string DefaultFormatter(const LogEntry& line);  // "14:03:07.045 - comms Warn retry\n"
  static std::string PostFormatter(const std::string& body);  // adds a description of the device before the lines
  static bool IsIgnoredError(std::string_view message);       // known and harmless errors, which do not end the session
  static bool IsWriteError(std::string_view message);         // the game cannot use the device's storage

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
  const std::shared_ptr<std::atomic<bool>> maySend = std::make_shared<std::atomic<bool>>(false);
};

}  // namespace lumaro

#pragma once
#include <memory>

#include "engine/app/EngineLog.h"

namespace lumaro {

// Returns the error code for an error of the engine, or for an uncaught exception.
class IEngineLogErrorCodeGenerator {
 public:
  virtual ~IEngineLogErrorCodeGenerator() = default;
  virtual int GenerateErrorCode(const EngineLogMessage& message) const = 0;
};

// The last five digits of a code stand for the place that made the error, and can change with each build. The three
// before them stand for the start of its message. All errors of the graphics driver share one code. The player reads
// this code in the popup that explains the error.
class DefaultEngineLogErrorCodeGenerator final : public IEngineLogErrorCodeGenerator {
 public:
  static bool IsGraphicsError(std::string_view message);
  static int CreateErrorHash(std::string_view message, std::string_view place);  // 900,000,000 to 999,999,999
  int GenerateErrorCode(const EngineLogMessage& message) const override;
};

// Copies the engine's log lines to the game's log, but for those that came from there.
class EngineLogHandler {
 public:
  static bool EngineLogsToLogger();
  static void SetEngineLogsToLogger(bool enabled);  // enabled by default

  // Replaces an earlier Install. From now on uncaught exceptions are also written to the engine's log.
  // With `multiThreaded`, lines are copied at once on the thread that wrote them. Otherwise they are copied in the next
  // frame.
  static void Install(bool multiThreaded = true, std::shared_ptr<IEngineLogErrorCodeGenerator> errorCodeGenerator =
                                                     std::make_shared<DefaultEngineLogErrorCodeGenerator>());
  static void Uninstall();
};

}  // namespace lumaro

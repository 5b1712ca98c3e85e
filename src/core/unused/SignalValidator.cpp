#include "core/unused/SignalValidator.h"

#include "core/callbacks/Signal.h"
#include "core/logging/LogEntry.h"
#include "core/logging/Logger.h"

namespace core {

static std::string TargetName(const AnyCallback& callback) {
  return callback.TargetType() ? FullName(callback.TargetType()->key) : "a function";
}

// Returns the line that made the callback, such as "ShopScreen.cpp:42".
static std::string FunctionName(const AnyCallback& callback) {
  const std::source_location& place = callback.Body()->madeAt;
  const std::string_view file = place.file_name();
  return Concat(file.substr(file.rfind('/') + 1), ":", place.line());
}

static void OnValidationFail(const AnyCallback& callback) {
  Logger::Error(SharedErrorCodes::SIGNAL,
                Concat("Signal validation failed for callback '", FunctionName(callback), "' by '",
                       TargetName(callback), "'. Maybe the object got destroyed without calling Signal.Remove()."));
}

static void OnDebugPreDispatch(BaseSignal& signal) { signal.Validate(OnValidationFail); }

static void OnDebugPreAdd(BaseSignal& signal, const AnyCallback& callback) {
  if (!signal.Contains(callback)) return;
  Logger::Error(SharedErrorCodes::SIGNAL,
                Concat("Signal callback '", FunctionName(callback), "' of '", TargetName(callback),
                       "' was added multiple times. Use AddUnique if you want to lazy add once."));
}

void SignalValidator::EnableLeakValidationLogging() { *BaseSignal::DebugPreDispatch = OnDebugPreDispatch; }
void SignalValidator::EnableMultiAddValidationLogging() { *BaseSignal::DebugPreAdd = OnDebugPreAdd; }

}  // namespace core

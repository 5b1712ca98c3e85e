#include "game/services/errors/AndroidVitals.h"

#include "core/text/LongTime.h"
#include "core/text/ShortDate.h"
#include "engine/app/PlatformServices.h"
#include "engine/app/StorePlugins.h"

template <>
inline constexpr int core::kLargestNamedValue<lumaro::AndroidAppExitImportance> = 1000;

namespace lumaro {

static constexpr auto kVitalsChannel = "AndroidVitals";
static constexpr auto kJavaMessages = "com.kestrungames.utils.AnrUtils";
static Static<bool> hasCheckedThisSession;
static Static<std::shared_ptr<engine::JavaObject>> messageHandler;

template <class E>
static std::string NameOrNumber(E value) {
  return EnumName(value).empty() ? Concat(static_cast<int>(value)) : std::string(EnumName(value));
}

std::string AndroidAppExitReason::ToString() const {
  const DateTime ended = DateTime::FromUnixMilliseconds(TimeStamp);
  return Concat(
      "Android Application Exit Reason:\nReason Code: ", NameOrNumber(ReasonCode),
      "\nReason Readable: ", ReasonReadable, "\nProcess: ", Process, "\nImportance: ", NameOrNumber(Importance),
      "\nStatus: ", Status, "\nTimeStamp: ", ShortDate(ended, *currentCulture), " - ", LongTime(ended, *currentCulture),
      "\nDetails: ", Details, "\n");
}

std::optional<AndroidAppExitReason> AndroidVitals::GetAppExitReason() {
  if (std::exchange(*hasCheckedThisSession, true)) return {};
  Logger::LogCh(kVitalsChannel, "Checking for app exit reason");
  const std::optional<Vitals::Exit> exit = PlatformServices::Current().vitals->LastExit();
  if (!exit) return {};
  return AndroidAppExitReason{
      .ReasonCode = static_cast<AndroidAppExitReasonType>(exit->reason),
      .ReasonReadable = exit->reasonText,
      .Details = exit->description,
      .Process = exit->process,
      .Importance = static_cast<AndroidAppExitImportance>(exit->importance),
      .Status = exit->status,
      .TimeStamp = exit->timestampMs};
}

bool AndroidVitals::IsErrorReason(const std::optional<AndroidAppExitReason>& exitReason) {
  using enum AndroidAppExitReasonType;
  constexpr std::array kErrors{
      REASON_CRASH, REASON_CRASH_NATIVE, REASON_ANR, REASON_INITIALIZATION_FAILURE, REASON_EXCESSIVE_RESOURCE_USAGE};
  return exitReason && std::ranges::count(kErrors, exitReason->ReasonCode) > 0;
}

void EngineJavaCallbackMessageHandler::handleMessage(int code, const std::string& debugMessage) {
  Logger::LogCh(kVitalsChannel, Concat("Handling message: ", code, " - ", debugMessage));
}

void AndroidVitals::CreateJavaToEngineCallbackClass() {
  const auto& java = PlatformServices::Current().java;
  if (!java) return;
  if (!*messageHandler)
    *messageHandler = java->CreateProxy(
        "com.kestrungames.utils.IEngineJavaCallbackMessageHandler",
        [](const std::string&, const engine::JavaArguments& arguments) {
          EngineJavaCallbackMessageHandler::handleMessage(
              std::get<int>(arguments.at(0)), std::get<std::string>(arguments.at(1)));
        });
  java->CallStatic(kJavaMessages, "create", {});
  java->CallStatic(kJavaMessages, "setListener", {*messageHandler});
}

void AndroidVitals::CallJavaToEngineCallbackClass(int code, const std::string& msg) {
  if (const auto& java = PlatformServices::Current().java) java->CallStatic(kJavaMessages, "callListener", {code, msg});
}

void AndroidVitals::DestroyJavaToEngineCallbackClass() { messageHandler->reset(); }

}  // namespace lumaro

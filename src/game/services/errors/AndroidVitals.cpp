#include "game/services/errors/AndroidVitals.h"

#include "core/text/LongTime.h"
#include "core/text/ShortDate.h"
#include "engine/app/PlatformServices.h"

template <>
inline constexpr int core::kLargestNamedValue<lumaro::AndroidAppExitImportance> = 1000;

namespace lumaro {

static Static<bool> hasCheckedThisSession;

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
  Logger::LogCh("AndroidVitals", "Checking for app exit reason");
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

}  // namespace lumaro

#pragma once
#include "core/logging/LogEntry.h"
#include "game/services/payments/PaymentErrors.h"

namespace lumaro::payments {

// The log of everything about payments. Ids go in; receipts and purchase tokens never do.
struct IAPLog {
  static constexpr const char* LogCh = "iap";

  static inline Static<LogLevel> Level;  // the lowest level that is written; Debug at first

  // Has the remote log send every line from Info up, unless it throttles what it sends.
  static void Init();
  static bool MatchesLevel(LogLevel level) { return level >= *Level; }

  template <class... P> static void Debug(const P&... pieces) {
    if (MatchesLevel(LogLevel::Debug)) Logger::DebugCh(LogCh, pieces...);
  }
  template <class... P> static void Info(const P&... pieces) {
    if (MatchesLevel(LogLevel::Info)) Logger::InfoCh(LogCh, pieces...);
  }
  // With a code, so that the developers' collector gets it. Nothing is put between the pieces.
  template <class... P> static void Warn(PaymentResponseCode code, const P&... pieces) {
    if (MatchesLevel(LogLevel::Warn)) Logger::Write(LogLevel::Warn, LogCh, int(code), {}, {Concat(pieces...)});
  }
  static void Warn(const IErrorIncident& error) { Warn(PaymentResponseCode(error.ErrorCode()), error.DebugMessage()); }
};

}  // namespace lumaro::payments

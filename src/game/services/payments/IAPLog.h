#pragma once
#include "core/logging/LogEntry.h"
#include "game/services/payments/PaymentErrors.h"

namespace lumaro::payments {

// Writes log lines about payments. They may contain ids, but never receipts or purchase tokens.
struct IAPLog {
  static constexpr const char* LogCh = "iap";

  static inline Static<LogLevel> Level;  // the lowest level that is written; initially Debug

  // Makes the remote log send every line from Info on, as far as its limits allow.
  static void Init();
  static bool MatchesLevel(LogLevel level) { return level >= *Level; }

  template <class... P> static void Debug(const P&... pieces) {
    if (MatchesLevel(LogLevel::Debug)) Logger::DebugCh(LogCh, pieces...);
  }
  template <class... P> static void Info(const P&... pieces) {
    if (MatchesLevel(LogLevel::Info)) Logger::InfoCh(LogCh, pieces...);
  }
  // The code makes the line go to the developers' log collector. No spaces are added between the pieces.
  template <class... P> static void Warn(PaymentResponseCode code, const P&... pieces) {
    if (MatchesLevel(LogLevel::Warn)) Logger::Write(LogLevel::Warn, LogCh, int(code), {}, {Concat(pieces...)});
  }
  static void Warn(const IErrorIncident& error) { Warn(PaymentResponseCode(error.ErrorCode()), error.DebugMessage()); }
};

}  // namespace lumaro::payments

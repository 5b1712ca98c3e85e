#pragma once
#include "core/logging/LogEntry.h"
#include "game/services/payments/PaymentErrors.h"

namespace lumaro::payments {

// The log of everything about payments. Ids go in; receipts and purchase tokens never do.
struct IAPLog {
  static constexpr const char* LogCh = "iap";

  template <class... P> static void Debug(const P&... pieces) { Logger::DebugCh(LogCh, pieces...); }
  template <class... P> static void Info(const P&... pieces) { Logger::InfoCh(LogCh, pieces...); }
  // With a code, so that the developers' collector gets it. Nothing is put between the pieces.
  template <class... P> static void Warn(PaymentResponseCode code, const P&... pieces) {
    Logger::Write(LogLevel::Warn, LogCh, int(code), {}, {Concat(pieces...)});
  }
  static void Warn(const IErrorIncident& error) { Warn(PaymentResponseCode(error.ErrorCode()), error.DebugMessage()); }
};

}  // namespace lumaro::payments

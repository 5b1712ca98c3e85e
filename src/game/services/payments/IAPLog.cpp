#include "game/services/payments/IAPLog.h"

#include "core/logging/remote/LogstashLogger.h"

namespace lumaro::payments {

void IAPLog::Init() {
  if (!LogstashLogger::Instance()) return;
  auto* strategy = dynamic_cast<DefaultSenderStrategy*>(&LogstashLogger::Instance()->SenderStrategy());
  if (!strategy) return;
  strategy->SetChannelMinSendLevel(LogCh, LogLevel::Info);
  Debug("Logstash send configured. Any IAP logs >= info will auto send");
}

}  // namespace lumaro::payments

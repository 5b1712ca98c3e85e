#include "game/app/performance/reports/TcpWriterUtils.h"

#include <curl/curl.h>

namespace lumaro {

CollectorAddress TcpWriterUtils::AddressOf(std::string host, int port) {
  CollectorAddress address;
  address.Host = host.empty() ? DefaultHost() : std::move(host);
  address.Port = port == -1 ? DefaultPort : port;
  address.IsSSL = address.Port == DefaultPort;
  return address;
}

static void WarnOf(const CollectorError& error, bool isConnected) {
  switch (error.cause) {
    case CollectorError::Cause::NotConnected: return Logger::Warn("Failed to connect");
    case CollectorError::Cause::Socket:
      return Logger::Warn(isConnected ? Concat("Failed to upload data ", error.what()) : "Failed to connect");
    case CollectorError::Cause::NotAuthenticated:
    case CollectorError::Cause::Handshake: Logger::Warn(error.what()); break;
  }
  Logger::Warn("Failed to get TcpClient stream. Not sending message.");
}

bool TcpWriterUtils::SendMessage(std::string_view message, const CollectorAddress& address,
                                 const std::atomic<bool>& giveUp) {
  bool isConnected = false;
  try {
    CollectorConnection collector(address, giveUp);
    isConnected = true;
    collector.Write(message);
  } catch (const CollectorError& error) {
    WarnOf(error, isConnected);
    if (error.cause == CollectorError::Cause::NotConnected || error.code == CURLE_COULDNT_RESOLVE_HOST) return false;
  } catch (const std::exception& error) {
    Logger::Warn(error.what());
  }
  return !giveUp;
}

}  // namespace lumaro

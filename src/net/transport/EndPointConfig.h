#pragma once

namespace lumaro::net {

// The address of a server environment's gateway. The host "mock" means that there is no server.
struct EndPointConfig {
  static constexpr const char* MockHost = "mock";
  static constexpr int kTlsPort = 443;

  EndPointConfig(std::string hostName, int portNumber, std::string label = {}, std::string environmentSecret = {})
      : name(label.empty() ? Concat(hostName, ":", portNumber) : std::move(label)),
        host(std::move(hostName)),
        port(portNumber),
        useSsl(portNumber == kTlsPort),
        secret(std::move(environmentSecret)) {}
  static EndPointConfig MockNamed(std::string label) { return {MockHost, 8000, std::move(label)}; }
  static EndPointConfig Mock() { return MockNamed("mock"); }
  static EndPointConfig Local() { return {"127.0.0.1", 8000, "local"}; }

  bool IsMock() const { return host == MockHost; }
  std::string ToString() const { return Concat(host, ":", port); }
  bool operator==(const EndPointConfig& other) const {
    return host == other.host && port == other.port && useSsl == other.useSsl;
  }

  std::string name, host;
  int port;
  bool useSsl;         // false: only this machine can be reached
  std::string secret;  // sent in every header, never logged
};

}  // namespace lumaro::net

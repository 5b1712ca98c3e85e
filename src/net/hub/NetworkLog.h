#pragma once
#include "core/logging/LogEntry.h"
#include "net/NetworkRecords.h"

namespace lumaro::net {

class NetworkCommand;

// One request and its answer.
struct RpcCommandLog final : Object {
  Ref<NetworkCommand> cmd;  // null for a request of an RpcClient
  int id = 0;               // unique within its service
  std::string rpcType;
  DateTime timestamp;
  Ptr<ProtoItem> requestBody, responseBody;
  Ptr<RpcError> error;
  std::size_t requestSize = 0;  // encoded, in bytes; 0: not measured
  std::size_t responseSize = 0;
};

// The latest requests of a session, for the report that is sent with a failure. Secrets are hidden in every text that
// it returns.
class NetworkLog {
 public:
  static constexpr std::size_t MaxHistory = 15;
  static constexpr int CompactLength = 125;  // characters
  explicit NetworkLog(LogLevel level) : Level(level) {}

  LogLevel Level;         // below Log, each request and answer is also written to the game's log
  bool CalcSize = false;  // true: the clients measure their requests and answers, by encoding them again

  Ref<RpcCommandLog> LogRequest(std::string rpcType, Ptr<ProtoItem> body);
  void LogRequest(NetworkCommand& cmd, Ptr<ProtoItem> body, int id, std::size_t size = 0);
  void LogResponse(const RpcCommandLog& entry) const;
  void LogResponse(const NetworkCommand& cmd, Ptr<ProtoItem> body);
  void LogError(const NetworkCommand& cmd, Ptr<RpcError> error);
  void LogBatch(const std::string& serviceName, const BatchRequest& batch) const;
  void LogNetwork(std::string_view message) const;       // only at the level Debug
  void LogNetworkError(std::string_view message) const;  // a warning, at every level

  // Sets how records of type T are shown. There can be only one format for a type.
  template <class T, std::string (*format)(const T&)>
  void RegisterCustomFormatter() {
    const auto formatter = [](const ProtoItem& item) { return format(static_cast<const T&>(item)); };
    if (!customFormatters.try_emplace(&T::info, formatter).second)
      throw InvalidOperationError(Concat("There is already a formatter for ", T::info.ShortName()));
  }
  std::string FormattedItem(const ProtoItem* item) const;

  const std::vector<Ref<RpcCommandLog>>& Commands() const { return commands; }  // the oldest first
  // Returns the newest entry with this type of command or request, or null.
  template <class TCommand> RpcCommandLog* FindLast() const {
    return FindLastWhere([](const RpcCommandLog& entry) {
      return dynamic_cast<const TCommand*>(entry.cmd.get()) != nullptr;
    });
  }
  template <class TRequest> RpcCommandLog* FindLastReq() const {
    return FindLastWhere([](const RpcCommandLog& entry) { return As<TRequest>(entry.requestBody.get()) != nullptr; });
  }

  // Describes an entry in one line, with shortened records.
  std::string ToString(const RpcCommandLog& entry) const { return Describe(entry, /*isShort=*/true); }
  std::string ToRequestString(const RpcCommandLog& entry) const;
  std::string ToResponseString(const RpcCommandLog& entry) const;
  void CollateTo(std::string& commsLog) const;
  void Clear() { commands.clear(); }

 private:
  bool WritesLines() const { return Level < LogLevel::Log; }
  RpcCommandLog* Find(const NetworkCommand& cmd) const;
  std::string Shortened(const ProtoItem* item) const;
  RpcCommandLog* FindLastWhere(bool (*isWanted)(const RpcCommandLog& entry)) const;
  std::string Describe(const RpcCommandLog& entry, bool isShort) const;
  std::string OutcomeOf(const RpcCommandLog& entry, const std::string& response) const;

  std::vector<Ref<RpcCommandLog>> commands;
  std::unordered_map<const TypeInfo*, std::string (*)(const ProtoItem&)> customFormatters;
};

}  // namespace lumaro::net

#include "net/hub/NetworkLog.h"

#include "core/logging/Secrets.h"
#include "core/text/Utf16.h"
#include "core/time/Clock.h"
#include "data/DrovikJson.h"
#include "net/hub/NetworkCommand.h"

namespace lumaro::net {

Ref<RpcCommandLog> NetworkLog::LogRequest(std::string rpcType, Ptr<ProtoItem> body) {
  auto entry = New<RpcCommandLog>();
  entry->rpcType = std::move(rpcType);
  entry->timestamp = SystemClock::Read();
  entry->requestBody = std::move(body);
  commands.push_back(entry);
  if (commands.size() > MaxHistory) commands.erase(commands.begin());
  if (WritesLines()) Logger::InfoCh(LOG_CH, ToRequestString(*entry));
  return entry;
}

void NetworkLog::LogRequest(NetworkCommand& cmd, Ptr<ProtoItem> body, int id, std::size_t size) {
  const Ref<RpcCommandLog> entry =
      LogRequest(std::string(cmd.Service->RpcEnumType().NameOf(cmd.RpcTypeCode())), std::move(body));
  entry->cmd = &cmd;
  entry->id = id;
  entry->requestSize = size;
}

void NetworkLog::LogResponse(const RpcCommandLog& entry) const {
  if (WritesLines()) Logger::InfoCh(LOG_CH, ToResponseString(entry));
}

std::string NetworkLog::ToRequestString(const RpcCommandLog& entry) const {
  return Concat(">>> ", entry.rpcType, Shortened(entry.requestBody.get()));
}

std::string NetworkLog::ToResponseString(const RpcCommandLog& entry) const {
  const RpcError* error = entry.error.get();
  const std::string refusal =
      error ? Concat("Error ", error->code, " ", error->name, " ", error->message, " ", error->tokenId) : "";
  return Concat("<<< ", entry.rpcType, refusal, Shortened(entry.responseBody.get()));
}

void NetworkLog::LogResponse(const NetworkCommand& cmd, Ptr<ProtoItem> body) {
  RpcCommandLog* entry = Find(cmd);
  if (!entry) return;
  entry->responseBody = std::move(body);
  LogResponse(*entry);
}

void NetworkLog::LogError(const NetworkCommand& cmd, Ptr<RpcError> error) {
  RpcCommandLog* entry = Find(cmd);
  if (!entry) return Logger::WarnCh(LOG_CH, "RpcError without matching command:", error->code, error->message);
  entry->error = std::move(error);
  LogResponse(*entry);
}

void NetworkLog::LogBatch(const std::string& serviceName, const BatchRequest& batch) const {
  if (WritesLines())
    Logger::InfoCh(LOG_CH, Concat(">>> ", serviceName, " batch id ", batch.id, "; num reqs: ", batch.requests.size()));
}

void NetworkLog::LogNetwork(std::string_view message) const {
  if (Level == LogLevel::Debug) Logger::DebugCh(LOG_CH, message);
}

void NetworkLog::LogNetworkError(std::string_view message) const { Logger::WarnCh(LOG_CH, message); }

RpcCommandLog* NetworkLog::FindLastWhere(bool (*isWanted)(const RpcCommandLog& entry)) const {
  for (std::size_t i = commands.size(); i-- > 0;)
    if (isWanted(*commands[i])) return commands[i].get();
  return nullptr;
}

RpcCommandLog* NetworkLog::Find(const NetworkCommand& cmd) const {
  const auto found = std::ranges::find_if(commands, [&](const auto& entry) { return entry->cmd == &cmd; });
  return found == commands.end() ? nullptr : found->get();
}

// ---- As text

std::string NetworkLog::FormattedItem(const ProtoItem* item) const {
  if (!item) return {};
  try {
    const auto custom = customFormatters.find(&item->Type());
    std::string text = custom != customFormatters.end() ? custom->second(*item) : DrovikJson::Serialize(*item);
    HideSecrets(text);
    return text;
  } catch (const std::exception& error) {
    return Concat("Failed to format item: ", error.what());
  }
}

std::string NetworkLog::Shortened(const ProtoItem* item) const {
  const std::string text = FormattedItem(item);
  return Utf16Length(text) > CompactLength ? Concat(Utf16Prefix(text, CompactLength), "...}") : text;
}

std::string NetworkLog::OutcomeOf(const RpcCommandLog& entry, const std::string& response) const {
  const NetworkCall* call = entry.cmd->CallStatus.get();
  if (!call) return "Not Sent";
  if (!entry.cmd->HasReceived()) return std::string(EnumName(call->Status()));
  const std::string answer =
      entry.error ? Concat(" Error=", entry.error->code, " [", entry.error->message, "]") : "=" + response;
  return Concat(EnumName(call->Status()), answer, " ", call->RTT().WholeMilliseconds(), "ms");
}

std::string NetworkLog::Describe(const RpcCommandLog& entry, bool isShort) const {
  const auto format = [&](const Ptr<ProtoItem>& item) {
    return isShort ? Shortened(item.get()) : FormattedItem(item.get());
  };
  std::string text = "[";
  WriteLogTime(text, entry.timestamp);
  text += entry.id > 0 ? Concat("] ", entry.id, " ") : "] ";
  text += Concat(entry.rpcType, isShort ? "" : "\n\t", "Req=", format(entry.requestBody), isShort ? " " : "\n\t");
  if (entry.cmd) text += OutcomeOf(entry, format(entry.responseBody));
  return text;
}

void NetworkLog::CollateTo(std::string& commsLog) const {
  for (const Ref<RpcCommandLog>& entry : commands)
    commsLog += Describe(*entry, /*isShort=*/false) + (entry->cmd ? "\n\n" : "\n");
}

}  // namespace lumaro::net

#include "net/hub/NetworkLog.h"

#include "core/logging/Secrets.h"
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
  if (WritesLines()) Logger::InfoCh(LOG_CH, Concat(">>> ", entry->rpcType, Shortened(entry->requestBody.get())));
  return entry;
}

void NetworkLog::LogRequest(NetworkCommand& cmd, Ptr<ProtoItem> body, int id) {
  const Ref<RpcCommandLog> entry =
      LogRequest(std::string(cmd.Service->RpcEnumType().NameOf(cmd.RpcTypeCode())), std::move(body));
  entry->cmd = &cmd;
  entry->id = id;
}

void NetworkLog::LogResponse(const RpcCommandLog& entry) const {
  if (!WritesLines()) return;
  const RpcError* error = entry.error.get();
  const std::string refusal =
      error ? Concat("Error ", error->code, " ", error->name, " ", error->message, " ", error->tokenId) : "";
  Logger::InfoCh(LOG_CH, Concat("<<< ", entry.rpcType, refusal, Shortened(entry.responseBody.get())));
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
  if (text.size() <= CompactLength) return text;
  std::size_t cut = CompactLength;
  while ((text[cut] & 0xC0) == 0x80) --cut;  // not within a letter
  return text.substr(0, cut) + "...}";
}

std::string NetworkLog::OutcomeOf(const RpcCommandLog& entry) const {
  const NetworkCall* call = entry.cmd->CallStatus.get();
  if (!call) return "Not Sent";
  if (!entry.cmd->HasReceived()) return std::string(EnumName(call->Status()));
  const std::string answer =
      entry.error ? Concat(" Error=", entry.error->code, " [", entry.error->message, "]")
                  : "=" + FormattedItem(entry.responseBody.get());
  return Concat(EnumName(call->Status()), answer, " ", call->RTT().WholeMilliseconds(), "ms");
}

void NetworkLog::CollateTo(std::string& commsLog) const {
  for (const Ref<RpcCommandLog>& entry : commands) {
    commsLog += "[";
    WriteLogTime(commsLog, entry->timestamp);
    commsLog += entry->id > 0 ? Concat("] ", entry->id, " ") : "] ";
    commsLog += Concat(entry->rpcType, "\n\tReq=", FormattedItem(entry->requestBody.get()), "\n\t");
    commsLog += entry->cmd ? OutcomeOf(*entry) + "\n\n" : "\n";
  }
}

}  // namespace lumaro::net

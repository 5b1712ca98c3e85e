// An example of a batching service and its commands. Only the tests of this layer use it.
#pragma once
#include "model/example.commands.h"
#include "model/vantor.commands/session.h"
#include "net/batching/AbstractRpcService.h"
#include "net/batching/RpcCommand.h"

namespace lumaro::net {

using example::commands::ExampleGetReq;
using example::commands::ExampleGetResp;

class ExampleLegacyService final
    : public AbstractRpcService<
          example::commands::ExampleBatchRequestHeader, example::commands::ExampleBatchResponseHeader,
          example::commands::ExampleRequestHeader, example::commands::ExampleResponseHeader> {
 public:
  explicit ExampleLegacyService(Ref<ISynchronizedClock> serverClock) : AbstractRpcService(std::move(serverClock)) {}
  std::string ServiceName() const override { return "exampleservice"; }
  const EnumInfo& RpcEnumType() const override { return example::commands::RpcType_info; }
  void OnPushMessage(const NetworkResponse& message) override { pushMessages.push_back(message); }

  std::vector<int> errors;  // the error codes of failed batches
  std::vector<NetworkResponse> pushMessages;

 private:
  // Unlike the base class, keeps the connection.
  void ReceivedBatchRespError(const RpcError& error) override { errors.push_back(error.code); }
};

class ExampleAuditCommand final : public AbstractAuditCommand<ExampleGetReq> {
 public:
  explicit ExampleAuditCommand(std::string input) : input(std::move(input)) {}
  int RpcTypeCode() const override { return static_cast<int>(example::commands::RpcType::ExampleGet); }

  std::string input;
  bool unhandledError = false, isOffline = false;

 private:
  void PopulateRequest(ExampleGetReq& request) override { request.input = input; }
  void HandleCancelled() override { isOffline = true; }
  void HandleError(const RpcError& error) override {
    if (unhandledError) Service->ReceivedUnhandledError(error);
  }
};

class ExampleGetCommand final : public AbstractRpcCommand<ExampleGetReq, ExampleGetResp> {
 public:
  explicit ExampleGetCommand(std::string input) : input(std::move(input)) {}
  int RpcTypeCode() const override { return static_cast<int>(example::commands::RpcType::ExampleGet); }

  std::string input, output;
  bool PassErrorToBaseClass = false, isOffline = false;

 private:
  void PopulateRequest(ExampleGetReq& request) override { request.input = input; }
  void HandleResponse(Ptr<ExampleGetResp> response) override { output = response ? response->outputs : ""; }
  void HandleMocked() override { output = "mocked"; }
  void HandleError(const RpcError& error) override {
    if (PassErrorToBaseClass) AbstractRpcCommand::HandleError(error);
  }
  void HandleCancelled() override {
    AbstractRpcCommand::HandleCancelled();
    isOffline = true;
  }
};

}  // namespace lumaro::net

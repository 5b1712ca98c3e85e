#include "logic/testing/integration/VexorLocalIntegration.h"

namespace lumaro::logic {

namespace {

// Stores an answer, even if the caller no longer waits for it.
struct AnswerSlot final : Object {
  void Set(const VexorResponseResult& given) { answer = given; }
  std::optional<VexorResponseResult> answer;
};

}  // namespace

void VexorLocalIntegrationTest::Reset(Ref<IVexorLocalIntegrationTest> gameInterface) {
  if (gameInterface) game = std::move(gameInterface);
  Time = VexorTime::GetDrovikSafeTime(SystemClock::Read());
  localContext = game->CreateContext();
  localContext->CmdsExecuter().Config().ProcessHeadersAsClient = true;
  localContext->CmdsExecuter().Config().ProcessHeadersAsServer = true;
}

VexorResult VexorLocalIntegrationTest::ExecuteStartSession(StartSessionRequest& request) {
  Stamp(request, Time);
  if (request.clide.empty()) request.clide = "TestClide";
  if (!request.vexorData) {
    request.vexorData = New<PlayerVexorDataTO>(request.Root());
    request.vexorData->version = localContext->GameSetup().CurrentVersion();
  }
  return localContext->CmdsExecuter().ExecuteStartSession(*localContext, request);
}

VexorResult VexorLocalIntegrationTest::Execute(VexorCmdAudit& audit) {
  Stamp(audit, Time);
  return localContext->CmdsExecuter().Execute(*localContext, audit);
}

VexorResponseResult VexorLocalIntegrationTest::Execute(VexorRpcRequest& request) {
  const auto slot = New<AnswerSlot>();
  ExecuteAsync(request, {slot.get(), &AnswerSlot::Set});
  if (!slot->answer) throw InvalidOperationError(NotSynchronous);
  return *slot->answer;
}

void VexorLocalIntegrationTest::ExecuteAsync(VexorRpcRequest& request, ResponseCallback resultCallback) {
  Stamp(request, Time);
  VexorContext& context = *localContext;
  if (const VexorResult asked = context.CmdsExecuter().ExecuteRpcRequest(context, request); !asked.IsSuccessful())
    return resultCallback(VexorResponseResult::CreateFail(asked.Error, asked.ErrorMessage));

  const auto apply =
      [&context, kept = Ptr<VexorRpcRequest>(&request), resultCallback](const VexorResponseResult& answer) {
        if (!answer.IsSuccessful()) return resultCallback(answer);
        const VexorResult applied = context.CmdsExecuter().ExecuteRpcResponse(context, *kept, *answer.Response);
        resultCallback(applied.IsSuccessful()
                           ? answer
                           : VexorResponseResult::CreateFail(applied.Error, applied.ErrorMessage, answer.Response));
      };
  context.CmdsExecuter().GenerateResponse(context, request, {&context, apply});
}

std::optional<VexorResponseResult> VexorLocalIntegrationTest::GenerateAtOnce(
    VexorContext& context, VexorRpcRequest& request) {
  const auto slot = New<AnswerSlot>();
  context.CmdsExecuter().GenerateResponse(context, request, {slot.get(), &AnswerSlot::Set});
  return slot->answer;
}

}  // namespace lumaro::logic

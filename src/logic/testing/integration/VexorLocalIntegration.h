#pragma once
#include "logic/platform/VexorContext.h"

namespace lumaro::logic {

class IVexorLocalIntegrationTest {
 public:
  virtual ~IVexorLocalIntegrationTest() = default;
  virtual Ref<VexorContext> CreateContext() = 0;
};

// Runs commands in one context that acts as phone and server. A command without a time gets `Time`.
class VexorLocalIntegrationTest {
 public:
  static constexpr const char* NotSynchronous =
      "GenerateResponse's callback did not generate the vexor response result immediately, it needs to be synchronous in tests.";

  explicit VexorLocalIntegrationTest(Ref<IVexorLocalIntegrationTest> gameInterface) { Reset(std::move(gameInterface)); }
  void Reset(Ref<IVexorLocalIntegrationTest> gameInterface = {});

  VexorResult ExecuteStartSession(StartSessionRequest& request);
  VexorResult Execute(VexorCmdAudit& audit);
  VexorResponseResult Execute(VexorRpcRequest& request);  // throws if the response does not come at once
  void ExecuteAsync(VexorRpcRequest& request, ResponseCallback resultCallback);

  VexorContext& LocalContext() const { return *localContext; }
  std::optional<DateTime> Time;

  // Runs only the server's step. Returns nullopt if the response does not come at once.
  static std::optional<VexorResponseResult> GenerateAtOnce(VexorContext& context, VexorRpcRequest& request);
  template <class TCommand> static void Stamp(TCommand& command, std::optional<DateTime> time) {
    if (time && command.timestampMsecs == 0) command.set_timestamp(*time);
  }

 private:
  Ref<IVexorLocalIntegrationTest> game;
  Ref<VexorContext> localContext;
};

}  // namespace lumaro::logic

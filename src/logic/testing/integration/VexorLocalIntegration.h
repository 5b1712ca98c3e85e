#pragma once
#include "logic/platform/VexorContext.h"

namespace lumaro::logic {

class IVexorLocalIntegrationTest {
 public:
  virtual ~IVexorLocalIntegrationTest() = default;
  virtual Ref<VexorContext> CreateContext() = 0;
};

// Runs commands in one context that plays both the phone and the server. A command without a time gets Time.
class VexorLocalIntegrationTest {
 public:
  static constexpr const char* NotSynchronous =
      "GenerateResponse's callback did not generate the vexor response result immediately, it needs to be synchronous in tests.";

  explicit VexorLocalIntegrationTest(Ref<IVexorLocalIntegrationTest> gameInterface) { Reset(std::move(gameInterface)); }
  void Reset(Ref<IVexorLocalIntegrationTest> gameInterface = {});

  VexorResult ExecuteStartSession(StartSessionRequest& request);
  VexorResult Execute(VexorCmdAudit& audit);
  VexorResponseResult Execute(VexorRpcRequest& request);  // throws when the response is not generated at once
  void ExecuteAsync(VexorRpcRequest& request, ResponseCallback resultCallback);

  VexorContext& LocalContext() const { return *localContext; }
  std::optional<DateTime> Time;

  // The server's step alone; none when it does not answer at once.
  static std::optional<VexorResponseResult> GenerateAtOnce(VexorContext& context, VexorRpcRequest& request);
  template <class TCommand> static void Stamp(TCommand& command, std::optional<DateTime> time) {
    if (time && command.timestampMsecs == 0) command.set_timestamp(*time);
  }

 private:
  Ref<IVexorLocalIntegrationTest> game;
  Ref<VexorContext> localContext;
};

}  // namespace lumaro::logic

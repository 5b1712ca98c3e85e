#pragma once
#include "logic/othergames/VexorExecutors.h"
#include "logic/platform/ErrorCodes.h"

namespace lumaro::logic {

// Thrown when an audit is refused.
class VexorResultFailure final : public Error {
 public:
  VexorResultFailure(int errorCode, const std::string& message, std::exception_ptr inner)
      : Error(message), ErrorCode(errorCode), Inner(std::move(inner)) {}
  int ErrorCode;
  std::exception_ptr Inner;
};

// Runs audits through a chain of executors, for tools. The game uses VexorLegacyClient. The caller sets their time,
// sends them to the server and listens for their events.
class VexorClientV2 final : public Object {
 public:
  // The context's container must exist already.
  VexorClientV2(Ref<VexorContext> context, Ref<IVexorExecutor> executor,
                ErrorCodeToNameExtractor::Table errorCodes = ErrorCodes::All());

  void Execute(VexorCmdAudit& audit);  // throws VexorResultFailure
  VexorContext& Context() const { return *context; }

 private:
  Ref<VexorContext> context;
  Ref<IVexorExecutor> executor;
  ErrorCodeToNameExtractor::Table errorCodes;
};

}  // namespace lumaro::logic

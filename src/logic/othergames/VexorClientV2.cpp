/*
 * Runs an audit through the executor chain and turns a failed result into an exception that keeps
 * its code and inner exception.
 */
#include "logic/othergames/VexorClientV2.h"

#include "logic/platform/VexorErrorCodes.h"

namespace lumaro::logic {

VexorClientV2::VexorClientV2(Ref<VexorContext> context, Ref<IVexorExecutor> executor,
                             ErrorCodeToNameExtractor::Table errorCodes)
    : context(std::move(context)), executor(std::move(executor)), errorCodes(errorCodes) {
  // Injecting the first link reaches the delegates behind it. The parameters of the same names
  // have been moved from, so this-> is required.
  this->context->DiContainer()->Inject(*this->executor);
}

void VexorClientV2::Execute(VexorCmdAudit& audit) {
  const VexorResult result = executor->Execute(*context, audit);
  if (result.IsSuccessful()) return;
  // A code found in neither table gives an empty name.
  const std::string message =
      result.ErrorMessage.empty()
          ? ErrorCodeToNameExtractor::FindNameFromCode(result.Error, {errorCodes, VexorErrorCodes::All()})
          : result.ErrorMessage;
  throw VexorResultFailure(result.Error, Concat(audit.Type().name, ": ", message), result.Exception);
}

}  // namespace lumaro::logic

/*
 * Replays each successful audit on a second profile and compares it with the main one. Execute
 * copies the audit and the client state, runs the rest of the chain, then runs the copy in a fresh
 * context. The second profile lives as long as the validator, so its changes add up from audit to
 * audit and it must start out equal to the main profile.
 */
#include "logic/othergames/VexorShadowValidator.h"

#include "data/DrovikJson.h"
#include "logic/platform/AuditClientStates.h"
#include "logic/platform/VexorErrorCodes.h"

namespace lumaro::logic {

Ref<VexorContext> VexorContextFactory::Create(
    Ptr<DrovikItem> profile, std::string name, Ref<IVexorEventDispatcher> events) const {
  auto context = New<VexorContext>(setup, std::move(profile), std::move(events));
  // The time is set before the container is built and initialized, so services that read it during
  // setup find a value.
  context->Time().SetExecutionTimestamp(setup->GetClock().Now());
  context->SetupDiContainer(externalBinder.get());
  context->DiContainer()->Name = std::move(name);
  context->DiContainer()->Initialize();
  return context;
}

VexorShadowValidator::VexorShadowValidator(
    bool failOnActive, Ref<VexorShadowClock> clock, Ref<VexorContextFactory> contextFactory,
    Ptr<DrovikItem> initialProfile, Ref<IVexorValidator> validator, Ref<IVexorExecutor> next)
    : VexorExecutorDelegate(std::move(next)),
      failOnActive(failOnActive),
      clock(std::move(clock)),
      contextFactory(std::move(contextFactory)),
      shadowProfile(std::move(initialProfile)),
      validator(std::move(validator)) {}

VexorResult VexorShadowValidator::Execute(VexorContext& context, VexorCmdAudit& audit) {
  // Both copies are taken before the first run, which may change the audit or the state.
  const Ptr<VexorCmdAudit> copy = DeepCopy(audit);
  const Ptr<AuditClientState> clientState = context.DiContainer()->Resolve<AuditClientStateGetter>()->Get();
  VexorResult result = VexorExecutorDelegate::Execute(context, audit);
  // A difference means that the first run changed the timestamp. This is tested before the result,
  // so it also replaces a failure from the chain.
  if (copy->timestampMsecs != audit.timestampMsecs)
    return VexorResult::CreateFail(
        VexorErrorCodes::ShadowValidationFailed,
        Concat("The shadow audit timestamp did not match ", copy->timestampMsecs - audit.timestampMsecs,
               " ms difference."));
  // A failed audit is not replayed and leaves the second profile untouched.
  if (!result.IsSuccessful()) return result;

  // Must precede Create, which takes the context's time from the clock of its setup.
  clock->SetNow(audit.timestamp());
  const Ref<VexorContext> shadow = contextFactory->Create(shadowProfile, "ShadowContext");
  DiContainer& services = *shadow->DiContainer();
  services.Resolve<AuditClientStateGetter>()->SetFactory(New<ShadowClientStateFactory>(clientState));
  // Created by the new container, so that the monitor uses the audit state of the second context
  // and not that of the main one.
  const auto executor = services.Create<VexorAuditMonitor>(failOnActive, New<VexorCmdExecutor>());
  return ValidateProfileChange(context.BaseProfileTO(), executor->Execute(*shadow, *copy));
}

VexorResult VexorShadowValidator::ValidateProfileChange(
    const DrovikItem& mainProfile, const VexorResult& shadowResult) const {
  std::string failures;
  // The profiles are compared even if the second run failed, so the log lists their differences
  // too.
  const bool isValid = validator->Validate(
      mainProfile, *shadowProfile, [&](const ValidationError& error) { failures += error.Message + "\n"; });
  if (isValid && shadowResult.IsSuccessful()) return VexorResult::CreateSuccess();

  Logger::Error(VexorErrorCodes::ShadowValidationFailed,
                Concat(failures, "Main Profile:\n", DrovikJson::Serialize(mainProfile), "\nShadow Profile:\n",
                       DrovikJson::Serialize(*shadowProfile)));
  // The log holds both profiles in full, while the caller gets a short message. If both checks
  // fail, the message names the result.
  return VexorResult::CreateFail(
      VexorErrorCodes::ShadowValidationFailed,
      shadowResult.IsSuccessful()
          ? "The shadow profile at the end of the execution did not match the main profile."
          : "The shadow result did not match the main executor result");
}

}  // namespace lumaro::logic

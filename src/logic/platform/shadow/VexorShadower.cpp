#include "logic/platform/shadow/VexorShadower.h"

#include "core/time/Clock.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/platform/VexorContext.h"
#include "logic/platform/VexorErrorCodes.h"
#include "logic/platform/shadow/DrovikObjectDiffer.h"

namespace lumaro::logic {

VexorShadower::VexorShadower(VexorShadowingSettings settings, DrovikRoot& root, ContextFactory createShadowContext)
    : settings(std::move(settings)), createShadowContext(std::move(createShadowContext)), root(root) {
  if (!this->settings.TestIfConfigsAreModified) return;
  for (const Ptr<DrovikDatabase>& database : root.GetDbs()) {
    Bytes bytes = ToBytes(*database);
    const Ptr<ProtoItem> copy = FromBytes(bytes, database->Type(), rootOfCopies);
    contents.push_back({static_cast<DrovikItem*>(copy.get()), std::move(bytes)});
  }
}

void VexorShadower::StartWithRealContext(VexorContext& context) {
  if (realContext) throw InvalidOperationError("Already started!?");
  realContext = &context;
  if (settings.PerCommandShadowing) perCommandProfile = DeepCopy(context.BaseProfileTO());
  StartLiveMirrorShadowIfEnabled();
}

void VexorShadower::StartLiveMirrorShadowIfEnabled() {
  if (settings.LiveMirrorShadowing && realContext)
    mirror = CreateNewShadowContext(*DeepCopy(realContext->BaseProfileTO()));
}

// A shadow context acts as phone and server, and its events are ignored.
Ref<VexorContext> VexorShadower::CreateNewShadowContext(DrovikItem& profile) const {
  Ref<VexorContext> shadow = createShadowContext(&profile);
  if (!shadow)
    throw InvalidOperationError(
        "Null shadow context. If you don't want this feature turn it off in Vexor client settings.");
  if (&shadow->BaseProfileTO() != &profile)
    throw InvalidOperationError("Shadow context's profile is not the copy we created.");
  if (shadow->Events().IsHandler<StubVexorEventDispatcher>())
    throw InvalidOperationError("Shadow context's event handler must be null");
  if (shadow->Events().HasHandler())
    throw InvalidOperationError(
        "Shadow context's event handler must be null or " + FullName(KeyOf<StubVexorEventDispatcher>()));
  if (shadow->DiContainer() == realContext->DiContainer())
    throw InvalidOperationError("Shadow context's di is the same as the real context's di. It shouldn't be!");
  shadow->CmdsExecuter().Config().ProcessHeadersAsClient = true;
  shadow->CmdsExecuter().Config().ProcessHeadersAsServer = true;
  shadow->DiContainer()->Initialize();
  return shadow;
}

bool VexorShadower::Repeat(VexorContext& shadow, const char* name, const char* kind, const Command& command) {
  const VexorResult result = command(shadow);
  if (!result.IsSuccessful())
    OnValidationError(
        Concat("Got ", kind, " error in shadow mode for '", name, "': ", result.Error, " - ", result.ErrorMessage),
        shadow.BaseProfileTO());
  return result.IsSuccessful();
}

bool VexorShadower::TestBinaries(const DrovikItem& real, DrovikItem& shadow, std::string_view name,
                                 const Bytes* cachedShadowBinary) {
  DrovikObjectDiffer differ{settings.CustomFailureFormat, settings.JsonMaxDiffLength, settings.JsonPrintPreLength,
                            settings.JsonPrintPostLength};
  differ.ErrorCallback = [&](const std::string& realPart, const std::string& shadowPart) {
    const std::string details =
        realPart.empty() && shadowPart.empty()
            ? " but couldn't find difference in json comparison"
            : Concat(":\nReal json part: ", realPart, "\nShadow j path: ", shadowPart);
    OnValidationError(Concat("Shadow validation failed for '", name, "' with binary diff", details), shadow);
  };
  return differ.TestBinaries(real, shadow, /*cachedFirstBinary=*/nullptr, cachedShadowBinary);
}

bool VexorShadower::ValidateProfileBinaryIsTheSame() {
  return !settings.LiveMirroring_BinaryDiff ||
         TestBinaries(realContext->BaseProfileTO(), mirror->BaseProfileTO(), LiveMirrorContextName,
                      /*cachedShadowBinary=*/nullptr);
}

// After the first failed check, the other checks of this command are skipped.
void VexorShadower::RepeatEverywhere(const Command& command) {
  if (mirror && !(Repeat(*mirror, LiveMirrorContextName, "audit", command) && ValidateProfileBinaryIsTheSame())) return;
  if (perCommandProfile &&
      !Repeat(*CreateNewShadowContext(*perCommandProfile), PerCommandContextName, "audit", command)) {
    perCommandProfile = nullptr;
    return;
  }
  TestConfigChangeIfEnabled();
}

void VexorShadower::ExecuteAudit(VexorCmdAudit& audit) {
  RepeatEverywhere([&](VexorContext& shadow) { return shadow.CmdsExecuter().Execute(shadow, *DeepCopy(audit)); });
}

void VexorShadower::ExecuteRpcRequest(VexorRpcRequest& request) {
  Command repeat = [&](VexorContext& shadow) {
    return shadow.CmdsExecuter().ExecuteRpcRequest(shadow, *DeepCopy(request));
  };
  if (mirror) Repeat(*mirror, LiveMirrorContextName, "rpc", repeat);
  if (!settings.PerCommandShadowing) return;
  perCommand = CreateNewShadowContext(*DeepCopy(realContext->BaseProfileTO()));
  Repeat(*perCommand, PerCommandContextName, "rpc", repeat);
}

void VexorShadower::PostExecuteRpcRequest() {
  if (mirror && !ValidateProfileBinaryIsTheSame()) return;
  if (perCommand) perCommandProfile = &std::exchange(perCommand, nullptr)->BaseProfileTO();
}

void VexorShadower::ExecuteRpcResponse(VexorRpcRequest& request, VexorRpcResponse& response) {
  RepeatEverywhere([&](VexorContext& shadow) {
    return shadow.CmdsExecuter().ExecuteRpcResponse(shadow, *DeepCopy(request), *DeepCopy(response));
  });
}

void VexorShadower::TestConfigChangeIfEnabled() {
  DateTime now = SystemClock::Read();
  if (contents.empty() || hadConfigDiffProblem ||
      now - lastContentCheck < TimeSpan::FromSeconds(settings.TestIfConfigsAreModified_CooldownSeconds))
    return;
  lastContentCheck = now;
  // Each pass reports every database that differs. A difference in the last one ends the checks.
  for (const Content& content : contents) {
    const DrovikDatabase* current = root.GetDb(content.copy->Type());
    if (current) hadConfigDiffProblem = !TestBinaries(*current, *content.copy, current->Type().name, &content.bytes);
  }
}

void VexorShadower::OnValidationError(const std::string& message, DrovikItem& shadow) const {
  if (settings.CustomFailureHandler) settings.CustomFailureHandler(message, &shadow);
  else Logger::Error(VexorErrorCodes::ShadowValidationFailed, message);
}

}  // namespace lumaro::logic

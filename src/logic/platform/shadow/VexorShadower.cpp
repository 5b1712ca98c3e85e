#include "logic/platform/shadow/VexorShadower.h"

#include "core/time/Clock.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/platform/VexorContext.h"
#include "logic/platform/shadow/DrovikObjectDiffer.h"

namespace lumaro::logic {

VexorShadower::VexorShadower(VexorShadowingSettings settings, DrovikRoot& root, ContextFactory createShadowContext)
    : settings(std::move(settings)), createShadowContext(std::move(createShadowContext)) {
  for (const TypeInfo* type : this->settings.TestIfConfigsAreModified)
    if (DrovikDatabase* database = root.GetDb(*type)) contents.push_back({database, ToBytes(*database)});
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

// A shadow plays phone and server at once, and nobody hears its events.
Ref<VexorContext> VexorShadower::CreateNewShadowContext(DrovikItem& profile) const {
  Ref<VexorContext> shadow = createShadowContext(&profile);
  shadow->CmdsExecuter().Config().ProcessHeadersAsClient = true;
  shadow->CmdsExecuter().Config().ProcessHeadersAsServer = true;
  shadow->DiContainer()->Initialize();
  return shadow;
}

bool VexorShadower::Repeat(VexorContext& shadow, const char* name, const Command& command) {
  VexorResult result = command(shadow);
  if (!result.IsSuccessful())
    Report(Concat("Got audit error in shadow mode for '", name, "': ", result.Error, " - ", result.ErrorMessage));
  return result.IsSuccessful();
}

void VexorShadower::CompareProfiles() {
  if (!settings.LiveMirroring_BinaryDiff) return;
  auto difference = DrovikObjectDiffer().FindDifferenceBetween(realContext->BaseProfileTO(), mirror->BaseProfileTO());
  if (difference)
    Report(Concat("Shadow validation failed with binary diff:\nReal json part: ", difference->First,
                  "\nShadow json part: ", difference->Second));
}

void VexorShadower::RepeatEverywhere(const Command& command) {
  if (mirror && Repeat(*mirror, "live mirroring context", command)) CompareProfiles();
  if (perCommandProfile && !Repeat(*CreateNewShadowContext(*perCommandProfile), "per command context", command))
    perCommandProfile = nullptr;
  TestConfigChangeIfEnabled();
}

void VexorShadower::ExecuteAudit(VexorCmdAudit& audit) {
  RepeatEverywhere([&](VexorContext& shadow) { return shadow.CmdsExecuter().Execute(shadow, *DeepCopy(audit)); });
}

void VexorShadower::ExecuteRpcRequest(VexorRpcRequest& request) {
  Command repeat = [&](VexorContext& shadow) {
    return shadow.CmdsExecuter().ExecuteRpcRequest(shadow, *DeepCopy(request));
  };
  if (mirror) Repeat(*mirror, "live mirroring context", repeat);
  if (!settings.PerCommandShadowing) return;
  perCommand = CreateNewShadowContext(*DeepCopy(realContext->BaseProfileTO()));
  Repeat(*perCommand, "per command context", repeat);
}

void VexorShadower::PostExecuteRpcRequest() {
  if (mirror) CompareProfiles();
  if (perCommand) perCommandProfile = &std::exchange(perCommand, nullptr)->BaseProfileTO();
}

void VexorShadower::ExecuteRpcResponse(VexorRpcRequest& request, VexorRpcResponse& response) {
  RepeatEverywhere([&](VexorContext& shadow) {
    return shadow.CmdsExecuter().ExecuteRpcResponse(shadow, *DeepCopy(request), *DeepCopy(response));
  });
}

void VexorShadower::TestConfigChangeIfEnabled() {
  DateTime now = SystemClock::Read();
  if (contents.empty() ||
      now - lastContentCheck < TimeSpan::FromSeconds(settings.TestIfConfigsAreModified_CooldownSeconds))
    return;
  lastContentCheck = now;
  std::erase_if(contents, [&](const Content& content) {  // told once
    bool isChanged = ToBytes(*content.database) != content.bytes;
    if (isChanged) Report(Concat("A command has changed the content of ", content.database->Type().name));
    return isChanged;
  });
}

void VexorShadower::Report(std::string message) const {
  if (settings.CustomFailureHandler) settings.CustomFailureHandler(message);
  else Logger::Error(ShadowValidationFailed, message);
}

}  // namespace lumaro::logic

#pragma once
#include "core/storage/Files.h"
#include "logic/platform/VexorResult.h"
#include "logic/platform/shadow/VexorShadowingSettings.h"

namespace lumaro::logic {

class VexorContext;

// Checks that the rules are deterministic. It runs every command again on a copy of the profile, and compares the bytes
// of both profiles. So it finds a rule that uses the phone's clock, the order of a hash table or a random device,
// without a server. It only reports: the real profile and the result of the command stay the same.
class VexorShadower final : public Object {
 public:
  static constexpr const char* LiveMirrorContextName = "live mirroring context";
  static constexpr const char* PerCommandContextName = "per command context";
  using ContextFactory = std::function<Ref<VexorContext>(Ptr<DrovikItem> profile)>;

  VexorShadower(VexorShadowingSettings settings, DrovikRoot& root, ContextFactory createShadowContext);

  void StartWithRealContext(VexorContext& context);
  void OnForceSaved() { StartLiveMirrorShadowIfEnabled(); }  // the game has changed the profile without a command

  // Call this after the real command has succeeded.
  void ExecuteAudit(VexorCmdAudit& audit);
  void ExecuteRpcResponse(VexorRpcRequest& request, VexorRpcResponse& response);
  // Call these before and after the real request runs.
  void ExecuteRpcRequest(VexorRpcRequest& request);
  void PostExecuteRpcRequest();

  DrovikItem* ServerSimulatedProfileTo() const { return perCommandProfile.get(); }

 private:
  using Command = std::function<VexorResult(VexorContext& shadow)>;
  struct Content {
    Ptr<DrovikItem> copy;
    Bytes bytes;
  };

  void StartLiveMirrorShadowIfEnabled();
  Ref<VexorContext> CreateNewShadowContext(DrovikItem& profile) const;
  bool Repeat(VexorContext& shadow, const char* name, const char* kind, const Command& command);
  void RepeatEverywhere(const Command& command);
  bool ValidateProfileBinaryIsTheSame();  // compares the mirror
  bool TestBinaries(const DrovikItem& real, DrovikItem& shadow, std::string_view name, const Bytes* cachedShadowBinary);
  void TestConfigChangeIfEnabled();
  void OnValidationError(const std::string& message, DrovikItem& shadow) const;

  VexorShadowingSettings settings;
  ContextFactory createShadowContext;
  Ref<VexorContext> realContext;
  Ref<VexorContext> mirror;
  Ref<VexorContext> perCommand;       // for a request that waits for its answer
  Ptr<DrovikItem> perCommandProfile;  // the profile that a server would have; null after a difference
  DrovikRoot& root;
  DrovikRoot rootOfCopies;        // a separate root, so that the copies do not replace the databases
  std::vector<Content> contents;  // the content at the start
  DateTime lastContentCheck;
  bool hadConfigDiffProblem = false;
};

}  // namespace lumaro::logic

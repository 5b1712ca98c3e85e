#pragma once
#include "core/Files.h"
#include "logic/platform/VexorResult.h"
#include "logic/platform/shadow/VexorShadowingSettings.h"

namespace lumaro::logic {

class VexorContext;

// Proves that the rules are deterministic: runs every command again on a copy of the profile and compares the two to
// the byte. A rule that asks the phone's clock, a hash table or a random device is found out at once, without a server.
// It tells, and changes nothing: neither the real profile nor what a command comes to.
class VexorShadower final : public Object {
 public:
  static constexpr const char* LiveMirrorContextName = "live mirroring context";
  static constexpr const char* PerCommandContextName = "per command context";
  using ContextFactory = std::function<Ref<VexorContext>(Ptr<DrovikItem> profile)>;

  VexorShadower(VexorShadowingSettings settings, DrovikRoot& root, ContextFactory createShadowContext);

  void StartWithRealContext(VexorContext& context);
  void OnForceSaved() { StartLiveMirrorShadowIfEnabled(); }  // the game has changed the profile outside a command

  // After the real one has succeeded.
  void ExecuteAudit(VexorCmdAudit& audit);
  void ExecuteRpcResponse(VexorRpcRequest& request, VexorRpcResponse& response);
  // Before the real one runs, and after it.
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
  bool ValidateProfileBinaryIsTheSame();  // of the mirror
  bool TestBinaries(const DrovikItem& real, DrovikItem& shadow, std::string_view name, const Bytes* cachedShadowBinary);
  void TestConfigChangeIfEnabled();
  void OnValidationError(const std::string& message, DrovikItem& shadow) const;

  VexorShadowingSettings settings;
  ContextFactory createShadowContext;
  Ref<VexorContext> realContext;
  Ref<VexorContext> mirror;
  Ref<VexorContext> perCommand;       // of a request that waits for its answer
  Ptr<DrovikItem> perCommandProfile;  // what a server would hold; none after a difference
  DrovikRoot& root;
  DrovikRoot rootOfCopies;        // so that the copies do not take the place of the databases
  std::vector<Content> contents;  // as they were at the start
  DateTime lastContentCheck;
  bool hadConfigDiffProblem = false;
};

}  // namespace lumaro::logic

#pragma once
#include "logic/platform/HeaderProcessor.h"
#include "model/vantor.commands/session.h"

namespace lumaro::logic {

class UserBeatmaps;
class UserCurrencies;
class UserRandoms;
class VexorGameSetup;

// Writes a summary of the profile into the header of every command: after an action, and before a request. The side
// that runs the command again compares the summary with its own profile, and refuses the command if they differ.
class VexorHeaderProcessor final : public HeaderProcessor<commands::VexorGameCmdHeader> {
 public:
  using Header = commands::VexorGameCmdHeader;

  VexorResult OnBeforeClientExecuteAudit(Header*, VexorCmdAudit&) override { return {}; }
  VexorResult OnAfterClientExecuteAudit(Header* header, VexorCmdAudit& audit) override;
  VexorResult OnBeforeServerExecuteAudit(Header*, VexorCmdAudit&) override { return {}; }
  VexorResult OnAfterServerExecuteAudit(Header* header, VexorCmdAudit&) override { return ValidateAfterHeader(header); }
  VexorResult OnBeforeClientExecuteRequest(Header* header, VexorRpcRequest& request) override;
  VexorResult OnBeforeServerExecuteRequest(Header* header, VexorRpcRequest&) override {
    return ValidateAfterHeader(header);
  }
  VexorResult OnAfterServerExecuteResponse(Header*, VexorRpcRequest&, VexorRpcResponse&) override { return {}; }
  VexorResult OnAfterClientExecuteResponse(Header*, VexorRpcRequest&, VexorRpcResponse&) override { return {}; }

 private:
  Ptr<Header> ApplyAfterHeader(Header* header) const;
  VexorResult ValidateAfterHeader(const Header* header) const;

  Inject<GameConfig> gameConfig;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserRandoms> userRandoms;
  Inject<VexorGameSetup> gameSetup;
};

}  // namespace lumaro::logic

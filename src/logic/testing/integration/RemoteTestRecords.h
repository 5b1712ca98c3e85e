#pragma once
#include "core/Files.h"
#include "logic/platform/VexorContext.h"

// What the client and the server of a remote test share. One HTTP POST carries one command with the game's state;
// both bodies are JSON, and every record in them is its bytes as Base64.
namespace lumaro::logic {

// The game's side of a remote test. The state is a record of the game's choice, usually the profile.
class IVexorRemoteIntegrationTest {
 public:
  virtual ~IVexorRemoteIntegrationTest() = default;
  virtual Ref<VexorContext> CreateContext(Ptr<DrovikItem> gameState, DateTime time) = 0;
  virtual Ptr<DrovikItem> GetClientGameState() = 0;
  virtual void SetGameState(Ptr<DrovikItem> gameState) = 0;
  virtual Ptr<DrovikItem> CreateServerResponseGameState(VexorContext& serverContext) = 0;
  virtual Ptr<DrovikItem> DecodeGameState(const Bytes& bytes) = 0;  // into a root that holds the content
};

struct VexorRemoteIntegrationTestSettings {
  bool FakeServer = false;         // repeat each command in a second context of this process
  std::string RemoteUrl = {};      // or in the server that listens here
  std::string RemoteExePath = {};  // started for each command with the URL; empty: it runs already
};

// The state and one of the three commands.
struct VexorRemoteIntegrationTestRequest {
  std::string StartSessionString = {};
  std::string AuditString = {};
  std::string RequestString = {};
  std::string GameStateBytesString = {};

  std::string ToJson() const;
  static VexorRemoteIntegrationTestRequest FromJson(const std::string& text);
};

struct VexorRemoteIntegrationTestResponse {
  int ErrorCode = 0;
  std::string ErrorMessage = {};
  std::string ResponseString = {};  // a VexorRpcResultTO
  std::string GameStateBytesString = {};

  VexorResult GetVexorResult() const {
    return ErrorCode == 0 ? VexorResult::CreateSuccess() : VexorResult::CreateFail(ErrorCode, ErrorMessage);
  }
  std::string ToJson() const;
  static VexorRemoteIntegrationTestResponse FromJson(const std::string& text);
};

inline constexpr std::size_t kLargestRemoteTestBody = 16 << 20;

}  // namespace lumaro::logic

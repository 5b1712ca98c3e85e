#pragma once
#include "core/storage/Files.h"
#include "logic/platform/VexorContext.h"

// The messages between the client and the server of a remote test. Each HTTP POST contains one command and the state of
// the game. Both bodies are JSON, with records as Base64.
namespace lumaro::logic {

// Implemented by the game for remote tests. The state is any record, usually the profile.
class IVexorRemoteIntegrationTest {
 public:
  virtual ~IVexorRemoteIntegrationTest() = default;
  virtual Ref<VexorContext> CreateContext(Ptr<DrovikItem> gameState, DateTime time) = 0;
  virtual Ptr<DrovikItem> GetClientGameState() = 0;
  virtual void SetGameState(Ptr<DrovikItem> gameState) = 0;
  virtual Ptr<DrovikItem> CreateServerResponseGameState(VexorContext& serverContext) = 0;
  virtual Ptr<DrovikItem> DecodeGameState(const Bytes& bytes) = 0;  // decodes into a root that contains the content
};

struct VexorRemoteIntegrationTestSettings {
  bool FakeServer = false;         // runs each command again in a second context of this process
  std::string RemoteUrl = {};      // or on the server at this address
  std::string RemoteExePath = {};  // started with the URL for each command; empty: the server is running already
};

// The state of the game and one of the three kinds of commands.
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
  std::string ResponseString = {};  // contains a VexorRpcResultTO
  std::string GameStateBytesString = {};

  VexorResult GetVexorResult() const {
    return ErrorCode == 0 ? VexorResult::CreateSuccess() : VexorResult::CreateFail(ErrorCode, ErrorMessage);
  }
  std::string ToJson() const;
  static VexorRemoteIntegrationTestResponse FromJson(const std::string& text);
};

inline constexpr std::size_t kLargestRemoteTestBody = 16 << 20;

}  // namespace lumaro::logic

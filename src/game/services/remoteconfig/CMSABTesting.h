// An A/B test gives each player one of its variants: other content, other values, or both. That choice is an
// allocation.
#pragma once
#include "game/services/remoteconfig/CmsRecords.h"

namespace lumaro {

class CMSService;

// Asks the server about the tests, and lets a developer choose.
class CMSABTesting final : public Object {
 public:
  struct ABTestsInfo {
    bool IsSuccess = false;
    List<ABTest> abTests{};  // those that run
    Allocations existingAllocations{};
    bool IsNewUser = false;
  };
  explicit CMSABTesting(Ref<CMSService> cmsService) : cmsService(std::move(cmsService)) {}

  Task<ABTestsInfo> GetTestInfoAsync();
  Task<> AllocateTestsAsync(Allocations allocations);  // throws when the server has not taken them

  // Where the game knows these better than the server.
  Func<std::int64_t> GetPlayerRegistrationDate;
  Func<bool> IsNewPlayer;

 private:
  const Ref<CMSService> cmsService;
};

// The allocations that the server told last, in a file for each player.
namespace CMSABTestStorage {
Allocations GetAllocations(const std::string& clide);  // none where the file is missing or damaged
// An empty list is stored; no list deletes the file.
void SaveAllocations(const std::string& clide, const std::optional<Allocations>& allocations);
}  // namespace CMSABTestStorage

namespace ConfigVersionUtils {
Allocations GetAbTestUserAllocations(std::string_view configVersion);  // "1.0.7+test1=A;test2=B"
}

}  // namespace lumaro

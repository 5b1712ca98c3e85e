// An A/B test gives each player one of its variants, with different content or values. The player's variant is called
// an allocation.
#pragma once
#include "game/services/remoteconfig/CmsRecords.h"

namespace lumaro {

class CMSService;

// Requests the tests from the server, and lets a developer select variants.
class CMSABTesting final : public Object {
 public:
  struct ABTestsInfo {
    bool IsSuccess = false;
    List<ABTest> abTests{};  // the running tests
    Allocations existingAllocations{};
    bool IsNewUser = false;
  };
  explicit CMSABTesting(Ref<CMSService> cmsService) : cmsService(std::move(cmsService)) {}

  Task<ABTestsInfo> GetTestInfoAsync();
  Task<> AllocateTestsAsync(Allocations allocations);  // throws if the server has not accepted them

  // Set these if the game knows the values better than the server.
  Func<std::int64_t> GetPlayerRegistrationDate;
  Func<bool> IsNewPlayer;

 private:
  const Ref<CMSService> cmsService;
};

// The last allocations from the server, in a file for each player.
namespace CMSABTestStorage {
Allocations GetAllocations(const std::string& clide);  // empty if the file is missing or damaged
// An empty list is stored. Nullopt deletes the file.
void SaveAllocations(const std::string& clide, const std::optional<Allocations>& allocations);
}  // namespace CMSABTestStorage

namespace ConfigVersionUtils {
Allocations GetAbTestUserAllocations(std::string_view configVersion);  // reads "1.0.7+test1=A;test2=B"
}

}  // namespace lumaro

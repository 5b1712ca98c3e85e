#include "game/services/remoteconfig/CMSABTesting.h"

#include "core/tasks/Cancellation.h"
#include "game/services/remoteconfig/CMSService.h"
#include "net/ProtoItemFilePersistence.h"

namespace lumaro {

Task<CMSABTesting::ABTestsInfo> CMSABTesting::GetTestInfoAsync() {
  const auto command = New<GetAbTestsCommand>();
  if (GetPlayerRegistrationDate) command->PlayerRegistrationDate = GetPlayerRegistrationDate();
  co_await cmsService->ExecuteTask(command);
  const Ptr<cms::GetABTestsResp> response = command->response;
  if (!response) co_return ABTestsInfo();
  ABTestsInfo info{
      .IsSuccess = true,
      .existingAllocations = response->userAllocations,
      .IsNewUser = IsNewPlayer ? IsNewPlayer() : response->newUser};
  for (ABTest& test : response->abTests)
    if (test.state == cms::model::ABTestState::ABTestRunning) info.abTests.Add(&test);
  co_return info;
}

Task<> CMSABTesting::AllocateTestsAsync(Allocations allocations) {
  const auto command = New<AllocateAbTestsCommand>(std::move(allocations));
  co_await cmsService->ExecuteTask(command);
  if (command->Error) throw Error(command->Error->message);
  if (!command->WasSuccess()) throw OperationCancelled();
}

// ---- Data on the device

using AllocationsFile = net::ProtoItemFilePersistence<cms::model::AbTestUserAllocations>;

static std::string GetFileId(const std::string& clide) {
  if (clide.empty()) throw MissingArgumentError("Clide must be set");
  return "abtesting/" + AllocationsFile::AsFileName(clide);
}

Allocations CMSABTestStorage::GetAllocations(const std::string& clide) {
  const auto stored = AllocationsFile::Load(GetFileId(clide));
  return stored ? stored->allocations : Allocations();
}

void CMSABTestStorage::SaveAllocations(const std::string& clide, const std::optional<Allocations>& allocations) {
  if (!allocations) {
    AllocationsFile::Delete(GetFileId(clide));
    return;
  }
  auto stored = New<cms::model::AbTestUserAllocations>();
  stored->allocations = *allocations;
  AllocationsFile::Save(GetFileId(clide), *stored);
}

Allocations ConfigVersionUtils::GetAbTestUserAllocations(std::string_view configVersion) {
  Allocations found;
  for (std::size_t before = configVersion.find('+'); before != configVersion.npos;) {
    const std::size_t end = configVersion.find(';', before + 1);
    const std::string_view entry = configVersion.substr(before + 1, end - before - 1);
    before = end;
    if (std::ranges::count(entry, '=') != 1) continue;
    auto allocation = New<ABTestUserAllocation>();
    allocation->abTestId = entry.substr(0, entry.find('='));
    allocation->variantId = entry.substr(entry.find('=') + 1);
    found.Add(allocation);
  }
  return found;
}

}  // namespace lumaro

/*
 * Lets a developer choose one group of A/B tests and sends the selected variants to the server.
 * Setup sorts the tests into groups and builds an item for each group. The apply button starts
 * DoApplyTests, which collects the allocations, waits a limited time for the answer and calls
 * Complete. The cancel button goes to Complete directly.
 */
#include "game/devtools/abtests/SelectABTestScreen.h"

#include "core/callbacks/Unhandled.h"
#include "engine/ui/Toggle.h"
#include "game/devtools/abtests/ABTestItem.h"
#include "game/devtools/abtests/ABTestItemGroup.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void SelectABTestScreen::OnInjected() {
  UIScreen::OnInjected();
  cancelButton->AddListener({this, &SelectABTestScreen::Complete});
  applyButton->AddListener({this, &SelectABTestScreen::ApplyTests});
}

void SelectABTestScreen::Setup(const Tests& abTests, bool forNewUser, Ref<CMSABTesting> abTesting,
                               Callback<> onComplete) {
  abTestGroups = GroupABTests(abTests);
  isNewUser = forNewUser;
  testing = std::move(abTesting);
  OnComplete = std::move(onComplete);
  PopulateABTests();
  loadingRoot->SetActive(false);
}

std::vector<SelectABTestScreen::Tests> SelectABTestScreen::GroupABTests(const Tests& abTests) {
  std::vector<Tests> groups(1);  // the first group has all tests that are not isolated
  for (const Ptr<ABTest>& test : abTests) {
    // With an isolated test A and ordinary tests B and C, the groups are {B, C} and {A}.
    if (test->isolated) groups.push_back({test});
    else groups.front().push_back(test);
  }
  if (groups.front().empty()) groups.erase(groups.begin());
  return groups;
}

void SelectABTestScreen::PopulateABTests() {
  abTestItemGroupTemplate->Owner()->SetActive(true);
  for (const Tests& group : abTestGroups) {
    ABTestItemGroup* item =
        engineFactory->InstantiateFromPrefab(abTestItemGroupTemplate, abTestItemGroupTemplate->Placement()->Parent());
    item->Setup(group, isNewUser);
    item->Toggle()->SetGroup(itemToggleGroup);
    items.emplace_back(item);
  }
  abTestItemGroupTemplate->Owner()->SetActive(false);
}

void SelectABTestScreen::OnUpdate() {
  const bool canApply = !items.empty() && applying.Done();
  if (applyButton->Interactable() != canApply) applyButton->SetInteractable(canApply);
}

void SelectABTestScreen::ApplyTests() {
  // A second press does nothing while a request runs or after the screen has completed.
  if (applying.Done() && OnComplete) applying = RunToTheEnd(DoApplyTests());
}

Allocations SelectABTestScreen::ChosenAllocations() const {
  Allocations allocations;
  for (const Ref<ABTestItemGroup>& group : items) {
    if (!group->Toggle()->IsOn()) continue;
    for (const Ref<ABTestItem>& item : group->ABTestItems())
      if (const auto allocation = item->CanChangeABTest() ? item->ToAllocation() : nullptr) allocations.Add(allocation);
    // Only the first group that is on counts, so isolated tests are never allocated together with
    // others.
    break;
  }
  return allocations;
}

Task<> SelectABTestScreen::DoApplyTests() {
  loadingRoot->SetActive(true);
  if (const Allocations allocations = ChosenAllocations(); !allocations.empty()) {
    // Real time limits the wait, so a slow server cannot hold up the start forever. An error
    // becomes a warning, and Complete runs in either case.
    const double deadline = FrameClock::Current().RealtimeSinceStartup() + kLongestAnswer;
    const TaskHandle answer = RunToTheEnd(
        testing->AllocateTestsAsync(allocations),
        {this, [](std::exception_ptr error) { Logger::Warn("The A/B tests were not chosen.", MessageOf(error)); }});
    while (!answer.Done() && FrameClock::Current().RealtimeSinceStartup() < deadline) co_await NextFrame();
  }
  Complete();
}

void SelectABTestScreen::Complete() {
  // The exchange empties OnComplete before the call, so it runs once even if cancel is pressed
  // while the tests are being applied.
  if (const Callback<> callback = std::exchange(OnComplete, {})) callback();
}

}  // namespace lumaro

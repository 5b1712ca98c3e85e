#pragma once
#include "game/services/remoteconfig/CMSABTesting.h"
#include "game/ui/screens/UIScreen.h"

namespace engine {
class ToggleGroup;
}

namespace lumaro {

class ABTestItemGroup;

// Lets a developer choose variants of the A/B tests that run, before their content is downloaded. Tests of one group
// run together; one group can be chosen. Template: Managed/abtests/SelectABTestScreen.
class SelectABTestScreen final : public UIScreen {
 public:
  using Tests = std::vector<Ptr<ABTest>>;
  static constexpr float kLongestAnswer = 10;  // seconds

  // Calls back once: when the server has the choice, when it does not answer, or when the developer cancels.
  void Setup(const Tests& abTests, bool forNewUser, Ref<CMSABTesting> abTesting, Callback<> onComplete);
  static std::vector<Tests> GroupABTests(const Tests& abTests);

  void OnInjected() override;
  void OnUpdate() override;

 private:
  void PopulateABTests();
  void ApplyTests();
  Task<> DoApplyTests();
  Allocations ChosenAllocations() const;
  void Complete();

  Ref<SceneObject> loadingRoot;
  Ref<ABTestItemGroup> abTestItemGroupTemplate;
  Ref<UIButton> cancelButton, applyButton;
  Ref<engine::ToggleGroup> itemToggleGroup;

  bool isNewUser = false;
  std::vector<Ref<ABTestItemGroup>> items;
  std::vector<Tests> abTestGroups;
  Ref<CMSABTesting> testing;
  Callback<> OnComplete;
  TaskHandle applying;

 public:
  using Self = SelectABTestScreen;
  using Authored = Fields<UIScreen, &Self::loadingRoot, &Self::abTestItemGroupTemplate, &Self::cancelButton,
                          &Self::applyButton, &Self::itemToggleGroup>;
};

}  // namespace lumaro

#pragma once
#include "game/services/remoteconfig/CMSABTesting.h"
#include "game/ui/screens/UIScreen.h"

namespace engine {
class ToggleGroup;
}

namespace lumaro {

class ABTestItemGroup;

// A developer chooses variants of the running A/B tests here, before the content of the tests is downloaded. The tests
// are in groups, and only one group can be chosen.
// Template: Managed/abtests/SelectABTestScreen.
class SelectABTestScreen final : public UIScreen {
 public:
  using Tests = std::vector<Ptr<ABTest>>;
  static constexpr float kLongestAnswer = 10;  // seconds

  // Calls onComplete once: when the server has accepted the choice, when the server does not answer in time, or when
  // the developer cancels.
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

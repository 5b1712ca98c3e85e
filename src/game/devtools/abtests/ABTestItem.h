#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"
#include "model/cms.model.h"

namespace lumaro {

// One A/B test on SelectABTestScreen: its id, and a list from which a developer selects a variant.
class ABTestItem final : public Component {
 public:
  void Setup(const Ptr<cms::model::ABTest>& test, bool forNewUser);
  void SetEnabled(bool enabled);

  bool CanChangeABTest() const;
  std::string SelectedVariant() const;                         // empty for a test without variants
  Ptr<cms::model::ABTestUserAllocation> ToAllocation() const;  // null for a test without variants

 private:
  Ref<Label> testName;
  Ref<Dropdown> variantDropdown;
  std::vector<Ref<SceneObject>> enabledObjects, disabledObjects;

  Ptr<cms::model::ABTest> abTest;
  bool isNewUser = false;

 public:
  using Self = ABTestItem;
  using Authored =
      Fields<Component, &Self::testName, &Self::variantDropdown, &Self::enabledObjects, &Self::disabledObjects>;
};

}  // namespace lumaro

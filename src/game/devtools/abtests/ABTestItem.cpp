/*
 * Shows one A/B test and turns the selected variant into an allocation. Setup stores the test and
 * must run first, because the later reads depend on it and on the list it fills.
 */
#include "game/devtools/abtests/ABTestItem.h"

#include "engine/ui/Dropdown.h"
#include "engine/ui/Label.h"
#include "game/services/remoteconfig/ABTestExtensions.h"

namespace lumaro {

void ABTestItem::Setup(const Ptr<cms::model::ABTest>& test, bool forNewUser) {
  abTest = test;
  isNewUser = forNewUser;
  testName->SetText(abTest->id);
  variantDropdown->options.clear();
  for (const cms::model::ABTestVariant& variant : abTest->variants) variantDropdown->options.push_back(variant.id);
  variantDropdown->SetValue(0);
  variantDropdown->RefreshShownValue();
  // CanChangeABTest reads abTest and isNewUser, so both are set above. SetEnabled leaves this lock
  // alone, so a test that cannot be changed stays locked when its group turns on.
  variantDropdown->SetInteractable(CanChangeABTest());
}

void ABTestItem::SetEnabled(bool enabled) {
  variantDropdown->SetEnabled(enabled);
  for (const Ref<SceneObject>& object : enabledObjects) object->SetActive(enabled);
  for (const Ref<SceneObject>& object : disabledObjects) object->SetActive(!enabled);
}

bool ABTestItem::CanChangeABTest() const { return ABTestExtensions::CanTestBeChanged(*abTest, isNewUser); }

std::string ABTestItem::SelectedVariant() const {
  return variantDropdown->options.empty() ? "" : variantDropdown->options.at(variantDropdown->Value());
}

Ptr<cms::model::ABTestUserAllocation> ABTestItem::ToAllocation() const {
  // Without this check, the allocation would carry an empty variant id.
  if (variantDropdown->options.empty()) return nullptr;
  const auto allocation = New<cms::model::ABTestUserAllocation>();
  allocation->abTestId = abTest->id;
  allocation->variantId = SelectedVariant();
  return allocation;
}

}  // namespace lumaro

/*
 * Builds one item per A/B test from a template and switches them all together with the toggle.
 */
#include "game/devtools/abtests/ABTestItemGroup.h"

#include "engine/ui/Toggle.h"
#include "game/devtools/abtests/ABTestItem.h"

namespace lumaro {

void ABTestItemGroup::OnCreated() {
  toggle->SetIsOn(false);
  toggle->OnValueChanged.Add(this, &ABTestItemGroup::SetEnabled);
}

void ABTestItemGroup::Setup(const std::vector<Ptr<cms::model::ABTest>>& abTests, bool isNewUser) {
  // A repeated Setup replaces the earlier items.
  for (const Ref<ABTestItem>& item : std::exchange(abTestItems, {})) Destroy(item->Owner());
  // The template is active only while it is copied, so that the copies start active.
  abTestItemPrefab->Owner()->SetActive(true);
  for (const Ptr<cms::model::ABTest>& abTest : abTests) {
    ABTestItem* item = Instantiate(*abTestItemPrefab, abTestItemPrefab->Placement()->Parent());
    item->Setup(abTest, isNewUser);
    abTestItems.push_back(item);
  }
  abTestItemPrefab->Owner()->SetActive(false);
  // New items do not know the toggle's state yet, and OnValueChanged only reports later changes.
  SetEnabled(toggle->IsOn());
}

void ABTestItemGroup::SetEnabled(bool enabled) {
  for (const Ref<ABTestItem>& item : abTestItems) item->SetEnabled(enabled);
  for (const Ref<SceneObject>& object : enabledObjects) object->SetActive(enabled);
  for (const Ref<SceneObject>& object : disabledObjects) object->SetActive(!enabled);
}

}  // namespace lumaro

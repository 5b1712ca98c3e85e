#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"
#include "engine/ui/Toggle.h"
#include "model/cms.model.h"

namespace lumaro {

class ABTestItem;

// A group of A/B tests on SelectABTestScreen. Its toggle is off at first. The tests can only be changed while the
// toggle is on.
// Template: Managed/abtests/Group.
class ABTestItemGroup final : public Component {
 public:
  void Setup(const std::vector<Ptr<cms::model::ABTest>>& abTests, bool isNewUser);
  void SetEnabled(bool enabled);

  const std::vector<Ref<ABTestItem>>& ABTestItems() const { return abTestItems; }
  const Ref<engine::Toggle>& Toggle() const { return toggle; }

  void OnCreated() override;

 private:
  Ref<ABTestItem> abTestItemPrefab;
  Ref<engine::Toggle> toggle;
  std::vector<Ref<SceneObject>> enabledObjects, disabledObjects;

  std::vector<Ref<ABTestItem>> abTestItems;

 public:
  using Self = ABTestItemGroup;
  using Authored =
      Fields<Component, &Self::abTestItemPrefab, &Self::toggle, &Self::enabledObjects, &Self::disabledObjects>;
};

}  // namespace lumaro

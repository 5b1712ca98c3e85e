#pragma once
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/TemplateText.h"

namespace lumaro {

// Takes parts out of a template of the game, as if other content had left them out. All objects that are created from
// it afterwards lack them.
//   LeaveOut("Managed/ads/AdTotaliserDialog", "AdTotaliserDialog", {"numberOfAdsRequiredLabel"});
inline void LeaveOut(std::string_view file, std::string_view component, std::initializer_list<const char*> fields) {
  struct Nothing final : TemplateReferences {
    Target Find(const TemplateValue&, TypeKey) override { return {}; }
    void Refuse(const TemplateValue&, std::string_view why) override { ADD_FAILURE() << why; }
  } nothing;
  TemplateValue left;
  left.kind = TemplateValue::Record;
  left.names.assign(fields.begin(), fields.end());
  left.values.resize(fields.size());
  std::vector<TemplateProblem> problems;
  SceneObject* whole = ObjectTemplate::Find(file, problems);
  const ComponentType* type = FindComponentType(component);
  ASSERT_TRUE(whole && type) << file << " " << component;
  int found = 0;
  for (Component* each : whole->GetComponentsInChildren<Component>(/*includeInactive=*/true)) {
    if (&each->ClassType() != type) continue;
    ReadFields(left, each, type->fields, nothing);
    ++found;
  }
  EXPECT_GT(found, 0) << file << " has no " << component;
}

}  // namespace lumaro

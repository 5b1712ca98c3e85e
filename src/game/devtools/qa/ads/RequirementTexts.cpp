#include "game/devtools/qa/ads/RequirementTexts.h"

#include "logic/requirements/Requirements.h"

namespace lumaro {

void RequirementTexts::Show(PanelRows& rows, std::string_view text, bool isGood) {
  rows.Text(text)->SetTint(isGood ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1});
}

void RequirementTexts::SetEnabledText(PanelRows& rows, std::string_view name, bool isEnabled) {
  Show(rows, Concat(name, isEnabled ? " - Enabled" : " - Not Enabled"), isEnabled);
}

std::string RequirementTexts::Describe(const config::RequirementTemplate* requirement, bool withPackage) {
  std::string names;
  if (!requirement) return names;
  if (const config::RequirementTemplate* shared = requirement->sharedRequirement()) names = shared->id;
  for (const config::RequirementItem& item : requirement->requirements)
    names += Concat(names.empty() ? "" : ", ", withPackage ? item.Type().name : item.Type().ShortName());
  return names;
}

void RequirementTexts::SetRequirementsText(
    PanelRows& rows, config::RequirementTemplate* requirement, logic::Requirements& requirements, bool withPackage) {
  const std::string names = Describe(requirement, withPackage);
  if (!names.empty()) Show(rows, Concat("Requirements: ", names), requirements.IsRequirementsMet(requirement));
}

void RequirementTexts::SetFeatureFlagText(PanelRows& rows, bool isEnabled) {
  Show(rows, Concat("Feature Flag Enabled: ", isEnabled ? "true" : "false"), isEnabled);
}

void RequirementTexts::SetCanShowText(PanelRows& rows, bool canShow, std::string_view whyNot) {
  const std::string reason = canShow || whyNot.empty() ? "" : Concat(" (", whyNot, ")");
  Show(rows, Concat("Can Show: ", canShow ? "true" : "false", reason), canShow);
}

}  // namespace lumaro

#pragma once
#include "engine/ui/Label.h"
#include "game/devtools/qa/overlay/PanelRows.h"
#include "model/config/requirements.h"

namespace lumaro {

namespace logic {
class Requirements;
}  // namespace logic

// The texts by which a tester sees why an offer is or is not shown: green for what is met, red for what is not. Each is
// a row of its own.
struct RequirementTexts {
  static void Show(PanelRows& rows, std::string_view text, bool isGood);

  static void SetEnabledText(PanelRows& rows, std::string_view name, bool isEnabled);
  // Nothing for a requirement without conditions. Each is named by its kind, "RequireAllOf" or with its package.
  static void SetRequirementsText(PanelRows& rows, config::RequirementTemplate* requirement,
                                  logic::Requirements& requirements, bool withPackage);
  static void SetFeatureFlagText(PanelRows& rows, bool isEnabled);
  static void SetCanShowText(PanelRows& rows, bool canShow, std::string_view whyNot = {});
  static std::string Describe(const config::RequirementTemplate* requirement, bool withPackage);
};

}  // namespace lumaro

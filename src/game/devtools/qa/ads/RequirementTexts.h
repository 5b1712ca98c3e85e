#pragma once
#include "engine/ui/Label.h"
#include "game/devtools/qa/overlay/PanelRows.h"
#include "model/config/requirements.h"

namespace lumaro {

namespace logic {
class Requirements;
}  // namespace logic

// Adds rows that explain to a tester why an offer is shown or not. Requirements that are met are green, the others red.
struct RequirementTexts {
  static void Show(PanelRows& rows, std::string_view text, bool isGood);

  static void SetEnabledText(PanelRows& rows, std::string_view name, bool isEnabled);
  // Adds nothing for a requirement without conditions. Each condition has the name of its class, such as
  // "RequireAllOf", optionally with its package.
  static void SetRequirementsText(PanelRows& rows, config::RequirementTemplate* requirement,
                                  logic::Requirements& requirements, bool withPackage);
  static void SetFeatureFlagText(PanelRows& rows, bool isEnabled);
  static void SetCanShowText(PanelRows& rows, bool canShow, std::string_view whyNot = {});
  static std::string Describe(const config::RequirementTemplate* requirement, bool withPackage);
};

}  // namespace lumaro

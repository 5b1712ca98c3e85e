#pragma once
#include "model/cms.model.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

struct ABTestExtensions {
  // Whether a developer may still select the variant. For a test of new users, only a new user may.
  static bool CanTestBeChanged(const cms::model::ABTest& abTest, bool isNewUser) {
    if (abTest.targetType == cms::model::ABTestTarget::ABTestAllUsers) return true;
    return isNewUser && abTest.targetType == cms::model::ABTestTarget::ABTestNewUsers;
  }

  // For analytics: returns the name of the first-start flow in the player's variant of the configuration.
  static std::string GetInitialGameplayFlowName(const config::GameConfig& gameConfig) {
    const config::FtueFlowTemplate* flow =
        gameConfig.FtueConfig ? gameConfig.FtueConfig->initialGameplayFLow() : nullptr;
    return flow ? flow->analyticsFlowName : "";
  }
};

}  // namespace lumaro

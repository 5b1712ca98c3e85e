#pragma once
#include "model/cms.model.h"

namespace lumaro {

struct ABTestExtensions {
  // Whether a developer may still choose the variant: always in a test of all users, else only for a new user.
  static bool CanTestBeChanged(const cms::model::ABTest& abTest, bool isNewUser) {
    if (abTest.targetType == cms::model::ABTestTarget::ABTestAllUsers) return true;
    return isNewUser && abTest.targetType == cms::model::ABTestTarget::ABTestNewUsers;
  }
};

}  // namespace lumaro

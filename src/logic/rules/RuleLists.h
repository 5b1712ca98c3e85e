#pragma once
#include "logic/profile/ProgressSteps.h"
#include "logic/requirements/Conditions.h"
#include "logic/rewards/transactions/GrantAnalytics.h"
#include "logic/rewards/transactions/TransactionStepsMapping.h"

namespace lumaro::logic {

// The lists of this game, for the lower folders that use them. VexorDiBindingsInstaller and VexorGameSetup hand them
// down.
Ref<Conditions> ListConditions();
Ref<GrantAnalytics> ListGrantAnalytics();
Ref<ProgressSteps> ListProgressSteps();
Ref<TransactionStepKinds> ListTransactionSteps();
void SetRewardKinds();

}  // namespace lumaro::logic

#pragma once
#include "logic/RuleRecords.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/session/StartVexorSessionChanges.h"
#include "logic/utilities/Steps.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {

// What the systems of the rules do when a session begins: repair what is inconsistent, finish what the last session
// left undone, give what has become due. Each has its line in SessionSteps.cpp, in the order in which they must run.
std::span<const Step<const commands::StartVexorSessionRequest&, const StartVexorSessionChanges&>> SessionSteps();

// What analytics learn of the player's belongings when a session begins.
std::span<const Step<VexorAnalyticEvent&>> BalanceSteps();

}  // namespace lumaro::logic

#pragma once
#include "logic/RuleRecords.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/songs/StartVexorSessionChanges.h"
#include "logic/utilities/Steps.h"
#include "model/vantor.commands/session.h"

namespace lumaro::logic {

// The steps of all systems at the start of a session. They repair inconsistent data, complete the work of the last
// session, and give rewards that are due. SessionSteps.cpp has one line for each, in the required order.
std::span<const Step<const commands::StartVexorSessionRequest&, const StartVexorSessionChanges&>> SessionSteps();

// The steps that add the player's belongings to the analytics event of a session's start.
std::span<const Step<VexorAnalyticEvent&>> BalanceSteps();

}  // namespace lumaro::logic

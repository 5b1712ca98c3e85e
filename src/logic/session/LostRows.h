#pragma once
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// Goes through the whole profile, and settles the references whose rows are no longer in the content, as
// SavedReferences.cpp says. A profile that fits its content stays as it is.
void Cmd_SettleLostRows(MyProfileTO& profile);

}  // namespace lumaro::logic

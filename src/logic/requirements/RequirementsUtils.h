#pragma once
#include "logic/requirements/Requirements.h"

namespace lumaro::logic {

// Selects numbers that depend on the player: the first, last or highest entry of a list whose requirement is met.
// Returns 0 if there is none.
class RequirementsUtils final : public Object {
 public:
  using Values = List<config::RequirementAndValue>;
  int PickFirstFromRequirementValueList(const Values& list);
  int PickLastFromRequirementValueList(const Values& list);
  int PickHighestFromRequirementValueList(const Values& list);

 private:
  Inject<Requirements> requirements;
};

}  // namespace lumaro::logic

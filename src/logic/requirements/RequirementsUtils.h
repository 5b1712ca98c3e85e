#pragma once
#include "logic/requirements/Requirements.h"

namespace lumaro::logic {

// Numbers that depend on the player: of a list with conditions, the first, last or highest that applies; else 0.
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

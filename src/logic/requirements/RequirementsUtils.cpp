#include "logic/requirements/RequirementsUtils.h"

namespace lumaro::logic {

int RequirementsUtils::PickFirstFromRequirementValueList(const Values& list) {
  for (auto& entry : list)
    if (requirements->IsRequirementsMet(entry.requirement.get())) return entry.value;
  return 0;
}

int RequirementsUtils::PickLastFromRequirementValueList(const Values& list) {
  for (std::size_t i = list.size(); i-- > 0;)
    if (requirements->IsRequirementsMet(list[i].requirement.get())) return list[i].value;
  return 0;
}

int RequirementsUtils::PickHighestFromRequirementValueList(const Values& list) {
  std::optional<int> highest;
  for (auto& entry : list)
    if (requirements->IsRequirementsMet(entry.requirement.get()))
      highest = std::max(highest.value_or(entry.value), entry.value);
  return highest.value_or(0);
}

}  // namespace lumaro::logic

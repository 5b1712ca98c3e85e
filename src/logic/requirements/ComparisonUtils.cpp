#include "logic/requirements/ComparisonUtils.h"

#include <cmath>

namespace lumaro::logic {

bool ComparisonUtils::Compare(config::ComparisonOperator comparison, float a, float b, float tolerance) {
  using enum config::ComparisonOperator;
  switch (comparison) {
    case None: return true;
    case Equal: return std::fabs(a - b) < tolerance;
    case NotEqual: return std::fabs(a - b) > tolerance;
    case LessThan: return a < b;
    case LessThanOrEqual: return a <= b;
    case GreaterThan: return a > b;
    case GreaterThanOrEqual: return a >= b;
    case EveryNth: return std::fmod(a, b) == 0;
    case EveryLastNth: return std::fabs(std::fmod(a, b) - (b - 1)) < tolerance;
  }
  return false;
}

bool ComparisonUtils::CompareTimes(config::ComparisonOperator comparison, std::strong_ordering order,
                                   const char* what) {
  using enum config::ComparisonOperator;
  if (comparison == EveryNth || comparison == EveryLastNth)
    throw InvalidOperationError(Concat(EnumName(comparison), " is not supported for ", what, " comparison"));
  return Compare(comparison, order < 0 ? -1 : order > 0 ? 1 : 0, 0);
}

}  // namespace lumaro::logic

#pragma once
#include "logic/platform/VexorTime.h"
#include "logic/requirements/ComparisonUtils.h"
#include "logic/requirements/Requirements.h"

namespace lumaro::logic {

// Whom a condition may ask, and about which moment.
struct Question {
  DiContainer& rules;
  std::optional<DateTime> time;  // instead of the present

  template <class T> T& Ask() const { return *rules.Resolve<T>(); }
  DateTime Now() const;  // with the time that developers have skipped
};

// Whether the condition is met; why not, where "not available" would say too little.
struct Answer {
  bool isMet = true;
  std::string why = {};
  Answer(bool isMet) : isMet(isMet) {}
  Answer(bool isMet, std::string why) : isMet(isMet), why(std::move(why)) {}
};

// One kind of condition, told in the line that judges it:
//   On<config::RequireUsernameSet>([](const Question& ask, auto& item) { return item.needsToBeSet ==
//   !ask.Ask<UserBasicInfo>().Name().empty(); })
struct Condition {
  const TypeInfo* item;
  Answer (*judge)(const Question& ask, const RequirementItem& item);
};
template <class TItem, class Judge>
constexpr Condition On(Judge) {
  return {&TItem::info, [](const Question& ask, const RequirementItem& item) -> Answer {
            return Judge()(ask, static_cast<const TItem&>(item));
          }};
}

std::span<const Condition> SongConditions();
std::span<const Condition> ProgressConditions();  // boxes, stars, gates
std::span<const Condition> PlayerConditions();    // time, device, tutorial, purchases

}  // namespace lumaro::logic

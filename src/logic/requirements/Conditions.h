#pragma once
#include "logic/platform/VexorTime.h"
#include "logic/requirements/ComparisonUtils.h"
#include "logic/requirements/Requirements.h"

namespace lumaro::logic {

// The data for a condition: the services that it can ask, and the time.
struct Question {
  DiContainer& rules;
  std::optional<DateTime> time;  // replaces the current time

  template <class T> T& Ask() const { return *rules.Resolve<T>(); }
  DateTime Now() const;  // includes the time that developers have skipped
};

// Whether the condition is met. The text explains a failure, if "not available" would not suffice.
struct Answer {
  bool isMet = true;
  std::string why = {};
  Answer(bool isMet) : isMet(isMet) {}
  Answer(bool isMet, std::string why) : isMet(isMet), why(std::move(why)) {}
};

// One kind of condition, and the function that checks it.
struct Condition {
  const TypeInfo* item;
  Answer (*judge)(const Question& ask, const RequirementItem& item);
};

template <class TItem> TItem ItemJudgedBy(Answer (*)(const Question&, const TItem&));

// Creates a table entry for the function `Answer Judge(const Question& ask, const config::RequireSomething& item)`.
template <auto Judge> constexpr Condition On() {
  using Item = decltype(ItemJudgedBy(Judge));
  return {&Item::info,
          [](const Question& ask, const RequirementItem& item) { return Judge(ask, static_cast<const Item&>(item)); }};
}

// All kinds of conditions. Each folder brings those that ask its systems, such as campaign/SongConditions.cpp. rules/
// lists them, and the container hands them down.
class Conditions final : public Object {
 public:
  std::vector<Condition> All;
};

}  // namespace lumaro::logic

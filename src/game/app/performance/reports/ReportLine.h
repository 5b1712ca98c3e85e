#pragma once
#include <variant>

namespace lumaro {

// One value of a report. std::monostate is "none".
using ReportValue = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string,
                                 std::vector<std::int32_t>, std::vector<float>>;

// What a report says of one event, in the order in which it was added.
class ReportFields {
 public:
  void Add(const std::string& key, ReportValue value);  // a key that is taken is an Error: nothing is overwritten
  const OrderedMap<std::string, ReportValue>& Values() const { return values; }

 private:
  OrderedMap<std::string, ReportValue> values;
};

// {"@perf":{…}} and a line feed, in plain ASCII. The collector compares these bytes, so the form of numbers and escapes
// is part of its format.
std::string WriteReportLine(const ReportFields& fields);

}  // namespace lumaro

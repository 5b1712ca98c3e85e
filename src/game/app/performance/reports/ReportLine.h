#pragma once
#include <variant>

namespace lumaro {

// One value of a report. std::monostate means that there is no value.
using ReportValue = std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string,
                                 std::vector<std::int32_t>, std::vector<float>>;

// The fields of a report in the order in which they were added.
class ReportFields {
 public:
  void Add(const std::string& key, ReportValue value);  // throws an Error when the key already exists
  const OrderedMap<std::string, ReportValue>& Values() const { return values; }

 private:
  OrderedMap<std::string, ReportValue> values;
};

// Returns {"@perf":{…}} and a line feed, in ASCII. The collector compares the bytes, so the format of numbers and
// escapes must not change.
std::string WriteReportLine(const ReportFields& fields);

}  // namespace lumaro

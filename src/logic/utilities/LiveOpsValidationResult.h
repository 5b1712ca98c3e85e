/*
 * Collects the failures that checks report through AddFail and keeps the worst of them as the
 * overall result, which decides whether the content can be used.
 */
#pragma once
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// The errors in content that came from a server. Content with a fatal error cannot be used.
class LiveOpsValidationResult {
 public:
  // The worse a result, the lower its number, because AddFail keeps the minimum: a warning after a
  // fatal error leaves 0.
  enum class ResultType { FailFatal = 0, FailNonFatal = 1, Pass = 2 };
  struct FailDetails {
    ResultType Result;
    std::string Details;
  };
  explicit LiveOpsValidationResult(std::string systemName) : systemName(std::move(systemName)) {}

  void AddFail(ResultType type, std::string details) {
    // A pass adds no entry, so an empty list always means that nothing failed.
    if (type == ResultType::Pass) return;
    result = std::min(result, type);
    fails.push_back({type, std::move(details)});
  }
  ResultType Result() const { return result; }
  bool CanUse() const { return result != ResultType::FailFatal; }
  const std::vector<FailDetails>& Fails() const { return fails; }
  std::string ResultString() const {
    if (fails.empty()) return systemName + ": All Tests Passed";
    std::string text = systemName + ": Test(s) Failed:\n";
    for (const FailDetails& fail : fails)
      text += Concat("  [", fail.Result == ResultType::FailFatal ? "FATAL FAIL" : "WARNING", "] ",
                     fail.Details.empty() ? "<UNKNOWN>" : fail.Details, "\n");
    return text;
  }

 private:
  std::string systemName;
  ResultType result = ResultType::Pass;
  std::vector<FailDetails> fails;
};

}  // namespace lumaro::logic

#pragma once
#include <string>
#include <vector>

namespace core {

// The result of a check of the content.
class ValidationTestResult {
 public:
  ValidationTestResult() = default;
  explicit ValidationTestResult(bool passed) : Passed(passed) {}

  bool Passed = true;
  std::vector<std::string> Errors;

  bool HasErrors() const { return !Passed || !Errors.empty(); }
  std::string ErrorsAsString() const {
    std::string all;
    for (const std::string& error : Errors) all += (&error == &Errors.front() ? "" : "\n") + error;
    return all;
  }
  void Error(std::string error) {
    Passed = false;
    Errors.push_back(std::move(error));
  }
  void Failed() { Passed = false; }
  void Merge(const ValidationTestResult& other) {
    Passed = Passed && other.Passed;
    Errors.insert(Errors.end(), other.Errors.begin(), other.Errors.end());
  }

  // The operators look only at Passed.
  bool operator!() const { return !Passed; }
  friend bool operator==(const ValidationTestResult& a, bool passed) { return a.Passed == passed; }
  friend bool operator==(const ValidationTestResult& a, const ValidationTestResult& b) { return a.Passed == b.Passed; }
};

}  // namespace core

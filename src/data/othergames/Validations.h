#pragma once
#include "data/Record.h"

namespace kestrun {

// One difference between a value and the expected value. A missing value has an empty text.
struct FailedValidation {
  std::string FieldPath;  // such as vexorData.installId or scores[3]
  std::optional<std::string> ExpectedValue, ActualValue;
  std::string Message;
  const ProtoItem* Context = nullptr;  // the record that differs

  std::string ToString() const;
  bool operator==(const FailedValidation&) const = default;
};
using HandleValidationError = std::function<void(const FailedValidation&)>;

// These functions report every difference, not only the first, and return whether there was none. A missing list counts
// as an empty one.
namespace Validations {

// Compares two records, field by field, with everything that they contain.
bool ValidateWith(const ProtoItem* actual, const ProtoItem* expected, const HandleValidationError& handle,
                  const std::string& path = {});

// validate compares two elements and has the parameters (actual, expected, handle, path).
template <class T, class Validate>
bool ValidateList(const std::vector<T>* actual, const std::vector<T>* expected, const HandleValidationError& handle,
                  Validate validate, const std::string& fieldPath = {}) {
  std::size_t actualCount = actual ? actual->size() : 0, expectedCount = expected ? expected->size() : 0;
  bool result = true;
  for (std::size_t i = 0; i < std::max(actualCount, expectedCount); ++i) {
    std::string path = Concat(fieldPath, "[", i, "]");
    if (i < actualCount && i < expectedCount) {
      result &= validate((*actual)[i], (*expected)[i], handle, path);
      continue;
    }
    result = false;
    if (i < expectedCount) handle({path, Concat((*expected)[i]), {}, "Actual is missing element"});
    else handle({path, {}, Concat((*actual)[i]), "Actual has additional element"});
  }
  return result;
}

template <class T>
bool ValidatePrimitiveList(const std::vector<T>* actual, const std::vector<T>* expected,
                           const HandleValidationError& handle, const std::string& fieldPath = {}) {
  auto validate = [](const T& is, const T& shouldBe, const HandleValidationError& report, const std::string& path) {
    if (is == shouldBe) return true;
    report({path, Concat(shouldBe), Concat(is), "Field does not match"});
    return false;
  };
  return ValidateList(actual, expected, handle, validate, fieldPath);
}

}  // namespace Validations

}  // namespace kestrun

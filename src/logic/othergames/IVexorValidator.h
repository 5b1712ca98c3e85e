#pragma once
#include <any>
#include <functional>

#include "core/objects/Error.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {

struct ValidationError {
  std::string Message;
  std::string Expected = {};
  std::string Actual = {};
  std::any Context = {};
};

class VexorValidationException final : public Error {
 public:
  VexorValidationException(const std::string& message, std::vector<ValidationError> errors)
      : Error(message), Errors(std::move(errors)) {}
  std::vector<ValidationError> Errors;
};

// Compares two profiles, and reports each difference.
class IVexorValidator {
 public:
  using OnInvalid = std::function<void(const ValidationError&)>;
  virtual ~IVexorValidator() = default;
  virtual bool Validate(const DrovikItem& profile, const DrovikItem& other, const OnInvalid& onInvalid) = 0;
};

class NoOpValidator final : public Object, public IVexorValidator {
 public:
  bool Validate(const DrovikItem&, const DrovikItem&, const OnInvalid&) override { return true; }
};

}  // namespace lumaro::logic

#pragma once
#include <span>

#include "core/logging/Log.h"

namespace lumaro::logic {

// The codes of refused commands and logged errors. To add one, add its line to ErrorCodes.inc.
struct ErrorCodes {
#define ERROR_CODE(name, code) static constexpr int name = code;
#include "logic/platform/ErrorCodes.inc"
#undef ERROR_CODE

  static std::span<const ErrorCode> All();
};

struct ErrorCodeToNameExtractor {
  using Table = std::span<const ErrorCode>;

  // Returns the name of a code, or an empty text. If a code has several names, they are joined with "|".
  static std::string FindNameFromCode(int errorCode, std::initializer_list<Table> tables);
  static std::string FindNameFromCode(int errorCode);  // searches the codes of the rules and of the platform
};

}  // namespace lumaro::logic

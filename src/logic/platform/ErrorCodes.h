#pragma once
#include <span>

#include "core/logging/Log.h"

namespace lumaro::logic {

// The codes with which the rules refuse a command or log a fault. To add one: its line in ErrorCodes.inc.
struct ErrorCodes {
#define ERROR_CODE(name, code) static constexpr int name = code;
#include "logic/platform/ErrorCodes.inc"
#undef ERROR_CODE

  static std::span<const ErrorCode> All();
};

struct ErrorCodeToNameExtractor {
  using Table = std::span<const ErrorCode>;

  // The name of a code: empty for an unknown one, and all of them joined with "|" for a code that has several.
  static std::string FindNameFromCode(int errorCode, std::initializer_list<Table> tables);
  static std::string FindNameFromCode(int errorCode);  // among the codes of the rules and of the platform
};

}  // namespace lumaro::logic

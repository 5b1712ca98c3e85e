/*
 * Builds the two error code tables at compile time and looks up names in them. Both tables come
 * from lists of ERROR_CODE entries, so a new entry there needs no change here.
 */
#include "logic/platform/ErrorCodes.h"

#include "logic/platform/VexorErrorCodes.h"

namespace lumaro::logic {

// An entry ERROR_CODE(Foo, 7) becomes {7, "Foo"}.
#define ERROR_CODE(name, code) {code, #name},
static constexpr ErrorCode kRulesCodes[] = {
#include "logic/platform/ErrorCodes.inc"
};
static constexpr ErrorCode kPlatformCodes[] = {
#include "logic/platform/VexorErrorCodes.inc"
};
#undef ERROR_CODE

std::span<const ErrorCode> ErrorCodes::All() { return kRulesCodes; }
std::span<const ErrorCode> VexorErrorCodes::All() { return kPlatformCodes; }

// Collects all matches: a code that is Foo in one table and Bar in the next gives "Foo|Bar". An
// unknown code gives an empty text.
std::string ErrorCodeToNameExtractor::FindNameFromCode(int errorCode, std::initializer_list<Table> tables) {
  std::string names;
  for (Table table : tables) {
    for (const ErrorCode& entry : table) {
      if (entry.Code != errorCode) continue;
      if (!names.empty()) names += '|';
      names += entry.Name;
    }
  }
  return names;
}

std::string ErrorCodeToNameExtractor::FindNameFromCode(int errorCode) {
  return FindNameFromCode(errorCode, {ErrorCodes::All(), VexorErrorCodes::All()});
}

}  // namespace lumaro::logic

#include "engine/ui/text/Unicode.h"

#include <unicode/ustring.h>

namespace engine {

static constexpr UChar32 kReplacement = 0xFFFD;  // replaces invalid characters

void AssignUnits(std::u16string& to, std::string_view utf8) {
  to.resize(utf8.size());
  int length = 0;
  UErrorCode status = U_ZERO_ERROR;
  u_strFromUTF8WithSub(to.data(), static_cast<int>(to.size()), &length, utf8.data(), static_cast<int>(utf8.size()),
                       kReplacement, nullptr, &status);
  to.resize(U_SUCCESS(status) ? length : 0);
}

void AssignText(std::string& to, std::u16string_view units) {
  to.resize(units.size() * 3);
  int length = 0;
  UErrorCode status = U_ZERO_ERROR;
  u_strToUTF8WithSub(to.data(), static_cast<int>(to.size()), &length, units.data(), static_cast<int>(units.size()),
                     kReplacement, nullptr, &status);
  to.resize(U_SUCCESS(status) ? length : 0);
}

}  // namespace engine

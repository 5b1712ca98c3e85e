#include "core/text/Culture.h"

#include <unicode/dcfmtsym.h>
#include <unicode/locid.h>

namespace core {

std::optional<Culture> Culture::Named(const std::string& name) {
  icu::Locale locale = icu::Locale::createCanonical(name.c_str());
  UErrorCode error = U_ZERO_ERROR;
  icu::DecimalFormatSymbols symbols(locale, error);
  if (U_FAILURE(error) || !*locale.getISO3Language()) return {};  // there is no such language
  auto text = [&](icu::DecimalFormatSymbols::ENumberFormatSymbol which) {
    icu::UnicodeString sign = symbols.getSymbol(which);
    return std::u16string(sign.getBuffer(), sign.length());
  };
  return Culture{name, text(icu::DecimalFormatSymbols::kMinusSignSymbol),
                 text(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol),
                 text(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol)};
}

std::string Culture::LanguageCode() const { return name.substr(0, name.find('-')); }

}  // namespace core

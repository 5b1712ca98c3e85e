#include "data/ConfigUtils.h"

#include "core/text/CharUtils.h"
#include "core/text/Utf16.h"

namespace kestrun::ConfigUtils {

static bool StartsWithDigit(std::u16string_view text) { return !text.empty() && text[0] >= u'0' && text[0] <= u'9'; }

static double TakeNumber(std::u16string_view& text) {
  double number = 0;
  for (; StartsWithDigit(text); text.remove_prefix(1)) number = number * 10 + (text[0] - u'0');
  return number;
}

int NaturalSortCompare(std::string_view a, std::string_view b) {
  const std::u16string foldedA = ToUtf16(FoldCase(a));
  const std::u16string foldedB = ToUtf16(FoldCase(b));
  std::u16string_view restA = foldedA;
  std::u16string_view restB = foldedB;
  while (!restA.empty() && !restB.empty()) {
    if (StartsWithDigit(restA) && StartsWithDigit(restB)) {
      const double numberA = TakeNumber(restA);
      const double numberB = TakeNumber(restB);
      if (numberA != numberB) return numberA < numberB ? -1 : 1;
      continue;
    }
    if (restA[0] != restB[0]) return restA[0] - restB[0];
    restA.remove_prefix(1);
    restB.remove_prefix(1);
  }
  if (!restB.empty()) return -1;
  return restA.empty() ? 0 : 1;
}

std::uint32_t IdOfRow(std::string_view name) {
  const std::uint32_t id = static_cast<std::uint32_t>(StringHash32(name)) & 0x7fffffff;
  return id ? id : 1;  // 0 means "no row"
}

}  // namespace kestrun::ConfigUtils

#pragma once
#include <algorithm>
#include <string>

namespace core {

// Separates the thousands of a written number, for logs: "-1234.5" becomes "-1,234.5". The text is the same in every
// language.
inline std::string Grouped(std::string number) {
  const std::size_t first = number.starts_with('-') ? 1 : 0;
  for (std::size_t place = std::min(number.find('.'), number.size()); place > first + 3;)
    number.insert(place -= 3, 1, ',');
  return number;
}

}  // namespace core

#include "core/text/StringUtils.h"

#include "core/objects/Error.h"
#include "core/text/CharUtils.h"
#include "core/text/Concat.h"
#include "core/text/ParseNumber.h"

namespace core {

std::vector<std::string> SplitBy(char delimiter, std::string_view text) {
  std::vector<std::string> pieces;
  if (text.empty()) return pieces;
  for (std::size_t end = 0; end != text.npos; text.remove_prefix(end == text.npos ? 0 : end + 1)) {
    end = text.find(delimiter);
    pieces.emplace_back(TrimWhitespace(text.substr(0, end)));
  }
  return pieces;
}

template <class N>
static std::vector<N> SplitToNumbers(std::string_view text) {
  std::vector<N> numbers;
  for (const std::string& piece : SplitByComma(text)) {
    std::string_view digits = piece;
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
    const std::optional<N> number = ParseNumber<N>(digits);
    if (!number) throw Error(Concat("Not a number: '", piece, "'"));
    numbers.push_back(*number);
  }
  return numbers;
}

std::vector<int> SplitToIntByComma(std::string_view text) { return SplitToNumbers<int>(text); }
std::vector<float> SplitToFloatByComma(std::string_view text) { return SplitToNumbers<float>(text); }

}  // namespace core

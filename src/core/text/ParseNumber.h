#pragma once
#include <charconv>
#include <optional>
#include <string_view>

namespace core {

// Reads a text that is a number and nothing else. Returns nothing for any other text, or if the number does not fit.
//   ParseNumber<int>("120")     ParseNumber<float>("0.5")     ParseNumber<std::uint32_t>("ffd887", 16)
template <class N, class... Base>
std::optional<N> ParseNumber(std::string_view text, Base... base) {
  N number{};
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, number, base...);
  if (error != std::errc() || stop != end) return {};
  return number;
}

}  // namespace core

#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace lumaro::logic {

// Converts numbers to text and back in the American form ("1,234.5"), whatever the device's language is. The SafeParse
// functions throw for an invalid text.
struct NumberUtils {
  static std::optional<float> SafeTryParseFloat(std::string_view text);
  static float SafeParseFloat(std::string_view text);
  static std::optional<double> SafeTryParseDouble(std::string_view text);
  static double SafeParseDouble(std::string_view text);
  static std::string SafeToString(float value);
  static std::string SafeToString(double value);
};

}  // namespace lumaro::logic

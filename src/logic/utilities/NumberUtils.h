#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace lumaro::logic {

// Numbers as text in the American way ("1,234.5"), whatever the device's language. The SafeParse functions throw.
struct NumberUtils {
  static std::optional<float> SafeTryParseFloat(std::string_view text);
  static float SafeParseFloat(std::string_view text);
  static std::optional<double> SafeTryParseDouble(std::string_view text);
  static double SafeParseDouble(std::string_view text);
  static std::string SafeToString(float value);
  static std::string SafeToString(double value);
};

}  // namespace lumaro::logic

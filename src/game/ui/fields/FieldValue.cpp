#include "game/ui/fields/FieldValue.h"

#include <charconv>
#include "game/text/Lang.h"

namespace lumaro {

std::string FieldValue::ToString() const {
  return std::visit(
      []<class T>(const T& value) -> std::string {
        if constexpr (std::is_same_v<T, std::monostate>) return "Null";
        else if constexpr (std::is_same_v<T, std::string>) return value;
        else if constexpr (std::is_same_v<T, bool>) return value ? "True" : "False";
        else if constexpr (std::is_arithmetic_v<T>) return Lang::Number(value).ToString();
        else if constexpr (std::is_same_v<T, Ref<Sprite>>) return value ? value->Name() : "Null";
        else if constexpr (std::is_same_v<T, Color>) throw OutOfRangeError("A colour is no text");
        else return value.ToString();
      },
      payload);
}

double FieldValue::ToNumber() const {
  return std::visit(
      []<class T>(const T& value) -> double {
        if constexpr (std::is_same_v<T, std::monostate>) return 0;
        else if constexpr (std::is_arithmetic_v<T>) return static_cast<double>(value);
        else if constexpr (std::is_same_v<T, Ref<Sprite>>) return value ? 1 : 0;
        else if constexpr (std::is_same_v<T, std::string>) {
          double number = 0;
          const char* end = value.data() + value.size();
          return std::from_chars(value.data(), end, number).ptr == end ? number : 0;
        } else throw OutOfRangeError("A colour or a time is no number");
      },
      payload);
}

bool FieldValue::ToBool() const {
  const auto* text = Get<std::string>();
  if (!text) return ToNumber() != 0;
  return std::ranges::equal(
      *text, std::string_view("true"), {}, [](unsigned char letter) { return std::tolower(letter); });
}

}  // namespace lumaro

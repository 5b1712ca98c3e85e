#include "game/componentlibrary/fields/FieldValue.h"

#include "core/text/DatePattern.h"
#include "core/text/ParseNumber.h"
#include "game/text/Lang.h"

namespace lumaro {

static std::string DateText(DateTime date, std::string_view pattern) {
  return FormatDate(date, pattern, Lang::Culture(), DateZone::Utc);
}

FieldValue FieldValue::CreateShort(DateTime date) { return DateText(date, "d"); }

std::string FieldValue::ToString() const {
  return std::visit(
      []<class T>(const T& value) -> std::string {
        if constexpr (std::is_same_v<T, std::monostate>) return "Null";
        else if constexpr (std::is_same_v<T, std::string>) return value;
        else if constexpr (std::is_same_v<T, bool>) return value ? "True" : "False";
        else if constexpr (std::is_arithmetic_v<T>) return Lang::Number(value).ToString();
        else if constexpr (std::is_same_v<T, Ref<Sprite>>) return value ? value->Name() : "Null";
        else if constexpr (std::is_same_v<T, Color>) throw OutOfRangeError("A colour is no text");
        else if constexpr (std::is_same_v<T, DateTime>) return Concat(DateText(value, "d"), " ", DateText(value, "T"));
        else if constexpr (std::is_same_v<T, FieldObject>) return value.text ? value.text(value.value) : "";
        else if constexpr (std::is_same_v<T, std::shared_ptr<const CharArray>>) return value->ToString();
        else return value.ToString();
      },
      payload);
}

double FieldValue::ToNumber() const {
  return std::visit(
      []<class T>(const T& value) -> double {
        if constexpr (std::is_same_v<T, std::monostate> || std::is_same_v<T, FieldObject>) return 0;
        else if constexpr (std::is_arithmetic_v<T>) return static_cast<double>(value);
        else if constexpr (std::is_same_v<T, Ref<Sprite>>) return value ? 1 : 0;
        else if constexpr (std::is_same_v<T, std::string>) return ParseNumber<double>(value).value_or(0);
        else throw OutOfRangeError("A colour, a time or a buffer is no number");
      },
      payload);
}

bool FieldValue::operator==(const FieldValue& other) const {
  const float *a = Get<float>(), *b = other.Get<float>();
  return payload == other.payload || (a && b && std::isnan(*a) && std::isnan(*b));
}

int FieldValue::ToInt() const {
  if (const auto* text = Get<std::string>()) return ParseNumber<int>(*text).value_or(0);
  if (const auto* number = Get<float>()) return TruncToInt(*number);
  if (const auto* number = Get<std::int64_t>()) return static_cast<int>(*number);
  return static_cast<int>(static_cast<std::int64_t>(ToNumber()));
}

bool FieldValue::ToBool() const {
  if (const auto* object = Get<FieldObject>()) return object->value.has_value();
  const auto* text = Get<std::string>();
  if (!text) return ToNumber() != 0;
  return std::ranges::equal(
      *text, std::string_view("true"), {}, [](unsigned char letter) { return std::tolower(letter); });
}

}  // namespace lumaro

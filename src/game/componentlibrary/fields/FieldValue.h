#pragma once
#include <any>
#include <memory>
#include <variant>

#include "core/text/CharArray.h"
#include "core/time/DateTime.h"
#include "engine/render/Sprite.h"

namespace lumaro {

using FieldKey = std::string;  // name of a field

// Stores a value of any other type.
struct FieldObject {
  FieldObject() = default;  // no object
  using TextOf = std::string (*)(const std::any&);
  using AreEqual = bool (*)(const std::any&, const std::any&);
  FieldObject(std::any object, TextOf textOf, AreEqual areEqual)
      : value(std::move(object)), text(textOf), equal(areEqual) {}

  bool operator==(const FieldObject& other) const {
    return value.type() == other.value.type() && (!value.has_value() || equal(value, other.value));
  }

  std::any value;
  TextOf text = nullptr;
  AreEqual equal = nullptr;
};

// The value of a field, or no value. Values of different types are never equal.
class FieldValue {
 public:
  // A CharArray carries a text that changes often, without a new string each time.
  using Payload = std::variant<std::monostate, std::string, int, float, bool, Color, Ref<Sprite>, DateTime,
                               std::shared_ptr<const CharArray>, std::uint32_t, std::int64_t, TimeSpan, FieldObject>;

  FieldValue() = default;
  template <class T> requires std::is_constructible_v<Payload, T> FieldValue(T value) : payload(std::move(value)) {}
  static FieldValue CreateShort(DateTime date);  // the date as a text in the format of the player's language
  // Stores a value, or a pointer that may be null. Its text is the result of ToString(), or the name of its type.
  template <class T> static FieldValue CreateObject(T object);

  bool IsNull() const { return Get<std::monostate>(); }
  template <class T> const T* Get() const { return std::get_if<T>(&payload); }  // null when the value has another type

  // These functions throw an OutOfRangeError for a colour as a text, and for a colour, a time or a buffer as a number.
  std::string ToString() const;  // in the format of the player's language
  double ToNumber() const;       // 0 for a text that is not a number
  int ToInt() const;             // rounds towards zero; keeps only the low bits of a large number
  float ToFloat() const { return static_cast<float>(ToNumber()); }
  bool ToBool() const;  // for a text, only "true" gives true

  bool operator==(const FieldValue& other) const;  // two values that are not a number are equal

 private:
  Payload payload;
};

template <class T>
FieldValue FieldValue::CreateObject(T object) {
  if constexpr (requires {
                  object == nullptr;
                  *object;
                }) {
    if (object == nullptr) return FieldObject();
  }
  auto text = [](const std::any& held) -> std::string {
    [[maybe_unused]] const T& value = std::any_cast<const T&>(held);
    if constexpr (requires { value.ToString(); }) return value.ToString();
    else if constexpr (requires { value->ToString(); }) return value->ToString();
    else return std::string(ShortName(KeyOf<T>()));
  };
  auto equal = [](const std::any& a, const std::any& b) -> bool {
    return std::any_cast<const T&>(a) == std::any_cast<const T&>(b);
  };
  return FieldObject(std::move(object), text, equal);
}

}  // namespace lumaro

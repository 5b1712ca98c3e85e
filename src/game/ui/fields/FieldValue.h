#pragma once
#include <any>
#include <variant>

#include "core/time/DateTime.h"
#include "engine/render/Sprite.h"

namespace lumaro {

using FieldKey = std::string;  // a field's name

// Anything else that a field may hold.
struct FieldObject {
  FieldObject() = default;  // there is no object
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

// What a field holds: nothing, or one value. Values of different kinds are never equal.
class FieldValue {
 public:
  using Payload = std::variant<std::monostate, std::string, int, float, bool, Color, Ref<Sprite>, DateTime,
                               std::uint32_t, std::int64_t, TimeSpan, FieldObject>;

  FieldValue() = default;
  template <class T> requires std::is_constructible_v<Payload, T> FieldValue(T value) : payload(std::move(value)) {}
  static FieldValue CreateShort(DateTime date);  // a text: its day, as the player's language writes it
  // A value, or a pointer that may be null. Its text is what ToString() gives, or else the name of its type.
  template <class T> static FieldValue CreateObject(T object);

  bool IsNull() const { return Get<std::monostate>(); }
  template <class T> const T* Get() const { return std::get_if<T>(&payload); }  // none when it is of another kind

  // A colour is no text, and a colour or a time no number: OutOfRangeError.
  std::string ToString() const;  // as the player's language writes it
  double ToNumber() const;       // 0 for a text that is none
  int ToInt() const;             // drops fractions; of a long number the low bits
  float ToFloat() const { return static_cast<float>(ToNumber()); }
  bool ToBool() const;  // of texts only "true" is

  bool operator==(const FieldValue&) const = default;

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

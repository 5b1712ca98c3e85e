#pragma once
#include <variant>

#include "core/time/DateTime.h"
#include "engine/render/Sprite.h"

namespace lumaro {

using FieldKey = std::string;  // a field's name

// What a field holds: nothing, or one value. Values of different kinds are never equal.
class FieldValue {
 public:
  using Payload = std::variant<std::monostate, std::string, int, float, bool, Color, Ref<Sprite>, DateTime,
                               std::uint32_t, std::int64_t, TimeSpan>;

  FieldValue() = default;
  template <class T> requires std::is_constructible_v<Payload, T> FieldValue(T value) : payload(std::move(value)) {}

  bool IsNull() const { return Get<std::monostate>(); }
  template <class T> const T* Get() const { return std::get_if<T>(&payload); }  // none when it is of another kind

  // A colour is no text, and a colour or a time no number: OutOfRangeError.
  std::string ToString() const;  // as the player's language writes it
  double ToNumber() const;       // 0 for a text that is none
  float ToFloat() const { return static_cast<float>(ToNumber()); }
  bool ToBool() const;  // of texts only "true" is

  bool operator==(const FieldValue&) const = default;

 private:
  Payload payload;
};

}  // namespace lumaro

#pragma once
#include <charconv>

#include "engine/assets/TemplateText.h"
#include "engine/scene/Authored.h"

namespace engine {

// Converts records to JSON for other companies' servers. A record lists its members:
//   struct Receipt {
//     std::string transactionId, productId;
//     using Json = JsonMembers<&Receipt::transactionId, &Receipt::productId>;
//   };
//   std::string text = ToJson(receipt);
// The members are written in this order.
template <auto... Members>
struct JsonMembers;

namespace detail {

template <class T> struct ListElement {
  using Type = void;
};
template <class T> struct ListElement<std::vector<T>> {
  using Type = T;
};

template <class T>
TemplateValue JsonOf(const T& from) {
  TemplateValue json;
  if constexpr (requires { typename T::Json; }) {
    json.kind = TemplateValue::Record;
    T::Json::Write(from, json);
  } else if constexpr (!std::is_void_v<typename ListElement<T>::Type>) {
    json.kind = TemplateValue::List;
    for (const auto& each : from) json.values.push_back(JsonOf(each));
  } else if constexpr (std::is_same_v<T, std::string>) {
    json.kind = TemplateValue::Text;
    json.text = from;
  } else if constexpr (std::is_same_v<T, bool>) {
    json.kind = TemplateValue::Bool;
    json.number = from;
  } else if constexpr (std::is_enum_v<T>) {
    return JsonOf(static_cast<int>(from));
  } else {
    static_assert(std::is_arithmetic_v<T>, "JSON has no form for this kind of member");
    if constexpr (std::is_floating_point_v<T>)
      if (!std::isfinite(from)) return json;  // an invalid number is written as null
    char digits[32];
    json.kind = TemplateValue::Number;
    json.text.assign(digits, std::to_chars(digits, std::end(digits), from).ptr);
  }
  return json;
}

}  // namespace detail

template <auto... Members>
struct JsonMembers {
  template <class T> static void Write(const T& from, TemplateValue& json) {
    json.names = {std::string(detail::MemberName<Members>())...};
    (json.values.push_back(detail::JsonOf(from.*Members)), ...);
  }
  template <class T, class F> static void ForEach(T& record, F visit) {
    (visit(detail::MemberName<Members>(), record.*Members), ...);
  }
};

template <class T>  // a record or a list of records
std::string ToJson(const T& value) {
  return WriteInOneLine(detail::JsonOf(value));
}

}  // namespace engine

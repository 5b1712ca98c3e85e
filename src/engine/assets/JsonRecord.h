#pragma once
#include <charconv>

#include "core/text/ParseNumber.h"
#include "engine/assets/TemplateText.h"
#include "engine/scene/Authored.h"

namespace engine {

// Converts records to JSON and back, in the form that stores and the server use. A record lists its members:
//   struct Receipt {
//     std::string transactionId, productId;
//     using Json = JsonMembers<&Receipt::transactionId, &Receipt::productId>;
//   };
//   std::string text = ToJson(receipt);  auto again = FromJson<Receipt>(text);
// The members are written in this order. When a text is read, missing members keep their first value, and unknown ones
// are ignored. A text that is not JSON, or a value of the wrong kind, throws an Error.
template <auto... Members>
struct JsonMembers;

namespace detail {

void ExpectJson(const TemplateValue& value, TemplateValue::Kind kind);  // throws an Error if it is of another kind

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

template <class T>
void TakeJson(const TemplateValue& json, T& to) {
  if (json.kind == TemplateValue::Null) return;
  if constexpr (requires { typename T::Json; }) {
    ExpectJson(json, TemplateValue::Record);
    T::Json::Read(json, to);
  } else if constexpr (!std::is_void_v<typename ListElement<T>::Type>) {
    ExpectJson(json, TemplateValue::List);
    to.clear();
    for (const TemplateValue& each : json.values) {
      typename ListElement<T>::Type element{};
      TakeJson(each, element);
      to.push_back(std::move(element));
    }
  } else if constexpr (std::is_same_v<T, std::string>) {
    ExpectJson(json, TemplateValue::Text);
    to = json.text;
  } else if constexpr (std::is_same_v<T, bool>) {
    ExpectJson(json, TemplateValue::Bool);
    to = json.number != 0;
  } else if constexpr (std::is_enum_v<T>) {
    int number = static_cast<int>(to);
    TakeJson(json, number);
    to = static_cast<T>(number);
  } else {
    ExpectJson(json, TemplateValue::Number);
    const std::optional<T> number = ParseNumber<T>(json.text);
    if (!number) throw Error(Concat("line ", json.line, ": ", json.text, " is out of range"));
    to = *number;
  }
}

}  // namespace detail

template <auto... Members>
struct JsonMembers {
  template <class T> static void Write(const T& from, TemplateValue& json) {
    json.names = {std::string(detail::MemberName<Members>())...};
    (json.values.push_back(detail::JsonOf(from.*Members)), ...);
  }
  template <class T> static void Read(const TemplateValue& json, T& to) {
    ForEach(to, [&](std::string_view name, auto& member) {
      if (const TemplateValue* value = json.Find(name)) detail::TakeJson(*value, member);
    });
  }
  template <class T, class F> static void ForEach(T& record, F visit) {
    (visit(detail::MemberName<Members>(), record.*Members), ...);
  }
};

template <class T>  // a record or a list of records
std::string ToJson(const T& value) {
  return WriteInOneLine(detail::JsonOf(value));
}

template <class T>
T FromJson(std::string_view text) {
  T value{};
  detail::TakeJson(ParseTemplateText(text), value);
  return value;
}

}  // namespace engine

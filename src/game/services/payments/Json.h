#pragma once
#include <nlohmann/json.hpp>  // compiles slowly, so include this only in .cpp files

namespace lumaro::payments {

using Json = nlohmann::ordered_json;  // keeps the order of the members

// Returns an empty text or zero if the member is missing or null. Throws Json::exception for another type.
template <class T>
T Member(const Json& object, const char* name) {
  auto found = object.find(name);
  return found == object.end() || found->is_null() ? T() : found->template get<T>();
}

inline std::string ToText(const Json& json) {
  return json.dump(-1, ' ', /*ensure_ascii=*/false, Json::error_handler_t::replace);
}

}  // namespace lumaro::payments

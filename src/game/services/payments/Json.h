#pragma once
#include <nlohmann/json.hpp>  // slow to compile: for .cpp files only

namespace lumaro::payments {

using Json = nlohmann::ordered_json;  // members stay in the order in which they are written

// Empty or zero where it is missing or null. Throws Json::exception where it is of another type.
template <class T>
T Member(const Json& object, const char* name) {
  auto found = object.find(name);
  return found == object.end() || found->is_null() ? T() : found->template get<T>();
}

inline std::string ToText(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

}  // namespace lumaro::payments

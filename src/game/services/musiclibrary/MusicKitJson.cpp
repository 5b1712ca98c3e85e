/*
 * Turns the JSON text of an answer into typed records with simdjson. ReadResponse parses the text,
 * and Take then walks down the document, choosing by the C++ type how to read each value. A record
 * lists its members through Json::ForEach. Unknown keys and nested values of the wrong type are
 * skipped, so the whole reading fails only if the text cannot be parsed or its outermost value
 * does not fit.
 */
#include <simdjson.h>

#include "core/text/ParseNumber.h"
#include "game/services/musiclibrary/MusicKitRecords.h"

namespace lumaro::musickit {

namespace {

// Deeper text makes the parser fail, which also limits how deep Take can recurse.
constexpr std::size_t kDeepestNesting = 32;

// Reads "2026-03-01T12:30:00Z". Only the day is required.
std::optional<DateTime> DateFrom(std::string_view text) {
  // A part that is missing or not a number counts as 0, so "2026-03-01" means midnight, while a
  // missing month is refused below.
  const auto number = [text](std::size_t at, std::size_t length) {
    return text.size() < at + length ? 0 : ParseNumber<int>(text.substr(at, length)).value_or(0);
  };
  const int year = number(0, 4), month = number(5, 2), day = number(8, 2);
  if (year < 1 || month < 1 || month > 12 || day < 1 || day > 31) return {};
  // Days are added to the first of the month, so a day that the month lacks runs on: "2026-02-30"
  // becomes 2 March.
  return DateTime::FromDate(year, month, 1) + TimeSpan::FromDays(day - 1) + TimeSpan::FromHours(number(11, 2)) +
         TimeSpan::FromMinutes(number(14, 2)) + TimeSpan::FromSeconds(number(17, 2));
}

// These functions return false if the value has another type. `to` then stays the same.
template <class T> bool Take(simdjson::dom::element json, T& to);

template <class T> bool Take(simdjson::dom::element json, std::optional<T>& to) {
  T value;
  if (!Take(json, value)) return false;
  to = std::move(value);
  return true;
}

template <class T> bool Take(simdjson::dom::element json, std::vector<T>& to) {
  simdjson::dom::array values;
  if (json.get(values) != simdjson::SUCCESS) return false;
  to.clear();
  to.reserve(values.size());
  // Elements of the wrong type are left out, so the vector can be shorter than the array: [1, "a",
  // 3] gives {1, 3} for integers.
  for (simdjson::dom::element each : values)
    if (T value{}; Take(each, value)) to.push_back(std::move(value));
  return true;
}

template <class T> bool Take(simdjson::dom::element json, T& to) {
  if constexpr (requires { typename T::Json; }) {
    simdjson::dom::object members;
    if (json.get(members) != simdjson::SUCCESS) return false;
    for (const auto [key, value] : members)
      T::Json::ForEach(to, [key, value](std::string_view name, auto& member) {
        // The result is ignored on purpose: a member that cannot be read keeps its value, and the
        // rest of the record is still read.
        if (name == key) Take(value, member);
      });
    return true;
  } else if constexpr (std::is_same_v<T, std::string>) {
    std::string_view text;
    if (json.get(text) != simdjson::SUCCESS) return false;
    // This has to copy, because `text` points into the parser's memory, which is gone when
    // ReadResponse returns.
    to = text;
    return true;
  } else if constexpr (std::is_same_v<T, DateTime>) {
    std::string_view text;
    const std::optional<DateTime> date = json.get(text) == simdjson::SUCCESS ? DateFrom(text) : std::nullopt;
    to = date.value_or(to);
    return date.has_value();
  } else if constexpr (std::is_same_v<T, bool>) {
    return json.get(to) == simdjson::SUCCESS;
  } else {
    std::int64_t number = 0;
    // A number that does not fit T is refused and not cut off: 3000000000 leaves a 32-bit int
    // unchanged.
    if (json.get(number) != simdjson::SUCCESS || !std::in_range<T>(number)) return false;
    to = static_cast<T>(number);
    return true;
  }
}

}  // namespace

template <class T> std::optional<Response<T>> ReadResponse(const std::string& text, std::string* whyNot) {
  simdjson::dom::parser parser;
  simdjson::dom::element json;
  // Allocating first sets the nesting limit. parse() alone would use simdjson's larger default.
  simdjson::error_code failure = parser.allocate(text.size(), kDeepestNesting);
  if (failure == simdjson::SUCCESS) failure = parser.parse(text).get(json);
  Response<T> response;
  if (failure == simdjson::SUCCESS && !Take(json, response)) failure = simdjson::INCORRECT_TYPE;
  if (failure == simdjson::SUCCESS) return response;
  if (whyNot) *whyNot = simdjson::error_message(failure);
  return {};
}

// The template is defined in this source file, so each record type that others read needs a line
// here, or linking fails.
template std::optional<Response<Storefront>> ReadResponse(const std::string&, std::string*);
template std::optional<Response<Playlist>> ReadResponse(const std::string&, std::string*);
template std::optional<Response<Track>> ReadResponse(const std::string&, std::string*);
template std::optional<Response<Song>> ReadResponse(const std::string&, std::string*);

}  // namespace lumaro::musickit

#pragma once
#include <string>
#include <string_view>

namespace lumaro::logic {

// Selects badges: one key, or all keys with the same prefix.
struct RoosterQuery {
  std::string Query;
  bool OpenEnded = false;

  bool IsEmpty() const { return Query.empty(); }
  bool Matches(std::string_view storedString) const {
    return OpenEnded ? storedString.starts_with(Query) : storedString == Query;
  }
};

}  // namespace lumaro::logic

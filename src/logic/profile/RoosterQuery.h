#pragma once
#include <string>
#include <string_view>

namespace lumaro::logic {

// Names a badge: one key, or all that begin alike.
struct RoosterQuery {
  std::string Query;
  bool OpenEnded = false;

  bool IsEmpty() const { return Query.empty(); }
  bool Matches(std::string_view storedString) const {
    return OpenEnded ? storedString.starts_with(Query) : storedString == Query;
  }
};

}  // namespace lumaro::logic

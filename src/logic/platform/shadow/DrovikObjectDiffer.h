#pragma once
#include "logic/Names.h"

namespace lumaro::logic {

// Finds the place in which two records differ, and shows it with a little of what stands around it.
struct DrovikObjectDiffer {
  int JsonMaxDiffLength = 64;
  int JsonPrintPreLength = 64;
  int JsonPrintPostLength = 32;

  // both empty: the JSON texts are the same, the bytes are not
  struct Difference {
    std::string First, Second;
  };
  std::optional<Difference> FindDifferenceBetween(const DrovikItem& first, const DrovikItem& second) const;

 private:
  std::string GenerateDifference(std::string_view json, std::size_t equalAtStart, std::size_t equalAtEnd) const;
};

}  // namespace lumaro::logic

#pragma once
#include <functional>
#include "core/Files.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// Finds the place in which two records differ, and shows it with a little of what stands around it.
struct DrovikObjectDiffer {
  // Receives the differing part of each record; both are empty when only the bytes differ, not the JSON.
  using DifferenceCallback = std::function<void(const std::string& first, const std::string& second)>;

  std::string CustomFailureFormat = "<color=red><b>{0}</b></color>";  // marks the difference
  int JsonMaxDiffLength = 64;
  int JsonPrintPreLength = 64;
  int JsonPrintPostLength = 32;

  DifferenceCallback ErrorCallback = {};

  // Whether the two encode to the same bytes. Bytes that are known already may be given.
  bool TestBinaries(const DrovikItem& first, const DrovikItem& second, const Bytes* cachedFirstBinary = nullptr,
                    const Bytes* cachedSecondBinary = nullptr,
                    const DifferenceCallback& customErrorCallback = {}) const;
  std::optional<std::string> FindDifferenceBetween(const DrovikItem& first, const DrovikItem& second) const;

 private:
  std::string GenerateDifference(std::string_view json, std::size_t equalAtStart, std::size_t equalAtEnd) const;
};

}  // namespace lumaro::logic

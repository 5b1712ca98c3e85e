#pragma once
#include <functional>
#include "core/storage/Files.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// Finds the difference between two records, and shows it with some text around it.
struct DrovikObjectDiffer {
  // Receives the differing part of each record. Both are empty if only the bytes differ, but not the JSON.
  using DifferenceCallback = std::function<void(const std::string& first, const std::string& second)>;

  std::string CustomFailureFormat = "<color=red><b>{0}</b></color>";  // highlights the difference
  int JsonMaxDiffLength = 64;
  int JsonPrintPreLength = 64;
  int JsonPrintPostLength = 32;

  DifferenceCallback ErrorCallback = {};

  // Returns whether both records have the same encoding. Pass the bytes if you have them already.
  bool TestBinaries(const DrovikItem& first, const DrovikItem& second, const Bytes* cachedFirstBinary = nullptr,
                    const Bytes* cachedSecondBinary = nullptr,
                    const DifferenceCallback& customErrorCallback = {}) const;
  std::optional<std::string> FindDifferenceBetween(const DrovikItem& first, const DrovikItem& second) const;

 private:
  std::string GenerateDifference(std::string_view json, std::size_t equalAtStart, std::size_t equalAtEnd) const;
};

}  // namespace lumaro::logic

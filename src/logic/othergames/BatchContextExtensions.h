#pragma once
#include <algorithm>

#include "logic/RuleRecords.h"
#include "model/cms.model.h"
#include "model/offline.h"

namespace lumaro::logic {

// The versions with which a batch of offline commands was created. Both functions ignore its A/B assignments.
struct BatchContextExtensions {
  using Context = kestrun::offline::BatchContextTO;

  // "LogicVersion: 7, game: 12,lang: 3"
  static std::string ToString(const Context& context) {
    std::string text = Concat("LogicVersion: ", context.LogicVersion, ", ");
    for (std::size_t i = 0; i < context.ConfigVersions.size(); ++i)
      text += Concat(i == 0 ? "" : ",", context.ConfigVersions[i].name, ": ", context.ConfigVersions[i].version);
    return text;
  }

  static bool Equals(const Context& a, const Context& b) {
    const auto isSame = [](const auto& first, const auto& second) {
      return first.name == second.name && first.version == second.version;
    };
    return a.LogicVersion == b.LogicVersion && a.ConfigVersions.size() == b.ConfigVersions.size() &&
           std::equal(a.ConfigVersions.begin(), a.ConfigVersions.end(), b.ConfigVersions.begin(), isSame);
  }
};

}  // namespace lumaro::logic

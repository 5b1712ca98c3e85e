#pragma once
#include "core/AppFiles.h"

namespace engine {

// The files of the running app, for the layers that know no engine: its data folder, and Resources as bytes.
class EngineFiles final : public AppFiles {
 public:
  std::string DataFolder() const override;
  std::optional<std::string> BakedResource(const std::string& name) const override;
};

}  // namespace engine

#pragma once
#include "core/storage/AppFiles.h"

namespace engine {

// Gives the layers below the engine access to the app's files: its data folder, and Resources as bytes.
class EngineFiles final : public AppFiles {
 public:
  // Call this after Application::Start. It also adds the content folder's files to Resources.
  static void Install();
  std::string DataFolder() const override;
  std::optional<std::string> BakedResource(const std::string& name) const override;
};

}  // namespace engine

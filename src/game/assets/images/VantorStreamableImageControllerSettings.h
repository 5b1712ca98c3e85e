#pragma once
#include "game/assets/images/IStreamableImageController.h"

namespace lumaro {

class DeveloperSettings;

// The game's settings for downloaded pictures. Two debug settings of the device delay the pictures, so that developers
// can see screens without them.
class VantorStreamableImageControllerSettings final : public Object, public StreamableImageControllerSettings {
 public:
  VantorStreamableImageControllerSettings();

  // Enabling a delay selects a new random duration.
  bool DownloadDelayEnabled() const { return downloadDelayEnabled; }
  void SetDownloadDelayEnabled(bool enabled);
  bool FileLoadDelayEnabled() const { return fileLoadDelayEnabled; }
  void SetFileLoadDelayEnabled(bool enabled);

  std::string ToString() const;
  // Call this when the device settings exist; the first pictures load before that.
  void FollowSwitchesOf(DeveloperSettings& developerSettings);

 private:
  bool downloadDelayEnabled = false, fileLoadDelayEnabled = false;
};

}  // namespace lumaro

#pragma once
#include "game/assets/images/IStreamableImageController.h"

namespace lumaro {

class DeviceSettings;

// The app's settings for streamed pictures. Two debug switches of the device make them slow, to see screens without
// them.
class VantorStreamableImageControllerSettings final : public Object, public StreamableImageControllerSettings {
 public:
  VantorStreamableImageControllerSettings();

  // Switching one on draws its delay anew.
  bool DownloadDelayEnabled() const { return downloadDelayEnabled; }
  void SetDownloadDelayEnabled(bool enabled);
  bool FileLoadDelayEnabled() const { return fileLoadDelayEnabled; }
  void SetFileLoadDelayEnabled(bool enabled);

  std::string ToString() const;
  void FollowSwitchesOf(DeviceSettings& deviceSettings);  // which come later than the first pictures

 private:
  bool downloadDelayEnabled = false, fileLoadDelayEnabled = false;
};

}  // namespace lumaro

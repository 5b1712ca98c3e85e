#include "game/assets/images/VantorStreamableImageControllerSettings.h"

#include "engine/app/Random.h"
#include "game/config/DeveloperSettings.h"

namespace lumaro {

static float DrawDelay(bool enabled) { return enabled ? static_cast<float>(engine::Random::Range(5, 10)) : 0; }

VantorStreamableImageControllerSettings::VantorStreamableImageControllerSettings() {
  DefaultTextureWrapMode = TextureWrap::Clamp;
  LoadedCallbackBehaviour = LoadedCallbackBehaviourType::CallbackOnlyWhenLoading;
}

void VantorStreamableImageControllerSettings::FollowSwitchesOf(DeveloperSettings& developerSettings) {
  SetDownloadDelayEnabled(developerSettings.Debug_DownloadDelayEnabled.Value());
  SetFileLoadDelayEnabled(developerSettings.Debug_FileLoadDelayEnabled.Value());
}

void VantorStreamableImageControllerSettings::SetDownloadDelayEnabled(bool enabled) {
  downloadDelayEnabled = enabled;
  DownloadDelay = DrawDelay(enabled);
}

void VantorStreamableImageControllerSettings::SetFileLoadDelayEnabled(bool enabled) {
  fileLoadDelayEnabled = enabled;
  FileLoadDelay = DrawDelay(enabled);
}

std::string VantorStreamableImageControllerSettings::ToString() const {
  auto line = [](const char* name, bool enabled, float delay) {
    return Concat("  ", name, "Enabled:", enabled ? Concat("True ", name, ":", delay) : "False", "\n");
  };
  return Concat(
      "VantorStreamableImageControllerSettings:\n", line("DownloadDelay", downloadDelayEnabled, DownloadDelay),
      line("FileLoadDelay", fileLoadDelayEnabled, FileLoadDelay));
}

}  // namespace lumaro

#pragma once
#include "engine/ui/Toggle.h"
#include "game/audio/NoxAudio.h"

namespace lumaro {

// Plays a sound when a toggle is switched. There are different sounds for on and off.
class AudioToggle final : public Component {
 public:
  void OnEnabled() override {
    if (auto* toggle = GetComponent<Toggle>()) toggle->OnValueChanged.AddUnique(this, &AudioToggle::Sound);
  }

 private:
  void Sound(bool on) {
    if (Ref<NoxAudio> audio = *NoxAudio::Instance) audio->PostEvent(on ? onSound : offSound);
  }

  std::string onSound = "SwitchOn", offSound = "SwitchOff";

 public:
  using Authored = Fields<Component, &AudioToggle::onSound, &AudioToggle::offSound>;
};

}  // namespace lumaro

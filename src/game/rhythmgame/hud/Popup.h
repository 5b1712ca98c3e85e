#pragma once

namespace lumaro {

// The animation of a text that appears in front of the track. The text fades in, pulses each time it changes, and fades
// out after a while. It uses the time of the frames, because the song can be paused.
struct Popup {
  bool animates = true;                     // false on slow devices
  float size = 1;                           // without a pulse
  float fadeTime = 0.4f, pulseTime = 0.4f;  // seconds
  float pulseScale = 1.4f;                  // the scale at the start of a pulse

  void Show(float seconds) {
    visible = true;
    hideIn = seconds;
    pulse = 1;
  }
  void Hide() { visible = false; }
  void Tick(float deltaTime, bool stays = false) {
    if (visible && (hideIn -= deltaTime) < 0 && !stays) visible = false;
    const float step = animates && fadeTime > 0 ? deltaTime / fadeTime : 1;
    alpha = std::clamp(alpha + (visible ? step : -step), 0.f, 1.f);
    pulse = animates && pulseTime > 0 ? std::max(0.f, pulse - deltaTime / pulseTime) : 0;
  }
  bool IsVisible() const { return visible; }
  bool Moves() const { return visible || alpha > 0; }
  float Alpha() const { return 1 - (1 - alpha) * (1 - alpha); }
  float Scale() const { return size * (1 + (pulseScale - 1) * pulse * pulse); }

 private:
  bool visible = false;
  float alpha = 0, pulse = 0, hideIn = 0;
};

}  // namespace lumaro

/*
 * Puts the graphics settings into the console menu, each with a way to change it and a way to read
 * its current value. The entries keep no state of their own: they pass overrides to the shared
 * scaling object and read back from it, so the menu shows what is in force there. Resolutions are
 * stepped through one by one instead of being listed.
 */
#include "game/devtools/qa/graphics/GraphicsEntries.h"

#include "game/graphics/VantorFeatureScaling.h"
#include "model/config/graphics.h"

namespace lumaro {

using Scaling = VantorFeatureScaling;

// T is deduced from both member pointers, so the setter must take exactly the type that the getter
// returns. The lambdas copy the pointers and use the scaling object when they are called.
template <class T>
void GraphicsEntries::Add(std::string_view name, void (Scaling::*set)(T), T (Scaling::*get)() const) {
  AddEnum<T>(Concat("Graphics/", name), {this, [this, set](T value) { ((*scaling).*set)(value); }},
             {this, [this, get] { return ((*scaling).*get)(); }});
}

void GraphicsEntries::AddSwitch(std::string_view name, void (Scaling::*set)(bool), bool (Scaling::*get)() const) {
  // A toggle passes no value, so a press reads the current state and sets the opposite.
  AddToggle(Concat("Graphics/", name), {this, [this, set, get] { ((*scaling).*set)(!((*scaling).*get)()); }},
            {this, [this, get] { return ((*scaling).*get)(); }});
}

void GraphicsEntries::OnInjected() {
  Add("Texture quality", &Scaling::OverrideTextureQuality, &Scaling::TextureQuality);
  Add("Anisotropic textures", &Scaling::OverrideAnisotropicTextures, &Scaling::AnisotropicTextures);
  Add("Anti-aliasing", &Scaling::OverrideAntiAliasing, &Scaling::AntiAliasing);
  Add("VSync", &Scaling::OverrideVSync, &Scaling::VSync);
  Add("Effects", &Scaling::OverrideWhizzbangLevel, &Scaling::WhizzbangLevel);
  AddSwitch("Track equaliser", &Scaling::OverrideTrackEqualizersActive, &Scaling::GameTrackEqualizersActive);
  AddSwitch("HUD equaliser", &Scaling::OverrideGameHUDEqualizersActive, &Scaling::GameHUDEqualizersActive);
  AddSwitch("Track effects", &Scaling::OverrideGameTrackVFXActive, &Scaling::GameTrackVFXActive);
  AddSwitch("Note effects", &Scaling::OverrideGameTileVFXActive, &Scaling::GameTileVFXActive);
  AddSwitch("Waves", &Scaling::OverrideGameLowPolyWavesEnabled, &Scaling::GameLowPolyWavesEnabled);
  AddList<int>("Graphics/Frames a second", {30, 60, 90, 120}, {this, [this](int fps) { scaling->OverrideFPS(fps); }},
               {this, [this] { return scaling->ScalingFPS(); }});
  // In seconds, 0.016 is about one frame at 60 frames a second and 0.033 about one at 30.
  AddList<float>("Graphics/Shortest tick of a song, s", {0, 0.016f, 0.033f},
                 {this, [this](float seconds) { scaling->OverrideMinFrameTime(seconds); }},
                 {this, [this] { return scaling->MinimumFrameTime(); }});
  AddMenu("Graphics/Next resolution", {this, &GraphicsEntries::NextResolution});
}

void GraphicsEntries::NextResolution() {
  const std::vector<VantorDPIOption> options = scaling->DpiOptions();
  const std::optional<VantorDPIOption> active = scaling->ActiveDPIOption();
  // The fallback below takes the first option, which an empty list doesn't have.
  if (options.empty()) return Logger::Warn("The screen's density is unknown");
  // Takes the first option in list order that is denser than the active one. With 160, 240 and 320
  // and 240 active, that is 320. From 320 nothing is denser, so it wraps to 160, which is also the
  // choice when no option is active.
  const auto next =
      std::ranges::find_if(options, [&](const VantorDPIOption& option) { return active && option.DPI > active->DPI; });
  scaling->OverrideDPIOption(next == options.end() ? options.front() : *next);
}

}  // namespace lumaro

#include "game/frontend/navigation/FrontendBackgroundScreen.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/ui/shapes/GradientCore.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

static float BrightnessOf(MainMenuBackgroundMode mode) {
  switch (mode) {
    case MainMenuBackgroundMode::SongWithSprial: return 1;
    case MainMenuBackgroundMode::Song: return 0.35f;
    default: return 0;
  }
}

void FrontendBackgroundScreen::OnInjected() {
  UIScreen::OnInjected();
  AutoSignalDetach::Add(*setBackground, {this, &FrontendBackgroundScreen::OnSetBackground}, *this);
  SetGradient(GradientOf(mode));
}

Gradient FrontendBackgroundScreen::GradientOf(MainMenuBackgroundMode wanted) const {
  if (wanted == MainMenuBackgroundMode::Default && !DefaultGradient.colors.empty()) return DefaultGradient;
  if (wanted == MainMenuBackgroundMode::Darkened && !DarkenedGradient.colors.empty()) return DarkenedGradient;
  const Papers& papers = Theme::CurrentPapers();  // only the two darkest, because of the light texts in front
  return {.colors = {{papers[0], 0}, {papers[0], 0.55f}, {papers[1], 1}}};
}

void FrontendBackgroundScreen::LerpTo(const Gradient& gradient, float duration) {
  if (runner) blend->Start(*runner, {gradientCore}, gradient, duration < 0 ? defaultTransitionTime : duration);
}

void FrontendBackgroundScreen::OnSetBackground(const SetMainMenuBackgroundEvent& event) {
  const Ptr<config::BeatmapTemplate>& beatmap =
      event.BeatmapTemplate ? event.BeatmapTemplate : playSongScreenModel->CurrentBeatmapTemplate();
  if (const config::SongTemplate* song = beatmap ? beatmap->Song() : nullptr)
    Theme::SelectSong(static_cast<int>(song->id), SongExtensions::GetBaseColor(song));
  mode = event.Mode;
  const float duration = event.Duration.value_or(defaultTransitionTime);
  LerpTo(GradientOf(mode), duration);
  Tweens::KillAll(box);
  FadeTo(*box, BrightnessOf(mode), duration);
  Tweens::KillAll(shade);
  FadeTo(*shade, mode == MainMenuBackgroundMode::Darkened ? 1 : 0, defaultTransitionTime);
  if (deluxeAnimationGraphics)
    deluxeAnimationGraphics->SetActive(logic::TestIsProMode(beatmap.get(), featureFlags.get()));
}

}  // namespace lumaro

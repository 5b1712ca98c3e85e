#include "game/frontend/navigation/FrontendBackgroundScreen.h"

#include "engine/render/Material.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/ui/motion/MaterialHelper.h"
#include "game/ui/shapes/GradientCore.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

static Gradient DarkGradientOf(const Papers& papers) {  // only the two darkest, because of the light texts in front
  return {.colors = {{papers[0], 0}, {papers[0], 0.55f}, {papers[1], 1}}};
}

void FrontendBackgroundScreen::OnInjected() {
  UIScreen::OnInjected();
  AutoSignalDetach::Add(*setBackground, {this, &FrontendBackgroundScreen::OnSetBackground}, *this);
  SetGradient(GradientOf(mode));
}

Gradient FrontendBackgroundScreen::GradientOf(MainMenuBackgroundMode wanted) const {
  if (wanted == MainMenuBackgroundMode::Default && !DefaultGradient.colors.empty()) return DefaultGradient;
  if (wanted == MainMenuBackgroundMode::Darkened && !DarkenedGradient.colors.empty()) return DarkenedGradient;
  return DarkGradientOf(Theme::CurrentPapers());
}

void FrontendBackgroundScreen::LerpTo(const Gradient& gradient, float duration) {
  if (runner) blend->Start(*runner, {gradientCore}, gradient, duration < 0 ? defaultTransitionTime : duration);
}

void FrontendBackgroundScreen::LerpToSongGradient(
    const config::BeatmapTemplate* beatmap, bool showSpiralGraphic, float duration) {
  const config::SongTemplate* song = beatmap ? beatmap->Song() : nullptr;
  LerpTo(DarkGradientOf(PapersOf(SongExtensions::GetBaseColor(song))), duration);
  ShowSpiralGraphics(showSpiralGraphic);
}

void FrontendBackgroundScreen::ShowSpiralGraphics(bool enabled, float duration) {
  if (!box) return;
  Tweens::KillAll(box);
  FadeTo(*box, enabled ? 1 : 0, duration < 0 ? defaultTransitionTime : duration);
}

void FrontendBackgroundScreen::TintWaves() {
  const Ptr<config::BeatmapTemplate>& beatmap = playSongScreenModel->CurrentBeatmapTemplate();
  if (!polyWaveImage || !beatmap) return;
  const Ref<Material> waves = MaterialHelper(*polyWaveImage->Owner()).GetMaterial(/*createInstance=*/true);
  if (!waves) return;
  waves->values.Set(Property("_Albedo"), Color{0, 0, 0, 1});
  waves->values.Set(Property("_FresnelColor"), SongExtensions::GetDarkColor(beatmap->Song()));
  polyWaveImage->MarkMaterialDirty();
}

void FrontendBackgroundScreen::OnSetBackground(const SetMainMenuBackgroundEvent& event) {
  const Ptr<config::BeatmapTemplate>& beatmap =
      event.BeatmapTemplate ? event.BeatmapTemplate : playSongScreenModel->CurrentBeatmapTemplate();
  if (const config::SongTemplate* song = beatmap ? beatmap->Song() : nullptr)
    Theme::SelectSong(static_cast<int>(song->id), SongExtensions::GetBaseColor(song));
  mode = event.Mode;
  LerpTo(GradientOf(mode), event.Duration.value_or(defaultTransitionTime));
  ShowSpiralGraphics(mode == MainMenuBackgroundMode::SongWithSprial);
  Tweens::KillAll(shade);
  FadeTo(*shade, mode == MainMenuBackgroundMode::Darkened ? 1 : 0, defaultTransitionTime);
  if (deluxeAnimationGraphics)
    deluxeAnimationGraphics->SetActive(logic::TestIsProMode(beatmap.get(), featureFlags.get()));
  TintWaves();
}

}  // namespace lumaro

#include "game/frontend/navigation/FrontendBackgroundScreen.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/ui/widgets/Theme.h"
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
}

void FrontendBackgroundScreen::OnSetBackground(const SetMainMenuBackgroundEvent& event) {
  const Ptr<config::BeatmapTemplate>& beatmap =
      event.BeatmapTemplate ? event.BeatmapTemplate : playSongScreenModel->CurrentBeatmapTemplate();
  if (const config::SongTemplate* song = beatmap ? beatmap->Song() : nullptr)
    Theme::SelectSong(static_cast<int>(song->id), SongExtensions::GetBaseColor(song));
  Tweens::KillAll(box);
  FadeTo(*box, BrightnessOf(event.Mode), event.Duration.value_or(defaultTransitionTime));
  Tweens::KillAll(shade);
  FadeTo(*shade, event.Mode == MainMenuBackgroundMode::Darkened ? 1 : 0, defaultTransitionTime);
  if (deluxeAnimationGraphics)
    deluxeAnimationGraphics->SetActive(logic::TestIsProMode(beatmap.get(), featureFlags.get()));
}

}  // namespace lumaro

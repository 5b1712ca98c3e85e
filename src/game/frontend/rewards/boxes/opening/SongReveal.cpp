#include "game/frontend/rewards/boxes/opening/SongReveal.h"

#include "core/time/FrameClock.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/audio/NoxAudio.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/SwayText.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/widgets/Theme.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

static constexpr Vec3 kFullSize{1, 1, 1};
static constexpr float kLongestLoad = 2, kLongestSilence = 0.5f;  // seconds

static const char* TextForKind(const config::BeatmapTemplate& beatmap, bool wasWishedFor) {
  if (wasWishedFor) return "open-record-box-wished-song";
  const bool isDeluxe = logic::GetBeatmapType(&beatmap) == config::BeatmapVariantType::Promode;
  return isDeluxe ? "open-record-box-new-chart" : "open-record-box-new-song";
}

Task<> SongReveal::Show(Ptr<config::BeatmapTemplate> beatmap, bool wasWishedFor) {
  currentBeatmap = beatmap;
  songInfoElement->Setup(*beatmap);
  co_await RaiseCover();
  Preview(beatmap, wasWishedFor);
  co_await WaitForMusic(beatmap);
  if (audio) audio->PostEvent("SongWon");
  StepIntoCover();
  co_await tempo->Pause(0.7f);
}

Task<> SongReveal::RaiseCover() {
  // Until its picture is loaded, the cover is a dark square.
  const Ref<SongArtworkElement> picture = cover->GetComponent<SongArtworkElement>();
  for (float waited = 0; waited < kLongestLoad && !picture->IsLoaded(); waited += FrameClock::Current().DeltaTime())
    co_await NextFrame();
  cover->SetAlpha(1);
  box->Raise(*cover->Placement());
  co_await tempo->Pause(0.4f);
  box->Leave();
  co_await tempo->Pause(0.75f);
}

// The fanfare has the key of the song that plays. A song that is not on the device yet is not awaited.
Task<> SongReveal::WaitForMusic(Ptr<config::BeatmapTemplate> beatmap) {
  for (float waited = 0; waited < kLongestSilence && !musicPlayer->IsMusicPlaying(beatmap->Song());
       waited += FrameClock::Current().DeltaTime())
    co_await NextFrame();
}

void SongReveal::StepIntoCover() {
  flakes->Burst(90);
  box->FadeLight(0, 0.4f);
  tempo->Run(ScaleTo(*cover->Placement(), {2.6f, 2.6f, 1}, 0.55f).Ease(EaseKind::OutCubic));
  tempo->Run(FadeTo(*cover, 0, 0.3f));
  songLight->Owner()->SetActive(true);
  tempo->Run(FadeTo(*songLight, 1, 0.25f));
  tempo->Run(ScaleTo(*songLight->Placement(), kFullSize, 1.4f).From(Vec3(1.3f, 1.3f, 1)).Ease(EaseKind::OutQuart));
}

void SongReveal::Preview(const Ptr<config::BeatmapTemplate>& beatmap, bool wasWishedFor) {
  currentBeatmap = beatmap;
  config::SongTemplate* song = beatmap->Song();
  songInfoElement->Setup(*beatmap);
  kindOfSong->SetLoc(TextForKind(*beatmap, wasWishedFor));
  Theme::SelectSong(static_cast<int>(song->id), SongExtensions::GetBaseColor(song));
  beatmapInstance->SetupWithBeatmap(beatmap.get(), gameConfig->Gameplay->activeBeatmapOverride());
  appMusicSelector->SelectMusic(song);
  tempo->Run(FadeTo(*words, 1, Motion::kScreenIn.seconds).Delay(0.15f));
}

Task<> SongReveal::Leave() {
  currentBeatmap = nullptr;
  tempo->Run(FadeTo(*words, 0, Motion::kScreenOut.seconds));
  co_await tempo->Run(FadeTo(*songLight, 0, Motion::kScreenOut.seconds)).Wait();
  songLight->Owner()->SetActive(false);
}

void SongReveal::Hide() {
  currentBeatmap = nullptr;
  for (const Ref<CanvasGroup>& group : {cover, songLight, words}) group->SetAlpha(0);
  songLight->Owner()->SetActive(false);
}

}  // namespace lumaro

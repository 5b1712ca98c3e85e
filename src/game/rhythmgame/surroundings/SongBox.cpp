#include "game/rhythmgame/surroundings/SongBox.h"

#include "art/Covers.h"
#include "art/SongArt.h"
#include "core/time/FrameClock.h"
#include "engine/app/Screen.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

static constexpr float kFadeSeconds = 0.5f, kBeatSeconds = 0.25f, kWaveSeconds = 1.4f;

static const PropertyId kPicture = Property("_MainTex"), kLastPicture = Property("_LastTex"),
                        kShare = Property("_Share"), kBeat = Property("_Beat"), kWave = Property("_Wave");

void SongBox::OnInjected() {
  if (visualIntensity) visualIntensity->AddChangeListener(this, /*notifyImmediately=*/true);
  if (dataChange) dataChange->AddChangeListener(this, /*notifyImmediately=*/true);
}

void SongBox::OnStarted() {
  Ref<Mesh> view = Mesh::Create("SongBox");  // a rectangle that fills the camera's view
  view->SetVertices(std::vector<Vec3>{{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}});
  view->SetUv(0, std::vector<Vec4>{{0, 0, 0, 0}, {0, 1, 0, 0}, {1, 1, 0, 0}, {1, 0, 0, 0}});
  view->SetTriangles(std::vector<int>{0, 1, 2, 2, 3, 0});
  GetComponent<MeshHolder>()->SetSharedMesh(view);
  GetComponent<MeshRenderer>()->SetSharedMaterial(Material::Create(Shader::Find("Lumaro/Backdrop")));
  ShowPictures();
}

void SongBox::RhythmGameDataChanged(TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* beatmap) {
  if (!beatmap || !beatmap->SongTemplate()) return;
  const Papers& papers = PapersOf(beatmap->SongBaseColor());
  ShowPapers(papers);
  ShowSong(CoverOfSong(static_cast<int>(beatmap->SongTemplate()->id), papers));
}

void SongBox::ShowSong(const LightBox& newCover) {
  cover = newCover;
  const bool isKnown =
      gameConfig && gameConfig->TopOfFunnelConfig &&
      gameConfig->TopOfFunnelConfig->HUDCircleCenterYScreenHeightFraction > 0;
  if (isKnown) circleHeight = RhythmGameHUDUtils::GetCircleCenterYScreenHeightFraction(*gameConfig);
  pictures = {};
  ShowPictures();
}

void SongBox::VisualIntensityChanged(int intensityLevel, bool instant) {
  intensityLevel = std::clamp(intensityLevel, 0, 3);
  if (intensityLevel == level) return;
  lastLevel = std::exchange(level, intensityLevel);
  share = instant ? 1.0f : 0.0f;
  ShowPictures();
}

const Ref<RenderTexture>& SongBox::PictureOf(int which) {
  // half of the resolution is enough for soft shapes
  const int width = std::max(Screen::Width() / 2, 1), height = std::max(Screen::Height() / 2, 1);
  const Ref<RenderTexture>& picture = pictures[which];
  // Draws the pictures of all levels at once, before the song. During the song this would take too long.
  if (!picture || picture->Width() != width || picture->Height() != height || picture->ContentsLost())
    for (int each = 0; each < static_cast<int>(pictures.size()); ++each)
      pictures[each] = DrawBox(BoxOfSong(*cover, each + 1, circleHeight), width, height);
  return picture;
}

void SongBox::ShowPictures() {
  const Ref<Material>& material = GetComponent<MeshRenderer>()->SharedMaterial();
  if (!cover || !material) return;
  material->values.Set(kPicture, Ref<Texture>(PictureOf(level)));
  material->keywords.clear();
  if (share >= 1 && wave >= 1) return;
  material->keywords.push_back("FADING");
  material->values.Set(kLastPicture, Ref<Texture>(PictureOf(lastLevel)));
  material->values.Set(kShare, share);
  const float left = 1 - wave, width = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
  material->values.Set(kWave, Vec4{width, circleHeight, 0.1f + 0.6f * (1 - left * left), 5 * wave * left * left});
}

void SongBox::OnUpdate() {
  const float passed = FrameClock::Current().DeltaTime();
  share = std::min(share + passed / kFadeSeconds, 1.0f);
  wave = std::min(wave + passed / kWaveSeconds, 1.0f);
  ShowPictures();
  if (!beatmapPlayer || beatmapPlayer->BeatIndexToSeconds() <= 0) return;
  const float sinceBeat =
      static_cast<float>(beatmapPlayer->FractionThroughCurrentBeat()) * beatmapPlayer->BeatIndexToSeconds();
  const float left = std::max(1 - sinceBeat / kBeatSeconds, 0.0f);
  GetComponent<MeshRenderer>()->SharedMaterial()->values.Set(kBeat, left * left);
}

}  // namespace lumaro

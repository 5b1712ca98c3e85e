/*
 * Fills the camera's view with background layers and fades between them. The start measures the
 * view, builds the default layer and then registers for changes. Track data supplies the song for
 * the second layer, while intensity levels go to an alpha setter, whose callback divides the
 * opacity between the layers. When the measured view changes, the layers are rebuilt and the
 * stored top picture is laid out again.
 */
#include "game/rhythmgame/surroundings/background/RhythmGameSceneBG.h"

#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/config/values/Gradients.h"
#include "game/config/values/SongExtensions.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro {

Gradient RhythmGameSceneBG::GetSongGradientInGame(const config::SongTemplate* song) {
  return SongExtensions::GetColorGradientInGame(song);
}

// A fraction of the screen, not world units: the gradients spread from the middle horizontally and
// from the height of the score circle.
Vec2 RhythmGameSceneBG::CircleCenter() const {
  return {0.5f, RhythmGameHUDUtils::GetCircleCenterYScreenHeightFraction(*gameConfig)};
}

// Used both to build the song layer and to share out the opacity, so that both choose the same
// layer. It depends on isDeluxeMode, which LateInjectStart must set first.
bool RhythmGameSceneBG::LiquidBgSupported() const {
  return liquidGradientBackground && isDeluxeMode && featureScaling->LiquidGradientEnabled();
}

// Used only if the skin has no default gradient. The gold skin comes first, then the configured
// colour, then an empty gradient.
Gradient RhythmGameSceneBG::DefaultGradient() const {
  if (gameInteractionData->UseDeluxeGoldSkin()) return blackBackgroundGrad;
  const config::RhythmGameVisualTemplate* visuals =
      gameConfig->Gameplay ? gameConfig->Gameplay->rhythmGameVisuals() : nullptr;
  return visuals && visuals->defaultBackgroundColor ? ToGradient(*visuals->defaultBackgroundColor) : Gradient();
}

Vec3 RhythmGameSceneBG::SizeOfView() const {
  const Camera& camera = *gameCamera->Cam();
  // The visible area grows with the distance. A perspective camera that faces the layers with a
  // vertical angle of 90 degrees sees a height of 20 at distance 10.
  const float distance = (Placement()->Position() - camera.Placement()->Position()).Length();
  return camera.ViewportToWorldPoint({1, 1, distance}) - camera.ViewportToWorldPoint({0, 0, distance});
}

void RhythmGameSceneBG::LateInjectStart() {
  // The size and the mode must be known before the listeners are added, because the immediate
  // notification about the track already builds the song layer.
  size = SizeOfView();
  isDeluxeMode = gameInteractionData->IsDeluxeMode();
  CreateDefaultLayer();
  // Set up before the intensity listener is added, because that listener passes its first level
  // straight to this setter.
  if (defaultBGAlphaSetter) defaultBGAlphaSetter->Setup(1, 0, visualIntensityDefinition, this);
  // the track may already exist
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  if (!backgroundMesh) return;
  const auto skin = SkinOf(trackSkinProvider);
  // The picture arrives in ShowTopPicture. Without a skin or a loader, the call with null hides
  // the mesh.
  if (skin && skinAssetLoader)
    skinAssetLoader->LoadTextureOrNull(
        skin->topBgImage, skin->topBgTexture(), {this, &RhythmGameSceneBG::ShowTopPicture});
  else ShowTopPicture(nullptr);
}

// The player can resize the window during a song.
void RhythmGameSceneBG::OnUpdate() {
  // The measured size also depends on the camera's distance, so a move towards or away from the
  // layers causes a rebuild too.
  if (!gameCamera || SizeOfView() == size) return;
  size = SizeOfView();
  CreateDefaultLayer();
  CreateSongLayer();
  // Uses the stored picture, so nothing has to be loaded again.
  ShowTopPicture(topPicture);
}

void RhythmGameSceneBG::CreateDefaultLayer() {
  if (!defaultGradientBackground) return;
  const auto skin = SkinOf(trackSkinProvider);
  defaultGradientBackground->CreateMesh(
      size, skin && skin->backgroundDefaultGradiant ? ToGradient(*skin->backgroundDefaultGradiant) : DefaultGradient(),
      CircleCenter());
}

void RhythmGameSceneBG::OnDestroyed() {
  const auto skin = SkinOf(trackSkinProvider);
  // Balances the request made in LateInjectStart.
  if (skin && skin->topBgImage && skinAssetLoader) skinAssetLoader->RemoveInterestInImage(skin->topBgImage);
}

// Makes the picture as wide as the view. It is aligned with the upper edge, or with the circle of the score if the skin
// requires it.
void RhythmGameSceneBG::ShowTopPicture(Ref<Texture> picture) {
  if (!backgroundMesh) return;
  topPicture = picture;
  backgroundMesh->Owner()->SetActive(static_cast<bool>(picture));
  // A width of 0 would cause a division by zero in the height below.
  if (!picture || picture->Width() == 0) return;
  picture->wrap = TextureWrap::Clamp;
  backgroundMesh->OwnMaterial()->SetMainTexture(picture);
  const Ptr<RhythmGameTrackSkinProvider::TrackSkin> skin = trackSkinProvider->Skin();
  // Keeps the proportions: a picture of 2048 by 512 pixels in a view 16 wide becomes 4 high.
  const float pictureHeight = static_cast<float>(picture->Height()),
              height = size.x * pictureHeight / static_cast<float>(picture->Width());
  Transform& place = *backgroundMesh->Placement();
  place.SetLocalScale({size.x, height, size.z});
  if (skin->topBgAlignsToCircle) {
    RhythmGameHUDUtils::PositionToCircleCenter(*gameCamera->Cam(), place, *gameConfig);
    // The offset is in pixels of the picture. With a height of 4 for 512 pixels, an offset of 64
    // moves it up by 0.5. It is added to the circle's position, so that must be set first.
    place.SetPosition(
        place.Position() + Vec3{0, height * static_cast<float>(skin->topBgCircleAlignOffset) / pictureHeight, 0});
  } else {
    // In a view 9 high, a picture 4 high is centred at 2.5, and its upper edge lies at 4.5, half
    // the view.
    place.SetLocalPosition({0, (size.y - height) / 2, 0});
  }
}

void RhythmGameSceneBG::RhythmGameDataChanged(TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* beatmap) {
  // Kept so that OnUpdate can rebuild the layer later. It is null without a beatmap.
  song = beatmap ? beatmap->SongTemplate() : nullptr;
  CreateSongLayer();
}

void RhythmGameSceneBG::CreateSongLayer() {
  const auto skin = SkinOf(trackSkinProvider);
  if (LiquidBgSupported()) liquidGradientBackground->Setup(size, CircleCenter(), song.get());
  else if (songGradientBackground)
    songGradientBackground->CreateMesh(
        size,
        skin && skin->backgroundStreakGradiant
            ? ToGradient(*skin->backgroundStreakGradiant)
            : GetSongGradientInGame(song.get()),
        CircleCenter());
}

void RhythmGameSceneBG::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (defaultBGAlphaSetter) defaultBGAlphaSetter->VisualIntensityChanged(intensityLevel, instant);
}

// The new alpha belongs to the default layer and the song's layer gets the rest: 0.25 leaves 0.75.
void RhythmGameSceneBG::OnVisualIntensityAlphaChanged(VisualIntensityAlphaSetter*, float newAlpha) {
  auto show = [](const Ref<RadialGradientMesh>& layer, const Ref<SceneObject>& object, float alpha) {
    if (!object) return;
    // A fully transparent layer is deactivated instead of being drawn with alpha 0.
    object->SetActive(alpha > 0);
    if (layer) layer->SetAlpha(alpha);
  };
  auto objectOf = [](const auto& component) { return component ? Ref<SceneObject>(component->Owner()) : nullptr; };
  // Outside deluxe mode the polygons stay active even when the default layer has faded out,
  // provided the device allows them.
  if (polygonGradientBackground)
    polygonGradientBackground->SetActive(featureScaling->GameLowPolyWavesEnabled() && (newAlpha > 0 || !isDeluxeMode));
  const float songAlpha = 1 - newAlpha;
  show(defaultGradientBackground, objectOf(defaultGradientBackground), newAlpha);
  // Exactly one of the two song layers receives the song's alpha; the other gets 0 and is
  // deactivated.
  if (liquidGradientBackground)
    show(liquidGradientBackground->GradientMesh(), objectOf(liquidGradientBackground),
         LiquidBgSupported() ? songAlpha : 0);
  show(songGradientBackground, objectOf(songGradientBackground), LiquidBgSupported() ? 0 : songAlpha);
}

}  // namespace lumaro

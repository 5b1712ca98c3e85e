/*
 * Adapts the surround picture, the stage lighting and a glowing sprite to the skin, the song and
 * the streak. The start subscribes to streak changes and colours the sprite before it applies the
 * skin. Each streak change selects an entry in a table and animates the sprite towards it. The
 * surround picture is requested from a loader, and that interest is given up when another skin is
 * applied or the component is destroyed.
 */
#include "game/rhythmgame/surroundings/background/RhythmGameSceneBG_Rondel.h"

#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/tween/Tweens.h"
#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/config/values/VantorGameConfigExtensions.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"

namespace lumaro {

void RhythmGameSceneBG_Rondel::LateInjectStart() {
  if (streakIntensitySprite) {
    // The handler uses the sprite and indexes the table without further checks, so it is
    // subscribed only if both are usable.
    if (streakChangedListener && !streakSpriteIntensities.empty()) {
      streakChangedListener->Add(this, &RhythmGameSceneBG_Rondel::OnStreakChanged);
      // Index -1 stands for no streak and selects entry 0.
      OnStreakChanged({-1});
    }
    const Color glow = GetColourForStreakIntensity(
        beatmapInstance ? beatmapInstance->SongTemplate().get() : nullptr, SkinOf(trackSkinProvider).get());
    // Keeps the alpha, which belongs to the fade in OnStreakChanged.
    streakIntensitySprite->tint = {glow.r, glow.g, glow.b, streakIntensitySprite->tint.a};
  }
  SetupForSkin();
}

void RhythmGameSceneBG_Rondel::OnDestroyed() {
  if (streakChangedListener) streakChangedListener->Remove(this, &RhythmGameSceneBG_Rondel::OnStreakChanged);
  RemoveInterestInPreviousSkin();
}

void RhythmGameSceneBG_Rondel::OnStreakChanged(StreakIndexChangedEvent event) {
  // Shifts the index by one and limits it to the table. With four entries, -1 gives 0, 2 gives 3,
  // and 7 also gives 3.
  const int wanted = std::clamp(event.StreakIndex + 1, 0, static_cast<int>(streakSpriteIntensities.size()) - 1);
  // Streaks beyond the end of the table share its last entry, so this avoids starting the same
  // animation again.
  if (std::exchange(lastIntensity, wanted) == wanted) return;
  const SpriteIntensity& intensity = streakSpriteIntensities[wanted];
  FadeTo(*streakIntensitySprite, intensity.Alpha, streakIntensityChangeSecs);
  if (!streakIntensityScaler) return;
  const Vec3 scale = streakIntensityScaler->LocalScale();
  // Only the y scale is animated; x and z keep their current values.
  ScaleTo(*streakIntensityScaler, {scale.x, intensity.Scale, scale.z}, streakIntensityChangeSecs);
}

Color RhythmGameSceneBG_Rondel::GetColourForStreakIntensity(
    const config::SongTemplate* song, const RhythmGameTrackSkinProvider::TrackSkin* skin) {
  // A colour of 0 means that the skin has none of its own, so the song decides.
  return skin && skin->trackIntensityGlowColor != 0
             ? GetColorFromInt(skin->trackIntensityGlowColor)
             : SongExtensions::GetTrackIntensityGlowColor(song);
}

// Returns a fraction, not a percentage: 30 of 120 gives 0.25. The divisor is at least 1, so a song
// length of 0 does not divide by zero.
float RhythmGameSceneBG_Rondel::GetPercentThroughSong() const {
  return gameController
             ? static_cast<float>(gameController->SongTime()) /
                   std::max(static_cast<float>(gameController->SongCompleteTime()), 1.0f)
             : 0;
}

void RhythmGameSceneBG_Rondel::SetupForSkin() {
  const auto skin = SkinOf(trackSkinProvider);
  if (!skin || skin == appliedSkin) return;
  // The old image is released before SetupSurroundMesh replaces the stored one. That method reads
  // appliedSkin, so the new skin must be assigned before it runs.
  RemoveInterestInPreviousSkin();
  appliedSkin = skin;
  SetupSurroundMesh();
  if (stageLightingRoot) stageLightingRoot->SetActive(TrackSkinExtensions::GetStageLightingEnabled(skin.get()));
}

void RhythmGameSceneBG_Rondel::SetupSurroundMesh() {
  const bool isHere = VantorGameConfigExtensions::GetExtension_TrackSkin_BottomBGTextureUseType(gameConfig) ==
                      eTrackSkinBottomBGTextureUseType::BackgroundSurroundTexture;
  if (!surroundBgMesh || !skinAssetLoader || !isHere) return;
  // Stored separately from the skin, so that exactly this image is released later, even if the
  // provider has changed its skin.
  surroundBgImage = appliedSkin->bottomBgImage;
  skinAssetLoader->LoadTextureOrNull(
      surroundBgImage, appliedSkin->bottomBgTexture(), {this, &RhythmGameSceneBG_Rondel::ShowSurround});
}

void RhythmGameSceneBG_Rondel::ShowSurround(Ref<Texture> picture) {
  // If loading gives no picture, the mesh stays as it was.
  if (!picture) return;
  picture->wrap = TextureWrap::Clamp;
  surroundBgMesh->OwnMaterial()->SetMainTexture(picture);
  surroundBgMesh->Owner()->SetActive(true);
}

void RhythmGameSceneBG_Rondel::RemoveInterestInPreviousSkin() {
  if (surroundBgImage && skinAssetLoader) skinAssetLoader->RemoveInterestInImage(surroundBgImage);
  // Cleared so that a second call does not release the same image twice.
  surroundBgImage = nullptr;
}

}  // namespace lumaro

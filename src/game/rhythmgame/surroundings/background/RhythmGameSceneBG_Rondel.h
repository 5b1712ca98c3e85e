/*
 * Holds what the backdrop needs between events: the authored scene objects and glow settings, the
 * injected services, and a memory of the skin and streak level on display. Only the members named
 * in Authored are authored; appliedSkin, surroundBgImage and lastIntensity are runtime state that
 * starts out empty or at -1. Every service except gameConfig is marked optional, so code added
 * here has to expect the others to be absent.
 */
#pragma once
#include "engine/render/MeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/app/LateInjectableEngineBehaviour.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/feedback/UpdateVisualsForStreakMilestone_Command.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"

namespace lumaro {

class SessionTrackSkinAssetLoader;

// The picture of a skin around the track, the stage lights, and a glow that grows with the streak.
class RhythmGameSceneBG_Rondel final : public LateInjectableEngineBehaviour {
 public:
  struct SpriteIntensity {
    float Scale = 1, Alpha = 1;
    using Authored = Fields<void, &SpriteIntensity::Scale, &SpriteIntensity::Alpha>;
  };
  void OnStreakChanged(StreakIndexChangedEvent event);
  // Being static, it works from the song and skin passed in and has no instance whose appliedSkin
  // or services it could read.
  static Color GetColourForStreakIntensity(
      const config::SongTemplate* song, const RhythmGameTrackSkinProvider::TrackSkin* skin);
  float GetPercentThroughSong() const;  // 0 to 1
  void SetupForSkin();
  void OnDestroyed() override;

 private:
  void LateInjectStart() override;
  void SetupSurroundMesh();
  void ShowSurround(Ref<Texture> picture);
  void RemoveInterestInPreviousSkin();

  Inject<GameController> gameController{optional};
  Inject<BeatmapInstance> beatmapInstance{optional};
  Inject<Signal<StreakIndexChangedEvent>> streakChangedListener{optional};
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  Inject<SessionTrackSkinAssetLoader> skinAssetLoader{optional};
  Inject<config::GameConfig> gameConfig;

  Ref<MeshRenderer> surroundBgMesh;
  Ref<SpriteRenderer> streakIntensitySprite;
  Ref<Transform> streakIntensityScaler;
  // The first entry is for no streak; then there is one for each milestone.
  std::vector<SpriteIntensity> streakSpriteIntensities;
  float streakIntensityChangeSecs = 0.5f;
  Ref<SceneObject> stageLightingRoot;

  Ptr<RhythmGameTrackSkinProvider::TrackSkin> appliedSkin;
  Ptr<imagestreaming::StreamableImage> surroundBgImage;
  // -1 is not an index of streakSpriteIntensities, where 0 already stands for no streak, so the
  // starting value can't be mistaken for a level that was applied.
  int lastIntensity = -1;

 public:
  using Authored =
      Fields<LateInjectableEngineBehaviour, &RhythmGameSceneBG_Rondel::surroundBgMesh,
             &RhythmGameSceneBG_Rondel::streakIntensitySprite, &RhythmGameSceneBG_Rondel::streakIntensityScaler,
             &RhythmGameSceneBG_Rondel::streakSpriteIntensities, &RhythmGameSceneBG_Rondel::streakIntensityChangeSecs,
             &RhythmGameSceneBG_Rondel::stageLightingRoot>;
};

}  // namespace lumaro

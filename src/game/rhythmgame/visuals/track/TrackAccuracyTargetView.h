#pragma once
#include "art/Papers.h"
#include "engine/render/Camera.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/scoring/GameStreakColors.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"
#include "game/rhythmgame/visuals/elements/RhythmGameTextElement.h"
#include "model/imagestreaming.fwd.h"

namespace kestrun::assets {
struct EngineAsset;
}

namespace lumaro {

// The perfect zone: the area across the track in which notes must be hit. It has a slot in each lane and a line in the
// middle. The height of the slots depends on the time window for good judgements. Before a song, it slides in from
// below.
class TrackAccuracyTargetView final : public Component {
 public:
  using TrackSkin = liveopstrackskinconfig::LiveOpsTrackSkinTemplate;
  struct PopulationData {
    Ref<Camera> Cam;
    Ptr<TrackSkin> Skin;  // can be null
    bool UseDeluxeGoldSkin = false;
    Ref<lumaro::TrackSplineData> TrackSplineData;
    Ref<lumaro::TrackSplineBeatmapData> TrackSplineBeatmapData;
    Ref<lumaro::BeatmapInstance> BeatmapInstance;  // null in the preview of a skin
  };
  struct PerfectTextData {  // a text in the zone for skins with this type
    eTrackSkinPerfectTextType trackSkinPerfectTextType{};
    Ref<RhythmGameTextElement> textElement;
    using Authored = Fields<void, &PerfectTextData::trackSkinPerfectTextType, &PerfectTextData::textElement>;
  };
  void Setup(const PopulationData& data);
  void UpdateSprites();  // called in each frame, because the sprites can be moving
  void RefreshSkin(const Ptr<TrackSkin>& skin, bool force = false);
  void BeatmapInstanceChanged(BeatmapInstance* beatmapInstance);

  void GameStreakColorsChanged(const GameStreakColors& colors);
  void ChangeIntensityGlowSpriteTint(Color color);
  // Colours the slots, and in a chorus also their rims, unless the skin does. `chorus` is the progress of the change.
  void ShowPapers(const Papers& newPapers, float newChorus);
  bool ShowDeluxeGoldSkin() const;
  bool IsLoadingTrackSkin() const { return loadingTrackSkinCounter > 0; }
  float PerfectZoneBarHeightInSeconds() const { return perfectZoneBarHeightInSeconds; }
  void OnUpdate() override { FitBottomBg(); }
  void OnDestroyed() override { RemoveInterestInPreviousSkin(); }

  // The progress of the slide-in: 0 is below the screen, and 1 is the final position.
  float PerfectZoneLerpValue = 0, PerfectZoneIndentLerpValue = 0;

 private:
  using StreamableImage = imagestreaming::StreamableImage;
  struct Original {
    Ref<Sprite> target, indentation, line;
    Color targetTint;
  };

  void SetupSprites();
  void LoadSkinTextures(std::function<void()> whenIndentationIsThere, std::function<void()> whenLineIsThere,
                        std::function<void()> whenTargetIsThere);
  void LoadSpriteTextureAndInit(
      const Ref<RhythmGameSpriteElement>& element, const Ptr<StreamableImage>& image, assets::EngineAsset* asset,
      const Ref<Sprite>& fallback, std::function<void()> whenThere);
  void SetupPerfectText();
  void TintTexts(Color color);
  void UpdateBottomBgMesh();
  void ShowBottomBg(const Ref<Texture>& texture);
  void FitBottomBg();
  void RemoveInterestInPreviousSkin();

  // In world units.
  float IndentHeight() const;
  float BarHeight(float speed) const;
  float SpeedOfNotes() const;  // world units per second
  void PlaceAt(const Component* element, float splineProgress) const;
  void Resize(const Ref<RhythmGameSpriteElement>& element, float width, float height) const;

  std::array<const TrackSkin*, 2> SkinsToAsk() const;                                 // both can be null
  const liveopstrackskinconfig::LiveOpsTrackSkinSettings* TrackSkinSettings() const;  // can be null
  bool HasTextColor() const;
  Color GetPerfectTargetZoneSpriteTint() const;
  Color GetIndentationAreaSpriteTint() const;
  void TintTargetZone(Color ofStreak);

  Inject<SessionTrackSkinAssetLoader> skinAssetLoader{optional};
  Inject<config::GameConfig> gameConfig;
  Inject<liveopstrackskinconfig::LiveOpsTrackSkinConfig> trackSkinConfig{optional};

  Ref<RhythmGameSpriteElement> perfectTargetZoneSprite, indentationAreaSprite;  // all other sprites can be null
  Ref<RhythmGameSpriteElement> perfectZoneTextSprite, perfectZoneDeluxeOutlineSprite, perfectBarGlossOverlaySpriteMesh,
      intensityGlowSpriteMesh, perfectBarIntensityGlowSpriteMesh;
  Ref<RhythmGameTextElement> perfectZoneText;  // visible with every skin
  std::vector<PerfectTextData> perfectZoneTextData;
  Ref<MeshRenderer> bottomBgMesh;
  Ref<Texture> bottomBg;  // null until it is loaded
  bool keepPerfectTargetZoneImageAspect = false;
  float indentFractionOfTrackWidth = 1, perfectZoneFractionOfTrackWidth = 1, perfectZoneTextFractionOfTrackWidth = 1;
  float intensityGlowTrackWidthFraction = 1, perfectBarIntensityGlowTrackWidthFraction = 0.5f;
  float perfectZoneExtraHeightFractionOfLaneWidth = 0, indentHeightMultipler = 1;

  PopulationData populationData;
  std::optional<Original> original;  // the values from the template
  std::optional<Papers> papers;      // those that the stage shows; empty: the song's own
  float chorus = 0;
  Color streakColor;  // of the rims of the slots
  int loadingTrackSkinCounter = 0;
  float perfectZoneBarHeightInSeconds = 0;

 public:
  using Authored = Fields<
      Component, &TrackAccuracyTargetView::perfectTargetZoneSprite, &TrackAccuracyTargetView::indentationAreaSprite,
      &TrackAccuracyTargetView::perfectZoneTextSprite, &TrackAccuracyTargetView::perfectZoneDeluxeOutlineSprite,
      &TrackAccuracyTargetView::perfectBarGlossOverlaySpriteMesh, &TrackAccuracyTargetView::intensityGlowSpriteMesh,
      &TrackAccuracyTargetView::perfectBarIntensityGlowSpriteMesh, &TrackAccuracyTargetView::bottomBgMesh,
      &TrackAccuracyTargetView::keepPerfectTargetZoneImageAspect, &TrackAccuracyTargetView::indentFractionOfTrackWidth,
      &TrackAccuracyTargetView::perfectZoneFractionOfTrackWidth,
      &TrackAccuracyTargetView::perfectZoneTextFractionOfTrackWidth,
      &TrackAccuracyTargetView::intensityGlowTrackWidthFraction,
      &TrackAccuracyTargetView::perfectBarIntensityGlowTrackWidthFraction,
      &TrackAccuracyTargetView::perfectZoneExtraHeightFractionOfLaneWidth,
      &TrackAccuracyTargetView::indentHeightMultipler, &TrackAccuracyTargetView::perfectZoneText,
      &TrackAccuracyTargetView::perfectZoneTextData>;
};

}  // namespace lumaro

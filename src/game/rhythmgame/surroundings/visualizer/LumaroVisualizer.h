/*
 * Declares one object that listens to many sources and passes their changes on to the effects it
 * refers to. The authored references say which effects a scene has, and many of them may be empty;
 * the source file checks them before use. The remaining state links callbacks that come at
 * different times: the queue connects the song with the next update, and the optional cone scale
 * and sizingBasedOnCameraDone connect the skin's picture with the fit to the screen.
 */
#pragma once
#include "game/app/LateInjectableEngineBehaviour.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/music/BeatVisualImpactWatcher.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/rhythmgame/music/VisualizerFrequency.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/scoring/GameStreakColorController.h"
#include "game/rhythmgame/surroundings/background/PlasmaVortexVfx.h"
#include "game/rhythmgame/surroundings/visualizer/StraightEqualizer.h"
#include "game/rhythmgame/surroundings/visualizer/VisualImpact.h"

namespace lumaro {

class BeatmapPlayer;
class GameInteractionData;
class RhythmGameTrackSkinProvider;
class SessionTrackSkinAssetLoader;

// The effects around the circle of the score. Some move to the music. Others (the "visual impacts") appear at
// highlights of a song. Only a limited number of impacts can start in one frame. It leaves out the least important
// ones.
class LumaroVisualizer final
    : public LateInjectableEngineBehaviour,
      public IMusicEQChangeListener,
      public IVisualIntensityColorSetterChangeListener,
      public IVisualIntensityChangeListener,
      public IBeatmapVisualImpactListener,
      public IRhythmGameTweakablesChangeListener,
      public IRhythmGameDataChangeListener,
      public IGameStreakColorsChangeListener,
      public IVisualizerProvider {
 public:
  // Used both to add and to remove the music listener, so the two calls always match.
  static constexpr int NUM_EQ_BARS_TO_TRACK = 8;
  // Ties a sprite to the setter that works out its colours. Setup is skipped if the sprite or the
  // setter is missing.
  struct SpriteVisualIntensityChangingData {
    Ref<SpriteRenderer> Colorable;
    // The lumaro:: is needed because the member has the same name as its type.
    Ref<lumaro::VisualIntensityDefinition> VisualIntensityDefinition;
    Ref<lumaro::VisualIntensityColorSetter> VisualIntensityColorSetter;
    using Authored =
        Fields<void, &SpriteVisualIntensityChangingData::Colorable,
               &SpriteVisualIntensityChangingData::VisualIntensityDefinition,
               &SpriteVisualIntensityChangingData::VisualIntensityColorSetter>;
  };
  // The same for an equaliser, which supplies its own two colours for the setup and takes new ones
  // through SetColors.
  struct StraightEqualizerVisualIntensityChangingData {
    Ref<lumaro::StraightEqualizer> StraightEqualizer;
    Ref<lumaro::VisualIntensityDefinition> VisualIntensityDefinition;
    Ref<lumaro::VisualIntensityColorSetter> VisualIntensityColorSetter;
    using Authored =
        Fields<void, &StraightEqualizerVisualIntensityChangingData::StraightEqualizer,
               &StraightEqualizerVisualIntensityChangingData::VisualIntensityDefinition,
               &StraightEqualizerVisualIntensityChangingData::VisualIntensityColorSetter>;
  };
  // Says what to switch when the game enters gameState. Objects in neither list are left alone.
  struct GameObjectsToControlOnGameState {
    std::vector<Ref<SceneObject>> gameObjectsToTurnOn, gameObjectsToTurnOff;
    GameController::StateType gameState{};
    using Authored =
        Fields<void, &GameObjectsToControlOnGameState::gameObjectsToTurnOn,
               &GameObjectsToControlOnGameState::gameObjectsToTurnOff, &GameObjectsToControlOnGameState::gameState>;
  };

  // While this is false, the fascinator keeps its last value.
  bool AnimateFasinator = true;
  bool DebugTestTriggersMode = false;  // for artists: shows all impacts in turn, one every 3 seconds
  int DebugTestTriggersIndex = -1;     // the impact that was shown last in this mode
  Color CurrentImpactColor() const override { return color; }
  // Both fractions refer to the height of the screen. A height of 0.5 makes the diameter of the
  // circle half the screen; a y of 0 puts its centre at the bottom edge and 1 at the top.
  void PositionAndScaleForScreen(const Camera& camera, float centralCircleHeightToScreenHeight,
                                 float centralCircleScreenHeightYFraction);
  void SetVisualImpactsVisible(bool visible);
  void SetStraightEQsVisible(bool visible);
  bool HasTrackSkinWithTopCircleImage() const;

  void MusicEQChanged(std::span<const float> values) override;
  void VisualIntensityColorSetterChanged(VisualIntensityColorSetter& setter, Color newColorA, Color newColorB) override;
  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  void VisualImpactOccurred(config::BeatmapVisualImpactBeatTemplate& beat) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;
  // Only the beatmap is used; track and lanes are ignored.
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  void GameStreakColorsChanged(const GameStreakColors& colors) override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void LateInjectStart() override;
  // Callback of the asset loader. The picture may be null, and then the cone stays as it is.
  void ShowTopCircle(Ref<Texture> picture);
  void OnGameControllerStateChangedEvent(const GameControllerStateChangedEvent& event);
  // A lower number is more important.
  int PriorityOf(const config::BeatmapVisualImpactTemplate* impact) const;
  VisualImpact* ImpactOf(const config::BeatmapVisualImpactTemplate* impact) const;
  void QueueTestImpact();
  // The body is in the source file, so only code there can use this template.
  template <class Action> void ForAllSetters(Action action);

  Inject<config::GameConfig> gameConfig;
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  // Optional services can be absent, so they are checked before each use.
  Inject<IMusicEQController> musicEQController{optional};
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<BeatmapPlayer> beatmapPlayer{optional};
  Inject<VantorFeatureScaling> featureScaling;
  Inject<GameStreakColorController> streakController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<core::EventBus> eventBus;
  Inject<RhythmGameTrackSkinProvider> trackSkinProvider{optional};
  Inject<SessionTrackSkinAssetLoader> skinAssetLoader{optional};

  Ref<SceneObject> rootObjectToScale, deluxeRim, visualImpactsRoot;
  Ref<SpriteRenderer> speakerConeSprite;
  // Only measured, to find the radius of the circle. The scale itself goes to rootObjectToScale.
  Ref<Renderer> circleBoundsRendererToUse;
  Ref<PlasmaVortexVfx> vortexVfx;
  Ref<FrequencyRangeListener> fascinatorListener;
  Ref<StraightEqualizer> leftEqualizer, rightEqualizer;
  SpriteVisualIntensityChangingData swirlColorableData, fascinatorColorableData;
  std::vector<StraightEqualizerVisualIntensityChangingData> topStraightEqualizersColorableData;
  // The authored list may have empty entries. The lookup table below is made from it.
  std::vector<Ref<VisualImpact>> impacts;
  std::vector<GameObjectsToControlOnGameState> gameStateControllables;

  // The key is the id of the impact's template. Entries are never null, but an impact may lack a
  // trigger, which is why lookups go through ImpactOf.
  std::unordered_map<std::uint32_t, Ref<VisualImpact>> visualImpactsByBeatmapVisualImpactTemplateId;
  // Filled once at the start and not changed by a new beatmap.
  std::unordered_map<std::uint32_t, int> impactIdToSortOrder;
  // Points to rows of the config and doesn't own them. It is emptied in each update.
  std::vector<const config::BeatmapVisualImpactTemplate*> queuedImpacts;
  // Also serves as a sign that the cone shows a skin, which must keep its own colours.
  std::optional<Vec3> speakerConeLocalScale;  // set for the picture of a skin
  // The impact colour of the latest streak change, which CurrentImpactColor returns.
  Color color;
  // eqProcessingEnabled combines the quality setting and the tweakables, so that MusicEQChanged
  // needn't ask for them each time.
  bool eqProcessingEnabled = true, sizingBasedOnCameraDone = false;

 public:
  using Authored = Fields<
      LateInjectableEngineBehaviour, &LumaroVisualizer::rootObjectToScale, &LumaroVisualizer::speakerConeSprite,
      &LumaroVisualizer::circleBoundsRendererToUse, &LumaroVisualizer::deluxeRim, &LumaroVisualizer::vortexVfx,
      &LumaroVisualizer::fascinatorListener, &LumaroVisualizer::leftEqualizer, &LumaroVisualizer::rightEqualizer,
      &LumaroVisualizer::swirlColorableData, &LumaroVisualizer::fascinatorColorableData,
      &LumaroVisualizer::topStraightEqualizersColorableData, &LumaroVisualizer::visualImpactsRoot,
      &LumaroVisualizer::impacts, &LumaroVisualizer::gameStateControllables, &LumaroVisualizer::DebugTestTriggersMode>;
};

}  // namespace lumaro

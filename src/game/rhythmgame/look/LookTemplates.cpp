#include "game/rhythmgame/look/LookTemplates.h"

#include "engine/assets/ObjectTemplate.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/rhythmgame/look/RhythmGameScene.h"
#include "game/rhythmgame/look/SongBox.h"
#include "game/rhythmgame/look/TrackAlbumArt.h"
#include "game/rhythmgame/look/TrackDropShadow.h"
#include "game/rhythmgame/look/TrackEqualizer.h"
#include "game/rhythmgame/look/TrackSideFlames.h"
#include "game/rhythmgame/look/TrackVFX.h"
#include "game/rhythmgame/look/background/PostEffects.h"
#include "game/rhythmgame/look/background/RhythmGameBackgroundTypeEnabler.h"
#include "game/rhythmgame/look/background/RhythmGameSceneBG_Rondel.h"
#include "game/rhythmgame/look/background/SplineFollowSprite.h"
#include "game/rhythmgame/look/background/SpriteRendererColorLink.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityAlphaSetter.h"

namespace lumaro {

// Cameras of later layers draw over it: the notes' camera sees layer 0 only.
static constexpr const char* kBehind = R"({"name": "Behind", "components": [
  {"type": "Camera", "fields": {"order": 0, "cullingMask": 2}}, {"type": "GameCamera", "fields": {"Camera": "@."}}],
  "children": [{"name": "Box", "layer": 1, "components": [{"type": "SongBox"}]}]})";

static constexpr const char* kShadow = R"({"name": "Shadow", "components": [
  {"type": "TrackDropShadow", "fields": {"visualRoot": "@Band", "meshFilter": "@Band"}}],
  "children": [{"name": "Band", "components": [{"type": "MeshHolder"}, {"type": "MeshRenderer", "fields": {"materials": ["TrackShadowMaterial"]}}]}]})";

// Parts are found from the template's root, so a piece of it has to know where it stands.
static std::string Equaliser(const std::string& own) {
  const std::string bars = own == "@." ? "@Bars" : own + "/Bars";
  return Concat(R"({"name": "Equaliser", "components": [
    {"type": "TrackEqualizer", "fields": {"visualRoot": ")", bars, R"(", "meshFilter": ")", bars, R"(", "meshRenderer": ")", bars, R"(", "sprite": "EqualiserBar",
      "visualIntensityDefinition": ")", own, R"(", "songColorSetter": ")", own, R"(", "enableInnerEQs": false, "offTrackAngle": 0, "maxOuterBarHeightInLaneWidths": 0.6,
      "edgeGapInLaneWidths": 0.07}},
    {"type": "VisualIntensitySongColorSetter"},
    {"type": "TrackEqualizerVisualIntensityDefinition", "fields": {"colorIntensityAtLevelForChange": 0, "equalizerLengthsForVisualIntensity": [
      {"VisualIntensity": 0, "TrackEqualizerLength": 0.55}, {"VisualIntensity": 1, "TrackEqualizerLength": 0.65}, {"VisualIntensity": 2, "TrackEqualizerLength": 0.75},
      {"VisualIntensity": 3, "TrackEqualizerLength": 0.9}]}}],
    "children": [{"name": "Bars", "components": [{"type": "MeshHolder"}, {"type": "MeshRenderer"}]}]})");
}

static std::string Flames(const char* name, int direction) {
  return Concat(R"({"name": ")", name, R"(", "components": [{"type": "MeshHolder"}, {"type": "MeshRenderer"},
    {"type": "TrackFlameMesh", "fields": {"meshFilter": "@)", name, R"(", "meshRenderer": "@)", name, R"(", "direction": )", direction, R"(, "sizeFractionOfTrackWidth": 0.4}}]})");
}

void ProvideLookTemplates() {
  RegisterComponents<GameCamera, SongBox, TrackDropShadow, TrackAlbumArt, TrackVFX, TrackSplinePositionerScalingVFX>();
  RegisterComponents<TrackEqualizer, TrackEqualizerVisualIntensityDefinition, VisualIntensitySongColorSetter, VisualIntensityAlphaSetter, TrackSideFlames, TrackFlameMesh>();
  RegisterComponents<RhythmGameScene, RhythmGameSceneBG, RhythmGameSceneBG_Rondel, RhythmGameBackgroundTypeEnabler, RhythmGameLiquidGradientBackground, RadialGradientMesh>();
  RegisterComponents<PlasmaVortexVfx, SpriteRendererColorLink, SplineFollowSprite, PostEffects, OverlayEffect>();
  RegisterComponents<LumaroVisualizer, StraightEqualizer, VisualImpact, VisualizerActionPool, VisualizerActionAnimation, VisualizerAction2ColorGradientColorable>();
  RegisterComponents<FrequencyRangeListener, VisualizerFrequencyRotator, VisualizerFrequencyScaler, VisualIntensityDefinition, VisualIntensityColorSetter>();
  ObjectTemplate::Provide("Managed/song_behind", kBehind);
  ObjectTemplate::Provide("Managed/song_shadow", kShadow);
  ObjectTemplate::Provide("Managed/song_albumart", R"({"name": "AlbumArt", "components": [{"type": "TrackAlbumArt"}]})");
  ObjectTemplate::Provide("Managed/song_equaliser", Equaliser("@."));
  ObjectTemplate::Provide("Managed/song_vfx", Concat(R"({"name": "Effects", "components": [{"type": "TrackVFX", "fields": {"topGlows": ["@Equaliser"]}}], "children": [)", Equaliser("@Equaliser"), "]}"));
  ObjectTemplate::Provide("Managed/song_fire", Concat(R"({"name": "Fire", "components": [{"type": "TrackSideFlames", "fields": {"LeftFlameMesh": "@Left", "RightFlameMesh": "@Right",
    "intensityLevels": [{"IntensityLevel": 0, "TrackProgress": 0.8}, {"IntensityLevel": 1, "TrackProgress": 0.6}, {"IntensityLevel": 2, "TrackProgress": 0.35},
      {"IntensityLevel": 3, "TrackProgress": 0.1}]}}], "children": [)", Flames("Left", -1), ", ", Flames("Right", 1), "]}"));
}

}  // namespace lumaro

/*
 * Writes the object templates of the song scene as JSON text and provides them under "Managed/"
 * names. Small helpers return the text of one child object each, and the three template functions
 * join these into whole notes, track views and the objects around them. A value with "@" is a path
 * to an object, counted from the root of its own template and without the root's name, so a
 * renamed child needs the same change in each path that leads through it. ProvideSongTemplates
 * registers the component types first, then builds and provides all texts.
 */
#include "game/rhythmgame/visuals/templates/SongTemplates.h"

#include "art/NoteMeshes.h"
#include "art/Papers.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/render/Mesh.h"
#include "game/rhythmgame/surroundings/LookTemplates.h"
#include "game/rhythmgame/play/RhythmGameAsset.h"
#include "game/rhythmgame/visuals/elements/GuitarMaterialElement.h"
#include "game/rhythmgame/visuals/intensity/RendererInteractionVisualExtra.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityVFX.h"
#include "game/rhythmgame/visuals/elements/RhythmGameTrackMeshElement.h"
#include "game/rhythmgame/visuals/notes/CollectableVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/FlickInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/HitBursts.h"
#include "game/rhythmgame/visuals/notes/HoldFlickInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/HoldInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/InteractionBendyDebugVisuals.h"
#include "game/rhythmgame/visuals/notes/MissInteractionVisual.h"
#include "game/rhythmgame/visuals/notes/SwitchHoldFlickInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/TapInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshFactory.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetRhythmGame.h"
#include "game/rhythmgame/visuals/track/TrackBeatLineView.h"
#include "game/rhythmgame/visuals/track/TrackControllerViewLanesFeedback.h"
#include "game/rhythmgame/visuals/track/TrackViewBendyRhythmGame.h"
#include "game/text/SwayText3D.h"
#include "game/rhythmgame/play/RhythmGameCamera.h"

namespace lumaro {

namespace {

// A piece of a note, with what its mesh says about stretching.
std::string Piece(const char* name, const char* meshName, const std::vector<NoteMesh>& meshes) {
  // Looks the mesh up by name to copy its width and kept areas into the text. The name has to be
  // in the list, because the result is used right away.
  auto mesh = std::ranges::find(meshes, meshName, [](const NoteMesh& each) { return each.mesh->Name(); });
  std::string kept;
  // Only the second and later areas get a comma in front. A mesh with two areas gives two objects
  // with one comma between them, and a mesh with none leaves the list as [].
  for (const KeptArea& area : mesh->kept) kept += Concat(kept.empty() ? "" : ", ", R"({"StartFraction": )", area.start, R"(, "EndFraction": )", area.end, "}");
  return Concat(R"({"name": ")", name, R"(", "components": [{"type": "MeshHolder", "fields": {"mesh": ")", meshName, R"("}}, {"type": "MeshRenderer"},
    {"type": "RhythmGameMeshElement", "fields": {"cacheName": ")", meshName, R"(", "widthScale": )", mesh->width, R"(, "dontStretchAreas": [)", kept, "]}}]}");
}

// A child that shows one sprite with one type of material. The text in "more" goes in directly
// after the last field, so it has to bring its own leading comma, as in the tints below. Left
// empty, it adds nothing.
std::string Flat(const char* name, const char* sprite, const char* materialType, const char* more = "") {
  return Concat(R"({"name": ")", name, R"(", "components": [{"type": "RhythmGameSpriteElement", "fields": {"sprite": ")", sprite, R"(", "materialType": ")", materialType, '"', more, "}}]}");
}

// Where a finger hits a note; of taps also where it hits them well.
std::string HitZonePart(bool withGrades) {
  // The fields and the areas grow side by side: each path written here needs a child of that name
  // in the other string. The paths start with HitZone, so this part has to be a direct child of
  // the note's root.
  std::string fields = R"("tapAreaSpriteElement": "@HitZone/All")";
  std::string areas = Flat("All", "Area", "InteractionBendyDebugVisualsTapArea", R"(, "tint": "#FF6A4D66")");
  if (withGrades) {
    fields += R"(, "gradeATapAreaSpriteElement": "@HitZone/A", "gradeBTapAreaSpriteElement": "@HitZone/B")";
    areas += Concat(", ", Flat("A", "Area", "InteractionBendyDebugVisualsGradeAArea", R"(, "tint": "#7FE0B8CC")"), ", ",
                    Flat("B", "Area", "InteractionBendyDebugVisualsGradeBArea", R"(, "tint": "#A6D8FF88")"));
  }
  // The zone starts inactive, so it stays hidden until something switches it on.
  return Concat(R"({"name": "HitZone", "active": false, "components": [{"type": "InteractionBendyDebugVisuals", "fields": {)", fields,
                R"(}}], "children": [)", areas, "]}");
}

// The best judgement, written over the line in the middle slot.
std::string PerfectWordPart(const char* name, const char* tint) {
  // The name serves both as the object's name and as the start of the path to its word, so two
  // words with different names can stand under one root. The pivot is at the bottom centre and the
  // alignment is Bottom, so the letters stand on the anchored position, and a larger font grows
  // upwards from there.
  return Concat(R"({"name": ")", name, R"(", "components": [{"type": "RhythmGameTextElement", "fields": {"text": "@)", name,
                R"(/Word", "defaultFontSize": 7.5, "tint": ")", tint, R"("}}], "children": [
    {"name": "Word", "rect": {"sizeDelta": [600, 0], "pivot": [0.5, 0], "anchoredPosition": [0, 0, 0.14]}, "components": [{"type": "SwayText3D", "fields":
      {"localisedKey": "judgement_radiant", "text": "Radiant", "alignment": "Bottom", "wraps": false, "setting": {"trimmed": true}}}]}]})");
}

std::string HitBurstsPart() {
  // Kept in a local string because Flat takes a plain pointer, which has to stay valid through the
  // three calls that use it. The slot gets no tint.
  const std::string ring = R"(, "tint": "#FFD887FF")";
  // The burst is an inactive child that the parent names as its prefab, so the pattern itself
  // isn't seen. Its paths begin with "Hits/Burst", which holds only while this part is a direct
  // child of the template's root, as in song_track. The flakes have no "@", because they are not a
  // child here.
  return Concat(R"({"name": "Hits", "components": [{"type": "HitBursts", "fields": {"burstPrefab": "@Hits/Burst"}}], "children": [
    {"name": "Burst", "active": false, "components": [{"type": "HitBurst", "fields": {"slot": "@Hits/Burst/Slot", "glow": "@Hits/Burst/Glow",
      "rings": ["@Hits/Burst/Ring1", "@Hits/Burst/Ring2"], "flakesPrefab": "HitFlakes"}}], "children": [)", Flat("Glow", "HitGlow", "PerfectPlusFeedbackPulse", ring.c_str()), ", ",
    Flat("Slot", "HitSlot", "PerfectPlusFeedbackPulse"), ", ", Flat("Ring1", "HitRing", "PerfectPlusFeedbackPulse", ring.c_str()), ", ",
    Flat("Ring2", "HitRing", "PerfectPlusFeedbackPulse", ring.c_str()), "]}]}");
}

// Layers with the lengths of their ends, in lanes.
std::string RibbonPart() {
  std::string layers, fields;
  // Adds one layer to both strings at once: its entry in the visual's fields and the child with
  // the renderer that this entry points to. The field names must match the members of
  // RhythmGameSplineVisual, while the child names only have to match the paths.
  auto add = [&](const char* name, const char* field, const char* pile, const char* front, const char* end) {
    // The extents are half the size of the box, so twice their x is the full length of the piece.
    // The mesh is loaded while the text is built, so it has to be available by then.
    auto length = [](const char* piece) { return Resources::Load<Mesh>(piece)->Box().extents.x * 2; };
    fields += Concat(fields.empty() ? "" : ", ", '"', field, R"(": {"renderer": "@Ribbon/)", name, R"(", "pile": ")", pile, R"(", "frontLength": )", length(front), R"(, "endLength": )", length(end), "}");
    layers += Concat(layers.empty() ? "" : ", ", R"({"name": ")", name, R"(", "components": [{"type": "MeshRenderer"}]})");
  };
  // The same order as in RhythmGameSplineVisual, from bottom to top. The inner layer has a dot as
  // its front, the part that lies under the finger.
  add("Base", "base", "RibbonPile", "RibbonFront", "RibbonEnd");
  add("Rim", "rim", "RibbonRimPile", "RibbonRimFront", "RibbonRimEnd");
  add("Inner", "inner", "RibbonInnerPile", "RibbonDot", "RibbonInnerEnd");
  add("Haze", "haze", "RibbonHazePile", "RibbonHazeFront", "RibbonHazeEnd");
  // The fields go into the component and the layers become its children. The paths start with
  // Ribbon, so the notes that use this part must have it directly under their root.
  return Concat(R"({"name": "Ribbon", "components": [{"type": "RhythmGameSplineVisualElement", "fields": {"deluxeMesh": "RibbonDeluxePile", "splineVisual": {)", fields, R"(}}}], "children": [)", layers, "]}");
}

using Texts = std::vector<std::pair<std::string, std::string>>;

Texts NoteTemplates() {
  // Made once and shared by all pieces below, which look up their widths and kept areas in it.
  const std::vector<NoteMesh> meshes = MakeNoteMeshes();
  // Their light grows with the streak, as the box does.
  constexpr const char* kLight = R"(, "debugVisuals": "@HitZone", "perfectVFXRoot": "@Effects", "visualIntensityVFX": "@Effects", "interactionVisualExtras": ["@Effects/Glow"],
      "hazeHeightScale": 0.4, "visualIntensityData": [{"VisualIntensityLevel": 0, "GlowIntensity": 0.25},
      {"VisualIntensityLevel": 1, "GlowIntensity": 0.5}, {"VisualIntensityLevel": 2, "GlowIntensity": 0.75}, {"VisualIntensityLevel": 3, "GlowIntensity": 1}])";
  // No child here is called Effects, so the "@Effects" paths in kLight rely on the object that
  // this template brings in. A note with kLight therefore needs both this and a hit zone among its
  // children.
  constexpr const char* kEffects = R"(, {"use": "Managed/song/NoteEffects"})";
  // The frame that the four notes with a solid body have in common. It already points to "@Body"
  // and "@Rim", so the parts must contain both. The fields follow kLight directly and need a
  // leading comma. Only the tap gets the graded areas, and the name is compared as a string_view
  // because comparing two char pointers would compare addresses.
  auto note = [&](const char* name, const char* type, const char* fields, const std::string& parts) {
    return Concat(R"({"name": ")", name, R"(", "components": [{"type": ")", type, R"(", "fields": {"standardMesh": "@Body", "outlineMesh": "@Rim")", kLight, fields,
                  R"(}}], "children": [)", parts, ", ", HitZonePart(/*withGrades=*/std::string_view(name) == "Tap"), kEffects, "]}");
  };
  auto piece = [&](const char* name, const char* mesh) { return Piece(name, mesh, meshes); };
  // The children that the paths in kArrow lead to. The two have to be used together, as do kHazes
  // and hazes.
  const std::string arrow = Concat(piece("Arrow", "NoteArrow"), ", ", piece("ArrowHaze", "NoteArrowHaze"));
  constexpr const char* kArrow = R"(, "arrow": {"arrowSplineMesh": "@Arrow", "arrowHazeSplineMesh": "@ArrowHaze"})";
  constexpr const char* kHazes = R"(, "horizontalHazeMesh": "@Haze", "verticalHazeMesh": "@TailHaze")";
  const std::string hazes = Concat(piece("Haze", "NoteHaze"), ", ", piece("TailHaze", "NoteHoldHaze"));
  // Both switch holds share these children. They have no body or outline mesh, so they are written
  // without the note helper and bring their own hit zone and effects.
  const std::string ribbon = Concat(RibbonPart(), ", ", HitZonePart(/*withGrades=*/false), kEffects);
  // For the hold with a flick, the joined fields are a temporary string, which lives until the
  // call to note has returned its own copy of the text. The switch hold with a flick adds a flick
  // mesh and an arrow to the ribbon. The star and the event tile have neither light nor hit zone,
  // and all three icon sizes of the star point to the same sprite.
  return {
      {"note_tap", note("Tap", "TapInteractionVisual3DBendy", R"(, "hazeMesh": "@Haze")", Concat(piece("Body", "NoteTap"), ", ", piece("Rim", "NoteOutline"), ", ", piece("Haze", "NoteHaze")))},
      {"note_flick", note("Flick", "FlickInteractionVisual3DBendy", kArrow, Concat(piece("Body", "NoteFlick"), ", ", piece("Rim", "NoteOutline"), ", ", arrow))},
      {"note_hold", note("Hold", "HoldInteractionVisual3DBendy", kHazes, Concat(piece("Body", "NoteHold"), ", ", piece("Rim", "NoteHoldOutline"), ", ", hazes))},
      {"note_holdflick", note("HoldFlick", "HoldFlickInteractionVisual3DBendy", Concat(kHazes, kArrow).c_str(),
                              Concat(piece("Body", "NoteHoldFlick"), ", ", piece("Rim", "NoteHoldOutline"), ", ", hazes, ", ", arrow))},
      {"note_switchhold", Concat(R"({"name": "SwitchHold", "components": [{"type": "SwitchHoldInteractionVisual3DBendy", "fields": {"splineVisualElement": "@Ribbon")", kLight, R"(}}], "children": [)", ribbon, "]}")},
      {"note_switchholdflick", Concat(R"({"name": "SwitchHoldFlick", "components": [{"type": "SwitchHoldFlickInteractionVisual3DBendy", "fields":
          {"splineVisualElement": "@Ribbon", "flickMesh": "@Flick")", kLight, kArrow, R"(}}], "children": [)", ribbon, ", ", piece("Flick", "NoteFlick"), ", ", arrow, "]}")},
      {"note_star", Concat(R"({"name": "Star", "components": [{"type": "InteractionCollectableVisual3DBendy", "fields":
          {"largeIconSpriteElement": "@Icon", "mediumIconSpriteElement": "@Icon", "smallIconSpriteElement": "@Icon"}}], "children": [)", Flat("Icon", "Bookmark", "InteractionCheckPointLogo"), "]}")},
      {"note_eventtile", Concat(R"({"name": "EventTile", "components": [{"type": "InteractionTotaliserEventTile3DBendy", "fields": {"iconSpriteElement": "@Icon"}}], "children": [)",
                                Flat("Icon", "Star", "InteractionTotaliserEventBaseTile"), "]}")}};
}

// The track and its perfect zone by themselves, which the preview of a skin shows too. See song_track and song_target.
Texts TrackViewTemplates() {
  // One lane light, inactive because the lanes use it as a prefab. The path to its strip starts
  // with Lanes, so it only fits below the child of that name.
  auto light = [](const char* name, const char* sprite, const char* material) {
    return Concat(R"({"name": ")", name, R"(", "active": false, "components": [{"type": "TrackControllerViewLaneFeedback", "fields": {"laneHighlightSpriteMesh": "@Lanes/)", name, R"(/Strip"}}],
      "children": [)", Flat("Strip", sprite, material), "]}");
  };
  // Both roots are called View, but each is a template of its own, so their paths don't mix. In
  // the target, the gold outline uses the same sprite as the bar, and the gloss the same as the
  // ground, with other materials and tints. The two words are children named Embossed and
  // Tintable, and the text data refers to them by these names.
  return {
      {"song_trackview", Concat(R"({"name": "View", "components": [{"type": "TrackViewBendy", "fields": {"visualRoot": "@.", "trackMaterial": "TrackMaterial", "trackMaterialDeluxe": "TrackMaterial", "lanesFeedback": "@Lanes"}}],
         "children": [{"name": "Lanes", "components": [{"type": "TrackControllerViewLanesFeedback", "fields": {"laneHighlightPrefab": "@Lanes/Light", "laneMissHighlightPrefab": "@Lanes/Miss"}}],
           "children": [)", light("Light", "LaneLight", "TrackLaneFeedbackBendy"), ", ", light("Miss", "LaneMiss", "TrackLaneMissFeedbackBendy"), "]}]}")},
      {"song_targetview", Concat(R"({"name": "View", "components": [{"type": "TrackAccuracyTargetView", "fields": {"perfectTargetZoneSprite": "@Bar", "indentationAreaSprite": "@Ground",
          "perfectZoneTextSprite": "@Line", "intensityGlowSpriteMesh": "@Light", "bottomBgMesh": "@Picture",
          "perfectZoneDeluxeOutlineSprite": "@Gold", "perfectBarGlossOverlaySpriteMesh": "@Gloss", "perfectZoneTextData": [
            {"trackSkinPerfectTextType": "Embossed", "textElement": "@Embossed"}, {"trackSkinPerfectTextType": "Tintable", "textElement": "@Tintable"}]}}],
         "children": [)", PerfectWordPart("Embossed", "#0000006B"), ", ", PerfectWordPart("Tintable", "#FFF3DEB8"), ", ",
          Flat("Ground", "PerfectIndent", "TrackPerfectIndentationBendy"), ", ", Flat("Bar", "PerfectBar", "TrackPerfectBarBendy"), ", ",
          Flat("Gold", "PerfectBar", "PerfectBarDeluxeOutline", R"(, "tint": "#FFC85AFF")"), ", ", Flat("Gloss", "PerfectIndent", "PerfectBarGlossOverlay", R"(, "tint": "#FFF3DE08")"),
          R"(, {"name": "Picture", "use": "Managed/song/Picture", "layer": 0}, )",
          Flat("Line", "PerfectLine", "TrackPerfectTextBendy"), ", ", Flat("Light", "BottomGlow", "TrackIntensityGlowBendy"), "]}")}};
}

Texts TrackTemplates() {
  // Track and target each wrap a view from TrackViewTemplates in a child called View, and their
  // fields point to that child. The target uses "@Glow" for two fields, since this one object
  // carries both components. Among the materials, several slots share one, as the normal, deluxe
  // and checkpoint outline notes do. The ribbon slots come in two sets, and those with Basic in
  // their name get the LaidRibbon materials.
  return {
      {"song_track", Concat(R"({"name": "Track", "components": [{"type": "TrackViewBendyRhythmGame", "fields": {"bendySkin": "@View", "visualRoot": "@View"}}], "children": [
        {"name": "View", "use": "Managed/song_trackview"}, )", HitBurstsPart(), "]}")},
      {"song_target", R"({"name": "Target", "components": [{"type": "TrackAccuracyTargetRhythmGame", "fields": {"visualRoot": "@View", "targetView": "@View",
          "glowVisualIntensityColorSetter": "@Glow", "glowVisualIntensityDefinition": "@Glow"}}], "children": [
        {"name": "Glow", "components": [{"type": "VisualIntensityColorSetter"}, {"type": "VisualIntensityDefinition", "fields": {"intensityLevelForChange": 2}}]},
        {"name": "View", "use": "Managed/song_targetview"}]})"},
      {"song_beatlines", Concat(R"({"name": "BeatLines", "components": [{"type": "TrackBeatLineView", "fields": {"beatLinePrefab": "@Lines/Line", "visualRoot": "@Lines"}}], "children": [
        {"name": "Lines", "children": [)", Flat("Line", "BeatLine", "TrackBeatLineBendy"), "]}]}")},
      {"song_camera", R"({"name": "SongCamera", "components": [{"type": "Camera", "fields": {"order": 1, "clear": "DepthOnly", "cullingMask": 1}},
        {"type": "RhythmGameCamera"}, {"type": "RhythmGameAsset", "fields": {"interactionCamera": "@.", "interactionMissedLaneFeedbackColor": "#FFFFFFFF"}}]})"},
      {"song_misses", Concat(R"({"name": "Misses", "components": [{"type": "MissInteractionVisuals", "fields": {"missInteractionVisualPrefab": "@Cross"}}], "children": [
        {"name": "Cross", "active": false, "components": [{"type": "MissInteractionVisual", "fields": {"crossMeshSprite": "@Cross/Sprite"}}], "children": [)",
          Flat("Sprite", "MissCross", "MissedMarkerBendy"), "]}]}")},
      {"song_materials", R"({"name": "Materials", "components": [{"type": "RhythmGameMaterialProvider", "fields": {
        "rhythmGameSpriteElementMaterial": "TrackSpriteMaterial", "perfectPlusFeedbackPulseMaterial": "TrackSpriteMaterial", "interactionBendyTotaliserTileBaseMaterial": "TrackSpriteMaterial",
        "trackParticlesAdditiveBendyMaterial": "TrackAdditiveMaterial", "trackEqualizerMaterial": "EqualiserMaterial",
        "interactionBendyMaterial": "NoteMaterial", "interactionDeluxeBendyMaterial": "NoteMaterial", "interactionCheckpointOutlineBendyMaterial": "NoteMaterial",
        "interactionHazeBendyMaterial": "NoteHazeMaterial", "interactionArrowHazeBendyMaterial": "NoteHazeMaterial",
        "guitarFlamesMaterial": "FlamesMaterial", "guitarEmbersMaterial": "EmbersMaterial",
        "interactionBendySwitchHoldBaseMaterial": "RibbonMaterial", "interactionBendySwitchHoldBaseDepthMaterial": "RibbonDepthMaterial",
        "interactionBendySwitchHoldRimMaterial": "RibbonRimMaterial", "interactionBendySwitchHoldRimDepthMaterial": "RibbonRimDepthMaterial",
        "interactionBendySwitchHoldInnerMaterial": "RibbonInnerMaterial", "interactionBendySwitchHoldHazeMaterial": "RibbonHazeMaterial",
        "interactionBendyBasicSwitchHoldBaseMaterial": "LaidRibbonMaterial", "interactionBendyBasicSwitchHoldBaseDepthMaterial": "LaidRibbonDepthMaterial",
        "interactionBendyBasicSwitchHoldRimMaterial": "LaidRibbonRimMaterial", "interactionBendyBasicSwitchHoldRimDepthMaterial": "LaidRibbonRimDepthMaterial",
        "interactionBendyBasicSwitchHoldInnerMaterial": "LaidRibbonInnerMaterial", "interactionBendyBasicSwitchHoldHazeMaterial": "LaidRibbonHazeMaterial"}}]})"}};
}

}  // namespace

void ProvideSongTemplates() {
  // Registration comes first, so that the types are known before a template that names them is
  // provided. A new component in one of the texts also needs its type registered.
  RegisterLookTypes();
  RegisterComponents<RhythmGameMeshElement, RhythmGameSpriteElement, RhythmGameTrackMeshElement, RhythmGameMaterialProvider>();
  RegisterComponents<RhythmGameTextElement, SwayText3D, GuitarMaterialElement, InteractionBendyDebugVisuals>();
  RegisterComponents<RhythmGameSplineVisualElement, SwitchHoldInteractionVisual3DBendy, SwitchHoldFlickInteractionVisual3DBendy>();
  RegisterComponents<TapInteractionVisual3DBendy, FlickInteractionVisual3DBendy, HoldInteractionVisual3DBendy, HoldFlickInteractionVisual3DBendy>();
  RegisterComponents<InteractionCollectableVisual3DBendy, InteractionTotaliserEventTile3DBendy, MissInteractionVisual, MissInteractionVisuals, HitBurst, HitBursts>();
  RegisterComponents<TrackViewBendy, TrackViewBendyRhythmGame, TrackControllerViewLaneFeedback, TrackControllerViewLanesFeedback>();
  RegisterComponents<RhythmGameAsset, RhythmGameCamera, TrackAccuracyTargetView, TrackAccuracyTargetRhythmGame, TrackBeatLineView>();
  RegisterComponents<VisualIntensityDefinition, VisualIntensityColorSetter, VisualIntensityVFXDefinition, VisualIntensityVFX, RendererInteractionVisualExtra>();
  RegisterAssets<InteractionVisualExtra>();  // a base that references name

  // Stays ahead of the loop, because NoteTemplates already loads ribbon meshes while it builds its
  // text.
  RhythmGameSplineMeshFactory::ProvidePiles();
  // All three lists are complete before the first template is provided. The views come before the
  // track and the target that use them. An id such as song_trackview becomes
  // "Managed/song_trackview", the name that "use" refers to, so an id can't change without the
  // texts that use it.
  for (const Texts& texts : {NoteTemplates(), TrackViewTemplates(), TrackTemplates()})
    for (auto& [id, text] : texts) ObjectTemplate::Provide("Managed/" + id, text);
}

}  // namespace lumaro

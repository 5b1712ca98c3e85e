/*
 * Builds a mesh of bars along the track and stretches the bars with the music. A data change sets
 * up the colours and builds the mesh, and then the equaliser's thread moves vertices in the shared
 * array, which the main thread copies to the mesh. Changes of colour and length only set flags,
 * and the next update passes them on to the mesh and the material. The array must keep its size
 * while the other thread can write, so listening stops before a rebuild and starts again after it.
 */
#include "game/rhythmgame/surroundings/TrackEqualizer.h"

#include "core/math/Mix.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Sprite.h"
#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

// Each float is written atomically, but without any order between floats. A reader can thus see
// the new x of a vertex together with its old y.
static void Share(float& place, float value) { std::atomic_ref(place).store(value, std::memory_order_relaxed); }

static void Share(Vec3& place, Vec3 value) {
  Share(place.x, value.x);
  Share(place.y, value.y);
  Share(place.z, value.z);
}

// The last entry that is not above the level wins, which is why the list must be sorted. With
// entries 0: 0.3 and 2: 0.6, level 1 gives 0.3 and level 5 gives 0.6. A level below the first
// entry gives the fallback.
float TrackEqualizerVisualIntensityDefinition::LengthFor(int intensityLevel, float otherwise) const {
  for (const auto& entry : equalizerLengthsForVisualIntensity)
    if (entry.VisualIntensity <= intensityLevel) otherwise = entry.TrackEqualizerLength;
  return otherwise;
}

void TrackEqualizer::OnInjected() {
  Initialise();
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  // This one notifies at once, so that processingEnabled is set before a track can arrive through
  // a later notification.
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
}

// The controller was given a pointer to this object, so it must be removed there first.
void TrackEqualizer::OnDestroyed() { Listen(false); }

void TrackEqualizer::Initialise() {
  if (std::exchange(isInitialised, true)) return;  // without a skin, no other code calls this
  SetFractionOfTrackForEqualizer(0);
  if (meshRenderer)
    meshRenderer->SetSharedMaterial(rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::TrackEqualizer));
}

void TrackEqualizer::SetVisualsActive(bool active) {
  if (visualRoot) visualRoot->SetActive(active);
}

// Adds and removes strictly in turn, so repeated calls with the same value do nothing. Without a
// controller, the flag stays false.
void TrackEqualizer::Listen(bool shouldListen) {
  if (!musicEQController || std::exchange(listens, shouldListen) == shouldListen) return;
  if (shouldListen) musicEQController->AddListener(numRealSamples, this);
  else musicEQController->RemoveListener(numRealSamples, this);
}

void TrackEqualizer::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  using enum RhythmGameTweakables::Tweakable;
  // Feature scaling overrides both tweakables. Processing and visuals are separate: bars can be
  // visible without moving.
  const bool active = featureScaling->GameTrackEqualizersActive();
  processingEnabled = active && tweakables.IsTweakableProcessingEnabled(Track) &&
                      tweakables.IsTweakableProcessingEnabled(TrackEqualizer);
  SetVisualsActive(
      active && tweakables.IsTweakableVisualsEnabled(Track) && tweakables.IsTweakableVisualsEnabled(TrackEqualizer));
}

void TrackEqualizer::RhythmGameDataChanged(
    TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) {
  trackSplineData = track;
  if (beatmap && songColorSetter) {
    const auto skin = SkinOf(trackSkinProvider);
    const config::SongTemplate* song = beatmap->SongTemplate().get();
    // In a skin, the colour 0 means that it has none of its own, and the second colour applies.
    auto skinned = [](int color, Color otherwise) { return color != 0 ? GetColorFromInt(color) : otherwise; };
    const int own = skin ? skin->trackEqDefaultColor : 0;
    songColorSetter->Setup(
        skinned(skin ? skin->trackEqStreakColor : 0, offTrackColor), skinned(own, SongExtensions::GetBaseColor(song)),
        skinned(own, SongExtensions::GetDarkColor(song)), visualIntensityDefinition, this);
    visualIntensityChangeNotifier->NotifyImmediately(this);
  }
  if (track && lanes && processingEnabled) BuildMesh(*lanes);
}

void TrackEqualizer::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (songColorSetter) songColorSetter->VisualIntensityChanged(intensityLevel, instant);
  if (!visualIntensityDefinition) return;
  // Passing the current fraction as the fallback means that a level without an entry changes
  // nothing.
  const float length = visualIntensityDefinition->LengthFor(intensityLevel, fractionOfTrackForEqualizer);
  if (instant) {
    // The reset comes first, so that an older tween does not overwrite the new length.
    equalizerFractionTweener.Reset();
    SetFractionOfTrackForEqualizer(length);
  } else if (length != fractionOfTrackForEqualizer) {
    equalizerFractionTweener.TweenForSystemTime(
        fractionOfTrackForEqualizer, length, TIME_TO_TWEEN_EQUALIZER_FRACTION, EaseKind::Linear);
  }
}

void TrackEqualizer::VisualIntensitySongColorSetterChanged(
    VisualIntensitySongColorSetter&, Color newBaseColor, Color newDarkColor) {
  trackStartColor = newDarkColor;
  trackEndColor = newBaseColor;
  // The mesh gets the colours in OnUpdate, so several changes in one frame cost one refresh.
  colorsChanged = true;
}

void TrackEqualizer::SetFractionOfTrackForEqualizer(float value) {
  fractionOfTrackForEqualizer = value;
  fadeDataDirty = true;
}

void TrackEqualizer::OnUpdate() {
  if (!processingEnabled) return;
  // The tweener goes first because it sets fadeDataDirty through its callback, and the new length
  // then reaches the material in the same frame.
  equalizerFractionTweener.Tick(0);
  if (std::exchange(colorsChanged, false)) RefreshColors();
  if (fadeDataDirty) RefreshFadeData();
}

// Creates the mesh for a new track. The other thread must not change the vertices meanwhile.
void TrackEqualizer::BuildMesh(const TrackSplineBeatmapData& lanes) {
  // The other thread goes through barsBySample and vertices, and both are emptied and can move in
  // memory below.
  Listen(false);
  barsBySample.assign(numRealSamples, {});
  vertices.clear();
  uvs.clear();
  triangles.clear();

  const TrackSplineData& track = *trackSplineData;
  constexpr float kStep = 1.0f / NUM_VISUALIZER_BARS_PER_TRACK, kFilled = 0.6f;
  auto at = [&](float progress) { return track.CalculatePositionAndOrientOnSpline(progress); };
  // the size of a pixel across the bar
  const float unit = sprite ? (at(1).position - at(1 - kStep).position).Length() / sprite->pixels.width : 0;
  // The two borders of the sprite keep their size, and only the part between them stretches. The
  // top border is at the foot because the picture is upside down.
  const float foot = sprite ? sprite->border.top * unit : 0, tip = sprite ? sprite->border.bottom * unit : 0;
  const float lane = lanes.LaneWidth, half = track.FullTrackWidth() / 2, gap = lane * edgeGapInLaneWidths;
  // A bar is at least as long as both borders, so the stretching part never gets a negative
  // length.
  const float inner = std::max(lane * maxInnerBarHeightInLaneWidths, foot + tip),
              outer = std::max(lane * maxOuterBarHeightInLaneWidths, foot + tip);

  for (int i = 0; i < NUM_VISUALIZER_BARS_PER_TRACK; ++i) {
    // Bar 0 is nearest to the player. Its middle is at 1 - 0.5 / 90 = 0.9944 and its reach is
    // 0.0033, so it lies between 0.9978 and 0.9911. The remaining 40% of each step is the space
    // between bars.
    const float middle = 1 - (static_cast<float>(i) + 0.5f) * kStep, reach = kStep * kFilled / 2;
    const TrackSpline::TrackSplinePoint ends[] = {at(middle + reach), at(middle - reach)};
    // Every second round runs backwards, so neighbouring bars do not jump from the last sample to
    // the first. With 32 samples, bars 31 and 32 both use sample 31, and bars 63 and 64 both use
    // sample 0.
    const int round = i / numRealSamples, within = i % numRealSamples,
              sample = round % 2 == 0 ? within : numRealSamples - 1 - within;
    auto add = [&](float way, bool isOuter) {  // way: 1 is right, -1 is left
      const float length = isOuter ? outer : inner;
      Vec3 feet[2];
      Edge edges[2];
      for (int end = 0; end < 2; ++end) {
        const auto& point = ends[end];
        // Outer bars are turned around the direction of the track. The sign depends on the side,
        // so that left and right mirror each other. Inner bars stay flat.
        const float angle = isOuter ? -way * offTrackAngle * 3.14159265f / 180 : 0, c = std::cos(angle),
                    s = std::sin(angle);
        // the direction in which the bar grows
        const Vec3 side = point.side * c + Cross(point.direction, point.side) * s, up = side * (isOuter ? way : -way);
        feet[end] = isOuter ? point.position + point.side * (way * half) + side * (way * gap)
                            : point.position + point.side * (way * (half - gap));
        // A sample of 0 leaves just the two borders, and a sample of 1 gives exactly the full
        // length.
        edges[end] = {feet[end] + up * foot, up * (length - foot - tip), up * tip};
      }
      // Bars that grow to the left have the opposite winding of those that grow to the right, so
      // their triangles are turned to face the same way.
      AddBar(edges[0], edges[1], feet[0], feet[1], (way > 0) != isOuter, sample);
    };
    // The inner bars must come first at each position, because RefreshColors finds them by their
    // vertex index.
    if (enableInnerEQs) {
      add(1, /*isOuter=*/false);
      add(-1, /*isOuter=*/false);
    }
    add(1, /*isOuter=*/true);
    add(-1, /*isOuter=*/true);
  }
  if (!mesh) mesh = Mesh::Create("TrackEqualizer");
  mesh->Clear();
  mesh->SetVertices(vertices);
  mesh->SetUv(0, uvs);
  mesh->SetTriangles(triangles);
  mesh->RecalculateBounds();
  if (meshFilter) meshFilter->SetSharedMesh(mesh);
  RefreshColors();
  fadeDataDirty = true;
  // Comes last, when the vertices and the list of bars have their final size.
  Listen(true);
}

// Adds eight vertices: four at each end of the bar.
void TrackEqualizer::AddBar(const Edge& start, const Edge& end, Vec3 startFoot, Vec3 endFoot, bool turned, int sample) {
  // The vertices go around the bar: 0 to 3 from foot to tip at the start, then 4 to 7 from tip to
  // foot at the end. Move relies on this order.
  const Bar bar{static_cast<int>(vertices.size()), start, end};
  vertices.resize(vertices.size() + NUM_VERTS_PER_BAR);
  vertices[bar.firstVertex] = startFoot;
  vertices[bar.firstVertex + 1] = start.middle;
  vertices[bar.firstVertex + 6] = end.middle;
  vertices[bar.firstVertex + 7] = endFoot;
  // At full length, so that the bounds calculated in BuildMesh have room for every sample up to 1.
  Move(bar, 1);
  barsBySample[sample].push_back(bar);

  const Rect whole = sprite ? sprite->OuterUv() : Rect{0, 0, 1, 1}, middle = sprite ? sprite->InnerUv() : whole;
  const float heights[] = {whole.Max().y, middle.Max().y, middle.y, whole.y};  // the picture is upside down
  for (float v : heights) uvs.push_back({whole.x, v, 0, 0});
  // Runs backwards because vertices 4 to 7 lead from the tip back to the foot.
  for (int i = 3; i >= 0; --i) uvs.push_back({whole.Max().x, heights[i], 0, 0});
  // Three quads of two triangles each: the foot border, the stretching part and the tip border.
  // For a turned bar, the last two corners of each triangle change places.
  constexpr int kCorners[] = {0, 7, 1, 1, 7, 6, 1, 6, 2, 2, 6, 5, 2, 5, 3, 3, 5, 4};
  for (int i = 0; i < 18; i += 3)
    for (int corner : {0, turned ? 2 : 1, turned ? 1 : 2}) triangles.push_back(bar.firstVertex + kCorners[i + corner]);
}

// Changes only vertices 2 to 5. The foot and the foot border stay where AddBar put them.
void TrackEqualizer::Move(const Bar& bar, float sample) {
  const Vec3 start = bar.start.middle + bar.start.fullChange * sample,
             end = bar.end.middle + bar.end.fullChange * sample;
  Share(vertices[bar.firstVertex + 2], start);
  Share(vertices[bar.firstVertex + 3], start + bar.start.border);
  Share(vertices[bar.firstVertex + 5], end);
  Share(vertices[bar.firstVertex + 4], end + bar.end.border);
}

void TrackEqualizer::Thread_EqDataUpdated(std::span<const float> samples) {
  if (!processingEnabled) return;
  // Samples without bars are ignored, and bars without a sample keep their last length.
  for (std::size_t i = 0; i < std::min(samples.size(), barsBySample.size()); ++i)
    for (const Bar& bar : barsBySample[i]) Move(bar, samples[i]);
}

void TrackEqualizer::MusicEQChanged(std::span<const float>) {
  // The values are not needed here, because the vertices already contain them.
  if (processingEnabled && mesh) mesh->CopyVertices(vertices);
}

// The outer bars use the colours of the track, from the player to the far end.
void TrackEqualizer::RefreshColors() {
  if (!mesh || vertices.empty()) return;
  colors.resize(vertices.size());
  // With inner bars, a position has 4 * 8 = 32 vertices, and the first 16 are the inner ones.
  // Vertex 40 is therefore the ninth at position 1 and gets innerColor.
  const int perPlace = NumEQMeshes() * NUM_VERTS_PER_BAR, innerCount = enableInnerEQs ? perPlace / 2 : 0;
  for (int i = 0; i < static_cast<int>(colors.size()); ++i) {
    const int within = i % perPlace;
    // 0.2 and 0.8 are the two ends of a bar within its step, which match the filled 60% in
    // BuildMesh.
    const float up = (static_cast<float>(i / perPlace) + (within % NUM_VERTS_PER_BAR < 4 ? 0.2f : 0.8f)) /
                     NUM_VISUALIZER_BARS_PER_TRACK;
    colors[i] = within < innerCount ? innerColor : Mix(trackStartColor, trackEndColor, up);
  }
  mesh->SetColors(colors);
}

// The equaliser fades out over a fifth of the track.
void TrackEqualizer::RefreshFadeData() {
  // The flag stays set here, so OnUpdate tries again in the next frame.
  if (!trackSplineData || !meshRenderer || !meshRenderer->SharedMaterial()) return;
  static const PropertyId kLocalFade = Property("_LocalFadeData");
  // A fraction of 0.6 ends the bars at progress 0.4, and the fade starts at 0.6, nearer to the
  // player.
  const float end = 1 - fractionOfTrackForEqualizer;
  const Vec3 from = trackSplineData->CalculatePositionAndOrientOnSpline(std::max(end + 0.2f, 0.0f)).position;
  const Vec3 to = trackSplineData->CalculatePositionAndOrientOnSpline(end).position;
  // The minimum keeps both spans above zero, even if the two points have the same height.
  meshRenderer->SharedMaterial()->values.Set(
      kLocalFade, Vec4{from.y, from.z, std::max(to.y - from.y, 0.0001f), std::max(to.z - from.z, 0.0001f)});
  fadeDataDirty = false;
}

}  // namespace lumaro

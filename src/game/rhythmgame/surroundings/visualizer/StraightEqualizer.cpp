/*
 * Draws a row of bars as one mesh and moves its vertices with the music. The mesh is built once,
 * before the object registers as a listener, because the data callback writes into the vertex list
 * and must not see it change size. Each block of samples is scaled, smoothed, given noise and
 * turned into vertex positions; a separate callback then copies these into the mesh. The frame
 * update supplies the random numbers for the noise and announces them through an atomic id.
 */
#include "game/rhythmgame/surroundings/visualizer/StraightEqualizer.h"

#include "core/math/Mix.h"
#include "core/time/FrameClock.h"
#include "engine/render/Mesh.h"
#include "engine/render/Sprite.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/music/SmoothRing.h"

namespace lumaro {

static constexpr int kVerticesPerBar = 8;  // two at each of the four heights: bottom, lower border, upper border, top

// Each coordinate is stored on its own in relaxed order, so a copy made at the same time can mix
// old and new bars.
static void Share(Vec3& place, float x, float y) {
  std::atomic_ref(place.x).store(x, std::memory_order_relaxed);
  std::atomic_ref(place.y).store(y, std::memory_order_relaxed);
}

void StraightEqualizer::LateInjectStart() {
  processingEnabled = featureScaling->GameHUDEqualizersActive();
  if (!processingEnabled) return;
  BuildMesh();
  if (!musicEQController) return;
  musicEQController->AddListener(NUM_VISUALIZER_BARS_PER_TRACK, this);
  // Remembered so that OnDestroyed only removes a listener that was really added; the controller
  // is optional.
  listens = true;
}

void StraightEqualizer::OnDestroyed() {
  if (listens) musicEQController->RemoveListener(NUM_VISUALIZER_BARS_PER_TRACK, this);
}

void StraightEqualizer::BuildMesh() {
  const Rect whole = sprite ? sprite->OuterUv() : Rect{0, 0, 1, 1}, middle = sprite ? sprite->InnerUv() : whole;
  const float heights[] = {whole.Max().y, middle.Max().y, middle.y, whole.y};  // the picture is upside down
  std::vector<Vec4> uvs;
  std::vector<int> triangles;
  for (int bar = 0; bar < NUM_VISUALIZER_BARS_PER_TRACK; ++bar)
    for (int row = 0; row < 4; ++row) {
      uvs.insert(uvs.end(), {{whole.x, heights[row], 0, 0}, {whole.Max().x, heights[row], 0, 0}});
      const int first = bar * kVerticesPerBar + row * 2;
      // Two triangles join this row to the next one. Bar 1, row 2 starts at vertex 12 and gives
      // 12, 14, 15 and 12, 15, 13. The top row has nothing above it.
      if (row < 3) triangles.insert(triangles.end(), {first, first + 2, first + 3, first, first + 3, first + 1});
    }
  vertices.assign(uvs.size(), {});
  MoveBars({});
  mesh = Mesh::Create("StraightEqualizer");
  mesh->SetVertices(vertices);
  mesh->SetUv(0, uvs);
  mesh->SetTriangles(triangles);
  // Has to follow the creation of the mesh, since RefreshColors does nothing without one. Colours
  // set earlier are applied here.
  RefreshColors();
  if (meshFilter) meshFilter->SetSharedMesh(mesh);
}

void StraightEqualizer::MoveBars(const Samples& samples) {
  // Scene units per pixel of the picture: with 60 pixels and a width of 0.3, a border of 20 pixels
  // becomes 0.1 high.
  const float unit = sprite && sprite->pixels.width > 0 ? widthPerBar / sprite->pixels.width : 0;
  const float lower = sprite ? sprite->border.top * unit : 0, upper = sprite ? sprite->border.bottom * unit : 0,
              least = widthPerBar * minHeightRatio;
  for (int bar = 0; bar < NUM_VISUALIZER_BARS_PER_TRACK; ++bar) {
    // Sample 0 gives the least height and sample 1 gives maxHeight. Samples are not clamped here.
    const float left = static_cast<float>(bar) * (widthPerBar + barSpacing),
                height = least + (maxHeight - least) * samples[bar];
    // If there is too little space, both borders get smaller by the same factor.
    const float fit = lower + upper > height ? height / (lower + upper) : 1;
    const float rows[] = {-height / 2, -height / 2 + lower * fit, height / 2 - upper * fit, height / 2};
    for (int row = 0; row < 4; ++row)
      for (int side = 0; side < 2; ++side)
        Share(
            vertices[bar * kVerticesPerBar + row * 2 + side], left + static_cast<float>(side) * widthPerBar, rows[row]);
  }
}

void StraightEqualizer::SetColors(Color first, Color last) {
  colorA = first;
  colorB = last;
  RefreshColors();
}

// The bars fade out towards the end of the row, and optionally also at its start.
void StraightEqualizer::RefreshColors() {
  if (!mesh) return;
  std::array<Color, NUM_VISUALIZER_BARS_PER_TRACK * kVerticesPerBar> colors;
  for (int bar = 0; bar < NUM_VISUALIZER_BARS_PER_TRACK; ++bar) {
    const float along = static_cast<float>(bar) / (NUM_VISUALIZER_BARS_PER_TRACK - 1);
    Color color = Mix(colorA, colorB, along);
    // Replaces the alpha of both colours. Bars 0 to 4 stay opaque, bar 5 gets about 0.95 and the
    // last bar 0.
    color.a = std::clamp((1 - along) / 0.7f, 0.0f, 1.0f);
    if (applyStartFade && startFadeEndFraction > 0) color.a = std::min(color.a, along / startFadeEndFraction);
    std::fill_n(colors.begin() + bar * kVerticesPerBar, kVerticesPerBar, color);
  }
  mesh->SetColors(colors);
}

void StraightEqualizer::OnUpdate() {
  const auto noiseId =
      static_cast<std::int64_t>(std::nearbyint(FrameClock::Current().RealtimeSinceStartup() * 10 * noiseSpeed));
  if (latestNoiseId == noiseId) return;
  for (std::atomic<float>& sample : nextRandomSamples)
    sample.store(random.Range(0.0f, 1.0f), std::memory_order_relaxed);
  // Stored after the samples, so a thread that sees the new id also sees the numbers that belong
  // to it.
  latestNoiseId = noiseId;
}

void StraightEqualizer::Thread_EqDataUpdated(std::span<const float> values) {
  if (!processingEnabled || vertices.empty()) return;
  Samples samples{};
  for (int i = 0; i < std::min(NUM_VISUALIZER_BARS_PER_TRACK, static_cast<int>(values.size())); ++i)
    samples[i] = numLowSamples > 0 ? values[i] * lowSamplePercentage / 100 : values[i];
  if (smoothSamples) SmoothRing(samples, smoothRatio);
  // Noise comes after smoothing, which would otherwise even it out between neighbours.
  AddNoise(samples);
  MoveBars(samples);
}

void StraightEqualizer::AddNoise(Samples& samples) {
  const std::int64_t latest = latestNoiseId;
  // True only in the first call after the id has changed; until the next change, the same offsets
  // are added again.
  const bool isNew = std::exchange(currentNoiseId, latest) != latest;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    if (isNew)
      randomSamples[i] =
          samples[i] * sampleNoisePercentage / 100 * (nextRandomSamples[i].load(std::memory_order_relaxed) * 2 - 1);
    samples[i] += randomSamples[i];
  }
}

void StraightEqualizer::MusicEQChanged(std::span<const float>) {
  if (processingEnabled && mesh) mesh->CopyVertices(vertices);
}

}  // namespace lumaro

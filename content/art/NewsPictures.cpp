/*
 * Paints light boxes as JPEGs for news and promos, and one of them as a looping video. A table of
 * motifs gives each picture its papers, hole shape, ground and figure; BoxOf turns a motif into a
 * box with a shared layout, and Picture paints and encodes it. Clip paints a box in several stages
 * of lighting and hands the encoder a callback that fades between them with Blend.
 */
#include "art/NewsPictures.h"

#include "art/LightBox.h"
#include "engine/render/ImageFile.h"
#include "engine/video/VideoFile.h"

namespace lumaro {

namespace {

using Roof = LightBox::Roof;
using Ground = LightBox::Ground;
using Figure = LightBox::Figure;

struct Motif {
  const char* name;
  const char* papers;
  Roof roof;
  Ground ground;
  Figure figure;
};

// Stands alone because both the table and the video use it, so "news-light" and "news-clip" show
// the same box.
constexpr Motif kClipMotif{"news-light", "lagoon", Roof::Scallop, Ground::Waves, Figure::Boat};
constexpr Motif kMotifs[] = {
    {"news-welcome", "saffron", Roof::Petal, Ground::Dunes, Figure::Balloon},
    {"news-gift", "orchid", Roof::Burst, Ground::Towers, Figure::Balloon},
    kClipMotif,
    {"news-timing", "glacier", Roof::Facet, Ground::Peaks, Figure::Birds},
    {"promo-help", "moss", Roof::Arch, Ground::Firs, Figure::House},
    {"promo-shop", "ember", Roof::Ring, Ground::Towers, Figure::Balloon},
    {"promo-return", "dusk", Roof::Scallop, Ground::Waves, Figure::Beacon}};

LightBox BoxOf(const Motif& motif) {
  const LightBox::Wishes wishes{
      .roof = motif.roof,
      .ground = motif.ground,
      .figure = motif.figure,
      .x = 0.5f,
      .y = 0.42f,
      .radius = 0.24f,
      .grow = 1.5f,
      .near = 0.16f,
      .figureX = 0.52f,
      .figureSize = motif.figure == Figure::Balloon ? 0.12f : 0.15f};  // a higher one would reach behind the next sheet
  return LightBox::FromSeed(23, PapersNamed(motif.papers), wishes);
}

std::vector<std::uint8_t> Picture(const Motif& motif) {
  constexpr int kWidth = 864, kHeight = 360;
  return EncodeJpeg(BoxOf(motif).Paint(kWidth, kHeight), kWidth, kHeight);
}

// Mixes two pictures of the same size. `share` is that of the second one.
std::vector<std::uint32_t> Blend(std::vector<std::uint32_t> from, const std::vector<std::uint32_t>& to, float share) {
  // Mixing works on single bytes, because arithmetic on whole pixels would carry from one colour
  // channel into the next. `from` is a copy, so the caller's picture stays as it was.
  auto* channels = reinterpret_cast<std::uint8_t*>(from.data());
  const auto* targets = reinterpret_cast<const std::uint8_t*>(to.data());
  // The difference is an int and may be negative: from 200 to 100 with a share of 0.25 gives 175.
  // The share must be from 0 to 1 to keep the result within a byte.
  for (std::size_t i = 0; i < from.size() * sizeof(std::uint32_t); ++i)
    channels[i] = static_cast<std::uint8_t>(channels[i] + share * static_cast<float>(targets[i] - channels[i]));
  return from;
}

// The box lights up sheet by sheet, as during a song, and becomes dark again, so that the video can loop.
std::vector<std::uint8_t> Clip(const Motif& motif) {
  constexpr int kWidth = 640, kHeight = 352, kFramesPerStep = 15;
  std::vector<std::vector<std::uint32_t>> steps;
  LightBox box = BoxOf(motif);
  // The second 5 gives a fade between equal pictures, which holds the full light for 15 frames.
  for (int litSheets : {0, 1, 2, 3, 5, 5}) {
    box.litSheets = litSheets;
    steps.push_back(box.Paint(kWidth, kHeight));
  }
  const auto paint = [&](int frame) {
    // Frame 80 is in step 5 with a share of 5/15, so it fades from the last picture towards the
    // first, which the modulo below selects. Frames must stay below frameCount, here 6 * 15 = 90.
    const std::size_t step = frame / kFramesPerStep;
    const float share = static_cast<float>(frame % kFramesPerStep) / kFramesPerStep;
    return Blend(steps[step], steps[(step + 1) % steps.size()], share);
  };
  const int frameCount = static_cast<int>(steps.size()) * kFramesPerStep;
  // The callback refers to local variables such as `steps`, so it must not be called after this
  // function returns.
  return EncodeVideo({.width = kWidth, .height = kHeight, .frameCount = frameCount, .paint = paint});
}

}  // namespace

std::vector<ShippedFile> MakeNewsFiles() {
  std::vector<ShippedFile> files;
  for (const Motif& motif : kMotifs) files.push_back({motif.name, Picture(motif)});
  files.push_back({"news-clip", Clip(kClipMotif)});
  return files;
}

}  // namespace lumaro
